/*
 * Drives the popup of a single bank position, with up to three buy buttons and an advert button if
 * the position has adInfo. The constructor settles which buttons exist, OnAttached wires them to
 * Buy, and Validate recomputes badge, limit, sale text and enabled states after changes of the
 * bank or the guard. OnTick runs beside that: it updates the countdown and the advert counter and
 * closes the popup when an offer runs out. The shared _guard disables the buttons during a
 * purchase and also holds off that closing.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The button that a message belongs to.</summary>
public enum BankPosNotifyType
{
    /// <summary>
    /// The values 0 to 2 are also indexes into the view's buyButtons and numbers, so they have to
    /// keep the order of those arrays. Ads lies outside them.
    /// </summary>
    X1 = 0,
    X5 = 1,
    X10 = 2,
    Ads = 3,
}

public interface IBankItemPopupView : ITarvexView
{
    /// <summary>
    /// Called after timerLabel is updated, so the view can refresh the timer without a full
    /// OnChanged.
    /// </summary>
    void OnTick();
}

/// <summary>All about one position of the bank. It is bought here, some of them also five or ten at once.</summary>
public sealed class BankItemPopupPresenter : TarvexPopupPresenter
{
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly QzAsyncGuard _guard = new();

    public BankItemPopupPresenter(ITarvexCore core, TarvexAppFlow flow, ITarvexBankInfoEntity info) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow, this.info) = (core, flow, info);
        bankAccount = new BankAccountPresenter(info, core, flow);
        slots = [.. info.recipe.GetStacks().Select(stack => new GoodsSlotPresenter(core.refs, flow, stack))];

        // What is paid for by watching an advert has no button with a price.
        AddButton(BankPosNotifyType.X1, info is { adInfo: not null, account: null } ? null : info);
        // Without a reference the lookup uses id 0, and a null result adds no button. If only the
        // x10 lookup finds something, the keys are X1 and X10, with a gap between them.
        AddButton(BankPosNotifyType.X5, core.refs.bankInfo[info.x5Reference?.target ?? 0]);
        AddButton(BankPosNotifyType.X10, core.refs.bankInfo[info.x10Reference?.target ?? 0]);
        if (info.adInfo is not null)
            adsButtonPresenter = new TarvexAdsButtonPresenter(flow.rps);
    }

    public ITarvexBankInfoEntity info { get; }

    /// <summary>Those that the position offers, from one to ten.</summary>
    public SortedDictionary<BankPosNotifyType, (TarvexBankButtonPresenter button, ITarvexBankInfoEntity position)> buttons { get; } = [];

    public TarvexAdsButtonPresenter? adsButtonPresenter { get; }
    public BankAccountPresenter bankAccount { get; }
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }
    public string iconName => info.icon?.name ?? "";
    public string nameLabel => info.GetName();
    public string descLabel => info.subscription is { } terms ? $"{info.GetDesc()}\n\n{terms.Describe()}" : info.GetDesc();
    public string receiveLabel => Lang.Tr(info.gacha is null ? Terms.UiBankPosGetAll : Terms.UiBankPosGetOne);

    /// <summary>How many are left of how many; empty without a limit.</summary>
    public string limitedLabel { get; private set; } = "";

    /// <summary>None without a badge.</summary>
    public string? badgeColorIdx { get; private set; }

    public string saleLabel { get; private set; } = "";

    /// <summary>Until the offer ends; empty if it does not.</summary>
    public string timerLabel { get; private set; } = "";

    protected override void OnAttached()
    {
        base.OnAttached();
        With(_flow.clientObserver).Bind(_core.world.bank, SetDirty);
        // The start and the end of a purchase both have to reach Validate, since the buttons are
        // switched off and on there.
        Bind(_guard.changedSignal, SetDirty);
        foreach (var (type, (button, position)) in buttons)
            Bind(button, _guard, () => Buy(type, position));
        if (adsButtonPresenter is not null)
            Bind(adsButtonPresenter.onClick,
                () => ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyNoAds), place: BankPosNotifyType.Ads)); // There are none.
        Bind(_flow.rareTick.tickSignal, OnTick);
    }

    protected override void Validate()
    {
        base.Validate();
        var bank = _core.world.bank;
        var badge = info.GetBadgeType(bank);
        badgeColorIdx = badge is BankBadge.None ? null : Const.GetBankBadgeColorIdx(badge);
        saleLabel = info.GetPriceData(bank).Describe(bank).saleText;
        // Min keeps the rest from falling below zero: with a max of 5, 3 bought gives "2/5" and 7
        // bought gives "0/5".
        limitedLabel = info.limited is { max: var max } ? $"{max - Math.Min(max, bank.GetBuyCounter(info.id))}/{max}" : "";
        foreach (var (button, _) in buttons.Values)
            button.SetEnabled(!_guard.isProcessing);
        adsButtonPresenter?.SetEnabled(!_guard.isProcessing && _core.GetAdViewsLeft(info) > 0);
    }

    private void AddButton(BankPosNotifyType type, ITarvexBankInfoEntity? position)
    {
        if (position is not null)
            buttons.Add(type, (new TarvexBankButtonPresenter(_core.world.bank, _flow.rps, position), position));
    }

    private void OnTick()
    {
        // Other positions keep an empty timerLabel and are not closed from here.
        if (info.IsOffer())
        {
            // An offer's entity is gone once the next one has taken its place.
            var left = _core.world.bank[info.id]?.expirable is { } expirable ? expirable.tick - _core.world.bank.currentTick : 0;
            timerLabel = TimeHelper.FormatTimeSpan(left);
            // A missing entity or expirable gives 0 and so closes the popup too. During a purchase
            // it stays open, and a later tick closes it.
            if (left < 1 && !_guard.isProcessing)
                Hide();
        }

        (_view as IBankItemPopupView)?.OnTick();
        // `adInfo!` holds because this presenter is created only when adInfo is set; without the
        // presenter, `?.` skips the arguments as well.
        adsButtonPresenter?.SetInfo(
            _core.DescribeAd(info, Terms.UiMonolithWatchButton) + (bankAccount.isActive ? " x2" : ""), _core.GetAdViewsLeft(info), info.adInfo!.max);
    }

    /// <summary>
    /// position is what the pressed button sells, while info is what the popup was opened for; they
    /// differ for x5 and x10. type only decides at which button a notification appears.
    /// </summary>
    private async Task Buy(BankPosNotifyType type, ITarvexBankInfoEntity position)
    {
        PlayClickSound();
        if (position.account is not null)
        {
            // A position with an account pays out through the bank controller instead of being
            // bought. On false the popup stays open with a notification.
            if (await _flow.bankController.TakeBollarsFromBankAccount(position))
                Hide();
            else
                ShowNotify(_flow.notificationManager, Lang.Tr(Terms.UiBankBankAccountNotEnought), place: type);
        }
        else if (await _flow.bankController.Buy(position, info) == BankController.BuyResult.NotEnouhgtMoney)
        {
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyCantPay), place: type);
        }
        else
        {
            // Reached for each result other than NotEnouhgtMoney.
            Hide();
        }
    }
}
