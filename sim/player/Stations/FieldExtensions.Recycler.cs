/*
 * Decides whether a recycler can take apart what lies in its equipment slot 0 and what share of
 * the parts comes out, where an Ok from CanRecycle must come before GetRecyclingFactorUnchecked,
 * which reads the slot and the recycler info without null checks.
 */
namespace Tarvex.Core;

// A recycler takes one stack apart.
public static partial class FieldExtensions
{
    public static CanRecycleResult CanRecycle(this ITarvexFieldEntity building)
    {
        if (building.GetBuildingInfo()?.recycler is null)
            return CanRecycleResult.BuildingIsNotRecycler;
        // A building without an inventory passes, because null is not false.
        if (building.inventory?.IsEmpty() == false)
            return CanRecycleResult.RecyclerIsNotEmpty;
        if (building.equipment?.GetSlot(0) is not { isEmpty: false } input)
            return CanRecycleResult.NothingToRecycle;

        // What is worn out has no parts left.
        return input.GetItemInfo() is { recyclable: not null } item && (item.durable is null || input.stack.durability > 0)
            ? CanRecycleResult.Ok
            : CanRecycleResult.ItemIsNotRecyclable;
    }

    /// <summary>How much of the item's parts comes out.</summary>
    public static double GetRecyclingFactorUnchecked(this ITarvexFieldEntity building, ITarvexUserEntity user)
    {
        var input = building.equipment!.slots[0];
        var wear = input.GetItemInfo()?.durable is { durability: > 0 } durable ? input.stack.durability / (double)durable.durability : 1;
        // Durability 50 of 100, a perk of 20 and a factor of 50 give 0.5 * 1.2 * 0.5 = 0.3.
        return wear * (1 + user.GetPerkValue(PerkBonusKind.Recycle) / 100.0) * (double)building.GetBuildingInfo()!.recycler!.factor / 100;
    }
}
