/*
 * Draws one day of the daily popup as a card with a picture, a label and marks for its state.
 * Build creates all the marks at once, and OnChanged only switches them on and off and recolours
 * them from the presenter. The picture is a nested slot view with its own presenter, bound when
 * the card is attached.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class DailySlotView : TarvexView<DailySlotPresenter>
{
    private const float ClaimedAlpha = 0.5f;
    /// <summary>
    /// Seven such cards take 7 * 154 = 1078 units plus six gaps, which has to fit into the daily
    /// window of 1240.
    /// </summary>
    private const float Width = 154;

    public required CanvasGroup canvasGroup { get; init; }
    public required TextLabel dayLabel { get; init; }
    public required ItemSlotView slot { get; init; }
    public required SceneObject claimedMark { get; init; }
    public required SceneObject currentMark { get; init; }

    /// <summary>Around the last and best present.</summary>
    public required Image flare { get; init; }

    public static SceneObject Build()
    {
        var picture = ItemSlotView.template.Create();
        var view = new DailySlotView
        {
            canvasGroup = new CanvasGroup(), dayLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Center), slot = picture.Get<ItemSlotView>()!,
            claimedMark = PanelParts.Sign(Sign.Check, ColorProvider.Get(Colors.Default.GreenLight)).sceneObject,
            currentMark = PanelParts.Outline(ColorProvider.Get(Colors.Default.GreenLight), Round.Card).sceneObject,
            flare = PanelParts.Fill(KitColors.White, Round.Card),
        };
        var middle = new Vector2(0.5f);
        // The order of the children is the order of the layers: the fill lies at the bottom, the
        // flare and outline over it, then the picture with the check mark on top.
        return new SceneObject
        {
            parts = { view, view.canvasGroup, new LayoutElement { preferredWidth = Width } },
            children =
            {
                PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.Everywhere(),
                view.flare.sceneObject.Everywhere(), view.currentMark.Everywhere(),
                picture.Hanging(middle, new Vector2(Spacing.Slot), new Vector2(0, -Spacing.M)),
                view.claimedMark.Hanging(middle, new Vector2(72), new Vector2(0, -Spacing.M)),
                view.dayLabel.sceneObject.At(new Rect(Spacing.S, Spacing.M, Width - 2 * Spacing.S, 40)),
            },
        };
    }

    public override void OnChanged()
    {
        (dayLabel.text, dayLabel.color) = (_presenter.dayLabel, ColorProvider.Get(_presenter.dayLabelClr));
        claimedMark.SetActive(_presenter.isClaimed);
        currentMark.SetActive(_presenter.isCurrent);
        flare.sceneObject.SetActive(_presenter.isLast);
        // The flare is built white and gets its colour here from the rarity of the present, faded
        // to 0.3 so that the card stays readable.
        flare.color = ColorProvider.Get(_presenter.rareClr).Fade(0.3f);
        // The group holds the whole card, so a claimed day fades together with its picture and
        // check mark.
        canvasGroup.alpha = _presenter.isClaimed ? ClaimedAlpha : 1;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(slot, _presenter.slotPresenter);
    }
}
