/*
 * Adds a picture to the yes or no dialog and lets either the cancel button or the cross stand for
 * no. The base class fills the texts and buttons.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class ConfirmImagePopupView : ConfirmPopupView
{
    public required Image image { get; init; }

    public static new SceneObject Build()
    {
        var view = new ConfirmImagePopupView
        {
            title = DialogParts.Title(), message = DialogParts.Message(), okButton = DialogParts.Button(),
            cancelButton = DialogParts.Button(ButtonKind.Second), image = DialogParts.Picture(),
        };
        return DialogParts.Build(
            view, Sign.Alert, Colors.Default.GreenLight, [view.title, view.image.transform.parent!.sceneObject.rect, view.message],
            [view.cancelButton, view.okButton], hasCross: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Holds only if this view is shown with a ConfirmImagePopupPresenter; any other
        // ConfirmPopupPresenter makes the cast throw.
        var popup = (ConfirmImagePopupPresenter)_presenter;
        DialogParts.Show(image, popup.image, popup.scale);
        // An empty cancel label hides the cancel button, and the cross then appears in its place.
        closeButton.SetSafeActive(!popup.cancelButton.isVisible);
    }
}
