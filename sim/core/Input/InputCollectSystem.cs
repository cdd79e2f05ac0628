namespace Tarvex.Core;

/// <summary>Notes after each client tick how far the player's agent moved in it.</summary>
public sealed class InputCollectSystem(TarvexWorld clientWorld) : IExecuteSystem
{
    public void Execute() => clientWorld.inputHistoryContainer.DumpInput(clientWorld.input, clientWorld.GetMyAgent());
}
