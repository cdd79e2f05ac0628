/*
 * Adds experience to an agent and keeps its kills and deaths on the location. Location statistics
 * go by user id, match statistics by match index, and CountAt guards the latter's lists.
 */
namespace Tarvex.Core;

public static partial class FieldExtensions
{
    /// <summary>A player's agent has the player's growth, so this is the player's experience.</summary>
    public static void AddXp(this FieldEntity agent, uint xp)
    {
        var growth = agent.EnsureGrowthComp();
        // Only the experience grows; the level is written back unchanged.
        growth.Set(UserExtensions.AddUpTo(growth.xp, xp), growth.level);
    }

    public static void CountKill(this FieldEntity agent, FieldEntity target)
    {
        if (agent.playerComp is { } player)
            agent.space.location.EnsureLocationStatsComp().CountKill(player.user);
        // A suicide is in the location's kills but not in the match's.
        if (target == agent || agent.GetMatchIndex() is not (>= 0 and var index))
            return;

        var stats = agent.space.location.EnsureMatchStatsComp();
        CountAt(target.IsKindOfPlayer() ? stats.playerKillCounts : stats.mobKillCounts, index);
    }

    public static void CountDeath(this FieldEntity agent)
    {
        if (agent.playerComp is not { } player)
            return;

        agent.space.location.EnsureLocationStatsComp().CountDeath(player.user);
        if (agent.GetMatchIndex() is >= 0 and var index)
            CountAt(agent.space.location.EnsureMatchStatsComp().deathCounts, index);
    }

    private static void CountAt(List<uint> counts, int index)
    {
        // An index without a place in the list is ignored: with 4 entries, index 4 changes
        // nothing.
        if (index >= 0 && index < counts.Count)
            counts[index]++;
    }
}
