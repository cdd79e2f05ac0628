/*
 * Registers gallery pages that show the bank's popups for a prepared player. The values after a
 * page's name in its attribute become the arguments of the method below it. Each page method hands
 * Open a callback, and Open sets up the money, bank and inbox before it runs that callback. The
 * isOld flag chooses between a player with offers, a subscription and inbox items, and one who has
 * only an empty savings account.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class BankSheet
{
    [GalleryEntry("popup_bank", BankCategory.Best, true), GalleryEntry("popup_bank_new", BankCategory.Chachings, false)]
    private static void ShowBank(GalleryStage stage, BankCategory category, bool isOld) => Open(stage, isOld, game =>
        game.flow.popupFactory.ShowBankCategory(category).Forget());

    /// <summary>
    /// A full inbox needs isOld, because Open creates inbox items only for such a player.
    /// </summary>
    [GalleryEntry("popup_bank_inbox", true), GalleryEntry("popup_bank_inbox_empty", false)]
    private static void ShowInbox(GalleryStage stage, bool isFull) => Open(stage, isFull, game => game.flow.popupFactory.ShowBankInbox());

    [GalleryEntry("popup_bank_item", "gacha_perks_1"), GalleryEntry("popup_bank_item_offer", "oxv.special_1")]
    [GalleryEntry("popup_bank_item_savings", "bank_account_bollars")]
    [GalleryEntry("popup_bank_item_subscription", "oxv.chachings_subscription_30days")]
    private static void ShowItem(GalleryStage stage, string position) => Open(stage, isOld: true, game =>
        game.flow.popupFactory.ShowBankItem(Find(game, position)).Forget());

    [GalleryEntry("popup_farm_warning")]
    private static void ShowFarmWarning(GalleryStage stage) => Open(stage, isOld: false, game =>
        game.flow.popupFactory.ShowFarmWarning(Find(game, "oxv.comp_1")).Forget());

    [GalleryEntry("popup_gatcha")]
    private static void ShowGatcha(GalleryStage stage) => Open(stage, isOld: false, game =>
    {
        var box = Find(game, "gacha_weapons_2");
        // Shows at most three stacks of the box's recipe as what came out of it.
        game.flow.popupFactory.ShowGatcha(box, [.. box.recipe.GetStacks().Take(3)]).Forget();
    });

    /// <summary>
    /// The ident has to exist in the reference data: a null result is passed on as if it were an
    /// entity.
    /// </summary>
    private static ITarvexBankInfoEntity Find(GalleryGame game, string position) => game.core.refs.bankInfo.FindByIdent(position)!;

    /// <param name="isOld">They have bought a few things, and offers are waiting.</param>
    private static void Open(GalleryStage stage, bool isOld, Action<GalleryGame> show) => GalleryGame.Open(stage, game =>
    {
        game.SkipStory();
        game.me.SetMoney(12480, 135);
        game.me.EnsureInventoryComp().container.SetSize(20);
        // The casts reach the concrete spaces, through which entities can be created and set up
        // directly.
        var (bank, inbox) = ((BankSpace)game.core.world.bank, (InboxSpace)game.core.world.inbox);
        // Both kinds of player get the account, at 250 or 0, so that the savings have something to
        // show.
        bank.EnsureEntity(Find(game, "bank_account_bollars").id).SetAccount(default, isOld ? 250u : 0);
        if (isOld)
        {
            bank.EnsureEntity(Find(game, "oxv.special_1").id).SetSpecial().SetCounter(0).SetExpirable(TimeOf(hours: 28));
            bank.EnsureEntity(Find(game, "daily_2").id).SetDaily().SetCounter(1).SetExpirable(TimeOf(hours: 9));
            bank.EnsureEntity(Find(game, "oxv.chachings_subscription_30days").id).SetSubscription(TimeOf(hours: 5), TimeOf(hours: 240));
            // One unacknowledged inbox item for each stack in the special offer's recipe.
            foreach (var stack in Find(game, "oxv.special_1").recipe.GetStacks())
                inbox.CreateEntity().SetItem(stack.itemId, stack.count).SetCreated(default).SetUnacked();
        }

        // Comes last, because the popups read the bank and the inbox that were filled above.
        show(game);
    });

    private static Tick TimeOf(uint hours) => (Tick)TimeExtensions.InTicks(hours: hours);
}
