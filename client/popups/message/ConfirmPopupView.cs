/*
 * Shows a question with its answers, and in a wider form the terms of use. Each Build makes the
 * labels and buttons and lets DialogParts arrange them; the shared OnAttached then fills them from
 * the presenter. The terms have no cancel button, so everything that touches it must allow for
 * null.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public class ConfirmPopupView : TarvexPopupView<ConfirmPopupPresenter>
{
    public required TextLabel title { get; init; }
    public required TextLabel message { get; init; }
    public required TarvexTextButton okButton { get; init; }

    /// <summary>Null where the player must agree.</summary>
    public TarvexTextButton? cancelButton { get; init; }

    public static SceneObject Build()
    {
        var view = new ConfirmPopupView
        {
            title = DialogParts.Title(), message = DialogParts.Message(), okButton = DialogParts.Button(),
            cancelButton = DialogParts.Button(ButtonKind.Second),
        };
        return DialogParts.Build(view, Sign.Alert, Colors.Default.GreenLight, [view.title, view.message],
            [view.cancelButton, view.okButton]);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (title.text, message.text) = (_presenter.title, _presenter.msg);
        Bind(okButton, _presenter.okButton);
        // In LicensePopupView the button is null while the flag keeps its default of true. The
        // flag alone is therefore not enough, and the binding below tests both.
        cancelButton.SetSafeActive(_presenter.isCancelButtonVisible);
        if (cancelButton is not null && _presenter.isCancelButtonVisible)
            Bind(cancelButton, _presenter.cancelButton);
    }
}

public sealed class LicensePopupView : ConfirmPopupView
{
    public static new SceneObject Build()
    {
        // cancelButton is not a required member, so it can be left out here and stays null.
        var view = new LicensePopupView { title = DialogParts.Title(), message = DialogParts.Message(), okButton = DialogParts.Button() };
        return DialogParts.Build(view, Sign.Book, Colors.Default.GreenLight, [view.title, view.message], [view.okButton], isWide: true);
    }
}
