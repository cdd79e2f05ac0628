/*
 * Lays out the purchase question with DialogParts and fills it from ConfirmBuyPopupPresenter.
 * Build makes room for a picture in every case, and OnAttached decides whether it is shown.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class ConfirmBuyPopupView : TarvexPopupView<ConfirmBuyPopupPresenter>
{
    public required TextLabel titleLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required Image image { get; init; }
    public required TarvexPriceButton buyButton { get; init; }

    /// <summary>
    /// DialogParts.Picture puts the image into an object of its own, which carries the layout
    /// height. That parent is what must be arranged and hidden, not the image.
    /// </summary>
    private SceneObject imageRoot => image.transform.parent!.sceneObject;

    public static SceneObject Build()
    {
        var view = new ConfirmBuyPopupView
        {
            titleLabel = DialogParts.Title(), descLabel = DialogParts.Message(), image = DialogParts.Picture(),
            buyButton = ButtonParts.PriceButton(),
        };
        view.buyButton.sceneObject.rect.sizeDelta = DialogParts.ButtonSize;
        return DialogParts.Build(
            view, Sign.Cart, Colors.Default.Yellow, [view.titleLabel, view.imageRoot.rect, view.descLabel], [view.buyButton], hasCross: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (titleLabel.text, descLabel.text) = (_presenter.titleLabel, _presenter.descLabel);
        // Hiding the whole frame takes its reserved height away too, so no gap stays between title
        // and text.
        imageRoot.SetActive(_presenter.imageName is not null);
        if (_presenter.imageName is { } name)
            DialogParts.Show(image, name);
        Bind(buyButton, _presenter.buyButton);
    }
}
