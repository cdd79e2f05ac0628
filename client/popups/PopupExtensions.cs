/*
 * Pairs the methods of PopupFactory that build a popup with the call that shows it. Popups with an
 * answer go through ShowPopup, whose task carries it; those without one go through ShowPopupAsync.
 * Where a popup should open at a certain tab, card or position, that is chosen between building
 * and showing. Messages about the server and the account are marked as important first, and
 * refusals by the server share ShowRefusal, which decides whether the player gets a choice.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows popups, and answers when they have closed.</summary>
public static class PopupExtensions
{
    /// <summary>
    /// The texts go in as they will be read, so callers translate them first. This method is not
    /// async: if building the popup fails, the exception comes from the call itself and not from
    /// the task.
    /// </summary>
    public static Task<bool> ShowMessage(this PopupFactory factory, string title, string msg) =>
        factory.popup.ShowPopup(factory.Message(title, msg));

    public static Task<bool> ShowMessage(this PopupFactory factory, string title, string msg, string okLabel) =>
        factory.popup.ShowPopup(factory.Message(title, msg, okLabel));

    /// <summary>Like the next five, answers false if the player wants to look on another server.</summary>
    public static Task<bool> ShowMaintenance(this PopupFactory factory, bool hasOthers) =>
        factory.ShowRefusal(Terms.ServerMaintenance, Terms.ServerMaintenanceText, hasOthers);

    public static Task<bool> ShowUpgrade(this PopupFactory factory, bool hasOthers) =>
        factory.ShowRefusal(Terms.ServerUpgrade, Terms.ServerUpgradeText, hasOthers);

    /// <summary>
    /// Shares its title with the untrusted certificate, the wrong clock and ShowServerProblem, so
    /// only the text tells the player which it is.
    /// </summary>
    public static Task<bool> ShowConnectionError(this PopupFactory factory, bool hasOthers) =>
        factory.ShowRefusal(Terms.ServerError, Terms.ServerErrorText, hasOthers);

    /// <summary>The server's certificate is not trusted, such as a host's own one that the player has not installed.</summary>
    public static Task<bool> ShowUntrustedServer(this PopupFactory factory, bool hasOthers) =>
        factory.ShowRefusal(Terms.ServerError, Terms.ServerUntrusted, hasOthers);

    public static Task<bool> ShowWrongClock(this PopupFactory factory, bool hasOthers) =>
        factory.ShowRefusal(Terms.ServerError, Terms.ServerWrongClock, hasOthers);

    /// <summary>The account also plays elsewhere, or the line breaks again and again: both look the same.</summary>
    public static Task<bool> ShowServerConflict(this PopupFactory factory, bool hasOthers) =>
        factory.ShowRefusal(Terms.ServerConflict, Terms.ServerConflictText, hasOthers);

    /// <summary>
    /// Passes terms, not finished text: the overload of ShowImportant that takes two strings
    /// translates them. There is nothing to choose, so the task has no answer.
    /// </summary>
    public static Task ShowSecondStart(this PopupFactory factory) => factory.ShowImportant(Terms.ServerTwice, Terms.ServerTwiceText);
    public static Task ShowBan(this PopupFactory factory) => factory.ShowImportant(Terms.ServerBan, Terms.ServerBanText);

    /// <summary>
    /// The file's name is filled in by Lang.Tr. The overload of ShowImportant for two terms has no
    /// room for such a value, so the message is built here and handed over whole.
    /// </summary>
    public static Task ShowUnreadAccount(this PopupFactory factory, string file) =>
        factory.ShowImportant(factory.Message(Lang.Tr(Terms.UiAccountUnread), Lang.Tr(Terms.UiAccountUnreadText, file)));

    public static Task ShowUnwrittenAccount(this PopupFactory factory, string file) =>
        factory.ShowImportant(factory.Message(Lang.Tr(Terms.UiAccountUnwritten), Lang.Tr(Terms.UiAccountUnwrittenText, file)));

    /// <param name="problem">The reason, in the player's language.</param>
    public static Task ShowServerProblem(this PopupFactory factory, string problem) =>
        factory.ShowImportant(factory.Message(Lang.Tr(Terms.ServerError), problem));

    /// <summary>Answers whether to begin anew on this server. Otherwise, the player wants to look on another one.</summary>
    public static Task<bool> ShowUnknownAccount(this PopupFactory factory, bool hasOthers)
    {
        // True is the button that begins anew. False has two meanings: with other servers the
        // button offers to change to one, and without them it offers to try again. A caller who
        // gets false needs hasOthers to know which of them the player read.
        var popup = factory.Confirm(
            Lang.Tr(Terms.ServerUnknown), Lang.Tr(Terms.ServerUnknownText), Lang.Tr(Terms.ServerUnknownBegin),
            hasOthers ? Terms.UiServerChange : Terms.UiRepeatButton);
        popup.SetImportant();
        return factory.popup.ShowPopup(popup);
    }

    public static Task<bool> ShowConfirm(this PopupFactory factory, string title, string msg) =>
        factory.popup.ShowPopup(factory.Confirm(title, msg));

    /// <summary>
    /// The calls in this class translate okLabel but hand over cancelLabel as a bare term. Keep to
    /// that when adding another one.
    /// </summary>
    public static Task<bool> ShowConfirm(this PopupFactory factory, string title, string msg, string okLabel, string cancelLabel) =>
        factory.popup.ShowPopup(factory.Confirm(title, msg, okLabel, cancelLabel));

    public static Task<bool> ShowMessageImage(this PopupFactory factory, string title, string msg, string image, float scale) =>
        factory.popup.ShowPopup(factory.MessageImage(title, msg, image, scale));

    /// <summary>
    /// The answer counts even though there is one button: after a purchase, BankController leads on
    /// to the inbox or the builder only when this is true.
    /// </summary>
    public static Task<bool> ShowMessageImage(
        this PopupFactory factory, string title, string msg, string image, string okLabel, float scale) =>
        factory.popup.ShowPopup(factory.MessageImage(title, msg, image, okLabel, scale));

    public static Task<bool> ShowConfirmImage(this PopupFactory factory, string title, string msg, string image, float scl) =>
        factory.popup.ShowPopup(factory.ConfirmImage(title, msg, image, scl));

    /// <summary>
    /// The size is fixed at 1 here, while the shorter overload leaves it to the caller.
    /// BankInviteManager passes an empty cancelLabel.
    /// </summary>
    public static Task<bool> ShowConfirmImage(
        this PopupFactory factory, string title, string msg, string image, string okLabel, string cancelLabel) =>
        factory.popup.ShowPopup(factory.ConfirmImage(title, msg, image, okLabel, cancelLabel, scl: 1));

    public static Task<bool> ShowConfirmBuy(
        this PopupFactory factory, UserExtensions.MoneyKind kind, string title, string desc, uint price, string buyLabel,
        string? imageName) =>
        factory.popup.ShowPopup(factory.ConfirmBuy(kind, title, desc, price, buyLabel, imageName));

    /// <summary>
    /// BankController.CanPayAsync waits for this and orders the pack only on true. On false nothing
    /// is ordered, and the purchase that needed the money ends as NotEnouhgtMoney.
    /// </summary>
    public static Task<bool> ShowBuyMoney(this PopupFactory factory, ITarvexBankInfoEntity info, UserExtensions.MoneyKind kind) =>
        factory.popup.ShowPopup(factory.BuyMoney(info, kind));

    /// <summary>
    /// Asks the factory for a bank even when one is open. ShowBankInbox is the one that looks for
    /// an open bank first.
    /// </summary>
    public static Task ShowBank(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Bank());

    public static Task ShowBankCategory(this PopupFactory factory, BankCategory category)
    {
        var bank = factory.Bank();
        // Chosen before the popup is shown, so that the bank opens on this tab and does not switch
        // to it before the player's eyes.
        bank.SelectTab(category);
        return factory.popup.ShowPopupAsync(bank);
    }

    /// <summary>In the bank that is open, if there is one.</summary>
    public static void ShowBankInbox(this PopupFactory factory)
    {
        var bank = factory.popup.GetOpened<BankPopupPresenter>();
        // An open bank is used again, so that no second one lies above it. The task of a new one
        // is not awaited, since it ends only when the bank closes, and the inbox has to be
        // selected while it is open.
        if (bank is null)
            factory.popup.ShowPopup(bank = factory.Bank());
        bank.SelectInbox();
    }

    /// <summary>The bank at this position, and the position itself above it.</summary>
    public static Task ShowBankAndPosition(this PopupFactory factory, ITarvexBankInfoEntity info)
    {
        var bank = factory.Bank();
        bank.FocusOnPosition(info);
        // Not awaited, or the position would appear only after the bank had closed. The task
        // returned is that of the position, so it can end while the bank is still open beneath.
        factory.popup.ShowPopup(bank);
        return factory.ShowBankItem(info);
    }

    public static Task ShowBankItem(this PopupFactory factory, ITarvexBankInfoEntity info) => factory.popup.ShowPopupAsync(factory.BankItem(info));

    public static Task ShowPocket(this PopupFactory factory, ITarvexBankInfoEntity info) => factory.popup.ShowPopupAsync(factory.Pocket(info));

    public static Task<FarmWarningResult> ShowFarmWarning(this PopupFactory factory, ITarvexBankInfoEntity info) =>
        factory.popup.ShowPopup(factory.FarmWarning(info));

    /// <summary>Draws what the player has got out of a box of the bank.</summary>
    public static Task ShowGatcha(this PopupFactory factory, ITarvexBankInfoEntity box, IReadOnlyList<InventoryStack> results) =>
        factory.popup.ShowPopupAsync(factory.Gatcha(box.GetName(), box.recipe.GetStacks(), results));

    /// <summary>The same for a box that was a reward.</summary>
    public static Task ShowGatcha(this PopupFactory factory, ITarvexItemInfoEntity box, IReadOnlyList<InventoryStack> results) =>
        factory.popup.ShowPopupAsync(factory.Gatcha(box.GetName(factory.refs), box.gachaView.GetStacks(), results));

    /// <summary>
    /// Quitting is the OK button, so true means that the player wants to leave, and cancelling
    /// gives false.
    /// </summary>
    public static Task<bool> ShowQuitAppDialog(this PopupFactory factory) =>
        factory.ShowConfirm(
            Lang.Tr(Terms.UiPopupConfirmQuitTitle), Lang.Tr(Terms.UiPopupConfirmQuitText), Lang.Tr(Terms.UiPopupConfirmQuitQuit), Terms.UiCancelButton);

    public static Task ShowPatchnotes(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Patchnotes());

    public static Task ShowDeath(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Death());

    public static Task ShowPin(this PopupFactory factory, ITarvexPinInfoEntity pin) => factory.popup.ShowPopupAsync(factory.Pin(pin));

    public static Task ShowDaily(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Daily());

    public static Task ShowMatchRegister(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.MatchRegister());

    public static Task ShowMatchReward(this PopupFactory factory, MatchResult result) => factory.popup.ShowPopupAsync(factory.MatchReward(result));

    public static Task ShowMatchTier(this PopupFactory factory, ITarvexMatchInfoEntity info) =>
        factory.popup.ShowPopupAsync(factory.MatchTier(info));

    public static Task ShowMatchRules(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.MatchRules());

    public static Task ShowTradeRules(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.TradeRules());

    public static Task ShowLeaderboards(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Leaderboards());

    public static Task ShowLeaderboardsItem(
        this PopupFactory factory, ITarvexItemInfoEntity item, int slotIndex, uint points, UserExtensions.LeaderboardPersonalRewardStatus status) =>
        factory.popup.ShowPopupAsync(factory.LeaderboardsItem(item, slotIndex, points, status));

    /// <summary>One popup for each board of the last week on which the player has won something; then it arrives. False without any.</summary>
    public static async Task<bool> TryShowLeaderboardsReward(this PopupFactory factory, ITarvexCore core)
    {
        // Nothing is waiting, so nothing is shown and nothing is acknowledged.
        if (core.world.me.leaderboardReward is not { } result)
            return false;

        // The visit is taken before the first popup, so that the check in the loop is about the
        // visit in which the rewards began to show, even if another has started since.
        var (isShown, visit) = (false, factory.popup.visit);
        for (var i = 0; i < UserExtensions.LeaderboardCount; i++)
        {
            // Boards without a reward are passed over but keep their number. With rewards on the
            // first and third board, i is 0 and 2, and the popups say 1 and 3.
            if (core.world.me.GetLeaderboardReward(i) is not { } recipe)
                continue;

            isShown = true;
            // One popup at a time: the next board waits until this one is closed. Points or places
            // that the result does not list for this board become the default value instead of an
            // exception.
            await factory.popup.ShowPopupAsync(
                factory.LeaderboardsReward((uint)i + 1, result.points.ElementAtOrDefault(i), result.places.ElementAtOrDefault(i), recipe));
            // If the visit ended while the popup was open, this throws. The other boards are then
            // not shown, and the acknowledgement below is not sent.
            visit.ThrowIfCancellationRequested();
        }

        // Sent once for all boards, after the last popup has closed. It is also sent when there
        // was a result but no board had a reward; the answer is then false.
        core.ops.LeaderboardRewardAck();
        return isShown;
    }

    public static Task ShowSettings(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Settings());

    public static Task ShowTask(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Tasks());

    public static Task ShowTaskAt(this PopupFactory factory, ITarvexTaskEntity task)
    {
        var tasks = factory.Tasks();
        // The card has to be selected here, between building and showing: callers get only a task
        // back and never hold the popup itself.
        tasks.SelectCard(task);
        return factory.popup.ShowPopupAsync(tasks);
    }

    public static Task ShowCraft(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Craft());
    public static Task ShowClanCraft(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.ClanCraft());

    public static Task ShowCraftAt(this PopupFactory factory, ITarvexCraftInfoEntity craft)
    {
        var popup = factory.Craft();
        // As in ShowTaskAt, the card is selected first, so the popup opens on this recipe.
        popup.SelectCard(craft);
        return factory.popup.ShowPopupAsync(popup);
    }

    public static Task ShowTrades(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Trades());

    /// <param name="cancelLabel">None where there is nothing to choose.</param>
    public static Task<bool> ShowTradeResult(
        this PopupFactory factory, uint itemId, uint itemCount, string title, string desc, string okLabel, string? cancelLabel = null) =>
        factory.popup.ShowPopup(factory.TradeResult(itemId, itemCount, title, desc, okLabel, cancelLabel));

    public static Task ShowClanMembers(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Clan());

    public static Task ShowClanRequests(this PopupFactory factory)
    {
        var popup = factory.Clan();
        // The same popup as in ShowClanMembers, which leaves the tab as the factory sets it.
        popup.OpenTab(ClanTab.Requests);
        return factory.popup.ShowPopupAsync(popup);
    }

    public static Task ShowClanEmpty(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.ClanEmpty());

    public static Task ShowClanCreate(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.ClanCreate());

    public static Task ShowClanEdit(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.ClanEdit());

    public static Task ShowClanSearch(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.ClanSearch());

    public static Task ShowClanUserSearch(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.ClanUserSearch());

    public static Task ShowPerks(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Perks());

    public static Task ShowAdmin(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Admin());

    public static Task ShowMonolith(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Monolith());

    /// <summary>Answers whether the player wants to see the place.</summary>
    public static Task<bool> ShowTaskPresent(this PopupFactory factory, ITarvexTaskEntity task, ITarvexPinInfoEntity pin) =>
        factory.popup.ShowPopup(factory.TaskPresent(task, pin));

    public static Task<RateAnswer> ShowRateFirst(this PopupFactory factory) => factory.popup.ShowPopup(factory.RateFirst());

    public static Task<RateAnswer> ShowRateSecond(this PopupFactory factory) => factory.popup.ShowPopup(factory.RateSecond());

    public static Task ShowDiary(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.Diary());

    /// <summary>What could be in a box of the diary.</summary>
    public static Task ShowDiaryGatcha(
        this PopupFactory factory, ITarvexItemInfoEntity item, DiaryExtensions.DiaryLevelRewardStatus status, ITakeDiaryRewardProvider provider,
        uint level, bool isFree) =>
        factory.popup.ShowPopupAsync(factory.DiaryGatcha(item, status, provider, level, isFree));

    /// <param name="inbox">Where the things have arrived.</param>
    public static Task ShowDiaryMultiAwardResult(this PopupFactory factory, IReadOnlyList<uint> inbox) =>
        factory.popup.ShowPopupAsync(factory.DiaryMultiAwardResult(inbox));

    /// <summary>
    /// BankController knows the same two names in DiaryPoints and picks the text after a purchase
    /// by them. Change them in both places, or the buyer reads the message for another kind of
    /// purchase.
    /// </summary>
    public static Task ShowBuyDiaryExpBankItem(this PopupFactory factory) =>
        factory.popup.ShowPopupAsync(factory.DiaryBankItem("oxv.diary_points.pos_small", "oxv.diary_points.pos_big"));

    /// <summary>
    /// Also named in BankController as PremiumDiary, for the same reason.
    /// </summary>
    public static Task ShowBuyDiaryPremiumBankItem(this PopupFactory factory) =>
        factory.popup.ShowPopupAsync(factory.DiaryBankItem("oxv.diary_premium"));

    public static Task ShowEditPlayer(this PopupFactory factory) => factory.popup.ShowPopupAsync(factory.EditPlayer());

    /// <summary>Picks one of the groups at random.</summary>
    public static Task<GameStyleAnswer> ShowGameStyle(this PopupFactory factory) =>
        factory.popup.ShowPopup(factory.GameStyle((GameStyleGroup)QzRandom.global.Range((int)GameStyleGroup.A, (int)GameStyleGroup.C)));

    /// <summary>Ends with another name, if the player has found one.</summary>
    public static Task<string?> ShowRename(this PopupFactory factory, string nick) => factory.popup.ShowPopup(factory.Rename(nick));

    /// <summary>The player has the new name by then.</summary>
    public static Task<string?> ShowRenameWithPrice(this PopupFactory factory, string nick) =>
        factory.popup.ShowPopup(factory.RenameWithPrice(nick));

    /// <summary>Ends with the key of the region that the player chose.</summary>
    public static Task<string?> ShowServerPopup(this PopupFactory factory, IAuthApi authApi) =>
        factory.popup.ShowPopup(factory.Server(authApi));

    public static Task<bool> ShowBindConflict(this PopupFactory factory, ServerConflict conflict) =>
        factory.popup.ShowPopup(factory.BindConflict(conflict));

    /// <summary>
    /// Takes terms and translates them itself. The answer is true for trying the same server again
    /// and false for choosing another one. The six public methods above differ only in the terms
    /// they pass, so a change here reaches them all.
    /// </summary>
    private static async Task<bool> ShowRefusal(this PopupFactory factory, string title, string text, bool hasOthers)
    {
        if (!hasOthers)
        {
            await factory.ShowImportant(title, text);
            // With no other server there is nothing to choose, so closing the message counts as
            // trying again.
            return true;
        }

        // Repeating is the OK button and changing the server the cancel button, which gives the
        // answer its meaning without any conversion.
        var popup = factory.Confirm(Lang.Tr(title), Lang.Tr(text), Lang.Tr(Terms.UiRepeatButton), Terms.UiServerChange);
        popup.SetImportant();
        return await factory.popup.ShowPopup(popup);
    }

    /// <summary>
    /// For plain terms without values to fill in. It translates both, so text that is already
    /// translated belongs in the overload below.
    /// </summary>
    private static Task ShowImportant(this PopupFactory factory, string title, string text) =>
        factory.ShowImportant(factory.Message(Lang.Tr(title), Lang.Tr(text)));

    /// <summary>
    /// For messages that are already built. It marks them as important and drops their answer; the
    /// confirmations need theirs, so they call SetImportant and ShowPopup themselves.
    /// </summary>
    private static Task ShowImportant(this PopupFactory factory, MessagePopupPresenter message) =>
        factory.popup.ShowPopupAsync(message.SetImportant());
}
