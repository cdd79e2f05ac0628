/*
 * Checks when a slow frame rate makes the game lower its own graphics: first rough edges, later
 * low graphics with a single notice. Each case resets the settings, feeds the system frames at
 * given rates and then reads the settings back. The fixture passes itself in as both notification
 * manager and owner, so that it can count the notices.
 */
using Ostrel;
using TarvexLib;
using Vessel.Scene;
using Vessel.Storage;

namespace Game.Tests.arena;

public sealed class FpsAdjustTests : ui.ToolkitTests, INotificationManager, INotificationOwner
{
    private int _notices;

    bool INotificationOwner.isActive => true;

    [TearDown]
    public void Forget() => Preferences.Open(null);

    /// <param name="rates">Frames per second, each for so many seconds.</param>
    [TestCase("20x17", true, true)]
    [TestCase("20x9 23x20", true, false)]
    [TestCase("20x15 60x1 20x15", true, false)]
    [TestCase("20x15 60x1 20x19", true, true)]
    [TestCase("20x7 60x1 20x7", false, false)]
    [TestCase("23x40", false, false)]
    public void OnlyLongSlownessTurnsToLowGraphics(string rates, bool hasRoughEdges, bool isLow)
    {
        Preferences.Open(null);
        LocalSettings.IsLowGraphics.Set(false);
        LocalSettings.HasRoughEdges.Set(false);
        // Switched on beforehand, because the turn to low graphics is also expected to switch it
        // off.
        LocalSettings.IsFps60Lock.Set(true);
        _ = new ui.TestLangs("Simple graphics");
        var arena = new TestArena();
        arena.world.notifyPoint = new SceneObject("Notices").transform;
        var system = new ArenaView_FpsAdjustSystem(this, arena.world, this);

        // A minimised window may be as slow as it likes.
        Loop.Pause(true);
        // These 150 slow frames would count against the game if the pause were ignored.
        Run(5, 30);
        Loop.Pause(false);
        // The parts run on one system, so earlier ones can still tell. After "20x15 60x1" another
        // 15 slow seconds do not bring low graphics, but 19 do.
        foreach (var part in rates.Split(' '))
            Run(int.Parse(part.Split('x')[0]), int.Parse(part.Split('x')[1]));

        Assert.That((bool)LocalSettings.HasRoughEdges, Is.EqualTo(hasRoughEdges), "first it gives up smooth edges");
        Assert.That((bool)LocalSettings.IsLowGraphics, Is.EqualTo(isLow));
        Assert.That((bool)LocalSettings.IsFps60Lock, Is.EqualTo(!isLow));
        Assert.That(_notices, Is.EqualTo(isLow ? 1 : 0));

        // Whoever switches back is left alone.
        LocalSettings.IsLowGraphics.Set(false);
        Run(10, 20);
        // Where low graphics had already come, the new slowness changes nothing. Where it had not,
        // these 20 seconds at 10 frames bring it for the first time, hence the negation.
        Assert.That((bool)LocalSettings.IsLowGraphics, Is.EqualTo(!isLow));

        void Run(int rate, int seconds)
        {
            for (var i = 0; i < rate * seconds; i++)
            {
                Loop.Step(1f / rate);
                system.Execute();
            }
        }
    }

    Packed<BaseNotificationView> INotificationManager.Show(INotificationOwner? owner, NotificationType typeId, NotifyInfo info)
    {
        // Counting is all the test needs, so no view is made and the default handle goes back.
        _notices++;
        return default;
    }

    /// <summary>
    /// A notice shown without its owner would fail the test here.
    /// </summary>
    Packed<BaseNotificationView> INotificationManager.Show(NotificationType typeId, NotifyInfo info) => throw new NotSupportedException();
}
