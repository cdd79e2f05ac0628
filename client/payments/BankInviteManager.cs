/*
 * Offers the first bag in a popup with its picture and opens the bank at it if the player agrees.
 * ShowBagInvite does not ask CanShowBagInvite, so a caller who cares must ask first.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Invites players to look at something in the bank.</summary>
public sealed class BankInviteManager(ITarvexCore core, PopupFactory factory)
{
    private const string FirstBag = "oxv.comp_1";

    private ITarvexBankInfoEntity? bag => core.refs.bankInfo.FindByIdent(FirstBag);

    /// <summary>Until they have bought it.</summary>
    public bool CanShowBagInvite() => core.world.bank.GetBuyCounter(bag?.id ?? 0) == 0;

    /// <summary>
    /// Returns at once, while the popup runs on by itself.
    /// </summary>
    public void ShowBagInvite() => ShowInvite(bag, Terms.UiOfferPopupBag, Terms.UiOfferPopupBagDesc).Forget();

    private async Task ShowInvite(ITarvexBankInfoEntity? position, string title, string text)
    {
        if (position is not null && await factory.ShowConfirmImage(
            Lang.Tr(title), Lang.Tr(text), position.icon?.name ?? "", Lang.Tr(Terms.UiShowButton), cancelLabel: ""))
            await factory.ShowBankAndPosition(position);
    }
}
