namespace Tarvex.Server;

/// <summary>Players are not led to a farm that others have emptied, unless they have lost something there.</summary>
public static class VisitExtensions
{
    /// <summary>The money of players who died lies there until they take it.</summary>
    public static bool HasLossesOf(this LocationEntity farm, ServerUser user) => farm.EnsureFieldComp().space.entities.Any(
        it => it.playerCorpseComp?.user == user.id && it.inventoryComp?.slots.Any(slot => !slot.isEmpty) == true);

    /// <summary>
    /// Fewer than half of the hampers and dustbins are still closed, whoever has opened them. If a new farm came any sooner, people would only ever
    /// open the chest beside the entrance.
    /// </summary>
    public static bool IsEmptied(this LocationEntity farm)
    {
        var (all, closed) = (0, 0);
        foreach (var thing in farm.EnsureFieldComp().space)
        {
            if (thing.GetChestInfo()?.kind?.val is ChestKind.Chest or ChestKind.DumpsterSmall or ChestKind.DumpsterBig)
                (all, closed) = (all + 1, closed + (thing.lockedComp is null ? 0 : 1));
        }

        return closed * 2 < all;
    }
}
