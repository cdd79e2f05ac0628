namespace Game;

/// <summary>The game server on this machine.</summary>
public interface ILocalServer
{
    /// <summary>Starts one unless one answers already. Ends when logins are possible, or when it is clear that they will not be.</summary>
    Task EnsureRunning();
}
