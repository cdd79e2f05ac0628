namespace Tarvex.Core;

/// <summary>Sends the commands of a client tick as one packet, after dropping those that had no effect.</summary>
public sealed class SendInputSystem(SystemSpace systemSpace, TarvexWorld clientWorld, TarvexOps ops) : IExecuteSystem
{
    private readonly SessionComponent _session = systemSpace.session;
    private readonly InputEntity _input = clientWorld.input;
    private readonly VeskWriteStream _writer = new(16384);
    private readonly List<Guid> _sentOperations = [];

    public void Execute()
    {
        if (_session.channel is { } channel)
            TrySendInput(channel);
    }

    private void TrySendInput(IVeskNetChannel channel)
    {
        if (!DropInsignificant() && !clientWorld.locationSpace.IsChanged())
            return;

        _input.SetMeta(clientWorld.serverWorld.ticker.currentTick);

        _writer.Reset();
        _writer.WriteTick(clientWorld.ticker.currentTick);
        _writer.WriteU8((byte)systemSpace.ticker.tickAhead);
        _writer.WriteEntity(_input);
        _writer.WriteLEB(0);
        _input.RemoveAllComponents();

        if (channel.TrySend(_writer.span))
        {
            _session.lastIssuedInputTick = clientWorld.ticker.currentTick;
        }
        else
        {
            // What was in this packet is lost, so nobody may go on waiting for an answer to it.
            foreach (var guid in _sentOperations)
                ops.Refuse(guid);
            _session.Disconnect("send failed");
        }

        ops.IssueWaiting();
    }

    private bool DropInsignificant()
    {
        _sentOperations.Clear();
        var isAnySignificant = false;
        for (uint compId = 1; compId <= _input.space.maxComponentId; compId++)
        {
            if (_input.GetComponent(compId) is not { } command)
                continue;

            if (!IsInputSignificant(command))
            {
                _input.RemoveComponent(compId);
                continue;
            }

            isAnySignificant = true;
            _input.MarkChanged(compId);
            if (command is IOperationComponent operation)
                _sentOperations.Add(operation.guid);
        }

        return isAnySignificant;
    }

    private bool IsInputSignificant(IComponent command)
    {
        switch (command)
        {
            case InputMoveComponent move:
                // A step against an obstacle moves nobody, but may have ended what the player was doing, and the server has to know that.
                if (!InputMoveHistoryNote.TryMeasure(clientWorld.GetMyAgent(), out var note) && GetBegunActivity() != ActivityType.Move)
                    return false;

                // The server gets the move that was really made, after collisions and speed limits, not what the stick asked for.
                move.Set(note.x, note.y, note.velocity);
                return true;

            // What the client's rules have refused is not sent: a server that is a little ahead might carry it out, and nobody here would know of it.
            case InputAttackComponent:
                return GetBegunActivity() == ActivityType.Attack;
            case InputPooComponent:
                return GetBegunActivity() == ActivityType.Poo;
            case InputAimComponent:
                return clientWorld.GetMyAgent()?.GetActivity() == ActivityType.Aim;

            case InputThrowGrenadeComponent when GetBegunActivity() is var begun and not ActivityType.ThrowGrenade:
                // A throw that was refused here has ended the aiming, and the server has to know that.
                if (begun == ActivityType.Move)
                    _input.SetDropAim();
                return false;

            default:
                return true;
        }
    }

    /// <summary>What the player's agent has begun in this tick.</summary>
    private ActivityType? GetBegunActivity() =>
        clientWorld.GetMyAgent()?.activityComp is { } activity && activity.startedTick == clientWorld.ticker.currentTick ? activity.type : null;
}
