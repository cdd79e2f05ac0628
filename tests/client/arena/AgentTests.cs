/*
 * Checks what an agent in the arena shows and sounds like: attacks, stealth boxes, steps,
 * ragdolls, aiming, grenades and the weapon in hand. SetUp binds a recording sound manager and
 * builds a new TestArena with its pools. A test then adds field entities, turns them into views
 * with Show, and drives them by calling the view or by running an arena system. Time passes
 * through Loop.Step, mostly by way of Pass, so a test decides how many frames lie between a change
 * and its assertion. The pose tests compare limb positions frame by frame with FindJumps.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Tests.ui;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Animation;
using Vessel.Scene;
using WeaponStyle = Tarvex.Core.WeaponStyle;

namespace Game.Tests.arena;

public sealed class AgentTests : ToolkitTests
{
    /// <summary>
    /// X and Z are the place on the field, Y is the height. The zone placed at (13, 12) in the
    /// grenade test has to agree with it.
    /// </summary>
    private static readonly Vector3 Landing = new(13, 0, 12);

    // What an agent can be doing. All of them have a weapon in their hands, unless they need them.
    private static readonly (string name, Action<ArenaAgentView> begin)[] Deeds =
    [
        ("stand", _ => { }),
        ("stand with empty hands", view => view.SetWeaponVisibility(false)),
        ("run", view => view.SetSpeed(4)),
        ("sidestep", view => Sidestep(view, 90)),
        ("sidestep to the other side", view => Sidestep(view, 270)),
        ("step back", view => Sidestep(view, 170)),
        ("attack", view => view.util.PlayAttack(0, 1)),
        ("eat", view => view.PlayConsume(ActivityType.Consume)),
        ("wave", view =>
        {
            // Belongs to the deed, because Change shows the weapon again before each one.
            view.SetWeaponVisibility(false);
            view.PlayActivity(ActivityType.EmoteHi);
        }),
        ("lie", view => view.ragdollView.EnableRagdoll(new Vector3(3, 0, 1))),
    ];

    /// <summary>
    /// Tests clear the record just before the moment they ask about, so that earlier sounds do not
    /// count.
    /// </summary>
    private readonly TestSounds _sounds = new();
    private TestArena _arena = null!;

    [SetUp]
    public void Enter()
    {
        // Bound before the arena is built, so that whatever asks the container for sounds from
        // here on gets this recorder.
        QzInject.StaticContainer.Bind<ISoundManager>(_sounds);
        _arena = new TestArena();
        _arena.AddPools(
            "bat_0", "pistol_1", "rifle_1", "crossbow_2", "impact_grenade", "Bullet_Button", "Bullet_Pin", "FX_Muzzle", "FX_Shell_Button", "FX_Hit", "FX_Hit_Dead",
            "Box_Appear", "Box_Dissapear", "Stealth_Box");
    }

    /// <summary>
    /// The bat yields no bullet and is heard only if it has a target. The pistol has no target here
    /// and still fires one.
    /// </summary>
    [TestCase("bat_0", WeaponStyle.Bat, false, 0, new string[0], TestName = "Fire: a bat that hits nothing")]
    [TestCase("bat_0", WeaponStyle.Bat, true, 0, new[] { "bat_hit" }, TestName = "Fire: a bat")]
    [TestCase("pistol_1", WeaponStyle.Pistol, false, 1, new[] { "pistol_fire", "shell_pistol" }, TestName = "Fire: a pistol")]
    [TestCase("crossbow_2", WeaponStyle.Crossbow, true, 1, new[] { "crossbow_shoot" }, TestName = "Fire: a crossbow")]
    public void AttacksAreSeenAndHeard(string weapon, WeaponStyle style, bool hasTarget, int bullets, string[] sounds)
    {
        var (view, target) = (Show(_arena.me), Show(_arena.AddMob(15, 10)));
        view.SetWeapon(AddWeapon(weapon, style));
        view.SetWeaponVisibility(true);

        // The event arrives without an attack under way, so it must have no effect.
        Tell(view, ClipEvent.Fire);
        Assert.That(CountBullets(), Is.Zero, "nobody attacks yet");

        view.PlayAttack(hasTarget ? target : null, 5);
        // Whatever PlayAttack itself has sounded is dropped. What is left belongs to the Fire
        // event.
        _sounds.played.Clear();
        Tell(view, ClipEvent.Fire);

        Assert.That(CountBullets(), Is.EqualTo(bullets));
        // A trailing number is cut off, so shell_pistol_2 would become shell_pistol. The order of
        // the sounds is compared too.
        Assert.That(_sounds.played.Select(name => name.TrimEnd('_', '1', '2', '3')), Is.EqualTo(sounds));
    }

    /// <summary>
    /// The box appears somewhere between 0.1 and 0.3 seconds after hiding. Who comes out before
    /// that has stayed visible all the time.
    /// </summary>
    [TestCase(0.1f, false)]
    [TestCase(0.3f, true)]
    public void WhoComesOutAtOnceIsNeverCovered(float secondsHidden, bool hasBox)
    {
        var view = Show(_arena.me);
        view.SetStealth(true);
        Pass(secondsHidden);
        // Box and body exclude each other: one of the two is to be seen, not both.
        Assert.That((view.GetBox() is not null, view.meshRenderer.isEnabled), Is.EqualTo((hasBox, !hasBox)));

        view.SetStealth(false);
        Pass(0.3f);
        Assert.That((view.GetBox(), view.meshRenderer.isEnabled), Is.EqualTo(((StealthBoxView?)null, true)));
    }

    [TestCase(false, 0, false)]
    [TestCase(false, 4, true)]
    [TestCase(true, 0, false)]
    [TestCase(true, 2, true)]
    public void OnlyWhoWalksTakesSteps(bool isHidden, float speed, bool isWalking)
    {
        var view = Show(_arena.me);
        // Sits on the animator's scene object, so that the events of its clips reach it.
        var steps = view.animator.sceneObject.Add<StepCounter>();
        view.SetStealth(isHidden);
        view.SetSpeed(speed);
        Pass(2);
        // Two seconds are enough for more than three steps at speed 2 as well as 4. Being hidden
        // makes no difference.
        Assert.That(steps.count, isWalking ? Is.GreaterThan(3) : Is.Zero);
    }

    [Test]
    public void TheFallenLieUntilTheyLiveAgain()
    {
        var mob = _arena.AddMob(12, 10);
        var (view, attacker) = (Show(mob), Show(_arena.me));
        // The blow is on record before the death is applied, since the direction of the fall
        // depends on who struck.
        mob.EnsureDamageComp().Add(new Damage(_arena.me.id, 5, 0, default));
        var hips = view.animator.rig![Bone.Hips];
        // Vector3 is a value, so stood keeps the upright place while hips goes on moving.
        var (stood, shown) = (hips.position, _arena.world.GetArenaEntity(mob)!);

        shown.ApplyActivity(mob.SetActivity(ActivityType.Death, _arena.serverTick, 0).activityComp!, null);
        // The body freezes between 6.9 and 7.1 seconds after death. Until then the ragdoll moves
        // the bones, and the animator is off.
        Pass(6.9f);
        Assert.That((view.ragdollView.state, view.animator.isEnabled), Is.EqualTo((RagdollState.Enabled, false)));
        Assert.That(hips.position.Y, Is.LessThan(stood.Y / 3), "flat");
        Assert.That(hips.position.X, Is.GreaterThan(stood.X + 0.3f), "pushed away from who struck");
        Pass(0.2f);
        Assert.That(view.ragdollView.state, Is.EqualTo(RagdollState.Freezed));

        // The system brings the ragdoll in line with the new activity. The 2.5 seconds leave time
        // to get up.
        mob.SetActivity(ActivityType.Move, _arena.serverTick, 0);
        new ArenaRagdollActualizeSystem(_arena.world, FieldUniversalSystem.ExecutionMode.Server).Execute();
        Pass(2.5f);
        Assert.That(hips.position.Y, Is.EqualTo(stood.Y).Within(0.15f));
        // This agent never fell, so neither the death nor the system may have touched its ragdoll.
        Assert.That(attacker.ragdollView.state, Is.EqualTo(RagdollState.Disabled));
    }

    /// <summary>
    /// Goes through 10 times 10 ordered pairs of deeds, a deed after itself included, on the same
    /// view. What a deed leaves behind reaches the next one unless Change resets it.
    /// </summary>
    [TestCase("rifle_1", WeaponStyle.Rifle)]
    [TestCase("pistol_1", WeaponStyle.Pistol)]
    [TestCase("bat_0", WeaponStyle.Bat)]
    public void NoLimbJumpsWhateverFollowsUponWhat(string weapon, WeaponStyle style)
    {
        var view = Show(_arena.me);
        view.SetWeapon(AddWeapon(weapon, style));
        var jumps = new List<string>();
        foreach (var (before, begin) in Deeds)
        {
            foreach (var (next, follow) in Deeds)
            {
                Change(begin);
                Pass(0.5f);
                // FindJumps makes the change itself, after it has noted the limbs, so the second
                // deed is handed over and not begun here.
                jumps.AddRange(FindJumps(view, () => Change(follow)).Select(frame => $"{before}, then {next}: frame {frame}"));
            }
        }

        Assert.That(jumps, Is.Empty);

        void Change(Action<ArenaAgentView> deed)
        {
            // The resets come first, so that the deed has the last word: one that hides the weapon
            // does so after it has been shown. A new deed that sets something else needs its reset
            // here.
            view.DisableRagdoll();
            view.StopActivity();
            view.util.SetLegsBlendMode(false);
            view.util.SetLegsAngle(0);
            view.SetSpeed(0);
            view.SetWeaponVisibility(true);
            deed(view);
        }
    }

    /// <summary>
    /// Four weapons make 16 ordered pairs. Each weapon has an id of its own, because AddItem finds
    /// the entity by id, and with the default 300 all four would share one.
    /// </summary>
    [Test]
    public void NoLimbJumpsWhenTheWeaponChangesInAFight()
    {
        var view = Show(_arena.me);
        (string name, ItemInfoEntity info)[] weapons =
        [
            ("rifle", AddWeapon("rifle_1", WeaponStyle.Rifle, id: 300)), ("pistol", AddWeapon("pistol_1", WeaponStyle.Pistol, id: 301)),
            ("crossbow", AddWeapon("crossbow_2", WeaponStyle.Crossbow, id: 302)), ("bat", AddWeapon("bat_0", WeaponStyle.Bat, id: 303)),
        ];
        var jumps = new List<string>();
        foreach (var before in weapons)
        {
            foreach (var next in weapons)
            {
                Take(before.info);
                view.util.PlayAttack(0, 1);
                Pass(0.3f);
                jumps.AddRange(FindJumps(view, () => Take(next.info)).Select(frame => $"{before.name}, then {next.name}: frame {frame}"));
            }
        }

        Assert.That(jumps, Is.Empty);

        void Take(ItemInfoEntity weapon)
        {
            view.SetWeapon(weapon);
            view.SetWeaponVisibility(true);
        }
    }

    [Test]
    public void TheGunOfAFallenShooterStaysInItsHandAsTheyRise()
    {
        var view = Show(_arena.me);
        view.SetWeapon(AddWeapon("pistol_1", WeaponStyle.Pistol));
        view.SetWeaponVisibility(true);
        view.util.PlayAttack(0, 1);
        Pass(0.3f);
        view.ragdollView.EnableRagdoll(new Vector3(3, 0, 1));
        Pass(2);

        // Read after two seconds on the ground. One frame after the ragdoll is switched off, the
        // gun must still point there to within 0.1, which is about 6 degrees for unit vectors.
        var before = view.util.weaponRoot.forward;
        view.StopActivity();
        view.DisableRagdoll();
        Loop.Step(1 / 60f);
        Assert.That(Vector3.Distance(view.util.weaponRoot.forward, before), Is.LessThan(0.1f));
    }

    /// <summary>
    /// With nothing else going on, Aim is still 1 at 0.3 seconds after the attack is stopped and 0
    /// at 0.6. Another weapon, peace or a reload brings it down within 0.3.
    /// </summary>
    [TestCase("nothing", 0.3f, true)]
    [TestCase("nothing", 0.6f, false)]
    [TestCase("another weapon", 0.3f, false)]
    [TestCase("peace", 0.3f, false)]
    [TestCase("a new load", 0.3f, false)]
    public void AGunIsRaisedAtOnceAndStaysSoForTheNextShot(string follows, float seconds, bool isRaised)
    {
        var view = Show(_arena.me);
        view.SetWeapon(AddWeapon("rifle_1", WeaponStyle.Rifle));
        view.SetWeaponVisibility(true);
        view.util.SetBattleMode(true);
        Pass(0.5f);

        var hand = view.animator.rig![Bone.RightHand];
        var carried = hand.position.Y;
        view.PlayAttack(null, 5);
        // Half a second, checked in each frame, because a dip on the way would not show in the
        // final pose.
        for (var i = 0; i < 30; i++)
        {
            Loop.Step(1 / 60f);
            Assert.That(hand.position.Y, Is.GreaterThan(carried - 0.02f), "it never drops on its way");
        }

        view.StopActivity();
        // Id 301 keeps the bat apart from the rifle, which has the default 300. For "nothing" no
        // branch is taken.
        if (follows == "another weapon")
            view.SetWeapon(AddWeapon("bat_0", WeaponStyle.Bat, id: 301));
        else if (follows == "peace")
            view.util.SetBattleMode(false);
        else if (follows == "a new load")
            view.PlayReload(10);
        Pass(seconds);
        Assert.That(view.animator.values[AnimatorValues.IdOf("Aim")], Is.EqualTo(isRaised ? 1 : 0));
    }

    /// <summary>
    /// A start that has moved by 4 ticks still counts as the same activity, one that has moved by 5
    /// as a new one.
    /// </summary>
    [TestCase(4, false)]
    [TestCase(5, true)]
    public void AnActivityBeginsAnewWhenItsStartHasMoved(int ticks, bool isNew)
    {
        var (view, shown) = (Show(_arena.me), _arena.world.GetArenaEntity(_arena.me)!);
        shown.ApplyActivity(_arena.me.SetActivity(ActivityType.Aim, (Tick)100, 0).activityComp!, null);
        // Only the second start is judged, so sounds of the first are dropped.
        _sounds.played.Clear();
        shown.ApplyActivity(_arena.me.SetActivity(ActivityType.Aim, (Tick)100 + ticks, 0).activityComp!, null);

        Assert.That(_sounds.played, isNew ? Is.Not.Empty : Is.Empty);
        Assert.That(view.util.currentActivity, Is.EqualTo(ActivityType.Aim));
    }

    /// <summary>
    /// The sound depends on the way of opening as well as on the kind: the same bag gives
    /// chest_corpse_loot in one case and chest_unlock in the other.
    /// </summary>
    [TestCase(ActivityType.UnlockDefault, ChestKind.Chest, "unlock")]
    [TestCase(ActivityType.UnlockDefault, ChestKind.Bag, "chest_corpse_loot")]
    [TestCase(ActivityType.UnlockBang, ChestKind.Bag, "chest_unlock")]
    public void OneHearsWhatIsOpened(ActivityType type, ChestKind kind, string sound)
    {
        var (other, chest) = (_arena.AddMob(12, 10), _arena.AddChest(13, 10));
        ((TarvexRefsWorld)_arena.world.refs).chestInfoSpace.EnsureEntity(1).SetKind(kind);
        Show(other);
        // Names the chest being opened. It is set before the activity is applied, because that is
        // when the sound is chosen.
        other.SetReference(chest.id);
        _arena.world.GetArenaEntity(other)!.ApplyActivity(other.SetActivity(type, _arena.serverTick, 0).activityComp!, null);

        Assert.That(_sounds.played, Is.EqualTo(new[] { sound }));
    }

    [Test]
    public void AThrownGrenadeGoesWithThePlaceWhereItLies()
    {
        var (view, grenade) = AimGrenade();

        // With this event the view lets go of the grenade and forgets both object and id, while
        // the object flies on to Landing.
        Tell(view, ClipEvent.Throw);
        Assert.That((view.util.currentGrenade, view.util.currentGrenadeId), Is.EqualTo(((ArenaGrenadeView?)null, 0)));
        Pass(0.6f);
        Assert.That(grenade.transform.position, Is.EqualTo(Landing));

        // The link system ties the zone to the thrown object. From then on, destroying the zone
        // puts the object away as well.
        var zone = _arena.world.CreateArenaEntity().SetGrenadeZone(_arena.me.id).SetStaticPlacement(new ArenaPlacement(new Vector2(13, 12), 0));
        new ArenaGrenadeLinkSystem(_arena.world).Execute();
        zone.Destroy();
        Assert.That(grenade.sceneObject.isActive, Is.False);
    }

    /// <summary>The server lays it down 5 ticks into the throw. From then on the fuse burns.</summary>
    [TestCase(30)]
    [TestCase(60)]
    public void GrenadesLandBeforeTheyGoOff(int framesPerSecond)
    {
        var (_, grenade) = AimGrenade();
        _arena.world.GetArenaEntity(_arena.me)!.ApplyActivity(_arena.me.SetActivity(ActivityType.ThrowGrenade, _arena.serverTick, 0).activityComp!, null);
        var frames = 0;
        // Counts frames until the position equals Landing exactly, so the flight has to end on
        // that very point and not just near it.
        for (; grenade.transform.position != Landing; frames++)
        {
            // Fails after five seconds of game time instead of looping forever.
            Assert.That(frames, Is.LessThan(5 * framesPerSecond), "it never lands");
            Loop.Step(1f / framesPerSecond);
        }

        // Frames become ticks by way of seconds: 15 frames at 30 a second are half a second, thus
        // half of TicksPerSecond.
        var ticks = (double)frames / framesPerSecond * TimeExtensions.TicksPerSecond;
        // Looks through the items of the real world, not the one thrown here. One with a delay of
        // 0 would go off at tick 5, so it is listed if the flight takes longer than that.
        var early = RealWorld.Create().itemInfoSpace.entities.Where(item => item.grenadeComp is { } info && 5 + info.delay < ticks);
        Assert.That(early.Select(item => item.identComp!.name), Is.Empty);
    }

    /// <summary>
    /// The blow comes along X, so X holds the push and Z stays 0, while the height varies with
    /// style and index: blow 0 of the bat presses down with -4.5, blow 2 of the fists lifts with 3.
    /// </summary>
    [TestCase(WeaponStyle.Fists, 2, 3, 3, 0)]
    [TestCase(WeaponStyle.Bat, 0, 3, -4.5f, 0)]
    [TestCase(WeaponStyle.Sword, 1, 3, 0, 0)]
    public void BlowsPushTheFallen(WeaponStyle style, int index, float x, float y, float z) => Assert.That(
        ImpactExtension.DeduceDmgVectorForRagdoll(new ImpactExtension.AttackData(style, index), QzRandom.global, Vector2.UnitX),
        Is.EqualTo(new Vector3(x, y, z)));

    /// <summary>
    /// The system leaves out one's own blow. The view sounds a hit at its Fire event, as
    /// AttacksAreSeenAndHeard checks for the bat. A blow by somebody else is heard here once.
    /// </summary>
    [TestCase(true, FieldUniversalSystem.ExecutionMode.Server, 0)]
    [TestCase(false, FieldUniversalSystem.ExecutionMode.Server, 1)]
    public void NobodyIsHitTwiceByOneBlow(bool isMine, FieldUniversalSystem.ExecutionMode mode, int impacts)
    {
        var (mob, other) = (_arena.AddMob(12, 10), _arena.AddMob(8, 10));
        Show(mob);
        mob.EnsureDamageComp().Add(new Damage(isMine ? _arena.me.id : other.id, 5, 0, default));

        new ArenaImpactSystem(_arena.world, _sounds, new TestVibrator(), mode).Execute();

        Assert.That(_sounds.played.Count(name => name.StartsWith("weapon_impact_flesh", StringComparison.Ordinal)), Is.EqualTo(impacts));
    }

    /// <summary>
    /// Stealth puts the weapon away while moving, but an attack takes it out even then.
    /// </summary>
    [TestCase(ActivityType.Move, false, true)]
    [TestCase(ActivityType.Paint, false, false)]
    [TestCase(ActivityType.EmoteJoy, false, false)]
    [TestCase(ActivityType.Aim, false, false)]
    [TestCase(ActivityType.Move, true, false)]
    [TestCase(ActivityType.Attack, true, true)]
    public void HandsHoldTheWeaponUnlessTheyAreNeeded(ActivityType type, bool isHidden, bool isArmed)
    {
        var view = Show(_arena.me);
        var weapon = AddWeapon("bat_0", WeaponStyle.Bat);
        // The container gets its size first, so that there is a slot 0 to fill.
        _arena.me.EnsureEquipmentComp().container.SetSize(10);
        _arena.me.equipmentComp!.GetSlot(0)!.Set(new InventoryStack(weapon.id, 1, 0, 10));
        _arena.me.SetActivity(type, _arena.serverTick, 0).SetStats(0, 0, stealth: (byte)(isHidden ? 1 : 0));

        new ArenaWeaponSystem(_arena.world, FieldUniversalSystem.ExecutionMode.Client).Execute();

        Assert.That(view.util.isWeaponVisible, Is.EqualTo(isArmed));
    }

    [Test]
    public void ARoofHidesAMobUntilItGoesForThePlayer()
    {
        var mob = _arena.AddMob(12, 10);
        var (view, shown) = (Show(mob), _arena.world.GetArenaEntity(mob)!);
        shown.AddRoofCollider(new RoofTriggerArea(), new SceneObject());
        // Going for 77, who is not the player, leaves the mob hidden. The second round uses the
        // same mob, so it also shows that hiding is taken back.
        foreach (var (target, isVisible) in new[] { (77u, false), (_arena.me.id, true) })
        {
            mob.SetAgro(target, default);
            // Agro goes first, so that the roof system works with the target set in this round.
            new ArenaAgroSystem(_arena.world, new TestNotifications()).Execute();
            new ArenaHideAgentByRoofSystem(_arena.world.arenaSpace).Execute();
            Assert.That(view.meshRenderer.sceneObject.isActive, Is.EqualTo(isVisible));
        }
    }

    /// <summary>
    /// The angle is in degrees from straight ahead: 90 and 270 are the sides, 170 is nearly
    /// backwards.
    /// </summary>
    private static void Sidestep(ArenaAgentView view, float angle)
    {
        view.util.SetLegsBlendMode(true);
        view.util.SetLegsAngle(angle);
        view.SetSpeed(3);
    }

    /// <summary>The frames after a change in which a limb moves much more quickly than in those around them.</summary>
    private static IEnumerable<int> FindJumps(ArenaAgentView view, Action change)
    {
        // The pose before the change is noted twice, so the way between these two entries is 0 and
        // a limb counts as still at first.
        var places = new List<Vector3[]> { FindLimbs(view), FindLimbs(view) };
        change();
        for (var i = 0; i < 40; i++)
        {
            Loop.Step(1 / 60f);
            places.Add(FindLimbs(view));
        }

        // Entries 2 to 41 are the 40 steps. The last has no successor, so it serves only as a
        // neighbour. The i - 1 at the end turns an entry into a step number: entry 2 is frame 1.
        return Enumerable.Range(1, places.Count - 2).Where(i => Enumerable.Range(0, places[0].Length).Any(limb =>
        {
            // A jump is longer than 0.12 and more than three times as long as either neighbour.
            // Ways of 0.02, 0.2 and 0.03 make one, since 0.2 exceeds 0.09. Ways of 0.1, 0.2 and
            // 0.1 are just a swift movement, since 0.2 is below 0.3.
            return WayIn(i) > 0.12f && WayIn(i) > 3 * MathF.Max(i > 1 ? WayIn(i - 1) : 0, WayIn(i + 1));
            // Needs a frame of at least 1, hence the 0 that stands in for the way before entry 1.
            float WayIn(int frame) => Vector3.Distance(places[frame][limb], places[frame - 1][limb]);
        })).Select(i => i - 1);
    }

    /// <summary>
    /// Copies the positions as they are at this moment, so later steps do not change them. The view
    /// needs a rig.
    /// </summary>
    private static Vector3[] FindLimbs(ArenaAgentView view) => Array.ConvertAll(
        (Bone[])[Bone.Head, Bone.LeftHand, Bone.RightHand, Bone.LeftFoot, Bone.RightFoot], bone => view.animator.rig![bone].position);

    /// <summary>
    /// Hands the event to the view directly, so a test need not play a clip up to the frame that
    /// carries it.
    /// </summary>
    private static void Tell(ArenaAgentView view, string what) =>
        ((IAnimatorListener)view).OnAnimatorEvent(new AnimationEvent(what, Clips.Idle, weight: 1));

    private static void Pass(float seconds)
    {
        // The limit is 0.001 and not 0, because the subtractions leave a rounding error that could
        // cost an extra step: 0.1 takes 5 steps.
        for (; seconds > 0.001f; seconds -= 0.02f)
            Loop.Step(0.02f);
    }

    private (ArenaAgentView view, ArenaGrenadeView grenade) AimGrenade()
    {
        var view = Show(_arena.me);
        var item = AddItem("impact_grenade").SetGrenade(6, 2, 10, 0, 5, 0, GrenadeStyle.Impact);
        _arena.me.EnsureEquipmentComp().container.SetSize(10);
        _arena.me.equipmentComp!.GetSlot(3)!.Set(new InventoryStack(item.id, 1, 0, 0));
        // Aim targets lie in the plane of the field, so the Z of the scene becomes the second
        // coordinate.
        _arena.me.SetAimTarget((Fixed)Landing.X, (Fixed)Landing.Z);
        view.SetGrenade(item);
        return (view, view.util.currentGrenade!);
    }

    private ArenaAgentView Show(FieldEntity entity)
    {
        // Makes arena entities for what has been added to the field, so it must run before the
        // lookup. The result is an agent's view, so a chest does not fit here.
        new ArenaCreateSystem(_arena.world).Execute();
        var shown = _arena.world.GetArenaEntity(entity)!;
        shown.instanceComp!.sceneObject!.transform.position = entity.GetPosition().ToV3(0);
        return shown.agentComp!.view;
    }

    /// <summary>
    /// The same id means the same entity, so two items in one test need two ids.
    /// </summary>
    private ItemInfoEntity AddItem(string prefab, uint id = 300) =>
        ((TarvexRefsWorld)_arena.world.refs).itemInfoSpace.EnsureEntity(id).SetIdent(prefab).SetPrefab(prefab);

    private ItemInfoEntity AddWeapon(string prefab, WeaponStyle style, uint id = 300) => AddItem(prefab, id).SetWeapon(5, 1, 5, 5, 0, 0, style);

    /// <summary>
    /// Only active children count, so a projectile that has been switched off is not taken for a
    /// bullet.
    /// </summary>
    private int CountBullets() => _arena.world.parent!.sceneObject.children.Count(child => child.isActive && child.Get<ProjectileView>() is not null);

    private sealed class StepCounter : Component, IAnimatorListener
    {
        public int count { get; private set; }

        public void OnAnimatorEvent(in AnimationEvent marked) => count += marked.name == ClipEvent.Step ? 1 : 0;

        /// <summary>
        /// The interface demands it, but hands play no part in counting steps.
        /// </summary>
        public void OnAnimatorHands()
        {
        }
    }
}

internal static class AgentViewExtensions
{
    /// <summary>
    /// Inactive children become null and are passed over, so a box that has been put away counts as
    /// none.
    /// </summary>
    public static StealthBoxView? GetBox(this ArenaAgentView view) =>
        view.sceneObject.children.Select(child => child.isActive ? child.Get<StealthBoxView>() : null).FirstOrDefault(box => box is not null);
}
