/*
 * Puts the money pack's dialog together from the shared dialog parts and fills it once on attach,
 * after which only the buy button keeps changing, through its own binding.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class BuyMoneyPopupView : TarvexPopupView<BuyMoneyPopupPresenter>
{
    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required Image image { get; init; }
    public required TarvexBankButton buyButton { get; init; }

    public static SceneObject Build()
    {
        var view = new BuyMoneyPopupView
        {
            titleLabel = DialogParts.Title(), descLabel = DialogParts.Message(), image = DialogParts.Picture(), buyButton = TarvexBankButton.Build(),
        };
        // TarvexBankButton.Build gives its root no size, so each dialog has to set one.
        view.buyButton.sceneObject.rect.sizeDelta = DialogParts.ButtonSize;
        // The picture goes in by its parent's rect, so DialogParts.Picture has to return an image
        // that already sits inside another object.
        return DialogParts.Build(
            view, Sign.Cart, Colors.Default.Yellow, [view.titleLabel, view.image.transform.parent!.sceneObject.rect, view.descLabel],
            [view.buyButton], hasCross: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, descLabel.text) = (_presenter.titleLabel, _presenter.descLabel);
        DialogParts.Show(image, _presenter.imageName);
        Bind(buyButton, _presenter.buyButton);
    }
}
