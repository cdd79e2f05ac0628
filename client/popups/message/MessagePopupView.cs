/*
 * Shows a message with a single OK button. Build creates the dialog without any text, and
 * OnAttached copies the texts from the presenter and binds the button. MessageImagePopupView
 * inherits this filling and replaces only the layout.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public class MessagePopupView : TarvexPopupView<MessagePopupPresenter>
{
    public required TextLabel title { get; init; }
    public required TextLabel message { get; init; }
    public required TarvexTextButton okButton { get; init; }

    public static SceneObject Build()
    {
        var view = new MessagePopupView { title = DialogParts.Title(), message = DialogParts.Message(), okButton = DialogParts.Button() };
        return DialogParts.Build(view, Sign.Info, Colors.Default.GreenLight, [view.title, view.message], [view.okButton]);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (title.text, message.text) = (_presenter.title, _presenter.msg);
        Bind(okButton, _presenter.okButton);
    }
}
