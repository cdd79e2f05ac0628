/*
 * Drives the upgrade page of the trading post. It keeps one card for each level and a selected
 * one, and Validate derives the bonuses, objectives, price and button visibility from that
 * selection and the player's current level. A click on either upgrade button goes through
 * CanUpgrade, which may offer money or show a message, and then through Run, which holds the page
 * in Loading until the operation has answered. Each change of panelStatus is passed on to the
 * owning popup, whose view locks both pages.
 */
using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.UserExtensions;

namespace Game;

public enum LevelStatus
{
    Completed = 0,

    /// <summary>The next one.</summary>
    InProgress = 1,

    Blocked = 2,
}

/// <summary>The button that a message belongs to.</summary>
public enum TradesUpgradePanelNotify
{
    Upgrade = 0,
    FastUpgrade = 1,
}

/// <summary>The levels of the player's trade: what each brings, what it takes, and the two ways to the next one.</summary>
public sealed class TradesUpgradePanelPresenter : TarvexSingleReactivePresenter
{
    public const int Levels = 20;

    /// <summary>
    /// Each entry has a label term, a unit put after the number, and a way to read the value from a
    /// level's settings. Rows appear in this order. The view has 8 rows for these 8 entries, so a
    /// new one also needs a larger MostBonuses there.
    /// </summary>
    private static readonly (string term, string unit, Func<ITarvexTradeLevelInfoSettings, uint> read)[] Bonuses =
    [
        (Terms.UiTradeUpgradeBonusBuys, "", it => it.buysPerDayCount), (Terms.UiTradeUpgradeBonusPosts, "", it => it.postsPerDayCount),
        (Terms.UiTradeUpgradeBonusFee, "%", it => it.feePercent), (Terms.UiTradeUpgradeBonusTier, "", it => it.itemMaxTier),
        (Terms.UiTradeUpgradeBonusRare, "", it => it.itemMaxRarity), (Terms.UiTradeUpgradeBonusMinPopularity, "", it => it.minPopularity),
        (Terms.UiTradeUpgradeBonusMaxPopularity, "", it => it.maxPopularity),
        (Terms.UiTradeUpgradeBonusTradesLimit, "", it => it.visibleTradesLimit),
    ];

    private readonly TradesPopupPresenter _owner;
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    public TradesUpgradePanelPresenter(TradesPopupPresenter owner, ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (_owner, _core, _flow) = (owner, core, flow);
        // Must come before selectedLevel is set. Levels count from 1 and the list from 0, so level
        // 5 is at index 4.
        levels = [.. Enumerable.Range(1, Levels).Select(level => new TradesLevelCardPresenter(this, (uint)level, flow))];
        // The current level used as an index gives the card after it: at level 4, index 4 is level
        // 5. At level 20 the index is held at 19, so the last card is selected instead of running
        // past the end.
        selectedLevel = levels[(int)Math.Min(currentLevel, Levels - 1)];
        (upgradeButton, fastUpgradeButton) = (new TarvexPriceButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps));
    }

    public TradesPopupStatus panelStatus { get; private set; } = TradesPopupStatus.Showed;
    public IReadOnlyList<TradesLevelCardPresenter> levels { get; }

    /// <summary>At first the one to reach next.</summary>
    public TradesLevelCardPresenter selectedLevel { get; private set; }

    public LevelStatus status => GetLevelStatus(selectedLevel.level);

    /// <summary>What gets better: names, and values before and after.</summary>
    public IReadOnlyList<(string label, string value)> bonuses { get; private set; } = [];

    public IReadOnlyList<(bool isCompleted, string label)> objectives { get; private set; } = [];

    public TarvexPriceButtonPresenter upgradeButton { get; }
    public TarvexTextButtonPresenter fastUpgradeButton { get; }

    private ITarvexUserEntity me => _core.world.me;
    /// <summary>
    /// A player without trade data counts as level 1.
    /// </summary>
    private uint currentLevel => me.trade?.level ?? 1;

    /// <summary>What leads from the player's level to the next.</summary>
    private ITarvexTradeLevelInfoUpgrade? nextUpgrade => _core.refs.tradeLevelInfo[currentLevel]?.upgrade;

    /// <summary>
    /// At level 4, levels 1 to 4 are Completed, 5 is InProgress and 6 onwards are Blocked.
    /// </summary>
    public LevelStatus GetLevelStatus(uint level) =>
        level <= currentLevel ? LevelStatus.Completed : level == currentLevel + 1 ? LevelStatus.InProgress : LevelStatus.Blocked;

    public void OnLevelClicked(TradesLevelCardPresenter level)
    {
        _flow.soundManager.Play(SoundName.UiClick);
        selectedLevel = level;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(_flow.clientObserver).Bind(me.trade, SetDirty);
        upgradeButton.SetText(Lang.Tr(Terms.UiTradeUpgradeUpgradeBtn));
        fastUpgradeButton.SetText(Lang.Tr(Terms.UiTradeUpgradeFastUpgradeBtn));
        Bind(upgradeButton, OnUpgradeClicked);
        Bind(fastUpgradeButton, OnFastUpgradeClicked);
    }

    protected override void Validate()
    {
        base.Validate();
        // The cards show levels relative to the player's, so a new selection or a new level is
        // passed on to all of them here.
        foreach (var level in levels)
            level.SetDirty();

        // The entry of a level holds the upgrade that leads out of it. For selected level 5 the
        // price and objectives thus come from entry 4, and the bonuses compare entry 4 with entry
        // 5. If an entry is null, the lists that need it stay empty and the price is 0.
        var (before, after) = (_core.refs.tradeLevelInfo[selectedLevel.level - 1], _core.refs.tradeLevelInfo[selectedLevel.level]);
        bonuses = before?.settings is { } old && after?.settings is { } next ? [.. FindBonuses(old, next)] : [];
        objectives = status != LevelStatus.Blocked && before?.upgrade is { } upgrade ? [.. FindObjectives(upgrade)] : [];
        upgradeButton.SetPriceValue((before?.upgrade?.bollars ?? 0).ToStringWithSeparatedThousandths());
        // Only the level right after the player's can be bought. While the buttons are visible,
        // the entry before the selected level is therefore the same one that nextUpgrade reads,
        // and the price shown is the price charged for in the click handlers.
        upgradeButton.SetVisible(status == LevelStatus.InProgress);
        fastUpgradeButton.SetVisible(status == LevelStatus.InProgress);
    }

    /// <summary>
    /// Values that stay equal are left out. A fee going from 10 to 8 gives "10% → 8%", while a tier
    /// of 3 on both sides gives no row.
    /// </summary>
    private static IEnumerable<(string label, string value)> FindBonuses(ITarvexTradeLevelInfoSettings old, ITarvexTradeLevelInfoSettings next) =>
        from bonus in Bonuses
        let values = (before: bonus.read(old), after: bonus.read(next))
        where values.before != values.after
        select (Lang.Tr(bonus.term), $"{values.before}{bonus.unit} → {values.after}{bonus.unit}");

    private IEnumerable<(bool isCompleted, string label)> FindObjectives(ITarvexTradeLevelInfoUpgrade upgrade)
    {
        // Types and values belong together by position; Zip stops at the end of the shorter list.
        foreach (var (kind, goal) in upgrade.conditionTypes.Zip(upgrade.conditionValues))
        {
            var type = (TradePointParamType)kind;
            var (count, icon) = (me.GetTradeParam(type), Const.RichSprites.GetStringIcon(MoneyKind.Bollars));
            // A completed level has its objectives ticked whatever the counts are now. Otherwise
            // 320 of 500 is open and 500 of 500 is done. The switch has no default arm and throws
            // on a kind it does not list, so a new kind needs its own arm.
            yield return (status == LevelStatus.Completed || count >= goal, type switch
            {
                TradePointParamType.BollarsEarned => Lang.Tr(Terms.UiTradeUpgradeObjEarned, [$"{count} / {goal}{icon}"]),
                TradePointParamType.BollarsSpent => Lang.Tr(Terms.UiTradeUpgradeObjSpent, [$"{count} / {goal}{icon}"]),
                TradePointParamType.TradesBought => Lang.Tr(Terms.UiTradeUpgradeObjBought, [$"{count} / {goal}"]),
                TradePointParamType.TradesSold => Lang.Tr(Terms.UiTradeUpgradeObjSold, [$"{count} / {goal}"]),
            });
        }
    }

    private async Task OnUpgradeClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);

        // Checked first, so that nobody buys money for what would be refused all the same.
        var result = me.CanUpgradeTradePoint();
        if (result == CanUpgradeTradePointResult.NotEnoughMoney && !me.MeetsTradeConditions())
            result = CanUpgradeTradePointResult.NotMeetConditions;
        if (await CanUpgrade(result, nextUpgrade?.bollars ?? 0, MoneyKind.Bollars, TradesUpgradePanelNotify.Upgrade))
            await Run(_core.ops.TradeUpgrade, TradesUpgradePanelNotify.Upgrade);
    }

    private async Task OnFastUpgradeClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        // Read before the dialog, so that the price the player confirms is also the one passed to
        // CanUpgrade. The check itself runs only after the player has agreed.
        var price = nextUpgrade?.chaching ?? 0;
        var isSure = await _flow.popupFactory.ShowConfirmBuy(
            MoneyKind.Chaching, Lang.Tr(Terms.UiTradeFastUpgradeTitle),
            Lang.Tr(Terms.UiTradeFastUpgradeDesc, [selectedLevel.levelLabel.Paint(Colors.Default.GreenLight)]), price,
            Lang.Tr(Terms.UiTradeFastUpgradeOkBtn), imageName: null);
        if (isSure && await CanUpgrade(me.CanPaidUpgradeTradePoint(), price, MoneyKind.Chaching, TradesUpgradePanelNotify.FastUpgrade))
            await Run(_core.ops.TradePaidUpgrade, TradesUpgradePanelNotify.FastUpgrade);
    }

    /// <summary>Offers more money to players who have too little. For anything else that is missing there is a message.</summary>
    private async Task<bool> CanUpgrade(CanUpgradeTradePointResult result, uint price, MoneyKind kind, TradesUpgradePanelNotify button)
    {
        // Here the bank's answer decides, and no message is shown from this method.
        if (result == CanUpgradeTradePointResult.NotEnoughMoney)
            return await _flow.bankController.CanPayAsync(price, kind);

        if (result != CanUpgradeTradePointResult.Ok)
            ShowNotify(_flow.notificationManager, result.GetLang(), place: button);
        return result == CanUpgradeTradePointResult.Ok;
    }

    private async Task Run(Func<Task<bool>> operation, TradesUpgradePanelNotify button)
    {
        // Loading is set before the operation starts, which keeps the pages from taking a second
        // click meanwhile. The page is freed again before a failure is reported.
        SetStatus(TradesPopupStatus.Loading);
        var isDone = await _flow.bankController.Order(button, operation);
        SetStatus(TradesPopupStatus.Showed);
        if (!isDone)
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.UiServerUnknownError), place: button);
    }

    private void SetStatus(TradesPopupStatus status)
    {
        // Set before the owner is told, because the popup's status is worked out from this value.
        panelStatus = status;
        SetDirty();
        _owner.OnStatusSetted();
    }
}
