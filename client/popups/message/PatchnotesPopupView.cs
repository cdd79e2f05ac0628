/*
 * Shows the patch notes in the wide dialog, with the news button left and OK right. Whether the
 * news button is visible is decided by its presenter, which OnAttached binds.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class PatchnotesPopupView : TarvexPopupView<PatchnotesPopupPresenter>
{
    public required TextLabel title { get; init; }
    public required TextLabel text { get; init; }
    public required TarvexTextButton blogBtn { get; init; }
    public required TarvexTextButton okBtn { get; init; }

    public static SceneObject Build()
    {
        var view = new PatchnotesPopupView
        {
            title = DialogParts.Title(), text = DialogParts.Message(), blogBtn = DialogParts.Button(ButtonKind.Second),
            okBtn = DialogParts.Button(),
        };
        // DialogParts.Message centers its text, which suits short questions but not longer notes,
        // so the alignment is changed before the dialog is built.
        view.text.align = TextAlign.Left;
        return DialogParts.Build(view, Sign.Gift, Colors.Default.Orange, [view.title, view.text], [view.blogBtn, view.okBtn], isWide: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (title.text, text.text) = (_presenter.title, _presenter.text);
        Bind(blogBtn, _presenter.blogBtn);
        Bind(okBtn, _presenter.okBtn);
    }
}
