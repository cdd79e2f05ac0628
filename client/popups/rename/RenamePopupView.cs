/*
 * Builds the rename dialog and keeps it in step with its presenter. Build lays out the field, the
 * message row and the buttons; OnAttached fills in the name and sends typing, the end of an edit
 * and the enter key to the presenter; OnChanged redraws colours, message and icon from the
 * presenter's flags. The view only limits which letters go in; whether a name can be had is the
 * presenter's affair.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class RenamePopupView : TarvexPopupView<RenamePopupPresenter>, INotifyAreaView
{
    public required TextLabel title { get; init; }
    public required Image inputBack { get; init; }
    public required InputField nameInput { get; init; }
    public required TextLabel messageLabel { get; init; }
    public required Image freeIcon { get; init; }
    public required TarvexTextButton cancelButton { get; init; }
    public required TarvexTextButton okButton { get; init; }
    public required TarvexPriceButton priceButton { get; init; }

    /// <summary>
    /// The name rules sit in the field itself: it gets the length limit of TextValidation.UserName,
    /// and a filter that gives back an allowed letter unchanged and '\0' for another.
    /// </summary>
    public static SceneObject Build()
    {
        var field = new SceneObject("Name") { parts = { new LayoutElement { preferredHeight = 72 } } };
        var message = new SceneObject("Message")
        {
            parts =
            {
                new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) },
                new LayoutElement { preferredHeight = 40 },
            },
        };
        var view = new RenamePopupView
        {
            title = DialogParts.Title(), inputBack = PanelParts.Outline(KitColors.White, Round.Slot), nameInput = InputParts.Input(field),
            messageLabel = PanelParts.Text(Ink.Body, fit: TextFit.Free), freeIcon = PanelParts.Sign(Sign.Check, KitColors.White),
            cancelButton = DialogParts.Button(ButtonKind.Second), okButton = DialogParts.Button(), priceButton = ButtonParts.PriceButton(),
        };
        // This button comes from ButtonParts, not DialogParts, so it is given the dialog's button
        // size here.
        view.priceButton.sceneObject.rect.sizeDelta = DialogParts.ButtonSize;
        field.children.Add(view.inputBack.sceneObject.Everywhere());
        view.freeIcon.rect.sizeDelta = new Vector2(32);
        // The row is a horizontal stack, so the icon is added ahead of the text it belongs to.
        message.children.Add(view.freeIcon);
        message.children.Add(view.messageLabel);
        (view.nameInput.limit, view.nameInput.filter) =
            ((int)TextValidation.UserName.charLimit, letter => TextValidation.UserName.IsCharAllowed(letter) ? letter : '\0');
        return DialogParts.Build(
            view, Sign.Pencil, Colors.Default.GreenLight, [view.title, field.rect, message.rect], [view.cancelButton, view.okButton, view.priceButton]);
    }

    /// <summary>
    /// The place is the price button's, whatever type is asked for.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => priceButton.transform.position;

    public override void OnChanged()
    {
        // The frame has a flag of its own: while the player types, isInputBackOk is true and
        // isNameOk false, so the frame stays green though nothing is confirmed yet.
        inputBack.color = ColorProvider.Get(_presenter.isInputBackOk ? Colors.Default.GreenLight : Colors.Text.Red);
        messageLabel.text = _presenter.messageLabel;
        messageLabel.color = freeIcon.color = ColorProvider.Get(_presenter.isNameOk ? Colors.Default.GreenLight : Colors.Text.Red);
        // With no message the icon hides too, so the red chosen above for an unchecked name is not
        // seen.
        freeIcon.SetSafeActive(_presenter.isMessageLabelVisible);
        freeIcon.sprite = UiWorld.FindSprite((_presenter.isNameOk ? Sign.Check : Sign.Close).ToString());
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        title.text = Lang.Tr(Terms.UiRename);
        // Filled in before the handlers are bound, so this does not count as typing, which would
        // clear the result of a check.
        nameInput.SetSilently(_presenter.name);
        nameInput.isProposed = nameInput.isAwaited = nameInput.keepsOnSubmit = true;
        Bind(nameInput.onChanged, _presenter.OnNameTyped);
        Bind(nameInput.onEndEdit, _presenter.OnNameSubmit);
        Bind(nameInput.onSubmit, _presenter.OnNameEntered);
        Bind(cancelButton, _presenter.cancelButton);
        Bind(okButton, _presenter.okButton);
        Bind(priceButton, _presenter.priceButton);
    }
}
