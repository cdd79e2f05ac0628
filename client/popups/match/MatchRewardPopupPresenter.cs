/*
 * Supplies the reward popup with the outcome of one match: points, statistics, and the items found
 * in the player's inbox. The base constructor runs first and turns the rewards into slots, so
 * FindRewards is static and works from its arguments; the constructor here then reads the limits
 * and bonuses of the arena once. The labels combine these values each time they are read.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>How a match went for the player, and what it brought.</summary>
public sealed class MatchRewardPopupPresenter : PlaceRewardPopupPresenter
{
    private readonly MatchResult _result;
    private readonly uint _tier;
    private readonly uint _fewestPoints;
    private readonly uint _addedPointsForPlace;

    public MatchRewardPopupPresenter(ITarvexCore core, TarvexAppFlow flow, MatchResult result)
        : base(core, flow, result.place, FindRewards(core, result.inbox))
    {
        _result = result;
        // An arena that is unknown, has no limits or lies outside tiers 1 to 3 is named like the
        // first.
        _tier = core.refs.matchInfo[result.infoId]?.limits?.tier is { } tier and >= 1 and <= 3 ? tier : 1;
        // When the arena is unknown this is 0, and no score from 0 up counts as too low.
        _fewestPoints = core.refs.matchInfo[result.infoId]?.GetRewardScore(result.place) ?? 0;
        _addedPointsForPlace = core.refs.global.constants?.GetMatchWinnerPoints(result.place) ?? 0;
    }

    public override string pointsLabel => _result.points.ToStringWithSeparatedThousandths();
    /// <summary>
    /// Delivered items come first. Without them, and with a minimum of 50, a score of 35 gets the
    /// explanation while 50 gets an empty text, which hides the label.
    /// </summary>
    public override string inboxLabel => slots.Count > 0 ? Lang.Tr(Terms.NotifyItemsDelivered)
        : _result.points < _fewestPoints ? Lang.Tr(Terms.NotifyLeaderboardsNotEnoughPoints, _fewestPoints)
        : "";

    public override IEnumerable<(string label, string value)> facts
    {
        get
        {
            yield return (Lang.Tr(Terms.UiMatchRewardStatsKillPlayers), _result.playersKills.ToPooledString());
            yield return (Lang.Tr(Terms.UiMatchRewardStatsKillMobs), _result.mobKills.ToPooledString());
            yield return (Lang.Tr(Terms.UiMatchRewardStatsDeaths), _result.deaths.ToPooledString());
            // The one optional fact: there are four without it and five with it, which is as many
            // rows as the view builds.
            if (_addedPointsForPlace > 0)
                yield return (Lang.Tr(Terms.UiMatchRewardPlacePoints, place), $"+{_addedPointsForPlace}");
            yield return (
                Lang.Tr(Terms.UiMatchRewardLeaderboardPoints, LangExtensions.GetArenaName(_tier)),
                $"+{_result.score.ToStringWithSeparatedThousandths()}".Bold());
        }
    }

    /// <summary>What the player has taken meanwhile is no longer shown.</summary>
    private static IEnumerable<InventoryStack> FindRewards(ITarvexCore core, IReadOnlyList<uint> inbox) =>
        inbox.Select(id => core.world.inbox[id]?.item).OfType<ITarvexInboxItem>().Select(item => new InventoryStack(item.id, item.count));
}
