/*
 * Sells the stock of one shop. The constructor finds the shop through the target and wraps each
 * stock slot in a ShopSlotPresenter, while the choice itself lives in the window's SlotsManager.
 * Changes there, in either inventory or on the rare tick mark the panel dirty, and Validate then
 * works out the price and the largest count. The two buttons pass a count to Buy, which checks the
 * item, the space and the money before it sends the order.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The button that a message of the shop belongs to.</summary>
public enum ShopPanelNotifyType
{
    X1 = 0,
    All = 1,
}

/// <summary>What a seller has today. The player chooses a thing and buys one or as many as possible.</summary>
public sealed class ShopPanelPresenter : SlotsPanelPresenterBase
{
    private readonly ITarvexFieldEntity _target;
    private readonly ITarvexShopEntity? _shopEntity;
    /// <summary>
    /// For one piece. It is 0 while nothing with a price is chosen, and that hides both buttons.
    /// </summary>
    private uint _price;
    private uint _maxBuyCount;

    /// <param name="target">The seller, or the building that sells.</param>
    public ShopPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity target) : base(owner)
    {
        _target = target;
        var (id, core) = (_me.DeduceShopId(target), owner.core);
        _shopEntity = core.world.shops[id];
        // A target without a shop or an inventory gives an empty list, not a failure.
        slotPresenters = [.. (_shopEntity?.inventory?.slots ?? []).Select(slot => new ShopSlotPresenter(owner, this, slot))];
        (buyX1Btn, buyAllBtn) = (new TarvexPriceButtonPresenter(owner.flow.rps), new TarvexPriceButtonPresenter(owner.flow.rps));
        seller = Seller.Of(core.refs.shopInfo[id]);
    }

    public override string title => Lang.Tr(Terms.UiShop);
    public override string tabIconName => Const.Sprites.UiBank;

    public IReadOnlyList<ShopSlotPresenter> slotPresenters { get; }
    public TarvexPriceButtonPresenter buyX1Btn { get; }
    public TarvexPriceButtonPresenter buyAllBtn { get; }

    public Seller seller { get; }

    /// <summary>When there will be new things.</summary>
    public string timerLabel { get; private set; } = "";

    /// <summary>
    /// The manager's choice can lie in the bag or another panel. It counts here only when the slot
    /// belongs to this panel.
    /// </summary>
    private IInventorySlot? selectedSlot => _owner.slotsManager.selectedSlot is { } slot && slot.panel == this ? slot : null;

    /// <summary>
    /// SlotPresenter.OnDragStarted asks this, so a drag that begins on stock only closes the
    /// tooltip.
    /// </summary>
    public override bool IsSlotDraggable(IInventorySlot slot) => false;

    /// <summary>
    /// SlotsManager asks this after the bag's panel has declined, so the label still names the
    /// button that stays unavailable.
    /// </summary>
    public override (bool isAllowed, string label) CanConsumeFromSelf(IInventorySlot slot) => (false, Lang.Tr(Terms.UiInventoryUseDefault));

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(buyX1Btn, () => Buy(ShopPanelNotifyType.X1, 1));
        // The count is read when the button is pressed, not when it is bound, so it is the one
        // from the latest Validate.
        Bind(buyAllBtn, () => Buy(ShopPanelNotifyType.All, _maxBuyCount));
        Bind(_owner.slotsManager.changedSignal, SetDirty);
        // The timer counts down even when no inventory changes, so it needs a tick of its own.
        Bind(_owner.flow.rareTick.tickSignal, SetDirty);
        With(_owner.flow.clientObserver).Bind(_me.inventory, SetDirty).Bind(_shopEntity?.inventory, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var left = _shopEntity is { update: { } update } ? Math.Max(0, update.nextTick - _shopEntity.currentTick) : 0;
        timerLabel = Lang.Tr(Terms.UiShopRefresh, [TimeHelper.FormatTimeSpan(left).Paint(Colors.Default.GreenLight)]);

        (_price, _maxBuyCount) = (0, 0);
        // A price above 0 is required here, which also keeps the division below from dividing by
        // zero.
        if (selectedSlot is { } slot && slot.GetItemInfo() is { price: { bollars: > 0 } price } item)
        {
            _price = price.bollars;
            // The smallest of stock, affordable pieces and free space. With 20 in stock, 950 money
            // at a price of 100 and space for 7, it is min(20, 9, 7) = 7.
            _maxBuyCount = Math.Min(slot.stack.count, Math.Min((_me.money?.bollars ?? 0) / _price, _me.inventory?.GetItemFreeSpace(item) ?? 0));
        }

        buyX1Btn.SetTexts("X1", _price.ToStringWithSeparatedThousandths());
        buyX1Btn.SetVisible(_price > 0);
        // The count is capped by the player's money, so this total never exceeds it.
        buyAllBtn.SetTexts($"X{_maxBuyCount}", (_price * _maxBuyCount).ToStringWithSeparatedThousandths());
        // At 1 this button would repeat X1, and at 0 it could buy nothing. X1 stays visible even
        // then, and pressing it tells what is in the way.
        buyAllBtn.SetVisible(_maxBuyCount > 1);
    }

    private async Task Buy(ShopPanelNotifyType type, uint count)
    {
        // The id noted when the player chose the slot. It is compared with the stack now and again
        // after the wait for CanPayAsync, since the stock may change in between and another item
        // must not be bought.
        var (bank, itemId) = (_owner.flow.bankController, _owner.slotsManager.selectedItemId);
        if (selectedSlot is not { } slot || slot.stack.itemId != itemId || _me.inventory is not { } inventory)
            return;

        _sound.Play(SoundName.UiClick);
        if (!inventory.CanAcceptStackCount(_owner.core.refs, itemId, count))
            _owner.ShowNotify(Lang.Tr(Terms.NotifyFullInventory), this.GetNotifyPos(type));
        else if (!await bank.CanPayAsync(_price * count, UserExtensions.MoneyKind.Bollars))
            _owner.ShowNotify(Lang.Tr(Terms.NotifyCantPay), this.GetNotifyPos(type));
        else if (slot.stack.itemId == itemId)
            await bank.Order((_target.id, slot.index, itemId, count), () => _ops.ShopBuy(_target.id, slot.index, count));
    }
}
