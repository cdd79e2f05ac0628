/*
 * Turns a request for a popup into a new presenter, combining the caller's arguments with services
 * taken from the injected flow and core. Simple dialogs get little more than the sound manager and
 * `flow.rps`, while those that work with game data get core and flow themselves. The factory
 * methods hand the presenter back without passing it to the popup manager, so the caller decides
 * when it appears. ShowBankDisabledPopup differs: it shows a message itself and keeps a flag in
 * the preferences.
 */
using Tarvex.Core;
using TarvexLib;
using Vessel.Storage;

namespace Game;

/// <summary>Makes the presenters of all popups, with the services that they need.</summary>
public sealed class PopupFactory(TarvexAppFlow flow, ITarvexCore core)
{
    /// <summary>
    /// Read from flow at each access and not stored, so a manager that flow replaces is picked up
    /// here too.
    /// </summary>
    public TarvexPopupManager popup => flow.popup;
    public ITarvexRefsWorld refs => core.refs;

    /// <summary>
    /// Only the button label is translated here; title and msg go through as given, so callers pass
    /// finished text. The lookup happens at the call, which fixes the label in the language of that
    /// moment.
    /// </summary>
    public MessagePopupPresenter Message(string title, string msg) => Message(title, msg, Lang.Tr(Terms.UiOkButton));

    public MessagePopupPresenter Message(string title, string msg, string okLabel) => new(flow.soundManager, flow.rps, title, msg, okLabel);

    public ConfirmPopupPresenter Confirm(string title, string msg) => Confirm(title, msg, Lang.Tr(Terms.UiOkButton), Terms.UiCancelButton);

    public ConfirmPopupPresenter Confirm(string title, string msg, string okLabel, string cancelLabel) =>
        new(flow.soundManager, flow.rps, title, msg, okLabel, cancelLabel);

    /// <param name="image">A sprite.</param>
    public MessageImagePopupPresenter MessageImage(string title, string msg, string image, float scl) =>
        MessageImage(title, msg, image, Lang.Tr(Terms.UiOkButton), scl);

    /// <summary>
    /// okLabel follows image directly and both are strings, so swapping them still compiles.
    /// </summary>
    public MessageImagePopupPresenter MessageImage(string title, string msg, string image, string okLabel, float scl) =>
        new(flow.soundManager, flow.rps, title, msg, image, okLabel, scl);

    /// <param name="image">A sprite.</param>
    public ConfirmImagePopupPresenter ConfirmImage(string title, string msg, string image, float scl) =>
        ConfirmImage(title, msg, image, Lang.Tr(Terms.UiOkButton), Lang.Tr(Terms.UiCancelButton), scl);

    public ConfirmImagePopupPresenter ConfirmImage(string title, string msg, string image, string okLabel, string cancelLabel, float scl) =>
        new(flow.soundManager, flow.rps, title, msg, image, okLabel, cancelLabel, scl);

    /// <summary>
    /// The price is unsigned, so a caller that computes it must rule out a negative result first:
    /// 3u - 5u wraps to 4294967294 in unchecked code. imageName may be null.
    /// </summary>
    public ConfirmBuyPopupPresenter ConfirmBuy(
        UserExtensions.MoneyKind kind, string title, string desc, uint price, string buyLabel, string? imageName) =>
        new(flow.soundManager, flow.rps, kind, title, desc, price, buyLabel, imageName);

    public BuyMoneyPopupPresenter BuyMoney(ITarvexBankInfoEntity info, UserExtensions.MoneyKind kind) =>
        new(core, info, kind, flow.soundManager, flow.rps);

    public BankPopupPresenter Bank() => new(core, flow);

    public BankItemPopupPresenter BankItem(ITarvexBankInfoEntity info) => new(core, flow, info);

    public PocketPopupPresenter Pocket(ITarvexBankInfoEntity info) => new(core, flow, info);

    public FarmWarningPopupPresenter FarmWarning(ITarvexBankInfoEntity info) => new(info, flow.soundManager, flow.rps);

    /// <param name="stacks">What could come out.</param>
    /// <param name="results">What does.</param>
    public GatchaPopupPresenter Gatcha(string title, IReadOnlyList<InventoryStack> stacks, IReadOnlyList<InventoryStack> results) =>
        new(core, flow, title, stacks, results);

    public LicensePopupPresenter License() => new(flow.soundManager, flow.rps);

    public PatchnotesPopupPresenter Patchnotes() => new(flow.platform, flow.soundManager, flow.lang, flow.rps);

    public DeathPopupPresenter Death() => new(core, flow);

    public PinPopupPresenter Pin(ITarvexPinInfoEntity pin) => new(core, flow, pin);

    public TaskPopupPresenter Tasks() => new(core, flow);

    public CraftPopupPresenter Craft() => new(core, flow);
    public ClanCraftPopupPresenter ClanCraft() => new(core, flow);

    /// <summary>
    /// The controller is the one that flow holds, so the popup works on the same instance as other
    /// users of flow.
    /// </summary>
    public TradesPopupPresenter Trades() => new(core, flow, flow.tradesController);

    /// <summary>
    /// itemId and itemCount are both uint, so only their order tells them apart. cancelLabel may be
    /// null, okLabel may not.
    /// </summary>
    public TradeResultPopupPresenter TradeResult(uint itemId, uint itemCount, string title, string desc, string okLabel, string? cancelLabel) =>
        new(core, flow, itemId, itemCount, title, desc, okLabel, cancelLabel);

    public ClanPopupPresenter Clan() => new(core, flow);

    public ClanEmptyPopupPresenter ClanEmpty() => new(core, flow);

    public ClanCreatePopupPresenter ClanCreate() => new(core, flow);

    public ClanEditPopupPresenter ClanEdit() => new(core, flow);

    public ClanSearchPopupPresenter ClanSearch() => new(core, flow);

    public UserSearchPopupPresenter ClanUserSearch() => new(core, flow);

    public PerksPopupPresenter Perks() => new(core, flow);

    public AdminPopupPresenter Admin() => new(core, flow);

    public MonolithPopupPresenter Monolith() => new(core, flow);

    public TaskPresentPopupPresenter TaskPresent(ITarvexTaskEntity task, ITarvexPinInfoEntity pin) => new(core, flow, task, pin);

    public RateFirstPopupPresenter RateFirst() => new(flow.soundManager, flow.rps);

    public RateSecondPopupPresenter RateSecond() => new(flow.soundManager, flow.rps);

    public DiaryPopupPresenter Diary() => new(core, flow);

    public DiaryGatchaPopupPresenter DiaryGatcha(
        ITarvexItemInfoEntity item, DiaryExtensions.DiaryLevelRewardStatus status, ITakeDiaryRewardProvider provider, uint level, bool isFree) =>
        new(core, flow, item, status, provider, level, isFree);

    public DiaryMultiAwardResultPopupPresenter DiaryMultiAwardResult(IEnumerable<uint> inbox) => new(core, flow, inbox);

    /// <summary>
    /// The lookup is a lazy Select: it runs when the sequence is enumerated, and again at each
    /// further enumeration. The `!` only silences the null warning and checks nothing, so each
    /// ident has to exist in bankInfo. A call without arguments gives an empty sequence.
    /// </summary>
    public DiaryBankItemPopupPresenter DiaryBankItem(params IEnumerable<string> positions) =>
        new(core, flow, positions.Select(ident => refs.bankInfo.FindByIdent(ident)!));

    public EditPlayerPopupPresenter EditPlayer() => new(core, flow);

    public GameStylePopupPresenter GameStyle(GameStyleGroup group) => new(flow.soundManager, flow.rps, group);

    public RenamePopupPresenter Rename(string nick) => new(core, flow, nick);

    /// <summary>
    /// Takes the same argument as Rename; the two differ only in the presenter type that they
    /// create.
    /// </summary>
    public RenameWithPricePopupPresenter RenameWithPrice(string nick) => new(core, flow, nick);

    public ServerPopupPresenter Server(IAuthApi authApi) => new(authApi, flow.runner, flow.soundManager, flow.rps);

    public DailyPopupPresenter Daily() => new(core, flow);

    public MatchRegisterPopupPresenter MatchRegister() => new(core, flow);

    public MatchRewardPopupPresenter MatchReward(MatchResult result) => new(core, flow, result);

    public MatchTierPopupPresenter MatchTier(ITarvexMatchInfoEntity info) => new(core, flow, info);

    public MatchRulesPopupPresenter MatchRules() => new(flow.soundManager, flow.rps);

    public TradeRulesPopupPresenter TradeRules() => new(flow.soundManager, flow.rps);

    public LeaderboardsPopupPresenter Leaderboards() => new(core, flow, flow.lbApi);

    public LeaderboardsItemPopupPresenter LeaderboardsItem(
        ITarvexItemInfoEntity item, int slotIndex, uint points, UserExtensions.LeaderboardPersonalRewardStatus status) =>
        new(core, flow, item, slotIndex, points, status);

    /// <summary>
    /// Three uints stand in a row here, and the compiler cannot notice a swap, so named arguments
    /// help at the call.
    /// </summary>
    public LeaderboardsRewardPopupPresenter LeaderboardsReward(uint arenaTier, uint points, uint place, ITarvexRecipe recipe) =>
        new(core, flow, arenaTier, points, place, recipe);

    public SettingsPopupPresenter Settings() => new(core, flow);

    public ConflictProgressPopupPresenter BindConflict(ServerConflict conflict) => new(conflict, flow.soundManager, flow.rps);

    /// <summary>Tells once that nothing is sold at the moment.</summary>
    /// <param name="prefsKey">Remembers it.</param>
    public async Task ShowBankDisabledPopup(string prefsKey)
    {
        // Any stored value other than 0 counts as told already.
        if (!flow.isBankDisabled || Preferences.GetInt(prefsKey) != 0)
            return;

        // The visit below is read only after this wait, so it is the one current at that tick and
        // not the one at the time of the call.
        await flow.delayer.nextTick;
        // Taken before the message, so that the later check is about the visit in which the
        // message was opened. Reading popup.visit again after the await could give another one.
        var visit = popup.visit;
        // `this.` is required, because ShowMessage is an extension method.
        await this.ShowMessage(Lang.Tr(Terms.UiGameClosed), Lang.Tr(Terms.UiGameClosedText));
        // Throws OperationCanceledException if the visit was cancelled meanwhile. The flag is then
        // not written, so a later call tells the player again; this is why the flag is set last.
        visit.ThrowIfCancellationRequested();
        Preferences.Set(prefsKey, 1);
    }
}
