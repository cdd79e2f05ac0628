namespace Tarvex.Core;

/// <summary>Samples the clock once a frame, so that all systems of the frame agree on the time.</summary>
public sealed class TimeSystem(ITimer timer, SystemSpace systemSpace) : IStartupSystem, IExecuteSystem
{
    public void Startup() => Execute();
    public void Execute() => systemSpace.timer.realTimeMs = timer.realtimeMs;
}
