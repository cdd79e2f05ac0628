/*
 * Checks how weapons are held and how bullets and grenades fly. Enter fills the pools and lets
 * ArenaCreateSystem build the player's view; Arm then hands that view a weapon, and Pass moves
 * time on in small steps. Results are read from the animator's layer weights and from the
 * projectiles in the scene.
 */
using System.Numerics;
using Game.Tests.ui;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class WeaponTests : ToolkitTests
{
    private readonly TestSounds _sounds = new();
    private TestArena _arena = null!;
    private ArenaAgentView _view = null!;

    [SetUp]
    public void Enter()
    {
        QzInject.StaticContainer.Bind<ISoundManager>(_sounds);
        _arena = new TestArena();
        // The names used by Arm and by the shots must be pooled here, since they are taken from
        // the arena's pool.
        _arena.AddPools("bat_0", "knife_2", "pistol_1", "rifle_1", "impact_grenade", "Bullet_Button", "FX_Muzzle", "FX_Shell_Button");
        new ArenaCreateSystem(_arena.world).Execute();
        _view = _arena.world.GetArenaEntity(_arena.me)!.agentComp!.view;
    }

    [TestCase("bat_0", WeaponStyle.Bat, 0.6f, 1, 0)]
    [TestCase("knife_2", WeaponStyle.Knife, 0, 1, 0)]
    [TestCase("pistol_1", WeaponStyle.Pistol, 0.25f, 1, 0)]
    [TestCase("rifle_1", WeaponStyle.Rifle, 0, 0, 1)]
    public void HandsGrabAWeaponAsItsStyleWants(string weapon, WeaponStyle style, float oneHand, float palm, float bothHands)
    {
        Arm(weapon, style);
        Assert.That(GetWeights(), Is.EqualTo((oneHand, palm, bothHands)));

        _view.SetWeaponVisibility(false);
        // Putting the weapon away frees the hands, but its style is remembered.
        Assert.That((GetWeights(), _view.util.currentWeaponStyle), Is.EqualTo(((0f, 0f, 0f), style)));
    }

    [TestCase(false, 3)]
    [TestCase(true, 1)]
    public void ARifleFiresThreeButtonsUnlessItIsPutAway(bool isPutAway, int count)
    {
        Arm("rifle_1", WeaponStyle.Rifle);
        // One bullet leaves at once and the other two follow within 0.3 seconds. Putting the rifle
        // away in between keeps those two from being fired.
        _view.util.TryShoot(_arena.world.arenaPool, null);
        if (isPutAway)
            _view.SetWeaponVisibility(false);
        Pass(0.3f);
        Assert.That(FindBullets().Count(), Is.EqualTo(count));

        // They fly straight ahead for 0.7 seconds.
        var first = FindBullets().First().transform;
        // The muzzle is found by going back along the flight: 15 metres a second for 0.3 seconds
        // is 4.5 metres. After another 0.38 seconds the bullet has flown 15 * 0.68 = 10.2 metres.
        var start = first.position - first.forward * 15 * 0.3f;
        Pass(0.38f);
        Assert.That(Vector3.Distance(start, first.position), Is.EqualTo(10.2f).Within(0.5f));
        // Even a bullet fired at the end of the first 0.3 seconds is now 0.78 seconds old, so none
        // may be left.
        Pass(0.4f);
        Assert.That(FindBullets(), Is.Empty);
    }

    [TestCase(2)]
    [TestCase(12)]
    public void GrenadesFlyAsLongHoweverFar(int distance)
    {
        var grenade = _arena.world.arenaPool.Take<ArenaGrenadeView>("impact_grenade");
        grenade.transform.position = Vector3.UnitY;
        var landing = new Vector3(distance, 0, 0);
        grenade.Run(landing, shouldStay: false, _sounds);

        // The grenade is past halfway at 0.5 seconds and exactly on its landing point at 0.58,
        // whether it goes 2 or 12 metres. It then lies there for a while, and can be released by
        // about 10 seconds.
        Pass(0.5f);
        Assert.That(grenade.transform.position.X, Is.GreaterThan(distance / 2f).And.LessThan(distance));
        Pass(0.08f);
        Assert.That((grenade.transform.position, grenade.shouldRelease), Is.EqualTo((landing, false)));
        Pass(9.5f);
        Assert.That(grenade.shouldRelease, Is.True);
    }

    private static void Pass(float seconds)
    {
        // Repeated subtraction leaves a tiny rest. Stopping at 0.001 rather than 0 keeps that rest
        // from adding a step, so 0.3 seconds make 30 steps.
        for (; seconds > 0.001f; seconds -= 0.01f)
            Loop.Step(0.01f);
    }

    private void Arm(string weapon, WeaponStyle style)
    {
        // Item 300 is rewritten on each call, with one name as both ident and prefab.
        var item = ((TarvexRefsWorld)_arena.world.refs).itemInfoSpace.EnsureEntity(300).SetIdent(weapon).SetPrefab(weapon);
        _view.SetWeapon(item.SetWeapon(5, 1, 5, 5, 0, 0, style));
        _view.SetWeaponVisibility(true);
    }

    private (float, float, float) GetWeights() => (WeightOf("Grab 1h"), WeightOf("Grab RPalm"), WeightOf("Grab 2h"));

    private float WeightOf(string layer) => _view.animator.layers[_view.animator.FindLayer(layer)].weight;

    /// <summary>
    /// The search is lazy, so each call sees the scene as it is when counted. Inactive children are
    /// left out, so a bullet that is switched off no longer counts.
    /// </summary>
    private IEnumerable<ProjectileView> FindBullets() =>
        _arena.world.parent!.sceneObject.children.Where(child => child.isActive).Select(child => child.Get<ProjectileView>()).OfType<ProjectileView>();
}
