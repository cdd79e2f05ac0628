using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What the bank offers outside its own window.</summary>
public static class BankOfferExtensions
{
    private const string Pocket = "oxv.pocket_";

    public static bool IsPocket(this ITarvexBankInfoEntity position) => position.ident?.name.StartsWith(Pocket) == true;

    public static InventoryStack[] GetStacks(this ITarvexRecipe? recipe) =>
        recipe is null ? [] : [.. recipe.stacks.Select(stack => new InventoryStack(stack.itemId, stack.count))];

    /// <summary>What it pays, at once and each day.</summary>
    public static string Describe(this ITarvexBankInfoSubscription terms) =>
        Lang.Tr(Terms.UiBankBuySubscriptionSuccessText, terms.amountForPay, terms.amountPerDay);

    /// <summary>The pocket that the player can buy next. None when there are no more.</summary>
    public static ITarvexBankInfoEntity? FindNextPocket(this ITarvexCore core) =>
        core.refs.bankInfo.GetPocket((core.world.me.pocket?.count ?? 0) + 1);

    /// <summary>Shows the offers that the player has not seen yet, one after the other. Answers whether there were any.</summary>
    public static async Task<bool> ShowPopupsForSpecial(this PopupFactory factory, ITarvexCore core)
    {
        var (isShown, visit) = (false, factory.popup.visit);
        foreach (var offer in core.world.bank.GetCurrentOffers().Where(offer => offer.needPresent is not null).ToArray())
        {
            core.ops.PresentSpecialPos(offer.id);
            if (offer.GetInfo() is not { } info)
                continue;

            await factory.ShowBankItem(info);
            await factory.popup.WaitUntilFree(visit);
            isShown = true;
        }

        return isShown;
    }
}
