/*
 * Gives developers commands that change a running field. FieldSystem adds the compound on the
 * server only, and not when the realm's environment is Production. Each command has its own
 * system, bound to one input component and called with the agent it applies to. They act through
 * the ordinary field methods and run before DamageSystem and DeathSystem, so a kill made here is
 * judged in the same tick, with rewards and losses.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>What developers may do to a field. Never in production.</summary>
public sealed class FieldAdminSystem : CompoundSystem
{
    public FieldAdminSystem(FieldSpace space, IServerRealm realm)
    {
        Add(new MakeImmortalCommandSystem(space, realm));
        Add(new AdminDamageCommandSystem(space, realm));
        Add(new AdminChargeCharmCommandSystem(space, realm));
        Add(new AdminKillAroundCommandSystem(space, realm));
        Add(new AdminFillCollectionCommandSystem(space, realm));
        Add(new AdminSpawnMobCommandSystem(space, realm));
    }
}

public sealed class MakeImmortalCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputAdminMakeImmortalComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputAdminMakeImmortalComponent command, Tick issuedTick)
    {
        // No end is set, unlike the timed immortality after a resurrection: it lasts until it is
        // removed.
        if (command.activate)
            agent.SetImmortal();
        else
            agent.RemoveImmortalComp();
    }
}

public sealed class AdminDamageCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputAdminDamageComponent>(space, realm)
{
    /// <summary>
    /// The commanding agent is the one hurt. The damage comes from the entity named in the command,
    /// so a death is credited to that one.
    /// </summary>
    protected override void Execute(FieldEntity agent, InputAdminDamageComponent command, Tick issuedTick) =>
        _space.EnsureEntity(command.source).Damage(_realm, agent, command.amount, weapon: 0, command.pierce, DamageKind.Simple);
}

public sealed class AdminChargeCharmCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputAdminChargeCharmComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputAdminChargeCharmComponent command, Tick issuedTick)
    {
        // Sets the counter straight to the full charge, the same limit that kills fill it up to.
        // Without a charm nothing happens.
        if (agent.GetCharmInfo() is { charm: { } charm } info)
            agent.SetCharmCounter(info.id, charm.charge);
    }
}

public sealed class AdminKillAroundCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputAdminKillAroundComponent>(space, realm)
{
    private static readonly Fixed Reach = 5;

    protected override void Execute(FieldEntity agent, InputAdminKillAroundComponent command, Tick issuedTick)
    {
        // Relies on everything in living having health, as the maximum is read without a check.
        foreach (var other in _space.living)
        {
            // Exactly 5 away still counts. Neither team nor kind is looked at here, so players
            // nearby are hit as well as mobs. The amount is the target's maximum health, and the
            // agent is the source.
            if (other != agent && agent.GetPosition().DistanceTo(other.GetPosition()) <= Reach)
                agent.Damage(_realm, other, other.healthComp!.max, weapon: 0, pierce: null, DamageKind.Simple);
        }
    }
}

public sealed class AdminFillCollectionCommandSystem(FieldSpace space, IRealm realm)
    : FieldCommandSystem<InputAdminFillCollectionComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputAdminFillCollectionComponent command, Tick issuedTick)
    {
        // The id must belong to an entity with a collection and a recipe; anything else is passed
        // over in silence.
        if (_space.GetEntity(command.benchId) is not { collectionComp: { } collection } bench || bench.GetCollectionRecipe() is not { } recipe)
            return;

        // The smaller count keeps the index inside both lists: 3 stacks and 2 slots fill 2. What a
        // slot held before is overwritten.
        for (var i = 0; i < Math.Min(recipe.stacks.Count, collection.slots.Count); i++)
            collection.slots[i].Set(new InventoryStack(recipe.stacks[i].itemId, recipe.stacks[i].count));
    }
}

public sealed class AdminSpawnMobCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputAdminSpawnMobComponent>(space, realm)
{
    private static readonly Fixed Distance = 5;

    protected override void Execute(FieldEntity agent, InputAdminSpawnMobComponent command, Tick issuedTick)
    {
        // An agent without a placement or an unknown mob id spawns nothing.
        if (agent.placementComp?.GetPlacement() is not { } placement || _space.refs.mobInfoSpace.GetEntity(command.mobId) is not { } info)
            return;

        // The mob appears 5 ahead of the agent and looks the same way as the agent.
        _space.CreateEnemy(info, new FixedPlacement(placement.pos + placement.forward * Distance, placement.rot), Team.EnemyA);
    }
}
