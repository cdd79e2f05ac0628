/*
 * Carries out three kinds of work at a building at once, without a queue: merging charms,
 * recycling a stack and modifying an item. Each Execute first collects all it needs and refuses
 * through Fail, then uses up the input and writes the result. The order in the second half
 * matters, since results depend on what still lies in the slots. Recycling takes its rules and its
 * factor from FieldExtensions, while modifying uses the recipe helpers in UserExtensions.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Makes one better charm of all that lie on the bench.</summary>
public sealed class MergeCharmOperationSystem(FieldSpace space, IServerRealm realm)
    : StationOperationSystem<InputMergeCharmComponent>(space, realm, "Merge charm request is rejected because ")
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputMergeCharmComponent command)
    {
        if (_space.GetEntity(command.buildingId) is not { buildingComp: not null } bench)
            return Fail(user, "building field entity is not found");
        if (bench.equipmentComp is not { } equipment)
            return Fail(user, "can't find equipmentComp in building");
        if (bench.inventoryComp?.GetSlot(0) is not { } output)
            return Fail(user, "can't find inventoryComp in building");
        // The var pattern keeps the result so that its name can serve as the reason in the log.
        if (bench.CanMergeCharm() is var check and not FieldBuildingExtensions.CanMergeCharmResult.Ok)
            return Fail(user, check.ToString());
        // A craft without a result item looks up id 0 and is refused if that finds nothing, before
        // any charm is used up.
        if (bench.GetCharmCraftInfo() is not { } craft || _space.refs.itemInfo[craft.resultItem?.id ?? 0] is not { } result)
            return Fail(user, "can't find itemInfo");

        foreach (var slot in equipment.slots)
            slot.Clear();
        output.Set(new InventoryStack(result.id, 1).WithDefaults(_space.refs));
        user.Track(TrackGroup.Workbench, TrackAction.Done, item: (int)result.id);
        return true;
    }
}

/// <summary>
/// Replaces the stack in equipment slot 0 by its parts, which land in the building's inventory with
/// one slot for each kind of part.
/// </summary>
public sealed class RecycleOperationSystem(FieldSpace space, IServerRealm realm)
    : StationOperationSystem<InputRecycleComponent>(space, realm, "Recycle building request is rejected because ")
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputRecycleComponent command)
    {
        if (_space.GetEntity(command.buildingId) is not { buildingComp: not null } building)
            return Fail(user, "building field entity is not found");
        if (building.CanRecycle() is var check and not FieldExtensions.CanRecycleResult.Ok)
            return Fail(user, check.ToString());

        // CanRecycle has returned Ok, so the slot is filled and its item has a recyclable part.
        // The null-forgiving operators here rest on that.
        var input = building.equipmentComp!.slots[0];
        var (stack, yields) = (input.stack, input.GetItemInfo()!.recyclable!.stacks);
        // Must be read before the input is cleared, because the factor depends on the item's wear.
        var factor = building.GetRecyclingFactorUnchecked(user.entity);
        // CanRecycle refuses a recycler that still holds something, so changing the size here
        // cannot cut off earlier parts.
        var output = building.SetInventorySize((uint)yields.Count).inventoryComp!.slots;
        for (var i = 0; i < yields.Count; i++)
        {
            var part = new InventoryStack(yields[i].itemId, 1, yields[i].charge, yields[i].durability);
            // The factor is applied to the parts of one item, and Roll then repeats the draw for
            // the whole stack.
            output[i].Set(part.WithDefaults(_space.refs).WithCount(Roll(factor * yields[i].count, stack.count)));
        }

        user.Track(TrackGroup.Workbench, TrackAction.Scrapped, item: (int)stack.itemId, value: (int)stack.count);
        input.Clear();
        return true;
    }

    /// <summary>How many parts so many items give together. The fraction of a part is drawn for each item.</summary>
    private static uint Roll(double yield, uint items)
    {
        // A yield of 1.5 for 4 items gives 4 parts for certain and 4 draws with a chance of 0.5
        // each, so 4 to 8 parts in all.
        var whole = Math.Floor(yield);
        var count = (uint)whole * items;
        for (var i = 0; i < items; i++)
        {
            if (QzRandom.global.Chance(yield - whole))
                count++;
        }

        return count;
    }
}

/// <summary>Turns an item into its modified form, as worn as it was.</summary>
public sealed class ModifyOperationSystem(FieldSpace space, IServerRealm realm)
    : StationOperationSystem<InputModifyItemComponent>(space, realm, "Modify item request is failed because ")
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputModifyItemComponent command)
    {
        if (_space.GetEntity(command.buildingId) is not { buildingComp: not null } building)
            return Fail(user, "building is not found");
        if (DragUtils.DecodeSlot(user, _space, command.mode, command.slot, command.target) is not { } slot || !DragUtils.IsEditable(slot, agent))
            return Fail(user, "slot is not found");
        // Only a single item can be modified, because the result replaces the whole slot with a
        // count of 1. GetModifications also ties the craft to this item and to the bench or a tier
        // below it.
        if (slot.count != 1 || !user.entity.GetModifications(building, slot).Contains(command.craftId))
            return Fail(user, "recipe is not supported");
        if (_space.refs.craftInfo[command.craftId] is not { recipe: { } recipe } craft)
            return Fail(user, "recipe is not found");
        if (_space.refs.itemInfo[craft.sourceItem?.id ?? 0] is not { } source || _space.refs.itemInfo[craft.resultItem?.id ?? 0] is not { } result)
            return Fail(user, "source or result item is not found");
        if (!user.entity.HasItemsForRecipe(_space, recipe, 1))
            return Fail(user, "user has not enough resources");

        // Built before anything is taken, because GetDurability reads the old item's wear from the
        // slot that is overwritten below. The charge starts at the result's capacity.
        var modified = new InventoryStack(result.id, 1, (ushort)(result.charge?.capacity ?? 0), GetDurability(slot, source, result));
        user.entity.UncheckedRemoveItemsForRecipe(_space, recipe, 1);
        slot.Set(modified);
        user.Track(TrackGroup.Workbench, TrackAction.Upgrade, item: (int)result.id, value: 1);
        user.Log($"item {source.id} is modified into {result.id}");
        return true;
    }

    /// <summary>
    /// Keeps the share of durability: 30 of 100 becomes 45 of 150. Rounding up stops a nearly worn
    /// item from dropping to 0, as 1 of 100 becomes 1 of 50 and not 0.
    /// </summary>
    private static ushort GetDurability(InventorySlot slot, ITarvexItemInfoEntity source, ITarvexItemInfoEntity result) =>
        source.durable is { durability: > 0 } before && result.durable is { } after
            ? (ushort)MathF.Ceiling((float)after.durability * slot.durability / before.durability)
            : (ushort)0;
}
