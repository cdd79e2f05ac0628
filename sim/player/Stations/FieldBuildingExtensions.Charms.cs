/*
 * Judges whether a charm bench is ready to merge. The bench's equipment holds the charms to merge,
 * and its inventory must be free for the result. The item in the first equipment slot leads to the
 * recipe, whose ident it shares, and the checks run in a fixed order, so the first failure is the
 * one reported.
 */
using static Tarvex.Core.FieldBuildingExtensions.CanMergeCharmResult;

namespace Tarvex.Core;

// A charm bench makes a better charm of several equal ones. The first slot decides which.
public static partial class FieldBuildingExtensions
{
    private const uint MaxCharmRarity = 4;

    public static CanMergeCharmResult CanMergeCharm(this ITarvexFieldEntity bench)
    {
        if (bench.GetBuildingInfo()?.charm is not { } info || bench.equipment is not { slots: { Count: > 0 } slots }
            || bench.inventory is not { } result)
            return NotOk;
        if (!result.IsEmpty())
            return BenchAlreadyHasResult;
        if (slots[0].GetItemInfo() is not { charm: not null } charm)
            return CharmNotFound;
        if (charm.rare is not { val: > 0 } rare)
            return NotOk;
        if (rare.val > MaxCharmRarity)
            return CharmHighTier;
        // A bench of tier 2 takes rarities 1 and 2, and refuses 3.
        if (rare.val > info.tier)
            return BenchLowTier;
        if (bench.GetCharmCraftInfo()?.recipe is not { } recipe)
            return NotOk;

        // Counts slots with the same charm, the first included, and not the pieces in them: a
        // recipe of three stacks needs three such slots.
        return slots.Count(slot => slot.stack.itemId == charm.id) >= recipe.stacks.Count ? Ok : RecipeNotFull;
    }

    /// <summary>How the bench's charm is merged.</summary>
    public static ITarvexCraftInfoEntity? GetCharmCraftInfo(this ITarvexFieldEntity bench) =>
        bench.GetBuildingInfo()?.charm is not null && bench.equipment?.GetSlot(0) is { } slot
            ? bench.space.refs.craftInfo.FindByIdent(slot.GetItemInfo()?.ident?.name ?? "")
            : null;
}
