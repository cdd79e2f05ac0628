/*
 * Serves the two ways towards a building's next tier: bringing the items of its recipe or paying
 * its price. CollectOperationSystem moves items from the player's inventory into the building's
 * collection and does not raise the tier itself. BuyUpgradeOperationSystem hands back what was
 * collected, takes the price and raises the tier in one request.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Puts items of the player towards the next tier of a building.</summary>
public sealed class CollectOperationSystem(FieldSpace space, IServerRealm realm)
    : StationOperationSystem<InputCollectComponent>(space, realm, "Collect building request is rejected because ")
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputCollectComponent command)
    {
        if (_space.GetEntity(command.buildingId) is not { collectionComp: { } collection } building)
            return Fail(user, "building field entity is not found");
        if (building.GetCollectionRecipe() is not { } recipe)
            return Fail(user, "next building recipe is not found");
        if (user.entity.EnsureInventoryComp().GetSlot(command.slotIndex) is not { } source)
            return Fail(user, $"user has no slot with index {command.slotIndex}");
        if (source.isEmpty)
            return Fail(user, $"user has no items at slot with index {command.slotIndex}");

        // Kept before Remove below, which can empty the source, while the collection slot still
        // needs the item's data.
        var stack = source.stack;
        var index = 0;
        while (index < recipe.stacks.Count && recipe.stacks[index].itemId != stack.itemId)
            index++;
        if (index == recipe.stacks.Count)
            return Fail(user, $"item {stack.itemId} isn't needed");

        // The collection's slots run parallel to the recipe's stacks, so the index found in the
        // recipe is also that of the slot.
        var slot = collection.slots[index];
        var held = slot.isEmpty ? 0 : slot.count;
        var wanted = recipe.stacks[index].count;
        // Refusing a full slot here also keeps the unsigned wanted - held below from wrapping.
        if (held >= wanted)
            return Fail(user, $"there is not enough of item {stack.itemId}");

        // With 30 in the source, 35 held and 50 wanted, 15 move: the source keeps 15 and the slot
        // reaches 50.
        var moved = Math.Min(stack.count, wanted - held);
        source.Remove(moved);
        slot.Set((slot.isEmpty ? stack : slot.stack).WithCount(held + moved));
        return true;
    }
}

/// <summary>Buys the next tier of a building without collecting anything.</summary>
public sealed class BuyUpgradeOperationSystem(FieldSpace space, IServerRealm realm)
    : StationOperationSystem<InputBuyUpgradeComponent>(space, realm, "Buy building upgrade request is rejected because ")
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputBuyUpgradeComponent command)
    {
        if (_space.GetEntity(command.buildingId) is not { buildingComp: { } comp } building)
            return Fail(user, "building field entity is not found");
        // The pattern needs both infos, so a building without a next tier ends here.
        if (comp.GetCurrentAndNextInfos() is not ({ } current, { } next))
            return Fail(user, "building next tier is not found");
        if (next.price is not { } price)
            return Fail(user, "building price is not found");
        if (user.buildingSpace[current.id]?.builtCountComp is not { val: > 0 })
            return Fail(user, "user has not built it");
        if (!user.entity.CanPay(price))
            return Fail(user, "not enough money");

        // Whoever pays needs none of the parts that were brought for it.
        foreach (var part in building.collectionComp?.slots ?? [])
        {
            // Hand puts what fits into the bag and the rest into the inbox, so a full bag does not
            // stop the upgrade.
            if (!part.isEmpty)
                user.Hand(part.itemId, part.count);
        }

        user.entity.PayUnchecked(price);
        building.UncheckedUpgradeBuilding(user.buildingSpace);
        // The bank position is named after the tier that is left, not the one that is reached. If
        // none is found, 0 is tracked.
        var position = _space.refs.bankInfo.FindByIdent($"upgrade_{current.ident?.name}");
        user.Track(TrackGroup.Bank_Chachings, TrackAction.Buy, item: (int)(position?.id ?? 0)).SetPrice((int)price.bollars, (int)price.chaching);
        user.Log($"Upgrade building from {current.id} to {next.id} successfully");
        return true;
    }
}
