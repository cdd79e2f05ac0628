/*
 * Runs surprise boxes and the state of chests tick by tick. Boxes open through OpenSurprise,
 * either because a player is near or at a set tick of the OpenBox activity, which can also expose
 * a hiding player. Two further systems decide whether an empty chest can be interacted with and
 * when a loot block ends.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Some boxes open by themselves when a player comes near.</summary>
public sealed class BoxAutoOpenSystem(FieldSpace space, IServerRealm realm) : AbstractFieldSystem<FieldAutoOpenComponent>(space)
{
    private static readonly Fixed Reach = 2;

    protected override EntityAction Execute(FieldEntity box, FieldAutoOpenComponent autoOpen)
    {
        foreach (var player in _space.players)
        {
            // No break is needed after an opening: OpenSurprise marks the box destroyed, and
            // returns at once when the next player in reach leads to another call.
            if (box.DistanceTo(player, FieldExtensions.GetDistanceContext.Default) < Reach)
                box.OpenSurprise(realm.script, OpenBoxReason.Auto, sourceId: 0);
        }

        return EntityAction.Keep;
    }
}

/// <summary>Opens a box, whoever or whatever hides there.</summary>
public sealed class OpenBoxActivitySystem(FieldSpace space, IRealm realm, IFieldContext ctx) : SimpleActivitySystem(space, ctx, ActivityType.OpenBox)
{
    private const uint OpenTick = 6;
    private const uint LastTick = 9;

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        if (_space.GetEntity(agent.referenceComp?.target ?? 0) is not { } target)
            return ActivityAction.Finish;

        // Started at tick 100, the box opens at 106, once, and the activity ends at 110, the first
        // tick with a difference above 9. Outside a server realm only the timing runs.
        if (agent.currentTick == startedTick + OpenTick && realm is IServerRealm server)
        {
            if (target.playerComp is not null)
                target.LeaveStealth(OpenBoxReason.Interaction, agent.id);
            if (target.chestComp is not null)
                target.OpenSurprise(server.script, OpenBoxReason.Interaction, agent.id);
        }

        return FinishIf(agent.currentTick - startedTick > LastTick);
    }
}

/// <summary>Some chests cannot be opened while nothing is in them.</summary>
public sealed class LockEmptyChestSystem(FieldSpace space) : AbstractFieldSystem<FieldChestComponent, FieldInventoryComponent>(space)
{
    protected override EntityAction Execute(FieldChestComponent chest, FieldInventoryComponent inventory)
    {
        // A chest with a lock is left to that lock, whatever its inventory does.
        if (!inventory.IsChanged() || chest.entity is not { lockedComp: null } entity
            || _space.refs.chestInfoSpace.GetEntity(chest.id)?.lockIfEmptyComp is null)
            return EntityAction.Keep;

        if (inventory.IsEmpty())
            entity.RemoveInteractableComp();
        else if (entity.interactableComp is null)
            entity.SetInteractable(Interaction.Chest);
        return EntityAction.Keep;
    }
}

public sealed class RemoveLootBlockSystem(FieldSpace space) : AbstractFieldSystem<FieldLootBlockComponent>(space)
{
    /// <summary>
    /// Inclusive: a removeTick of 200 ends the block in tick 200.
    /// </summary>
    protected override EntityAction Execute(FieldEntity chest, FieldLootBlockComponent block) =>
        block.removeTick <= chest.currentTick ? EntityAction.DropComponents : EntityAction.Keep;
}
