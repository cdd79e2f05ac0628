/*
 * Keeps the price and the figures for selling what lies in the trade slot. A change in the trade
 * inventory asks for a new proposed price, and Validate works it out within the allowed range; a
 * price typed by the player goes through OnPriceSubmit and the same range. OnDealClicked checks
 * the offer, posts it, shows the result and closes the owning popup.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Offers what lies in the trade slot, at a price that the player says.</summary>
public sealed class TradePanelPresenter : SlotsPanelPresenterBase
{
    /// <summary>The price that is proposed first, in percent of the lowest one.</summary>
    private const uint FirstPricePercent = 125;

    /// <summary>
    /// Set when the slot changes and cleared by Validate or by a typed price. While it is set, the
    /// next Validate replaces the price instead of keeping it.
    /// </summary>
    private bool _needSetFirstPrice;

    public TradePanelPresenter(PlayerPopupPresenter owner) : base(owner)
    {
        tradeSlot = _me.tradeInventory?.GetSlot(0) is { } slot ? new SlotPresenter(owner, this, slot) : null;
        dealButton = new TarvexTextButtonPresenter(owner.flow.rps);
    }

    public override string title => Lang.Tr(Terms.UiTradePointNewDealBtn);
    public override string tabIconName => Const.Sprites.UiTraidPoint;

    public SlotPresenter? tradeSlot { get; }
    public TarvexTextButtonPresenter dealButton { get; }

    /// <summary>For all that lies there.</summary>
    public uint price { get; private set; }

    /// <summary>There is something to sell.</summary>
    public bool isDealPanelVisible { get; private set; }

    /// <summary>What the price leads to: names and values.</summary>
    public IReadOnlyList<(string label, string value)> numbers { get; private set; } = [];

    /// <summary>
    /// The item's price limits times the count: 10 to 30 each makes 40 to 120 for 4. A maximum
    /// below the minimum is raised to it, because Math.Clamp throws if they are reversed. Without
    /// item info both are 0.
    /// </summary>
    private (uint min, uint max) range
    {
        get
        {
            var (one, count) = (tradeSlot?.GetItemInfo()?.tradePrice, tradeSlot?.stack.count ?? 0);
            return one is null ? default : (one.min * count, Math.Max(one.min, one.max) * count);
        }
    }

    public override (TransferMode mode, IInventorySlot? slot, ITarvexInventory? inventory) CanAcceptDoubleClickTransfer(IInventorySlot slot) =>
        slot.panel.IsSlotDraggable(slot) ? (TransferMode.Direct, tradeSlot, null) : default;

    public void OnPriceSubmit(string text)
    {
        _needSetFirstPrice = false;
        // Text that is no number leaves typed at 0, which the clamp lifts to the minimum. In a
        // range of 40 to 120, "abc" becomes 40 and "500" becomes 120.
        _ = uint.TryParse(text, out var typed);
        price = Math.Clamp(typed, range.min, range.max);
        SetDirty();
    }

    public void OnInfoClicked()
    {
        _sound.Play(SoundName.UiClick);
        _owner.flow.popupFactory.ShowTradeRules().Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(_owner.flow.clientObserver).Bind(_me.tradeInventory, OnSlotChanged);
        dealButton.SetText(Lang.Tr(Terms.UiMakeDealNewDeal));
        Bind(dealButton, OnDealClicked);
    }

    protected override void Validate()
    {
        base.Validate();
        isDealPanelVisible = tradeSlot is { isEmpty: false } && tradeSlot.GetItemInfo() is not null;
        dealButton.SetEnabled(isDealPanelVisible);
        // Leaves _needSetFirstPrice as it is, so a pending proposal waits until there is something
        // to sell.
        if (!isDealPanelVisible)
            return;

        var (min, max) = range;
        // A minimum of 41 gives 41 * 125 / 100 = 51, rounded down, and the clamp lowers it if the
        // maximum is smaller. The product is taken as ulong because a minimum of 40,000,000 would
        // already exceed uint. Without a pending proposal the old price is kept, but fitted to the
        // new range.
        price = Math.Clamp(_needSetFirstPrice ? (uint)((ulong)min * FirstPricePercent / 100) : price, min, max);
        _needSetFirstPrice = false;

        var fee = _me.GetTradeSettings()?.feePercent ?? 0;
        numbers =
        [
            (Lang.Tr(Terms.UiMakeDealPriceLimit), $"{min.ToStringWithSeparatedThousandths()} - {max.ToStringWithSeparatedThousandths()}"),
            (Lang.Tr(Terms.UiMakeDealStoreCommission), $"{fee}%"),
            (Lang.Tr(Terms.UiMakeDealProfit), UserExtensions.TakeTradeFee(price, fee).ToStringWithSeparatedThousandths()),
        ];
    }

    private void OnSlotChanged()
    {
        _needSetFirstPrice = true;
        SetDirty();
    }

    private async Task OnDealClicked()
    {
        if (tradeSlot is not { } slot)
            return;

        _sound.Play(SoundName.UiClick);
        // Read before the requests, so the result names what was offered even if the slot has
        // changed by then.
        var (itemId, count) = (slot.stack.itemId, slot.stack.count);
        var result = _me.CanTradePost(slot.stack, price);
        if (result != UserExtensions.CanTradePostResult.Ok)
        {
            _owner.ShowNotify(result.GetLang(), this.GetNotifyPos(), NotificationType.NotifyErrorStatic);
            return;
        }

        if (!await _ops.TradePost(price))
        {
            _owner.ShowNotify(Lang.Tr(Terms.UiServerUnknownError), this.GetNotifyPos(), NotificationType.NotifyErrorStatic);
            return;
        }

        // Awaited, so the owner closes only after the result popup has been answered. Both
        // failures above return earlier and leave the panel open for another try.
        await _owner.flow.popupFactory.ShowTradeResult(
            itemId, count, Lang.Tr(Terms.UiTradeResultMakeDealSuccessTitle), Lang.Tr(Terms.UiTradeResultMakeDealSuccessDesc),
            Lang.Tr(Terms.UiContinueButton));
        _owner.Hide();
    }
}
