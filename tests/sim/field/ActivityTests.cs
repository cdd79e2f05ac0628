/*
 * Sets an activity on a player's agent, directly or by a command, and checks what may follow it
 * and on which tick it takes effect. The matrix covers which activity gives way to which; the
 * other tests run a small game tick by tick around gathering, unlocking, painting, hiding,
 * teleporting and dancing. Commands go through Do, whose effect on the activity can be read as
 * soon as it returns. Waits are checked from both sides: nothing yet on the tick before, done on
 * the tick itself.
 */
using static Tarvex.Core.ActivityType;

namespace Tarvex.Core.Tests;

/// <summary>One does one thing at a time: what gives way to what, and when it works.</summary>
public sealed class ActivityTests
{
    /// <summary>
    /// GetValues returns an entry for each name, so names that share a value would come twice.
    /// EquivalentTo counts copies, hence Distinct.
    /// </summary>
    private static readonly ActivityType[] All = Enum.GetValues<ActivityType>().Distinct().ToArray();

    private TestGame _game = null!;
    private TestPlayer _player = null!;

    [SetUp]
    public void SetUp()
    {
        _game = new TestGame(PinKind.FarmPVESolo);
        _player = _game.AddPlayer();
    }

    private static IEnumerable<TestCaseData> Matrix()
    {
        yield return Row("everything", All, Move, Confused);
        yield return Row("everything else, but for confusion", All.Except([Confused]), UnlockDefault, UnlockBang, Paint, Manage, Teleport, EmoteHi, EmoteJoy,
            EmoteSadness, EmoteDance1, EmoteDance2, EmotePooFail, ConsumeMine, ConsumeConfetti, AdWatch);
        yield return Row("a throw", [ThrowGrenade, Stun], Aim);
        yield return Row("only a stun", [Stun], Attack, ThrowGrenade, Gather, Consume, OpenBox, Poo, Wait, Stun, FakeHeal, TradePromote, ConsumeBandage,
            ConsumePotion);
        yield return Row("nothing", [], Death, FakeDeath);

        // The types in current share one list of what may interrupt them; the name replaces the
        // long arrays in the test's title.
        static TestCaseData Row(string name, IEnumerable<ActivityType> allowed, params ActivityType[] current) =>
            new TestCaseData(current, allowed.ToArray()).SetArgDisplayNames(name);
    }

    [TestCaseSource(nameof(Matrix))]
    public void OneThingGivesWayToAnother(ActivityType[] current, ActivityType[] allowed)
    {
        foreach (var type in current)
        {
            // The types are set one over the other on the same agent, without asking whether the
            // change is allowed. That is checked only by the next call.
            _player.agent.SetActivity(type, _game.currentTick, 1);
            var startable = All.Where(next => _player.agent.CanStartActivity(next) == AgentExtensions.CanStartActivityResult.Ok);
            // Only Move, Confused and Stun can begin again over themselves. For the rest the type
            // is taken off its own list: Teleport, for one, gives way to all but Confused and
            // Teleport.
            Assert.That(startable, Is.EquivalentTo(type is Move or Confused or Stun ? allowed : allowed.Except([type])), type.ToString());
        }
    }

    /// <summary>The pistol takes 20 ticks to load.</summary>
    [TestCase(13u, true)]
    [TestCase(14u, false)]
    public void TheLastThirdOfAReloadHasToBeWaitedFor(uint ticks, bool canLeave)
    {
        _player.entity.equipmentComp!.slots.Fill("pistol@9");
        // The reload is dated back instead of running the game. Two thirds of 20 ticks are 13.3,
        // so after 13 it can still be left and after 14 no longer.
        _player.agent.SetActivity(Reload, _game.currentTick - ticks, 1);
        Assert.That(_player.agent.CanStartActivity(Attack) == AgentExtensions.CanStartActivityResult.Ok, Is.EqualTo(canLeave));
    }

    [TestCase("Loc_Task_3", false)]
    [TestCase("Loc_Farm_1", true)]
    public void TheStoryWaitsForItsLocks(string prefab, bool canLeave)
    {
        // A game of its own is needed, as the location's prefab has to be set in the reference
        // data before the game starts. By the matrix, unlocking gives way to Move, so the refusal
        // comes from the prefab.
        var agent = new TestGame(addRefs: refs => refs.locationInfoSpace.entities.Single().SetPrefab(prefab)).AddPlayer().agent;
        agent.SetActivity(UnlockDefault, agent.currentTick, 1);
        Assert.That(agent.TryStartActivity(Move), Is.EqualTo(canLeave));
    }

    /// <summary>The unit goes to whoever began first, into the first place that has room for it.</summary>
    [TestCase("stone wood:9", "stone wood:10")]
    [TestCase("wood:10 wood:3", "wood:10 wood:4")]
    [TestCase("stone - wood", "stone wood wood")]
    public void AResourceIsGatheredOnce(string before, string after)
    {
        var late = _game.AddPlayer();
        // Kept as a packed reference, because the resource is gone once it is gathered and its
        // instance then reads null.
        var resource = _game.field.CreateEntity().SetPlacement(11, 10, 0).SetInteractable(Interaction.Gather).Pack();
        _player.entity.inventoryComp!.slots.Fill(before);
        _player.Do(input => input.SetInteract(resource.instance!.id));
        late.Do(input => input.SetInteract(resource.instance!.id));
        // The unit arrives on the seventh tick, so after six the bag has to be unchanged.
        _game.RunTicks(6);
        Assert.That(_player.entity.inventoryComp.slots.Show(), Is.EqualTo(before));

        _game.RunTicks(1);
        Assert.That((_player.entity.inventoryComp.slots.Show(), resource.instance), Is.EqualTo((after, (FieldEntity?)null)));
        // One tick later the second player is back to Move with an empty bag, while the first is
        // still busy; his own gathering lasts seven ticks more.
        _game.RunTicks(1);
        Assert.That((_player.agent.GetActivity(), late.agent.GetActivity(), late.entity.inventoryComp!.slots.Show()), Is.EqualTo((Gather, Move, "")));
        _game.RunTicks(7);
        Assert.That(_player.agent.GetActivity(), Is.EqualTo(Move));
    }

    [Test]
    public void WhoOpensALockMayLootFirst()
    {
        var other = _game.AddPlayer();
        var chest = _game.AddChest(size: 1).SetLocked(10).SetInteractable(Interaction.Unlock);
        _player.Do(input => input.SetInteract(chest.id));
        other.Do(input => input.SetInteract(chest.id));
        Assert.That((_player.agent.GetActivity(), other.agent.GetActivity()), Is.EqualTo((UnlockDefault, Move)), "one at a time");

        // The lock holds for eight ticks after the command and falls on the ninth. In that same
        // tick the entity turns into a chest and is counted for the location.
        _game.RunTicks(8);
        Assert.That(chest.lockedComp, Is.Not.Null);
        _game.RunTicks(1);
        Assert.That((chest.lockedComp, chest.interactableComp?.interaction, _game.location.chestsCounterComp?.count),
            Is.EqualTo(((FieldLockedComponent?)null, Interaction.Chest, 1u)));
        Assert.That((_player.agent.CanInteractWithChest(chest), other.agent.CanInteractWithChest(chest)), Is.EqualTo((true, false)));

        // The opener has the chest to himself for 20 ticks: after 19 the other is still refused,
        // one tick later he is let in.
        _game.RunTicks(19);
        Assert.That(other.agent.CanInteractWithChest(chest), Is.False);
        _game.RunTicks(1);
        Assert.That(other.agent.CanInteractWithChest(chest), Is.True);
    }

    [Test]
    public void WhoPaintsAWallLearnsOnce()
    {
        var wall = _game.field.CreateEntity().SetPlacement(10, 10, 0).SetGraffiti(1).SetLocked(10).SetInteractable(Interaction.Paint);
        // The second round sends the same command to the same wall, and the total has to stay at
        // 200 instead of growing to 400.
        for (var i = 0; i < 2; i++)
        {
            _player.Do(input => input.SetInteract(wall.id));
            _game.RunTicks(10);
            Assert.That(_player.entity.growthComp?.xp, Is.EqualTo(200));
        }
    }

    [TestCase(7.0, "", AgentExtensions.CanEnterStealthResult.HasHostilePlayer)]
    [TestCase(7.01, "", AgentExtensions.CanEnterStealthResult.Ok)]
    [TestCase(7.0, "enemy hides", AgentExtensions.CanEnterStealthResult.Ok)]
    [TestCase(20.0, "mob is angry", AgentExtensions.CanEnterStealthResult.HasAgredMob)]
    [TestCase(20.0, "player strikes", AgentExtensions.CanEnterStealthResult.NotOk)]
    public void OneHidesWhileNobodyLooks(double distance, string what, AgentExtensions.CanEnterStealthResult result)
    {
        _game.location.SetPvp();
        var enemy = _game.AddPlayer().agent.SetPlacement(10 + (Fixed)distance, 10, 0);
        // Used only for what its arms do to the game; they return an entity because a switch
        // expression needs a value.
        _ = what switch
        {
            "enemy hides" => enemy.SetStats(0, 0, 1),
            "mob is angry" => _game.AddMob(30, 30).SetAgro(_player.agent),
            "player strikes" => _player.agent.SetActivity(Attack, _game.currentTick, 1),
            _ => enemy,
        };

        Assert.That(_player.agent.CanEnterStealth(), Is.EqualTo(result));
        _player.Do(input => input.SetStealth());
        // Whoever hides can be opened like a box by others, so the interaction has to come and go
        // together with the stealth.
        Assert.That((_player.agent.IsInStealth(), _player.agent.interactableComp?.interaction == Interaction.OpenBox),
            Is.EqualTo(result == AgentExtensions.CanEnterStealthResult.Ok ? (true, true) : (false, false)));
        if (!_player.agent.IsInStealth())
            return;

        // The same command leads out again, so sending it twice ends where it began.
        _player.Do(input => input.SetStealth());
        Assert.That(_player.agent.IsInStealth(), Is.False, "out again");
    }

    [Test]
    public void AToiletLeadsToAnotherOfItsGroupAndPart()
    {
        // Each entry is the x position, the group and the part. The first two match in both; the
        // last two share a group but not the part.
        var toilets = new[] { (10, TeleportGroup.First, 1u), (20, TeleportGroup.First, 1u), (30, TeleportGroup.Second, 1u), (35, TeleportGroup.Second, 2u) }
            .Select(it => _game.field.CreateEntity().SetTeleport(it.Item2, it.Item3).SetPlacement(it.Item1, 20, 90).SetThickness(Fixed.Half)
                .SetInteractable(Interaction.Teleport))
            .ToArray();
        _player.agent.SetPlacement(10, 19, 0);
        _player.Do(input => input.SetInteract(toilets[0].id));
        // The jump comes on the twentieth tick. The player then stands half a unit beside the
        // toilet at x = 20, which is its thickness, and has taken over its angle of 90.
        _game.RunTicks(19);
        Assert.That(_player.agent.GetPosition(), Is.EqualTo(new FixedPoint(10, 19)));
        _game.RunTick();
        Assert.That(_player.agent.placementComp!.GetPlacement(), Is.EqualTo(new FixedPlacement((Fixed)19.5, 20, 90)));

        // The only other toilet of this group is in part 2, so after the same 20 ticks the player
        // is where he was.
        _player.agent.SetPlacement(30, 19, 0);
        _player.Do(input => input.SetInteract(toilets[2].id));
        _game.RunTicks(20);
        Assert.That((_player.agent.GetActivity(), _player.agent.GetPosition()), Is.EqualTo((Move, new FixedPoint(30, 19))), "there is nowhere to go");
    }

    [Test]
    public void NobodyFightsInTown()
    {
        _game.refs.pinInfoSpace.GetEntity(1)!.SetPeace();
        // The grenade in the fourth slot and the mob one step away give the orders something to
        // act on.
        _player.entity.equipmentComp!.slots.Fill("- - - grenade");
        var mob = _game.AddMob(10, 11);
        foreach (var order in new Action<InputEntity>[]
            { it => it.SetAttack(mob.id), it => it.SetAim(11, 11), it => it.SetThrowGrenade(11, 11), it => it.SetEnterBattleMode() })
        {
            _player.Do(order);
            Assert.That((_player.agent.GetActivity(), _player.agent.battleModeComp), Is.EqualTo((Move, (FieldBattleModeComponent?)null)));
        }
    }

    [Test]
    public void ADanceEnds()
    {
        _player.Do(input => input.SetEmote(EmoteHi));
        // The emote lasts through 21 ticks after the command and ends with the next.
        _game.RunTicks(21);
        Assert.That(_player.agent.GetActivity(), Is.EqualTo(EmoteHi));
        _game.RunTick();
        Assert.That(_player.agent.GetActivity(), Is.EqualTo(Move));
    }

    /// <summary>Whoever could end these by a command would never be stunned, and strike as often as commands can be sent.</summary>
    [TestCase(Stun)]
    [TestCase(Attack)]
    [TestCase(FakeDeath)]
    public void NoCommandEndsWhatHasToBeWaitedFor(ActivityType type)
    {
        // The counter is set to 7 so that a new activity of the same type would show as well, by
        // another number. The long duration keeps the activity from running out by itself.
        _player.agent.SetActivity(type, _game.currentTick, 7).SetActivityDuration(100);
        // All orders go into one input, so none of them may slip through beside the others.
        _player.Do(input => input.SetDropAim().SetThrowGrenade(39, 39).SetAim(11, 11).SetResetActivity().SetStealth().SetReload().SetManage());
        Assert.That((_player.agent.activityComp!.type, _player.agent.activityComp.counter), Is.EqualTo((type, 7u)));
        Assert.That(_player.agent.aimTargetComp, Is.Null);
    }
}
