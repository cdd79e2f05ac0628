/*
 * Samples the frame rate on each run and, while the session is online, sends it at intervals with
 * latency, place, scene and managed memory.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Reports now and then how well the game runs here.</summary>
public sealed class TechLogsSystem(ITarvexCore core, TarvexAppFlow flow) : IExecuteSystem
{
    private const int NewPlayerTimeout = 60;
    private const int SendTimeout = 180;
    private const int BytesPerMb = 1_000_000;

    private readonly FpsCounter _fpsCounter = new(60);
    private double _lastSent;

    /// <summary>
    /// Missing growth counts as level 0. Reaching level 2 stretches a wait already running: after a
    /// report at 100, the next moves from 160 to 280.
    /// </summary>
    private int sendTimeout => (core.world.me.growth?.level ?? 0) < 2 ? NewPlayerTimeout : SendTimeout;

    public void Execute()
    {
        // Counted before the early return, so frames between reports are sampled too.
        _fpsCounter.Update();
        if (core.sessionStatus != SessionStatus.Online || Time.time < _lastSent + sendTimeout)
            return;

        _lastSent = Time.time;
        flow.tallyTracker.TrackTech(
            (int)core.rtt, (int)_fpsCounter.Export().avg, (int)(core.world.me.pin?.id ?? 0), (int)flow.sceneManager.GetSceneTypeId(),
            (int)(GC.GetTotalMemory(false) / BytesPerMb));
    }
}
