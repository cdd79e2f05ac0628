/*
 * Shows the farm warning with its title, picture, text and three buttons, using the shared dialog
 * parts for the layout. The presenter's values are read once on attaching; there is no OnChanged
 * here, so later changes to them would not appear.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class FarmWarningPopupView : TarvexPopupView<FarmWarningPopupPresenter>
{
    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required Image image { get; init; }
    public required TarvexTextButton cancelButton { get; init; }
    public required TarvexTextButton enterButton { get; init; }
    public required TarvexTextButton bankButton { get; init; }

    public static SceneObject Build()
    {
        var view = new FarmWarningPopupView
        {
            titleLabel = DialogParts.Title(), descLabel = DialogParts.Message(), image = DialogParts.Picture(),
            cancelButton = DialogParts.Button(ButtonKind.Second), enterButton = DialogParts.Button(ButtonKind.Second), bankButton = DialogParts.Button(),
        };
        // The content is listed from title to text. For the picture the rectangle of its parent is
        // passed, not its own, so Picture has to return an image that already sits inside another
        // object.
        return DialogParts.Build(
            view, Sign.Bag, Colors.Default.Orange, [view.titleLabel, view.image.transform.parent!.sceneObject.rect, view.descLabel],
            [view.cancelButton, view.enterButton, view.bankButton], isWide: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, descLabel.text) = (_presenter.titleLabel, _presenter.descLabel);
        DialogParts.Show(image, _presenter.imageName);
        // Every button has its own presenter, and the answer lies there. Swapping two of these
        // bindings would swap the answers while text and answer still match.
        Bind(cancelButton, _presenter.cancelButton);
        Bind(enterButton, _presenter.enterButton);
        Bind(bankButton, _presenter.bankButton);
    }
}
