/*
 * Builds and fills the strip at the top of a bench panel: the bench's name, its number among its
 * kind and the arrows to its neighbours. Build lays the parts out once, and Show copies the texts
 * from the presenter. The clicks are bound by BenchPanelView, which also calls Show.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Which bench it is, and the way to the others.</summary>
public sealed class BenchHead : TarvexAsset
{
    public required TextLabel benchNameLabel { get; init; }
    public required TextLabel benchesCountLabel { get; init; }
    public required TarvexButton previousBenchButton { get; init; }
    public required TarvexButton nextBenchButton { get; init; }

    public static BenchHead Build(Rect place)
    {
        var head = new BenchHead
        {
            benchNameLabel = PanelParts.Text(Ink.Heading), benchesCountLabel = PanelParts.Text(Ink.Small, TextAlign.Center),
            previousBenchButton = ButtonParts.IconButton(Sign.Back), nextBenchButton = ButtonParts.IconButton(Sign.Next),
        };
        var rest = new Rect(0, 0, place.width, place.height);
        // Each cut takes its strip from what the earlier ones left, so the order here is the
        // layout: next arrow rightmost, then counter, previous arrow, and the name in the
        // remainder.
        _ = new SceneObject("Head")
        {
            parts = { head },
            children =
            {
                head.nextBenchButton.sceneObject.At(rest.CutRight(Spacing.Touch)), head.benchesCountLabel.sceneObject.At(rest.CutRight(60)),
                head.previousBenchButton.sceneObject.At(rest.CutRight(Spacing.Touch, Spacing.S)), head.benchNameLabel.sceneObject.At(rest),
            },
        }.At(place);
        return head;
    }

    public void Show(BenchPanelPresenter presenter)
    {
        (benchNameLabel.text, benchesCountLabel.text) = (presenter.benchNameLabel, presenter.selectedBenchLabel);
        // With a single bench the arrows would only lead back to it, so the name stands alone.
        foreach (var part in (ReadOnlySpan<Component>)[benchesCountLabel, previousBenchButton, nextBenchButton])
            part.sceneObject.SetActive(presenter.canChooseBench);
    }
}
