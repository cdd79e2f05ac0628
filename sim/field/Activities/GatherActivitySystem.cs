/*
 * Lets an agent take one unit from the resource it refers to. The resource is marked as gathered 8
 * ticks after the start, and the activity then runs on to its end without needing it. The mark
 * settles a race: whoever comes second in that tick finds it and gets nothing.
 * RemoveGatheredSystem drops marked entities.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Picks up a resource. Whoever reaches it first gets it.</summary>
public sealed class GatherActivitySystem : SimpleActivitySystem
{
    private const uint TakeTicks = 8;
    private const uint LastTick = 15;

    private readonly ITarvexItemInfoEntity? _resItem;

    /// <summary>
    /// The first item with a resource part is what gathering yields; without one, GiveUnit gives
    /// nothing.
    /// </summary>
    public GatherActivitySystem(FieldSpace space, IFieldContext ctx) : base(space, ctx, ActivityType.Gather) =>
        _resItem = space.refs.itemInfo.FirstOrDefault(info => info.resource is not null);

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        var resource = _space.GetEntity(agent.referenceComp?.target ?? 0);
        var takeTick = startedTick + TakeTicks;
        // Up to the take tick the resource must exist. Afterwards it is expected to be gone, so
        // its absence no longer ends the activity.
        if (agent.currentTick <= takeTick && resource is null)
            return ActivityAction.Finish;
        // Started at 100, the activity takes the unit at 108 and finishes at 116, the first tick
        // more than 15 after the start.
        if (agent.currentTick != takeTick)
            return FinishIf(agent.currentTick - startedTick > LastTick);
        if (resource!.gatheredComp is not null)
            return ActivityAction.Finish;

        resource.SetGathered();
        GiveUnit(agent);
        return ActivityAction.Keep;
    }

    /// <summary>
    /// Fills the first slot that is empty or holds an unfinished stack, in slot order, so an empty
    /// slot may win over a later stack. With no such slot nothing is given.
    /// </summary>
    private void GiveUnit(FieldEntity agent)
    {
        if (_resItem is not { } item || agent.playerComp is null || agent.inventoryComp is not { } inventory)
            return;

        // An item that does not stack has a limit of 1, so each unit needs a slot of its own.
        var limit = item.stackable?.limit ?? 1;
        foreach (var slot in inventory.container.slots)
        {
            if (slot.isEmpty)
                slot.Set(new InventoryStack(item.id, 1));
            else if (slot.stack.itemId == item.id && slot.stack.count < limit)
                slot.Set(slot.stack.IncCount(1));
            else
                continue;
            return;
        }
    }
}

/// <summary>A resource disappears in the tick in which it was gathered.</summary>
public sealed class RemoveGatheredSystem(FieldSpace space) : AbstractFieldSystem<FieldGatheredComponent>(space)
{
    protected override EntityAction Execute(FieldEntity entity, FieldGatheredComponent gathered) => EntityAction.DropEntity;
}
