namespace Tarvex.Server;

/// <summary>Keeps what the client reports of its own way into the game, each event once.</summary>
public sealed class ClientEventSystem(ServerUser user) : ServerCommandSystem<InputSendEventComponent>(user)
{
    protected override void Execute(InputSendEventComponent command)
    {
        var known = _user.entity.EnsureClientEventComp().ids;
        foreach (var id in command.entries.Select(entry => (ClientEvent)entry).Where(Enum.IsDefined))
        {
            if (!known.Contains(id))
                known.Add(id);
        }
    }
}
