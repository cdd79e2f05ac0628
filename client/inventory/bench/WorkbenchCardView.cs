/*
 * Draws a recipe card with item picture, duration, a clock while the bench makes it and an outline
 * while it is selected. Build creates these once, and OnChanged switches or fades them by the
 * presenter's state.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class WorkbenchCardView : ChoiceSlotView<WorkbenchCardPresenter>
{
    private const float DisactiveAlpha = 0.5f;

    public static readonly Template template = new("Recipe", Build);

    public required CanvasGroup canvasGroup { get; init; }
    public required SceneObject selected { get; init; }
    public required TextLabel durationLabel { get; init; }

    /// <summary>The bench makes it at the moment.</summary>
    public required SceneObject inProgressRoot { get; init; }

    public override void OnChanged()
    {
        base.OnChanged();
        selected.SetActive(_presenter.isSelected);
        durationLabel.text = _presenter.durationLabel;
        // The card is only dimmed while the bench makes something else; it can still be chosen, as
        // the presenter's OnClicked does not ask about this.
        canvasGroup.alpha = _presenter.isDisactive ? DisactiveAlpha : 1;
        inProgressRoot.SetActive(_presenter.isInProgress);
    }

    private static SceneObject Build()
    {
        // The one group must be both a part of the card and the view's canvasGroup, or the alpha
        // would not reach the card.
        var (picture, group) = (ItemPicture.template.Create(), new CanvasGroup());
        var back = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card);
        back.isTouchable = true;
        var view = new WorkbenchCardView
        {
            picture = picture.Get<ItemPicture>()!, canvasGroup = group, durationLabel = PanelParts.Text(Ink.Small, TextAlign.Center),
            selected = PanelParts.Outline(ColorProvider.Get(Colors.Default.GreenLight), Round.Card).sceneObject,
            inProgressRoot = PanelParts.Sign(Sign.Clock, ColorProvider.Get(Colors.Default.Orange)).sceneObject,
        };
        var card = new SceneObject
        {
            parts = { view, group }, children = { back.sceneObject.Everywhere(), picture, view.durationLabel, view.inProgressRoot, view.selected.Everywhere() },
        };
        // Offsets lead inward from the anchor: the picture down from the top centre, the duration
        // up from the bottom, the clock in from the top right corner.
        picture.Hanging(new(0.5f, 1), new(Spacing.Slot), new(0, -Spacing.S));
        view.durationLabel.sceneObject.Hanging(new(0.5f, 0), new(116, 30), new(0, 2));
        view.inProgressRoot.Hanging(new(1, 1), new(32), new(-Spacing.Xs));
        return card;
    }
}
