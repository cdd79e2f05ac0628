using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;
using Vessel.Storage;

namespace Game;

/// <summary>
/// Watches whether this machine keeps up during a new player's first tasks. If not, it gives up smooth edges, and when that isn't enough it turns to
/// low graphics, once and for all.
/// </summary>
public sealed class ArenaView_FpsAdjustSystem(INotificationOwner owner, ArenaWorld world, INotificationManager notify) : IExecuteSystem
{
    private const uint FirstTask = 1;
    private const uint SecondTask = 2;
    private const int Frames = 60;
    private const int SlowSeconds = 16;
    private const int SlowSecondsWithEdges = 8;
    private const float SlowestGood = 22;

    private readonly FpsCounter _fps = new(Frames);
    private readonly BoolRingBuffer _buffer = new(SlowSeconds);
    private readonly BoolRingBuffer _edgesBuffer = new(SlowSecondsWithEdges);
    private double _lastCheckTs;

    public static void Add(CompoundSystem systems, ITarvexCore core, ArenaScenePresenter scene, INotificationManager notify)
    {
        if (core.world.tasks.IsActive(FirstTask) || core.world.tasks.IsActive(SecondTask))
            systems.Add(new ArenaView_FpsAdjustSystem(scene, scene.arenaWorld, notify));
    }

    public void Execute()
    {
        // A window that nobody sees is drawn slowly on purpose.
        if (Loop.isPaused)
            return;

        _fps.Update();
        if (LocalSettings.IsLowGraphics || Preferences.GetInt(PreferenceKey.FpsAdjusted) == 1 || Time.time - _lastCheckTs < 1)
            return;

        _lastCheckTs = Time.time;
        var isSlow = _fps.Export().avg < SlowestGood;
        _buffer.Push(isSlow);
        _edgesBuffer.Push(isSlow);
        if (_edgesBuffer.falseCount == 0 && !LocalSettings.HasRoughEdges)
            LocalSettings.HasRoughEdges.Set(true);
        if (_buffer.falseCount > 0)
            return;

        LocalSettings.IsLowGraphics.Set(true);
        LocalSettings.IsFps60Lock.Set(false);
        world.ShowRefusal(notify, owner, Lang.Tr(Terms.NotifyQualityChangeToLow));
        Preferences.Set(PreferenceKey.FpsAdjusted, 1);
    }
}
