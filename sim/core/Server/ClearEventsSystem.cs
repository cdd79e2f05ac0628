namespace Tarvex.Core;

/// <summary>Analytics records and user events live for one server tick.</summary>
public sealed class ClearEventsSystem(TarvexWorld world) : IExecuteSystem
{
    public void Execute()
    {
        world.serverWorld.trackSpace.Clear();
        world.serverWorld.eventSpace.Clear();
    }
}
