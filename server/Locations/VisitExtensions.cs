namespace Tarvex.Server;

/// <summary>Who goes to a farm alone does not come back to what he has emptied, but to what he has lost.</summary>
public static class VisitExtensions
{
    // Nobody empties a farm in less. Whoever could have a new one at once would only ever open the chest beside the entrance.
    private static readonly uint BriefVisitTicks = TimeExtensions.InTicks(minutes: 5);

    /// <summary>The money of someone who went flat lies there until he takes it.</summary>
    public static bool HasLossesOf(this LocationEntity farm, ServerUser user) => farm.EnsureFieldComp().space.entities.Any(
        it => it.playerCorpseComp?.user == user.id && it.inventoryComp?.slots.Any(slot => !slot.isEmpty) == true);

    public static bool IsEmptiedBy(this LocationEntity farm, ServerUser user) =>
        farm.EnsureTraceComp().userFirstVisits.TryGetValue(user.id, out var first) && farm.currentTick - first > BriefVisitTicks;
}
