/*
 * Draws the reward that DiaryMajorRewardPresenter holds: a free and a paid slot, with a plate for
 * the level and a counter between them. Build splits its area with DiaryLevelRewardView.Divide, so
 * the slots line up with the rows of a page of the same height. OnAttached binds the slots and the
 * counter once, and OnChanged repaints the plate whenever another reward is chosen or the level is
 * reached.
 */
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class DiaryMajorRewardView : TarvexView<DiaryMajorRewardPresenter>
{
    public required DiarySlotRewardView freeReward { get; init; }
    public required DiarySlotRewardView paidReward { get; init; }
    public required TextLabel levelLabel { get; init; }
    public required Image levelBackground { get; init; }
    public required CounterView counter { get; init; }

    public static DiaryMajorRewardView Build(Rect area)
    {
        // There is one slot on either side, so both are created from the template at once and need
        // no pool. The template's root must carry a DiarySlotRewardView.
        var view = new DiaryMajorRewardView
        {
            freeReward = DiarySlotRewardView.template.Create().Get<DiarySlotRewardView>()!,
            paidReward = DiarySlotRewardView.template.Create().Get<DiarySlotRewardView>()!,
            levelLabel = PanelParts.Text(Ink.Strong, TextAlign.Center), levelBackground = PanelParts.Fill(KitColors.White, Round.Small),
            counter = CounterView.Build(),
        };
        var (free, bar, paid) = DiaryLevelRewardView.Divide(new Rect(0, 0, area.width, area.height));
        var level = view.levelBackground.sceneObject.At(bar.Inset(Spacing.M, 10));
        // Label and counter are children of the plate, so they move and stretch with it.
        level.children.Add(view.levelLabel.sceneObject.Everywhere());
        level.children.Add(view.counter);
        _ = new SceneObject("Major reward")
        {
            parts = { view }, children = { view.freeReward.sceneObject.At(free), view.paidReward.sceneObject.At(paid), level },
        };
        return view;
    }

    public override void OnChanged()
    {
        // Level 25 reads "25"; levels 31 and 40 both read "31+", because they bring the same.
        levelLabel.text = _presenter.level < DiaryPopupPresenter.FirstPastPages ? _presenter.level.ToPooledString() : $"{DiaryPopupPresenter.FirstPastPages}+";
        levelLabel.color = _presenter.isCurrent ? KitColors.Black : KitColors.White;
        levelBackground.color = ColorProvider.Get(_presenter.isCurrent ? Colors.Default.Orange : Colors.Default.Ashe);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(freeReward, _presenter.freeReward);
        Bind(paidReward, _presenter.paidReward);
        Bind(counter, _presenter.diaryOverCapRewardsCounter);
    }
}
