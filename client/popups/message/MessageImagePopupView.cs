/*
 * Shows a message with a picture between title and text. The base class fills the texts and binds
 * the button, then OnAttached here applies the sprite.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class MessageImagePopupView : MessagePopupView
{
    public required Image image { get; init; }

    public static new SceneObject Build()
    {
        var view = new MessageImagePopupView
        {
            title = DialogParts.Title(), message = DialogParts.Message(), okButton = DialogParts.Button(), image = DialogParts.Picture(),
        };
        return DialogParts.Build(
            view, Sign.Info, Colors.Default.GreenLight, [view.title, view.image.transform.parent!.sceneObject.rect, view.message],
            [view.okButton]);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // This view must be paired with a MessageImagePopupPresenter, since the inherited property
        // has only the base type.
        var popup = (MessageImagePopupPresenter)_presenter;
        DialogParts.Show(image, popup.image, popup.scale);
    }
}
