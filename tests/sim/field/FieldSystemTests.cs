/*
 * Pins down which systems a field runs and in what sequence, and that a failure in one system
 * doesn't end the tick. Order lists the expected systems, each behind a word for where it belongs.
 * Select keeps the rows whose word a case names, while Names reads the types out of a real
 * FieldSystem, and the two sequences must be equal. A system that is added, moved or removed
 * therefore needs the same change in Order. The last test gives a mob an impossible cooldown and
 * looks at what the tick still did.
 */
using Tarvex.Core.Systems.Field;

namespace Tarvex.Core.Tests;

public sealed class FieldSystemTests
{
    // Client: what both sides run. The other words say which fields have it, and always mean a server.
    private const string Order = """
        Client ClearEventsSystem
        Client FieldSignalActivateSystem
        Server DestroySystem
        Server DestroyDeadSystem
        Client RemoveDamageSystem
        Client FieldVelocitySystem
        Client MoveCommandSystem
        Client ManageCommandSystem
        Client ResetActivityCommandSystem
        Client UpdateAttackTargetCommandSystem
        Client ReloadCommandSystem
        Client AttackCommandSystem
        Client UseCharmCommandSystem
        Client InteractCommandSystem
        Client EmoteCommandSystem
        Client TradePromoteCommandSystem
        Client PutAllCommandSystem
        Server TakeAllOperationSystem
        Client LeaveBattleModeCommandSystem
        Client EnterBattleModeCommandSystem
        Client StealthCommandSystem
        Client BattleModeSystem
        Client RemoveBattleModeSystem
        Client RemoveAttackTargetSystem
        Client ReloadActivitySystem
        Client AimCommandSystem
        Client DropAimCommandSystem
        Client ThrowGrenadeCommandSystem
        Client ThrowGrenadeActivitySystem
        Client GatherActivitySystem
        Client ConsumeActivitySystem
        Client TradePromoteActivitySystem
        Client PooCommandSystem
        Client PooActivitySystem
        Server MineSystem
        Server PooSystem
        Server RemoveSteppedInPooSystem
        Server TeleportActivitySystem
        Server ConfusedActivitySystem
        Server DurationActivitySystem
        Server DurationActivitySystem
        Match FakeDeathActivitySystem
        Match MatchBonusZoneSystem
        Server MobRebornSystem
        Dev FieldAdminSystem
        Server BoxAutoOpenSystem
        Server UpgradeHomeOperationSystem
        Server RemoveBuildingOperationSystem
        Server PlaceBuildingOperationSystem
        Server MoveBuildingOperationSystem
        Server CollectOperationSystem
        Server BuyUpgradeOperationSystem
        Server MergeCharmOperationSystem
        Server RecycleOperationSystem
        Server WorkbenchRemoveFromQueueOperation
        Server WorkbenchAddInQueueOperationSystem
        Server ModifyOperationSystem
        Server ShopBuyOperationSystem
        Server BuyPerkSlotOperationSystem
        Server AtmExchangeOperationSystem
        Server AntiqueExchangeOperationSystem
        Client UnlockActivitySystem
        Client EmoteActivitySystem
        Server WorkbenchSystem
        Server LockEmptyChestSystem
        Server GrenadeSystem
        Server GrenadeCooldownSystem
        Server DamageAreaSystem
        Server CharmChangeWatchSystem
        Server CharmEffectRemoveSystem
        Server CharmRegenerationEffectSystem
        Server AwareSystem
        Server AgroSystem
        Server PatrolSystem
        Server GuardSystem
        Server RemoveAgroSystem
        Client AttackActivitySystem
        Client OpenBoxActivitySystem
        Server AgroByDamageSystem
        Server InterruptActivityByDamageSystem
        Client StealthInterruptSystem
        Client DamageReflectSystem
        Client DamageSystem
        Client DeathSystem
        Server FieldBorderSystem
        Server BattleCrySystem
        Server RemoveGatheredSystem
        Server RemoveLootBlockSystem
        Server FieldTimedImmortalComponent
        Server FieldGrenadeSlowDownComponent
        Server FieldCharmSlowDownComponent
        Server FieldDamageSprintComponent
        Server FieldArmorPerkBonusComponent
        Client PlacementHistorySystem
        Client VelocityHistorySystem
        Server FieldLeaveByBorderSystem
        Farm LocationTraceSystem
        Client ObstacleSystem
        Client FixPlacementSystem
        """;

    /// <summary>
    /// The words choose rows but not their sequence, which stays that of Order. Dev adds just
    /// FieldAdminSystem, Match adds FakeDeathActivitySystem and MatchBonusZoneSystem, and Farm adds
    /// LocationTraceSystem.
    /// </summary>
    [TestCase(PinKind.Home, TarvexEnviroment.Production, "Client Server")]
    [TestCase(PinKind.Home, TarvexEnviroment.Dev, "Client Server Dev")]
    [TestCase(PinKind.Match, TarvexEnviroment.Production, "Client Server Match")]
    [TestCase(PinKind.FarmPVESolo, TarvexEnviroment.Production, "Client Server Farm")]
    [TestCase(PinKind.FarmPVPCoop, TarvexEnviroment.Production, "Client Server Farm")]
    public void EachKindOfFieldHasItsSystemsInOrder(PinKind kind, TarvexEnviroment env, string parts)
    {
        // The initializer sets env once the constructor is done. The systems compared below are
        // built after that, so they see the right environment.
        var game = new TestGame(kind) { env = env };
        // The comparison goes element by element, so sequence and repeats count:
        // DurationActivitySystem has to appear twice in a row.
        Assert.That(Names(new FieldSystem(game.field, game, new ServerFieldContext())), Is.EqualTo(Select(parts)));
        // A client gets the same list for each kind and environment tried here, even in Dev. Its
        // context needs an agent, hence the player.
        Assert.That(Names(new FieldSystem(game.field, game, new ClientFieldContext(game.AddPlayer().agent))), Is.EqualTo(Select("Client")));
    }

    [Test]
    public void ABadRowStopsNothingBehindIt()
    {
        const uint mobId = 2;
        // A minimum of 5 above a maximum of 4 is the bad row: it makes GrenadeCooldownSystem fail
        // when it comes to this mob.
        var game = new TestGame(PinKind.FarmPVESolo,
            refs => refs.mobInfoSpace.EnsureEntity(mobId).SetGrenade(1, chance: 1, minCooldown: (Tick)5, maxCooldown: (Tick)4));
        var player = game.AddPlayer(x: 1);
        game.field.CreateEntity().SetMob(mobId).SetGuard(10, 10, 0).SetActivity(ActivityType.Move, Tick.Zero, 0).SetAgro(player.agent);
        game.RunTick();
        // Exactly one entry may name the system, so a failure that is logged twice in the tick
        // breaks the test too.
        Assert.That(game.logger.errors, Has.One.Contains("GrenadeCooldownSystem"));
        // FieldBorderSystem comes after GrenadeCooldownSystem in Order, so the player at x 1 is
        // marked only if the tick went on past the error.
        Assert.That(player.agent.borderComp, Is.Not.Null);
    }

    /// <summary>
    /// Splits on single spaces: "Farm LocationTraceSystem" gives the word and the name. The raw
    /// string drops the indentation of its closing quotes; with it, the first piece would be empty
    /// and no row would match.
    /// </summary>
    private static IEnumerable<string> Select(string parts) =>
        from line in Order.Split('\n') let row = line.Split(' ') where parts.Split(' ').Contains(row[0]) select row[1];

    /// <summary>
    /// A MeasureSystem is looked through to the system it wraps. A generic system goes by its last
    /// type argument, which is how rows such as FieldTimedImmortalComponent come to name a
    /// component.
    /// </summary>
    private static IEnumerable<string> Names(FieldSystem field) =>
        from system in field.systems
        let type = (system is MeasureSystem measured ? measured.system : system).GetType()
        select (type.IsGenericType ? type.GetGenericArguments()[^1] : type).Name;
}
