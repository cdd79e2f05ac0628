/*
 * Checks the countdown above a grenade and the burst when it goes off. Enter binds the recording
 * sounds and fills the pools that effects and timers are taken from. Lay then puts one grenade of
 * a given style into the field with its arena entity, and each test executes the one system it is
 * about.
 */
using Game.Tests.ui;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.arena;

public sealed class GrenadeTests : ToolkitTests
{
    private readonly TestSounds _sounds = new();
    private readonly Template _timer = new("GrenadeTimer", () => new SceneObject { parts = { new ArenaExplodeTimerView { timerLabel = new TextLabel() } } });
    private TestArena _arena = null!;

    [SetUp]
    public void Enter()
    {
        QzInject.StaticContainer.Bind<ISoundManager>(_sounds);
        _arena = new TestArena();
        _arena.AddPools("FX_Explosion", "FX_Molotov", "FX_Flashbank", "FX_SlowGrenade");
        // Timers and effects thus hang below the same parent, where the burst is looked for later.
        _arena.world.healthCanvasRoot = _arena.world.parent!;
        _arena.world.arenaPool.Add("GrenadeTimer", new TarvexPoolEntry(_timer.sample, parent: null, capacity: 0));
    }

    /// <summary>
    /// The ticks are shown as tenths, rounded: 23 gives 2 and 27 gives 3. A time already past shows
    /// 0, not a negative number, and one step further away, at 21, there is no timer.
    /// </summary>
    [TestCase(20, 23, "2")]
    [TestCase(20, 27, "3")]
    [TestCase(20, -5, "0")]
    [TestCase(21, 23, null)]
    public void TheTimeLeftShowsWhereThePlayerCanSeeIt(int x, int ticks, string? label)
    {
        var (_, shown) = Lay(GrenadeStyle.Frag, x, ticks);
        new ArenaGrenadeTimerSystem(_arena.world, _arena).Execute();

        Assert.That(shown.explodeTimerComp?.view!.timerLabel.text, Is.EqualTo(label));
    }

    [TestCase(GrenadeStyle.Impact, "FX_Explosion", "grenade_impact_explode")]
    [TestCase(GrenadeStyle.BananaPeel, null, "grenade_bananapeel")]
    [TestCase(GrenadeStyle.Molotov, "FX_Molotov", "greanade_molotov_explode", "grenade_molotov_zone")]
    [TestCase(GrenadeStyle.Stun, "FX_Flashbank", "grenade_camera_explode")]
    [TestCase(GrenadeStyle.SlowDown, "FX_SlowGrenade", "grenade_slowdown_explode")]
    public void EachKindGoesOffInItsOwnWay(GrenadeStyle style, string? effect, params string[] sounds)
    {
        var (grenade, _) = Lay(style, 12, 0);
        var system = new ArenaGrenadeExplodeSystem(_arena.world, _sounds, new TestVibrator());
        system.Execute();
        // The time is already up with 0 ticks, yet nothing happens: the burst waits for the
        // grenade to be marked destroyed.
        Assert.That(_sounds.played, Is.Empty);

        grenade.SetDestroyed();
        system.Execute();
        // Compared as a sequence, so the two Molotov sounds must also come in this order.
        Assert.That(_sounds.played, Is.EqualTo(sounds));
        // Pooled objects may lie here inactive, so only active ones count. A second burst would
        // make SingleOrDefault throw, and the banana peel must leave none.
        var burst = _arena.world.parent!.sceneObject.children.SingleOrDefault(child => child.isActive && child.Get<FXPoolable>() is not null);
        Assert.That(burst?.name, effect is null ? Is.Null : Does.StartWith(effect));
    }

    private (FieldEntity grenade, ArenaEntity shown) Lay(GrenadeStyle style, int x, int ticks)
    {
        ((TarvexRefsWorld)_arena.world.refs).itemInfoSpace.EnsureEntity(300).SetGrenade(6, 2, 10, 20, 5, 0, style);
        // The end is counted from the server's tick, so negative ticks lie in the past. Item 300
        // ties the grenade to the info that holds its style.
        var grenade = _arena.field.CreateEntity().SetPlacement(x, 10, 0).SetGrenade(_arena.serverTick + ticks, 300);
        // The arena entity is made here directly, so these tests need no ArenaCreateSystem.
        var shown = _arena.world.CreateArenaEntityFor(grenade).SetGrenadeZone(_arena.me.id);
        return (grenade, shown);
    }
}
