/*
 * Draws one diary page as a column: free rewards above, paid ones below, and between them a piece
 * of the progress bar with the level in a circle. Build sets the parts out with anchors, so the
 * page stretches to whatever height it is given. OnAttached binds the two lists of rewards, and
 * OnChanged follows the presenter's progress. Divide gives the same split for a plain rectangle,
 * which DiaryMajorRewardView uses.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class DiaryLevelRewardView : TarvexView<DiaryLevelRewardPresenter>
{
    public const float Width = 202;
    /// <summary>
    /// Divide and Build both rely on it; they have to agree, or the rows here and in the major
    /// reward no longer line up.
    /// </summary>
    public const float BarHeight = 68;

    private const float CircleSize = 52;

    public static readonly Template template = new("Diary page", Build);

    public required TextLabel levelLabel { get; init; }
    public required Image levelBackground { get; init; }
    public required Image progressbar { get; init; }
    public required ListViewPool<DiarySlotRewardView> freeRewards { get; init; }
    public required ListViewPool<DiarySlotRewardView> paidRewards { get; init; }

    /// <summary>Two rows of presents with the bar of pages between them.</summary>
    public static (Rect free, Rect bar, Rect paid) Divide(Rect area)
    {
        // For a height of 668 the free row gets (668 - 68) / 2 = 300, the bar 68, and the paid row
        // the 300 that remain. The cuts shrink area, so the last item of the tuple has to be read
        // after the bar is cut.
        var free = area.CutTop((area.height - BarHeight) / 2);
        return (free, area.CutTop(BarHeight), area);
    }

    public override void OnChanged()
    {
        var isReached = _presenter.isPassed || _presenter.isCurrent;
        levelBackground.color = ColorProvider.Get(isReached ? Colors.Default.Orange : Colors.Default.Ashe);
        levelLabel.color = isReached ? KitColors.Black : KitColors.White;
        progressbar.fillAmount = _presenter.levelProgressbarValue;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Written once, because a page keeps its level for as long as it lives.
        levelLabel.text = _presenter.level.ToPooledString();
        BindList(freeRewards, _presenter.freeRewards, needDetach: false);
        BindList(paidRewards, _presenter.paidRewards, needDetach: false);
    }

    private static SceneObject Build()
    {
        var (free, paid) = (Column(), Column());
        var bar = PanelParts.Fill(ColorProvider.Get(Colors.Default.Orange));
        bar.fill = ImageFill.Right;
        var view = new DiaryLevelRewardView
        {
            levelLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Center), levelBackground = PanelParts.Picture("circle", KitColors.White), progressbar = bar,
            freeRewards = new ListViewPool<DiarySlotRewardView> { template = DiarySlotRewardView.template, parent = free.transform },
            paidRewards = new ListViewPool<DiarySlotRewardView> { template = DiarySlotRewardView.template, parent = paid.transform },
        };

        // The strip is 14 high and spans the full width of the cell with no margin, so that the
        // bars of neighbouring pages meet and read as one.
        var line = new SceneObject("Bar")
        {
            children = { PanelParts.Fill(KitColors.Black).sceneObject.Everywhere(), bar.sceneObject.Everywhere() },
        };
        (line.rect.anchorMin, line.rect.anchorMax, line.rect.sizeDelta) = (new Vector2(0, 0.5f), new Vector2(1, 0.5f), new Vector2(0, 14));
        // Both halves stop BarHeight / 2 = 34 short of the middle, which leaves the 68 for the
        // bar.
        Half(free, 0.5f, 1, BarHeight / 2, 0);
        Half(paid, 0, 0.5f, 0, BarHeight / 2);
        // Only a width is asked for. The circle and then the label come after the line, so that
        // they lie on top of it.
        return new SceneObject
        {
            parts = { view, new LayoutElement { preferredWidth = Width } },
            children =
            {
                free, paid, line, view.levelBackground.sceneObject.Hanging(new Vector2(0.5f), new Vector2(CircleSize)),
                view.levelLabel.sceneObject.Hanging(new Vector2(0.5f), new Vector2(CircleSize)),
            },
        };

        static SceneObject Column() => new("Rewards") { parts = { new StackLayout { stretches = true, spacing = Spacing.Xs } } };

        // The anchors from and to are shares of the parent's height, counted from below. The
        // margins are passed as positive numbers; top is negated because offsetMax is measured
        // from the upper anchor.
        static void Half(SceneObject part, float from, float to, float bottom, float top)
        {
            (part.rect.anchorMin, part.rect.anchorMax) = (new Vector2(0, from), new Vector2(1, to));
            (part.rect.offsetMin, part.rect.offsetMax) = (new Vector2(Spacing.Xs, bottom), new Vector2(-Spacing.Xs, -top));
        }
    }
}
