/*
 * Offers a pocket position and, unlike a popup that only answers, buys it through the bank
 * controller. The texts are fixed in the constructor, while the buy button follows the price by
 * itself.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Offers one more pocket that nobody can empty.</summary>
public sealed class PocketPopupPresenter : TarvexPopupPresenter
{
    private readonly TarvexAppFlow _flow;

    public PocketPopupPresenter(ITarvexCore core, TarvexAppFlow flow, ITarvexBankInfoEntity position) : base(flow.soundManager, flow.rps)
    {
        (_flow, infoEntity) = (flow, position);
        // Names the number of pockets after the purchase: a player without a pocket reads 1, and
        // one with two reads 3.
        desc = Lang.Tr(Terms.UiSafePocketDesc, (core.world.me.pocket?.count ?? 0) + 1);
        cancelButton = new TarvexTextButtonPresenter(flow.rps);
        cancelButton.SetText(Lang.Tr(Terms.UiCancelButton));
        buyButton = new TarvexBankButtonPresenter(core.world.bank, flow.rps, position);
    }

    public ITarvexBankInfoEntity infoEntity { get; }
    public string title { get; } = Lang.Tr(Terms.UiSafePocket);
    public string desc { get; }
    public TarvexTextButtonPresenter cancelButton { get; }
    public TarvexBankButtonPresenter buyButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(cancelButton.onClick, OnCancelClicked);
        Bind(buyButton, OnBuyClicked);
    }

    private void OnCancelClicked()
    {
        PlayClickSound();
        Hide();
    }

    private async Task OnBuyClicked()
    {
        PlayClickSound();
        // Too little money is the one result that keeps the popup open, with a notice. Any other
        // result closes it, so closing does not prove that the purchase went through.
        if (await _flow.bankController.Buy(infoEntity) != BankController.BuyResult.NotEnouhgtMoney)
            Hide();
        else
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyCantPayChachings));
    }
}
