/*
 * Holds the number and label of one level, and asks the owning panel for status and selection at
 * each read, so neither is kept here.
 */
using TarvexLib;

namespace Game;

/// <summary>One of the levels of the player's trade.</summary>
public sealed class TradesLevelCardPresenter(TradesUpgradePanelPresenter owner, uint level, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    public uint level { get; } = level;
    public string levelLabel { get; } = Lang.Tr(Terms.UiTradeUpgradeLevel, level);
    public LevelStatus status => owner.GetLevelStatus(level);
    public bool isSelected => owner.selectedLevel == this;

    public void OnClicked() => owner.OnLevelClicked(this);
}
