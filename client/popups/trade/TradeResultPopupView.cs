/*
 * Shows a traded item with a title, a message and up to two buttons. Build makes the parts and
 * hands them to DialogParts, which puts the dialog together. All texts are fixed when the
 * presenter is created, so OnAttached sets them once and no OnChanged is needed; the buttons are
 * bound to presenters that carry their own text and visibility.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class TradeResultPopupView : TarvexPopupView<TradeResultPopupPresenter>
{
    private const float SlotSize = 128;

    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required ItemSlotView slot { get; init; }
    public required TarvexTextButton okButton { get; init; }
    public required TarvexTextButton cancelButton { get; init; }

    public static SceneObject Build()
    {
        var view = new TradeResultPopupView
        {
            titleLabel = DialogParts.Title(), descLabel = DialogParts.Message(), slot = ItemSlotView.template.Create().Get<ItemSlotView>()!,
            okButton = DialogParts.Button(), cancelButton = DialogParts.Button(ButtonKind.Second),
        };
        // The row is higher than the slot by Spacing.M, and the slot hangs in its centre, so it
        // stays square with some air around it.
        var picture = new SceneObject("Thing")
        {
            parts = { new LayoutElement { preferredHeight = SlotSize + Spacing.M } },
            children = { view.slot.sceneObject.Hanging(new Vector2(0.5f), new Vector2(SlotSize)) },
        };
        return DialogParts.Build(
            view, Sign.Scales, Colors.Default.GreenLight, [view.titleLabel, picture.rect, view.descLabel], [view.cancelButton, view.okButton]);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, descLabel.text) = (_presenter.titleLabel, _presenter.descLabel);
        Bind(slot, _presenter.slot);
        Bind(okButton, _presenter.okButton);
        Bind(cancelButton, _presenter.cancelButton);
    }
}
