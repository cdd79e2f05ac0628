/*
 * Holds what a purchase question shows and answers true when the buy button is clicked. It neither
 * checks the player's money nor spends any; it only reports the answer.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Asks before money is spent.</summary>
public sealed class ConfirmBuyPopupPresenter : TarvexPopupPresenter<bool>
{
    /// <param name="imageName">A sprite, or none.</param>
    public ConfirmBuyPopupPresenter(
        ISoundManager sound, IReactiveNodeSystem queue, UserExtensions.MoneyKind kind, string titleLabel, string descLabel, uint price,
        string buyLabel, string? imageName) : base(sound, queue)
    {
        (this.titleLabel, this.descLabel, this.imageName) = (titleLabel, descLabel, imageName);
        buyButton = new TarvexPriceButtonPresenter(queue);
        // The price goes in as finished text, with its thousands separated, so the button does no
        // formatting of its own.
        buyButton.SetTexts(buyLabel, price.ToStringWithSeparatedThousandths());
        buyButton.SetMoneyIcon(kind);
    }

    public string titleLabel { get; }
    public string descLabel { get; }
    public string? imageName { get; }
    public TarvexPriceButtonPresenter buyButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(buyButton.onClick, OnBuyClicked);
    }

    private void OnBuyClicked()
    {
        PlayClickSound();
        // Closes the popup with its result. Other ways of closing are left to the base class.
        Hide(true);
    }
}
