namespace Tarvex.Core;

/// <summary>Runs only while the session is online: so whoever waits for a restarted connection is told here.</summary>
public sealed class OnlineSystem(TarvexCore core) : IExecuteSystem
{
    public void Execute()
    {
        if (core.connectionTcs is not { } waiting)
            return;

        core.connectionTcs = null;
        waiting.SetResult(true);
    }
}
