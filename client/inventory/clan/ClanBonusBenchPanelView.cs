/*
 * Shows what a building gives the player's clan: the head with its picture and name, the bonus on
 * a dark card, and a hint below. OnAttached fills the head once, because the presenter's building
 * and info don't change, while OnChanged rereads the two texts.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ClanBonusBenchPanelView : TarvexView<ClanBonusBenchPanelPresenter>
{
    private const float BonusHeight = 88;

    public static readonly Template template = new("Clan bonus panel", Build);

    public required NextTierHead head { get; init; }
    public required TextLabel bonusValueLabel { get; init; }
    public required TextLabel hintLabel { get; init; }

    public override void OnChanged()
    {
        bonusValueLabel.text = _presenter.bonusValueLabel;
        hintLabel.text = _presenter.hintLabel;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        head.Show(_presenter.building, _presenter.info);
    }

    private static SceneObject Build()
    {
        // The last 160 units are for the hint, less the two gaps of Space.M that the cuts below
        // take out.
        var area = new Rect(0, 0, PlayerPopupView.StationWidth, NextTierHead.Height + BonusHeight + 160);
        var view = new ClanBonusBenchPanelView
        {
            head = NextTierHead.Build(area.CutTop(NextTierHead.Height, Space.M)), bonusValueLabel = PanelParts.Text(Ink.Heading, TextAlign.Center),
            hintLabel = PanelParts.Paragraph(Ink.Small),
        };
        // The bonus text may hold style tags; without this they would not be read as such.
        view.bonusValueLabel.hasTags = true;
        var bonus = area.CutTop(BonusHeight, Space.M);
        // The card and the bonus text share one rectangle, and the card comes first so that it
        // lies behind.
        return new SceneObject
        {
            parts = { view },
            children =
            {
                view.head, PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(bonus), view.bonusValueLabel.sceneObject.At(bonus),
                view.hintLabel.sceneObject.At(area),
            },
        }.Everywhere();
    }
}
