/*
 * Stacks the head, picture, bonus and hint of a clan bench from top to bottom. Build makes the
 * objects for the template, OnAttached fills what stays the same for the bench, and OnChanged
 * renews only the bonus, which the presenter recomputes.
 */
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class ClanBonusBenchPanelView : BenchPanelView<ClanBonusBenchPanelPresenter>
{
    public static readonly Template template = new("Clan bonus panel", Build);

    public required BenchPicture picture { get; init; }
    public required TextLabel bonusValueLabel { get; init; }
    public required TextLabel hintLabel { get; init; }

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        // Head and picture are cut from rest here and the labels further down, so changing the
        // order of the cuts moves the parts on the panel.
        var view = new ClanBonusBenchPanelView
        {
            head = BenchHead.Build(rest.CutTop(Spacing.Touch, Spacing.S)), picture = BenchPicture.Build(rest.CutTop(BenchPicture.Height, Spacing.S)),
            bonusValueLabel = PanelParts.Text(Ink.Heading), hintLabel = PanelParts.Paragraph(Ink.Small),
        };
        view.bonusValueLabel.hasTags = true;
        return new SceneObject
        {
            parts = { view },
            children =
            {
                view.head, view.picture, view.bonusValueLabel.sceneObject.At(rest.CutTop(40, Spacing.S)),
                view.hintLabel.sceneObject.At(rest.CutTop(60)),
            },
        }.Everywhere();
    }

    public override void OnChanged() => bonusValueLabel.text = _presenter.bonusValueLabel;

    protected override void OnAttached()
    {
        base.OnAttached();
        picture.Show(_presenter);
        hintLabel.text = _presenter.hintLabel;
        // A bench without a next tier has nothing to upgrade to, so the hint is hidden.
        hintLabel.sceneObject.SetActive(_presenter.isHintVisible);
    }
}
