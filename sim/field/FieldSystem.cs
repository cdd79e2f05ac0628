/*
 * Puts together the systems of one location and runs them. The constructor registers them in order
 * through Both, or through Server for those the client must not have; ctx alone decides which side
 * this is. Every system goes both to the base compound and to _systems. The client runs the
 * compound as it is, while the server walks _systems itself, so that it can skip idle request
 * systems and catch errors one by one.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>
/// One tick of a location. The order is part of the rules: what starts an activity comes before what runs it, damage is recorded before
/// death is judged, and obstacles are refreshed after everything has moved.
/// </summary>
public sealed class FieldSystem : CompoundSystem
{
    private readonly IRealm _realm;
    private readonly bool _isServer;
    private readonly List<ISystem> _systems = [];

    public FieldSystem(FieldSpace space, IRealm realm, IFieldContext ctx)
    {
        (fieldSpace, _realm, _isServer) = (space, realm, ctx is ServerFieldContext);
        // Null on the client. The server! below is fine only because it stands inside functions
        // that Server calls on the server alone.
        var server = _isServer ? (IServerRealm)realm : null;
        var kind = space.location.GetKind();

        // Clearing at the start, not at the end, leaves the events of a tick readable until the
        // next one begins.
        Both(new ClearEventsSystem(space));
        // Comes before whatever raises signals. One raised by a mob's death late in this tick
        // becomes active here in the next, and everything behind sees it for that whole tick.
        Both(new FieldSignalActivateSystem(space));
        Server(() => new DestroySystem(space));
        Server(() => new DestroyDeadSystem(space));
        Both(new RemoveDamageSystem(space));
        Both(new FieldVelocitySystem(space, _isServer, ctx));

        Both(new MoveCommandSystem(space, realm));
        Both(new ManageCommandSystem(space, realm));
        Both(new ResetActivityCommandSystem(space, realm));
        Both(new UpdateAttackTargetCommandSystem(space, realm));
        Both(new ReloadCommandSystem(space, realm));
        Both(new AttackCommandSystem(space, realm));
        Both(new UseCharmCommandSystem(space, realm));
        Both(new InteractCommandSystem(space, realm));
        Both(new EmoteCommandSystem(space, realm));
        Both(new TradePromoteCommandSystem(space, realm));
        Both(new PutAllCommandSystem(space, realm));
        Server(() => new TakeAllOperationSystem(space, server!));
        Both(new LeaveBattleModeCommandSystem(space, realm));
        Both(new EnterBattleModeCommandSystem(space, realm));
        Both(new StealthCommandSystem(space, realm));

        Both(new BattleModeSystem(space, _isServer, ctx));
        Both(new RemoveBattleModeSystem(space, _isServer, ctx));
        Both(new RemoveAttackTargetSystem(space, _isServer, ctx));
        Both(new ReloadActivitySystem(space, ctx));

        Both(new AimCommandSystem(space, realm));
        Both(new DropAimCommandSystem(space, realm));
        Both(new ThrowGrenadeCommandSystem(space, realm));
        Both(new ThrowGrenadeActivitySystem(space, ctx));
        Both(new GatherActivitySystem(space, ctx));
        Both(new ConsumeActivitySystem(space, ctx));
        Both(new TradePromoteActivitySystem(space, ctx));
        Both(new PooCommandSystem(space, realm));
        Both(new PooActivitySystem(space, ctx));

        Server(() => new MineSystem(space, server!));
        Server(() => new PooSystem(space));
        Server(() => new RemoveSteppedInPooSystem(space));
        Server(() => new TeleportActivitySystem(space, ctx));
        Server(() => new ConfusedActivitySystem(space, ctx));
        Server(() => new DurationActivitySystem(space, ctx, ActivityType.Wait));
        Server(() => new DurationActivitySystem(space, ctx, ActivityType.Stun));
        // The kind is read once, while the field is built; a later change would not add or remove
        // systems.
        if (kind.IsMatch())
        {
            Server(() => new FakeDeathActivitySystem(space, ctx));
            Server(() => new MatchBonusZoneSystem(space));
        }

        Server(() => new MobRebornSystem(space));
        // On the client server is null and the condition is true, but Server still adds nothing
        // there.
        if (server?.env is not TarvexEnviroment.Production)
            Server(() => new FieldAdminSystem(space, server!));
        Server(() => new BoxAutoOpenSystem(space, server!));

        Server(() => new UpgradeHomeOperationSystem(space, server!));
        Server(() => new RemoveBuildingOperationSystem(space, server!));
        Server(() => new PlaceBuildingOperationSystem(space, server!));
        Server(() => new MoveBuildingOperationSystem(space, server!));
        Server(() => new CollectOperationSystem(space, server!));
        Server(() => new BuyUpgradeOperationSystem(space, server!));
        Server(() => new MergeCharmOperationSystem(space, server!));
        Server(() => new RecycleOperationSystem(space, server!));
        Server(() => new WorkbenchRemoveFromQueueOperation(space, server!));
        Server(() => new WorkbenchAddInQueueOperationSystem(space, server!));
        Server(() => new ModifyOperationSystem(space, server!));
        Server(() => new ShopBuyOperationSystem(space, server!));
        Server(() => new BuyPerkSlotOperationSystem(space, server!));
        Server(() => new AtmExchangeOperationSystem(space, server!));
        Server(() => new AntiqueExchangeOperationSystem(space, server!));

        Both(new UnlockActivitySystem(space, ctx));
        Both(new EmoteActivitySystem(space, ctx));
        Server(() => new WorkbenchSystem(space));
        Server(() => new LockEmptyChestSystem(space));
        Server(() => new GrenadeSystem(space, server!));
        Server(() => new GrenadeCooldownSystem(space));
        Server(() => new DamageAreaSystem(space, server!));
        Server(() => new CharmChangeWatchSystem(space));
        Server(() => new CharmEffectRemoveSystem(space));
        Server(() => new CharmRegenerationEffectSystem(space));

        Server(() => new AwareSystem(space));
        Server(() => new AgroSystem(space, server!).ToMeasurable(true));
        Server(() => new PatrolSystem(space).ToMeasurable(true));
        Server(() => new GuardSystem(space).ToMeasurable(true));
        Server(() => new RemoveAgroSystem(space));

        Both(new AttackActivitySystem(space, realm, ctx));
        Both(new OpenBoxActivitySystem(space, realm, ctx));
        Server(() => new AgroByDamageSystem(space));
        Server(() => new InterruptActivityByDamageSystem(space));
        Both(new StealthInterruptSystem(space, realm, _isServer, ctx));
        // Reflection, damage and death stand in this order so that reflected hits too are in
        // before anyone is judged.
        Both(new DamageReflectSystem(space, realm));
        Both(new DamageSystem(space, realm, _isServer));
        Both(new DeathSystem(space, realm, _isServer));

        Server(() => new FieldBorderSystem(space));
        Server(() => new BattleCrySystem(space));
        Server(() => new RemoveGatheredSystem(space));
        Server(() => new RemoveLootBlockSystem(space));
        // These run behind DamageSystem and DeathSystem, so an effect such as timed immortality
        // still holds for the hits of the tick in which it ends.
        if (_isServer)
        {
            AddRemoveTimedComponentSystem<FieldTimedImmortalComponent>(comp => comp.finishTick);
            AddRemoveTimedComponentSystem<FieldGrenadeSlowDownComponent>(comp => comp.finishTick);
            AddRemoveTimedComponentSystem<FieldCharmSlowDownComponent>(comp => comp.finishTick);
            // This component keeps its start, not its end, so the end is worked out: started at
            // 100 with a cooldown of 50, it goes at 150.
            AddRemoveTimedComponentSystem<FieldDamageSprintComponent>(comp => comp.startedTick + TarvexRefsWorld.DamageSprintCooldown);
            AddRemoveTimedComponentSystem<FieldArmorPerkBonusComponent>(comp => comp.finishTick);
        }

        Both(new PlacementHistorySystem(space));
        Both(new VelocityHistorySystem(space));
        Server(() => new FieldLeaveByBorderSystem(space, server!));
        if (kind.IsFarm())
            Server(() => new LocationTraceSystem(space));
        Both(new ObstacleSystem(space).ToMeasurable(true));
        Both(new FixPlacementSystem(space));
    }

    public FieldSpace fieldSpace { get; }

    /// <summary>What runs, in order.</summary>
    public IReadOnlyList<ISystem> systems => _systems;

    public override void Execute()
    {
        // On the client an exception leaves this method and ends the tick's run; only the server
        // carries on behind an error.
        if (!_isServer)
        {
            base.Execute();
            return;
        }

        // One bad row in the data must not stop everything behind it, for all players of the location, in every tick.
        var isAsked = IsAsked();
        foreach (var system in _systems)
        {
            // Request systems are skipped while every player merely walks or stands, except the
            // one that does the walking. The check sees only the outer type: a request system
            // wrapped for measuring would run every time.
            if (!isAsked && system is IRequestSystem and not MoveCommandSystem)
                continue;

            // The try is inside the loop, so a failing system stops halfway and the next one still
            // runs, on whatever state was left. Systems that cannot be executed are passed over.
            try
            {
                (system as IExecuteSystem)?.Execute();
            }
            catch (Exception e)
            {
                _realm.logger.LogException(e, $"Error on location {fieldSpace.location.id} in {NameOf(system)}");
            }
        }
    }

    /// <summary>
    /// May also be called once the field is built, but the new system then stands at the very end,
    /// behind the placement fixes. It does not ask which side it is on; the constructor does that
    /// for its own calls.
    /// </summary>
    public void AddRemoveTimedComponentSystem<T>(Func<T, Tick> getFinishTick) where T : TickingComponent<FieldEntity> =>
        Both(new RemoveTimedComponentSystem<FieldSpace, FieldEntity, T>(fieldSpace, getFinishTick));

    /// <summary>Whether any player wants more than to walk.</summary>
    private bool IsAsked()
    {
        foreach (var agent in fieldSpace.players)
        {
            // A player whose user is not found does not count as asking, because null is not equal
            // to false. One asking player is enough to run the request systems for the whole
            // location.
            if (agent.playerComp is { } player && _realm.GetUser(player.user)?.input.IsStep() == false)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Looks inside the measuring wrapper, or the log would name the wrapper for each measured
    /// system.
    /// </summary>
    private static string NameOf(ISystem system) => (system is MeasureSystem measured ? measured.system : system).GetType().Name;

    /// <summary>
    /// Takes a function and not a system, so that on the client the constructor, which may need the
    /// server's realm, is never called.
    /// </summary>
    private void Server(Func<ISystem> create)
    {
        if (_isServer)
            Both(create());
    }

    private void Both(ISystem system)
    {
        // Both lists must get the same systems in the same order, or client and server would play
        // by different rules.
        _systems.Add(system);
        Add(system);
    }
}
