/*
 * Takes each agent whose health has run out through three questions: does a resurrection save it,
 * does it only lie down in a match, or does it die. The first that applies ends the matter. Only a
 * real death sets the dead component, and on the server it then goes through ExecuteServer to the
 * killer's reward, the victim's costs or the mob's loot, and last to tracking. Players in a match
 * take the same steps through MatchExecuteServer. _fallen is filled on the way, read when a
 * killer's user is sought, and cleaned up at the end of the tick.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>
/// Judges who is dead once all hits of the tick are in. Client and server agree on that; what a death brings about, only the server does.
/// </summary>
public sealed partial class DeathSystem : AbstractFieldSystem<FieldHealthComponent>
{
    /// <summary>The chest that holds the things of whoever has died.</summary>
    public const string CorpseChest = "chest_corpse";

    private const uint MatchPointsToKeep = 50;

    private readonly IRealm _realm;
    private readonly bool _isServer;
    private readonly ChestInfoEntity _corpseChest;

    // The bodies in this field and whose they are: who dies by what one of them did before still learns the name.
    private readonly List<(Packed<FieldEntity> body, Guid user)> _fallen = [];

    public DeathSystem(FieldSpace space, IRealm realm, bool isServer) : base(space)
    {
        (_realm, _isServer) = (realm, isServer);
        // Looked up once. Data without this chest stops the field from being built, on client and
        // server alike.
        _corpseChest = space.refs.chestInfoSpace.entities.FirstOrDefault(info => info.identComp?.name == CorpseChest)
            ?? throw new InvalidOperationException($"The reference data has no {CorpseChest}");
    }

    public override void Execute()
    {
        // Has to come first, since judging reads the components that are removed below.
        base.Execute();

        // Bodies lose their components only now that all deaths of the tick are judged: of two who kill each other at once, each is paid.
        _fallen.RemoveAll(static it => it.body.instance is null);
        foreach (var (body, _) in _fallen)
        {
            // Taking off the playerComp also frees the body for DestroyDeadSystem, which keeps
            // anything that still has one.
            body.instance!.RemoveNameComp().RemoveEquipmentComp().RemoveInventoryComp().RemovePerksComp().RemoveGrowthComp().RemoveStatsComp()
                .RemovePlayerComp();
        }
    }

    protected override EntityAction Execute(FieldEntity agent, FieldHealthComponent health)
    {
        // The dead component makes sure that a death is handled once, though health stays at zero.
        if (agent.deadComp is not null || health.val > 0)
            return EntityAction.Keep;

        if (agent.resurrectionComp.IsActive())
        {
            Resurrect(agent, health);
            return EntityAction.Keep;
        }

        if (TryHandleMatchDeath(agent))
            return EntityAction.Keep;

        agent.SetDead(agent.currentTick);
        agent.UncheckedStartActivity(ActivityType.Death);
        if (_isServer)
            ExecuteServer(agent);
        return EntityAction.DropComponents;
    }

    private void Resurrect(FieldEntity agent, FieldHealthComponent health)
    {
        // The resurrection is spent here, so the next deadly hit counts unless the timed
        // immortality still covers it.
        agent.SetResurrection(Tick.Zero).SetTimedImmortal(agent.currentTick + TarvexRefsWorld.PotionImmortalDuration);
        health.Set((int)health.max, health.max);
        if (agent.GetServerUser() is not { } user)
            return;

        agent.CreateEvent().SetResurrected();
        // The first recorded hit stands for the cause; if its source is no longer in the space,
        // the id sent is 0.
        var hit = agent.damageComp.GetFirst();
        user.TrackIn(_space, TrackGroup.Death, TrackAction.Revive_Potion, item: (int)(_space.GetEntity(hit.source)?.mobComp?.id ?? 0),
            itemExt: (int)hit.weapon, value: GetStats(agent).deathCount);
    }

    /// <summary>In a match players only lie down for a while. True when that is all.</summary>
    private bool TryHandleMatchDeath(FieldEntity agent)
    {
        if (_space.location.GetKind() != PinKind.Match)
            return false;
        // Health stays at zero while a player lies, so this check keeps the same fall from being
        // counted and paid in every tick.
        if (agent.GetActivity() == ActivityType.FakeDeath)
            return true;

        if (_isServer)
            MatchExecuteServer(agent);
        // Mobs die for good in a match too: false sends them on to the ordinary death.
        if (!agent.IsKindOfPlayer())
            return false;

        agent.GetServerUser()?.entity.RemoveHealComp();
        agent.UncheckedStartActivity(ActivityType.FakeDeath);
        agent.RemoveCharmEffectComp();
        // The charm stays the same, but what was gathered for it is lost.
        if (agent.charmCounterComp is { } counter)
            counter.Set(counter.charmId, 0);
        return true;
    }

    private void ExecuteServer(FieldEntity agent)
    {
        // Players need a mob info as well. Without one the agent is dead, but nobody is paid and
        // nothing is dropped.
        if (GetMobInfo(agent) is not { } info)
            return;

        // The user id is kept now because the playerComp is gone after this tick, while a grenade
        // or the like may still kill in the body's name.
        _fallen.Add((agent.Pack(), agent.playerComp?.user ?? Guid.Empty));
        var source = agent.damageComp?.GetDamageSource();
        if (source?.playerComp is not null)
            HandleSourcePlayer(source, agent, info);
        if (agent.playerComp is not null)
            HandleTargetPlayer(source, agent);
        else
            HandleMob(agent, info);

        TrackKill(source, agent);
        TrackDeath(source, agent);
    }

    private void MatchExecuteServer(FieldEntity agent)
    {
        if (GetMobInfo(agent) is not { } info)
            return;

        var matchPoints = _space.location.EnsureMatchPointsComp();
        var points = info.rewardComp?.points ?? 0;
        var index = agent.GetMatchIndex();
        // Only more than 50 points are touched, and an index outside the list has none to lose.
        // From 200 the victim loses 50 and 20 are added to the killer's points; from 51 it is 12
        // and 5, as fractions are dropped.
        if (index >= 0 && index < matchPoints.val.Count && matchPoints.val[index] is var own and > MatchPointsToKeep)
        {
            matchPoints.val[index] -= own * 25 / 100;
            matchPoints.MarkChanged();
            points += own * 10 / 100;
        }

        var source = agent.damageComp?.GetDamageSource();
        // Killing oneself earns no points, but the loss above still stands.
        if (source is not null && source != agent)
            source.AddMatchPoints(points);
        // Mobs stop here because ExecuteServer follows for them; going on would pay and track the
        // kill twice.
        if (!agent.IsKindOfPlayer())
            return;

        if (source?.playerComp is not null)
            HandleSourcePlayer(source, agent, info);
        if (agent.playerComp is not null)
            HandleTargetPlayer(source, agent);
        TrackKill(source, agent);
        TrackDeath(source, agent);
    }

    private void HandleMob(FieldEntity agent, MobInfoEntity info)
    {
        if (info.lootComp is { } loot)
        {
            // The loot script fills the pool. The cast holds because this path runs on the server
            // only.
            var pool = new StackPool(isStackable: true);
            ((IServerRealm)_realm).script.Invoke(loot.script, pool);
            CreateCorpseChest(agent, pool);
        }

        var counter = _space.location.EnsureMobsCounterComp();
        counter.Set(counter.count + 1, counter.max);
        _space.signalSpace.CreateEntity().SetMobKilled(agent.id);
    }

    private void CreateCorpseChest(FieldEntity agent, StackPool pool)
    {
        // No things, no chest.
        if (pool.items.Count == 0)
            return;

        var position = agent.GetPosition();
        var chest = _space.CreateEntity()
            .SetPlacement(position.x, position.y, position.angle)
            .SetChest(_corpseChest.id)
            .SetInteractable(Interaction.Unlock)
            .SetLocked(_corpseChest.unlockComp?.duration ?? 0);
        // The two checks do not exclude each other: an agent with both components marks the chest
        // as both.
        if (agent.playerComp is { } player)
            chest.SetPlayerCorpse(player.user, agent.clanComp?.id ?? Guid.Empty, agent.nameComp?.nick ?? "ui.unknown_enemy");
        if (agent.mobComp is { } mob)
            chest.SetMobCorpse(mob.id);

        // Sized in steps of five and always larger than the count, so the loop below stays inside:
        // 3 stacks give 5 slots, 5 give 10.
        chest.SetInventorySize((uint)(pool.items.Count / 5 * 5 + 5));
        for (var i = 0; i < pool.items.Count; i++)
            chest.inventoryComp!.slots[i].Set(pool.items[i]);
    }

    private MobInfoEntity? GetMobInfo(FieldEntity agent)
    {
        var info = _space.refs.mobInfoSpace.GetEntity(agent.mobComp?.id ?? 0);
        if (info is null)
            LogError("target mob info is not found");
        return info;
    }

    private void LogError(string message) => _realm.LogError($"Death system: {message}");
}
