/*
 * Runs panels with a single slot whose content is exchanged for money. The base class finds the
 * slot in the shop's inventory, moves stacks in and out of it and guards the button; the derived
 * classes decide what is accepted for exchange, what the labels say and which operation is sent. A
 * change of the shop's inventory, the player's money or the slots manager marks the panel dirty,
 * and Validate then sets the button from canExchange. Labels are computed on each read from the
 * slot's current content, so no copy can go stale.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Turns what the player puts into its one slot into money on the account.</summary>
public abstract class ExchangePanelPresenter : SlotsPanelPresenterBase, ISlotsPanel
{
    private readonly ITarvexShopEntity? _shop;

    protected ExchangePanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity target) : base(owner)
    {
        this.target = target;
        _shop = owner.core.world.shops[_me.DeduceShopId(target)];
        // Stays null if the shop, its inventory or the slot is missing, and the members below
        // treat that as a refusal. slotIcon is read while this constructor runs, so an override
        // must not depend on what a derived constructor body sets.
        slotPresenter = _shop?.inventory?.GetSlot(0) is { } slot ? new ExchangeSlotPresenter(owner, this, slot, slotIcon) : null;
        exchangeButton = new TarvexTextButtonPresenter(owner.flow.rps);
    }

    public override string tabIconName => Const.Sprites.UiBank;

    public ITarvexFieldEntity target { get; }
    public ExchangeSlotPresenter? slotPresenter { get; }
    public TarvexTextButtonPresenter exchangeButton { get; }

    public abstract Seller seller { get; }

    /// <summary>Says what the money below it is, or why there is none.</summary>
    public abstract string accountLabel { get; }

    /// <summary>Empty if nothing is to be paid.</summary>
    public abstract string moneyLabel { get; }

    protected virtual string slotIcon => "";
    protected abstract string buttonTerm { get; }
    protected abstract string sound { get; }

    protected ITarvexItemInfoEntity? _item => slotPresenter?.GetItemInfo();

    /// <summary>Whether the slot holds what is exchanged here.</summary>
    protected abstract bool canExchange { get; }

    /// <summary>
    /// This replaces the usual rule: using the panel's own slot means taking the stack back, so the
    /// only question is whether the player's inventory has room for some of it.
    /// </summary>
    public override (bool isAllowed, string label) CanConsumeFromSelf(IInventorySlot slot) =>
        (_me.inventory?.CanAcceptAnyOfStack(_owner.core.refs, slot.stack.itemId) == true, Lang.Tr(Terms.UiInventoryUseDrop));

    public (bool isAllowed, string label) CanConsumeFromOtherPanel(IInventorySlot slot) =>
        (slotPresenter?.CanAcceptFrom(slot).ToBool() == true, Lang.Tr(Terms.UiInventoryUseCollect));

    /// <summary>
    /// The direction follows from the owner of the slot: the panel's own stack returns to the
    /// player, any other goes into the shop's inventory. DoDoubleClickMove checks for room and
    /// plays the sound.
    /// </summary>
    public override void DoConsume(IInventorySlot slot)
    {
        if ((slot.panel == this ? _me.inventory : slotPresenter?.inventory) is { } destination)
            DoDoubleClickMove(slot, destination);
    }

    /// <summary>
    /// Only an empty slot takes a stack this way. If it is filled, the answer is default, that is
    /// TransferMode.None without a slot or inventory.
    /// </summary>
    public override (TransferMode mode, IInventorySlot? slot, ITarvexInventory? inventory) CanAcceptDoubleClickTransfer(IInventorySlot slot) =>
        slotPresenter is { isEmpty: true } place && place.CanAcceptFrom(slot).ToBool() ? (TransferMode.Direct, place, place.inventory) : default;

    protected abstract Task<bool> Exchange();

    protected override void OnAttached()
    {
        base.OnAttached();
        exchangeButton.SetText(Lang.Tr(buttonTerm));
        Bind(exchangeButton, Accept);
        Bind(_owner.slotsManager.changedSignal, SetDirty);
        var observer = _owner.flow.clientObserver;
        With(observer).Bind(_shop?.inventory, SetDirty);
        With(observer).Bind(_me.money, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        exchangeButton.SetEnabled(canExchange);
    }

    private async Task Accept()
    {
        // Asked again because the slot may have changed since Validate last enabled the button.
        if (!canExchange)
            return;

        _sound.Play(sound);
        await Exchange();
    }
}

/// <summary>Brings found notes to safety.</summary>
public sealed class AtmPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity target) : ExchangePanelPresenter(owner, target)
{
    public override string title => Lang.Tr(Terms.UiAtm);
    public override Seller seller { get; } = new(Lang.Tr(Terms.UiAtmTitle), "", Const.Sprites.UiBankBollars, Lang.Tr(Terms.UiAtmDesc));
    public override string accountLabel => Lang.Tr(Terms.UiAtmAccount);
    /// <summary>
    /// The balance of the account, not the worth of the notes in the slot; 0 if there is no money
    /// entity.
    /// </summary>
    public override string moneyLabel => (_me.money?.bollars ?? 0).ToStringWithSeparatedThousandths();

    protected override string slotIcon => Const.Sprites.UiBankBollars;
    protected override string buttonTerm => Terms.UiAtmButton;
    protected override string sound => SoundName.BuyBollars;
    /// <summary>
    /// An empty slot gives a null id, which does not match, so the button is off.
    /// </summary>
    protected override bool canExchange => _item?.id == InventoryExtensions.BollarItemId;

    protected override Task<bool> Exchange() => _ops.AtmExchange(target.id);
}

/// <summary>Pays for things from before the Wash.</summary>
public sealed class AntiquePanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity target) : ExchangePanelPresenter(owner, target)
{
    private static readonly string[] Descs = [Terms.UiAntiqueDesc1, Terms.UiAntiqueDesc2];

    public override string title => Lang.Tr(Terms.UiShop);
    /// <summary>
    /// Drawn once when the presenter is made, so the text stays the same for as long as this panel
    /// lives.
    /// </summary>
    public override Seller seller { get; } =
        new(Lang.Tr(Terms.UiAntiqueName), Lang.Tr(Terms.UiAntique), Const.Sprites.UiLootChest, Lang.Tr(new QzRandom().Element(Descs)));

    /// <summary>
    /// A missing slot counts as empty, because null != false is true. After that, an item with an
    /// antique price gets the selling text and anything else the text for a wrong item.
    /// </summary>
    public override string accountLabel =>
        Lang.Tr(slotPresenter?.isEmpty != false ? Terms.UiAntiqueEmpty : canExchange ? Terms.UiAntiqueSell : Terms.UiAntiqueBadItem);

    /// <summary>
    /// Pays for the whole stack: 4 pieces at 15 each show 60. The null-forgiving marks hold because
    /// canExchange is true only if slot, item and antique data are there.
    /// </summary>
    public override string moneyLabel => canExchange ? (_item!.antique!.price * slotPresenter!.stack.count).ToPooledString() : "";

    protected override string buttonTerm => Terms.UiAntiqueSellBtn;
    protected override string sound => SoundName.UiClick;
    protected override bool canExchange => _item?.antique is not null;

    protected override Task<bool> Exchange() => _ops.AntiqueExchange(target.id);
}

/// <param name="icon">Shows what belongs here; empty for many things.</param>
public sealed class ExchangeSlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot, string icon)
    : SlotPresenter(owner, panel, slot)
{
    public override string backIcon => icon;

    protected override bool isOffered => true;
}
