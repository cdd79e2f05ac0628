/*
 * Turns the results of rule checks into texts that tell the player why something was refused.
 * Three patterns recur. With TrOrEmpty, a result without an arm gives an empty text, so the caller
 * can tell that there is nothing to show. With Lang.Tr and a fallback arm, every result gives a
 * text, so a caller should ask only once it knows that the action was refused. The GetTerm methods
 * return the term and leave translating to the caller.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Why a rule says no. What has no text of its own is not worth telling, or is told in general words.</summary>
public static partial class LangExtensions
{
    /// <summary>
    /// NotOk has a text for an internal error; the other two tell the player what must be emptied
    /// first. Any other result is silent.
    /// </summary>
    public static string GetLang(this CanRemoveBuildingResult result) => TrOrEmpty(result switch
    {
        CanRemoveBuildingResult.NotOk => Terms.UiBuilderCanRemoveInternal,
        CanRemoveBuildingResult.HasNotEmptyCollection => Terms.UiBuilderCanRemoveHasCollection,
        CanRemoveBuildingResult.HasItems => Terms.UiBuilderCanRemoveHasItems,
        _ => null,
    });

    /// <summary>
    /// Only reasons that the player can do something about by choosing another place have a text;
    /// any other result gives an empty one.
    /// </summary>
    public static string GetLang(this CanPlaceBuildingResult result) => TrOrEmpty(result switch
    {
        CanPlaceBuildingResult.CellNotEmpty => Terms.NotifyCellNotEmpty,
        CanPlaceBuildingResult.PlayerInCell => Terms.NotifyPlayerInCell,
        CanPlaceBuildingResult.MustBuildOnGround => Terms.NotifyMustBuildOnGround,
        CanPlaceBuildingResult.MustBuildInHome => Terms.NotifyMustBuildInHome,
        CanPlaceBuildingResult.LimitInRoom => Terms.NotifyLimitInRoom,
        _ => null,
    });

    /// <summary>
    /// The reasons concern the charm, the bench and the recipe in turn. A result that is not listed
    /// gives an empty text, so a new reason stays unseen until it gets an arm.
    /// </summary>
    public static string GetLang(this FieldBuildingExtensions.CanMergeCharmResult result) => TrOrEmpty(result switch
    {
        FieldBuildingExtensions.CanMergeCharmResult.CharmNotFound => Terms.NotifyCharmNotFound,
        FieldBuildingExtensions.CanMergeCharmResult.CharmHighTier => Terms.NotifyCharmHighTier,
        FieldBuildingExtensions.CanMergeCharmResult.BenchLowTier => Terms.NotifyBenchLowTier,
        FieldBuildingExtensions.CanMergeCharmResult.RecipeNotFull => Terms.NotifyRecipeNotFull,
        _ => null,
    });

    /// <summary>
    /// Only the two version conflicts are told apart. Every other state, whatever it means, reads
    /// as an internal error, so check the state before asking for its text.
    /// </summary>
    public static string GetLang(this ClanState state) => Lang.Tr(state switch
    {
        ClanState.ConflictClanHasLowVersion => Terms.NotifyClanErrorClanVersionLow,
        ClanState.ConflictClanHasHighVersion => Terms.NotifyClanErrorClanVersionHigh,
        _ => Terms.NotifyClanErrorInternal,
    });

    /// <summary>
    /// Names what the player can correct: the name, the description, or a name already in use.
    /// Everything else becomes the unknown server error.
    /// </summary>
    public static string GetLang(this CreateClanResult result) => Lang.Tr(result switch
    {
        CreateClanResult.BadName => Terms.UiClanCreateBadName,
        CreateClanResult.BadDescription => Terms.UiClanCreateBadDesc,
        CreateClanResult.Existing => Terms.UiClanCreateNameEngaged,
        _ => Terms.UiServerUnknownError,
    });

    /// <summary>
    /// Shares the text for a bad description with clan creation, so a change to that term shows in
    /// both places.
    /// </summary>
    public static string GetLang(this EditClanResult result) =>
        Lang.Tr(result == EditClanResult.BadDescription ? Terms.UiClanCreateBadDesc : Terms.UiServerUnknownError);

    /// <summary>
    /// Covers the conditions on the user, while the overload for CreateClanResult covers the name
    /// and description. Here a result without an arm is silent instead of an unknown error.
    /// </summary>
    public static string GetLang(this UserExtensions.CanCreateClanResult result) => TrOrEmpty(result switch
    {
        UserExtensions.CanCreateClanResult.UserIsInClanError => Terms.NotifyIsInClan,
        UserExtensions.CanCreateClanResult.UserHasLowLevelError => Terms.NotifyLowLvl,
        UserExtensions.CanCreateClanResult.UserCannotPay => Terms.NotifyCantPay,
        _ => null,
    });

    /// <summary>
    /// LowLvl uses the same term as the level check for creating a clan, so its wording has to suit
    /// both.
    /// </summary>
    public static string GetLang(this CanCraftResult result) => TrOrEmpty(result switch
    {
        CanCraftResult.LowLvl => Terms.NotifyLowLvl,
        CanCraftResult.LowStylePts => Terms.NotifyLowStylePts,
        CanCraftResult.HasNoRequiredRoom => Terms.NotifyHasNoRequiredRoom,
        CanCraftResult.HasNoRequiredBuilding => Terms.NotifyHasNoRequiredBuilding,
        CanCraftResult.CantCraftByLimit => Terms.NotifyCantCraftByLimit,
        CanCraftResult.CantCraftByHome => Terms.NotifyCantCraftByHome,
        CanCraftResult.CantCraftByLock => Terms.NotifyCantCraftByLock,
        _ => null,
    });

    /// <summary>
    /// Has a general fallback, so a refused move always has a text, even for a reason that is not
    /// listed. The trade reasons use the same terms as CanTradePostResult; keep the two in step, or
    /// the same refusal will read differently in the two places.
    /// </summary>
    public static string GetLang(this CanAcceptStackResult result) => Lang.Tr(result switch
    {
        CanAcceptStackResult.ItemInBag => Terms.NotifyInventoryItemInBag,
        CanAcceptStackResult.ItemNotExchangeable => Terms.NotifyLootCantPut,
        CanAcceptStackResult.TierMismatch => Terms.NotifyLootHighTier,
        CanAcceptStackResult.CharmEquipNotEmpty => Terms.NotifyCharmEquipNotEmpty,
        CanAcceptStackResult.TradeItemNotTradable => Terms.NotifyTradePostItemNotTradable,
        CanAcceptStackResult.TradeItemWrongDurability => Terms.NotifyTradePostItemWrongDurability,
        CanAcceptStackResult.TradeItemWrongRarity => Terms.NotifyTradePostItemWrongRarity,
        CanAcceptStackResult.TradeItemWrongTier => Terms.NotifyTradePostItemWrongTier,
        CanAcceptStackResult.TradeLimitReached => Terms.NotifyTradePostLimitReached,
        _ => Terms.NotifyCantActionNow,
    });

    /// <summary>The term, not its text.</summary>
    public static string GetTerm(this AgentExtensions.CanPooResult result) =>
        result == AgentExtensions.CanPooResult.NotHere ? Terms.NotifyPoopmineNotBattleLoc : Terms.NotifyPoopmineNotCharged;

    /// <summary>The term, not its text; none if there is nothing to say.</summary>
    public static string? GetTerm(this UserExtensions.CanConsumeResult result) => result switch
    {
        UserExtensions.CanConsumeResult.EffectAlreadyOn => Terms.NotifyPotionResurectionAlreadyUsed,
        UserExtensions.CanConsumeResult.NotHere => Terms.NotifyPerksNotBattleLoc,
        UserExtensions.CanConsumeResult.NotNearMine => Terms.NotifyMineTooClose,
        UserExtensions.CanConsumeResult.TierMismatch => Terms.NotifyLootHighTier,
        _ => null,
    };

    /// <summary>The term, not its text.</summary>
    public static string GetTerm(this CheckNameResult result) => result switch
    {
        CheckNameResult.Ok => Terms.UiRenameFree,
        CheckNameResult.Bad => Terms.UiRenameBad,
        CheckNameResult.Existing => Terms.UiRenameTaken,
        CheckNameResult.MultiLangs => Terms.UiRenameTwoLanguages,
        _ => Terms.UiRenameWrong,
    };

    /// <summary>
    /// A mob in pursuit and a hostile player give the same text, so the player is not told which of
    /// the two prevents hiding. Reasons without an arm get the general text.
    /// </summary>
    public static string GetLang(this AgentExtensions.CanEnterStealthResult result) => Lang.Tr(result switch
    {
        AgentExtensions.CanEnterStealthResult.HasAgredMob => Terms.NotifyCantHideByAgro,
        AgentExtensions.CanEnterStealthResult.HasHostilePlayer => Terms.NotifyCantHideByAgro,
        AgentExtensions.CanEnterStealthResult.MatchLocation => Terms.NotifyCantHideByMatch,
        _ => Terms.NotifyCantActionNow,
    });

    /// <summary>
    /// Three reasons have a text, and any other result gives an empty one, unlike stealth above,
    /// which falls back to general words.
    /// </summary>
    public static string GetLang(this AgentExtensions.CanUseCharmResult result) => TrOrEmpty(result switch
    {
        AgentExtensions.CanUseCharmResult.NotYet => Terms.NotifyCharmNotReady,
        AgentExtensions.CanUseCharmResult.HasNotCharm => Terms.NotifyCharmHasNo,
        AgentExtensions.CanUseCharmResult.AlreadyUsed => Terms.NotifyCharmAlreadyUsed,
        _ => null,
    });

    /// <summary>
    /// The pin is used only for the level text, so it may be null in the other cases. If the pin or
    /// its restriction is missing, the text shows level 0. Each arm translates for itself because
    /// only that one passes an argument.
    /// </summary>
    public static string GetLang(this PinExtenions.CanEnterResult result, ITarvexPinInfoEntity? pin) => result switch
    {
        PinExtenions.CanEnterResult.UserHasNoClan => Lang.Tr(Terms.NotifyHasNoClan),
        PinExtenions.CanEnterResult.UserHasNoPass => Lang.Tr(Terms.UiMapLockArena),
        PinExtenions.CanEnterResult.UserHasLowLevel => Lang.Tr(Terms.UiMapLockLevel, pin?.levelRestriction?.level ?? 0),
        PinExtenions.CanEnterResult.ClanLocLockedByClan => Lang.Tr(Terms.UiMapLockClan),
        _ => Lang.Tr(Terms.NotifyLocUnavailable),
    };

    /// <summary>
    /// Only overcrowding is told apart; any other result reads as an unavailable location, the same
    /// text that the pin check falls back to.
    /// </summary>
    public static string GetLang(this EnterResult result) =>
        Lang.Tr(result == EnterResult.LocationIsOvercrowded ? Terms.NotifyLocOvercrowded : Terms.NotifyLocUnavailable);

    /// <summary>
    /// Both reasons concern perks, and any other result gives an empty text.
    /// </summary>
    public static string GetLang(this CanEquipResult result) => TrOrEmpty(result switch
    {
        CanEquipResult.NeedGoToHome => Terms.NotifyPerksNotHome,
        CanEquipResult.LowPerkLevel => Terms.NotifyPerksLowLevel,
        _ => null,
    });

    /// <summary>
    /// Uses the same term as equipping for the need to go home. A low level is no reason here, so
    /// that is the only text.
    /// </summary>
    public static string GetLang(this CanUnequipResult result) =>
        TrOrEmpty(result == CanUnequipResult.NeedGoToHome ? Terms.NotifyPerksNotHome : null);

    /// <summary>
    /// Tells apart the two currencies, and the daily limit from the special one, because the player
    /// has to do something different in each case. Results without an arm give the unknown server
    /// error.
    /// </summary>
    public static string GetLang(this UserExtensions.CanTradeBuyResult result) => Lang.Tr(result switch
    {
        UserExtensions.CanTradeBuyResult.NoBollars => Terms.NotifyCantPayBollars,
        UserExtensions.CanTradeBuyResult.NoChachings => Terms.NotifyCantPayChachings,
        UserExtensions.CanTradeBuyResult.NoSpace => Terms.NotifyFullInventory,
        UserExtensions.CanTradeBuyResult.WrongRarity => Terms.NotifyTradeBuyItemWrongRarity,
        UserExtensions.CanTradeBuyResult.WrongTier => Terms.NotifyTradeBuyItemWrongTier,
        UserExtensions.CanTradeBuyResult.Expired => Terms.NotifyTradeBuyExpired,
        UserExtensions.CanTradeBuyResult.DayLimitReached => Terms.NotifyTradeBuyLimitReached,
        UserExtensions.CanTradeBuyResult.SpecialLimitReached => Terms.NotifyTradeBuySpecialLimitReached,
        _ => Terms.UiServerUnknownError,
    });

    /// <summary>
    /// A full inventory is the one reason the player can remedy, and it has the same text as when
    /// buying.
    /// </summary>
    public static string GetLang(this UserExtensions.CanTradeFinishResult result) =>
        Lang.Tr(result == UserExtensions.CanTradeFinishResult.NoSpace ? Terms.NotifyFullInventory : Terms.UiServerUnknownError);

    /// <summary>
    /// Five reasons share their terms with the trade results of CanAcceptStackResult, so the player
    /// reads the same words when placing an item and when posting it. Only the fallback differs:
    /// here it is the unknown server error.
    /// </summary>
    public static string GetLang(this UserExtensions.CanTradePostResult result) => Lang.Tr(result switch
    {
        UserExtensions.CanTradePostResult.NotTradable => Terms.NotifyTradePostItemNotTradable,
        UserExtensions.CanTradePostResult.WrongDurability => Terms.NotifyTradePostItemWrongDurability,
        UserExtensions.CanTradePostResult.WrongRarity => Terms.NotifyTradePostItemWrongRarity,
        UserExtensions.CanTradePostResult.WrongTier => Terms.NotifyTradePostItemWrongTier,
        UserExtensions.CanTradePostResult.LimitReached => Terms.NotifyTradePostLimitReached,
        _ => Terms.UiServerUnknownError,
    });

    /// <summary>
    /// Unmet conditions get one common text that does not say which condition failed; every other
    /// result is an unknown server error.
    /// </summary>
    public static string GetLang(this UserExtensions.CanUpgradeTradePointResult result) => Lang.Tr(
        result == UserExtensions.CanUpgradeTradePointResult.NotMeetConditions
            ? Terms.NotifyTradeUpgradeNoRequirements
            : Terms.UiServerUnknownError);
}
