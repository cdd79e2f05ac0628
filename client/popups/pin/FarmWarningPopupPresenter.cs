/*
 * Backs the dialog that warns of a place the player is too weak for. Each button is bound to one
 * answer, and a click closes the popup with that answer as its result, for which the caller waits.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

public enum FarmWarningResult
{
    Cancel = 0,
    Enter = 1,
    /// <summary>
    /// Does not count as consent: the pin popup shows the bank item and then stays where it is, so
    /// the player has to press enter again.
    /// </summary>
    ShowOffer = 2,
}

/// <summary>Tells players who set out badly prepared what would help them.</summary>
public sealed class FarmWarningPopupPresenter(ITarvexBankInfoEntity info, ISoundManager sound, IReactiveNodeSystem queue)
    : TarvexPopupPresenter<FarmWarningResult>(sound, queue)
{
    public string titleLabel => Lang.Tr(Terms.UiFarmWarning);
    public string descLabel => Lang.Tr(Terms.UiFarmWarningDesc);
    public string imageName => info.icon?.name ?? "";
    public TarvexTextButtonPresenter cancelButton { get; } = new(queue);
    public TarvexTextButtonPresenter bankButton { get; } = new(queue);
    public TarvexTextButtonPresenter enterButton { get; } = new(queue);

    protected override void OnAttached()
    {
        base.OnAttached();
        Offer(cancelButton, Terms.UiCancelButton, FarmWarningResult.Cancel);
        Offer(bankButton, Terms.UiFarmWarningOfferBtn, FarmWarningResult.ShowOffer);
        Offer(enterButton, Terms.UiFarmWarningEnterBtn, FarmWarningResult.Enter);
    }

    /// <summary>
    /// Sets a button's text and binds it to its answer, so a further choice needs only one more
    /// call and an enum value.
    /// </summary>
    private void Offer(TarvexTextButtonPresenter button, string term, FarmWarningResult answer)
    {
        button.SetText(Lang.Tr(term));
        Bind(button.onClick, () =>
        {
            PlayClickSound();
            Hide(answer);
        });
    }
}
