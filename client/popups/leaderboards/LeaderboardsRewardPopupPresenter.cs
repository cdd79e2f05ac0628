using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The week is over, and the player has reached a place that is worth something.</summary>
public sealed class LeaderboardsRewardPopupPresenter(ITarvexCore core, TarvexAppFlow flow, uint arenaTier, uint points, uint place, ITarvexRecipe recipe)
    : PlaceRewardPopupPresenter(core, flow, place, recipe.GetStacks())
{
    public override string titleLabel => Lang.Tr(Terms.UiPopupLeaderboardEndsTitle);
    public override string pointsLabel => points.ToStringWithSeparatedThousandths();

    public override IEnumerable<(string label, string value)> facts => [(Lang.Tr(Terms.UiLeaderboards), LangExtensions.GetArenaName(arenaTier))];
}
