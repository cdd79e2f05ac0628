using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What the player carries, and what can be done with the chosen slot of any panel.</summary>
public sealed class InventoryPanelPresenter(PlayerPopupPresenter owner) : OwnSlotsPanelPresenter(owner)
{
    private const uint FirstTaskAfterStart = 2;

    // With that many slots, the bank's simple bags would add none.
    private const int ManySlots = 20;

    public override string title => Lang.Tr(Terms.UiInventory);

    /// <summary>One for each slot. The first ones are the safe pockets.</summary>
    public IReadOnlyList<SlotPresenter> slotPresenters { get; private set; } = [];

    /// <summary>How many slots keep their items when the player goes flat.</summary>
    public int safeCount { get; private set; }

    /// <summary>What the next pocket costs; empty when there is none to buy.</summary>
    public string pocketPriceLabel { get; private set; } = "";

    /// <summary>New players don't know the bank yet.</summary>
    public bool isBuySlotsButtonVisible { get; private set; }

    public string usedLabel { get; private set; } = "";

    /// <summary>The chosen item; empty if there is none.</summary>
    public string nameLabel { get; private set; } = "";

    public string descLabel { get; private set; } = "";
    public uint rarity { get; private set; }

    public TarvexTextButtonPresenter consumeButton { get; } = new(owner.flow.rps);
    public TarvexTextButtonPresenter splitButton { get; } = new(owner.flow.rps);
    public TarvexTextButtonPresenter deleteButton { get; } = new(owner.flow.rps);
    public UserMoneyPanelPresenter moneyPanel { get; } = new(owner.core, owner.flow);

    private SlotsManager manager => _owner.slotsManager;

    public void OnPocketButtonClicked()
    {
        _sound.Play(SoundName.UiClick);
        if (_owner.core.FindNextPocket() is { } pocket)
            _owner.flow.popupFactory.ShowPocket(pocket).Forget();
    }

    /// <summary>Leads to larger bags in the bank, since only they have more cells.</summary>
    public async Task OnBuySlotsButtonClicked()
    {
        _sound.Play(SoundName.UiClick);
        var (core, popups) = (_owner.core, _owner.flow.popupFactory);
        if (!await popups.ShowMessage(Lang.Tr(Terms.UiInventoryBuySlots), Lang.Tr(Terms.UiInventoryBuySlotsDesc), Lang.Tr(Terms.UiShowButton)))
            return;

        var ident = slotPresenters.Count >= ManySlots ? "gacha_bags" : _owner.flow.bankInviteManager.CanShowBagInvite() ? "oxv.comp_1" : "comp_1";
        if (core.refs.bankInfo.FindByIdent(ident) is { } position)
            await popups.ShowBankAndPosition(position);
    }

    public override (TransferMode mode, IInventorySlot? slot, ITarvexInventory? inventory) CanAcceptDoubleClickTransfer(IInventorySlot slot)
    {
        if (_me.inventory is not { } inventory || slot.GetItemInfo() is not { } item || !slot.panel.IsSlotDraggable(slot))
            return default;
        if (item.stackable is not null)
            return (inventory.CanAcceptAnyOfStack(_owner.core.refs, item.id) ? TransferMode.Distribute : TransferMode.None, null, inventory);

        // Also cells that refuse for a reason: the player then reads it.
        var free = slotPresenters.FirstOrDefault(cell => cell.isEmpty && cell.CanAcceptFrom(slot) is
            CanAcceptStackResult.Ok or CanAcceptStackResult.ItemInBag or CanAcceptStackResult.CharmEquipNotEmpty);

        // Distribute, and not Direct: things that are still on their way may fill this cell first.
        var mode = free is null ? TransferMode.None : free.CanAcceptFrom(slot).ToBool() ? TransferMode.Distribute : TransferMode.Direct;
        return (mode, free, inventory);
    }

    protected override ITarvexInventorySlot? FindSlotForSplit() => _me.inventory?.FindEmptySlot();

    protected override void OnAttached()
    {
        base.OnAttached();
        splitButton.SetText(Lang.Tr(Terms.UiInventorySplit));
        deleteButton.SetText(Lang.Tr(Terms.UiInventoryDelete));
        Bind(consumeButton.onClick, () => Act(manager.TryConsume));
        Bind(splitButton.onClick, () => Act(manager.TrySplit));
        Bind(deleteButton.onClick, OnDeleteClicked);
        Bind(manager.changedSignal, SetDirty);
        With(_owner.flow.clientObserver).Bind(_me, SetDirty);
        With(_owner.flow.clientObserver).Bind(_me.inventory, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var slots = _me.inventory?.slots ?? [];
        if (!slots.SequenceEqual(slotPresenters.Select(cell => cell.slot)))
            slotPresenters = [.. slots.Select(slot => new InventorySlotPresenter(_owner, this, slot))];

        safeCount = _me.GetSafeSlotsCount();
        isBuySlotsButtonVisible = _owner.core.world.IsAdvancedUIVisible();
        var pocket = isBuySlotsButtonVisible ? _owner.core.FindNextPocket()?.price : null;
        pocketPriceLabel = pocket?.chaching.ToPooledString() ?? "";
        usedLabel = $"{slotPresenters.Count(cell => !cell.isEmpty)}/{slots.Count}";
        var item = manager.selectedSlot?.GetItemInfo();
        (nameLabel, descLabel) = item?.GetNameAndDesc(_owner.core.refs) ?? ("", "");
        rarity = item?.rare?.val ?? 1;

        consumeButton.SetText(manager.consumeLabel);
        consumeButton.SetEnabled(manager.isConsumeAvailable);
        splitButton.SetEnabled(manager.isSplitAvailable);
        deleteButton.SetEnabled(manager.isDeleteAvailable);
    }

    private void OnDeleteClicked()
    {
        // What the story has just given to the player cannot be deleted yet.
        if (_owner.core.world.tasks.IsCompleted(FirstTaskAfterStart))
            Act(() => manager.TryDelete().Forget());
        else
            _owner.ShowNotify(Lang.Tr(Terms.NotifyCantCraftByLock), this.GetNotifyPos());
    }

    private void Act(Action act)
    {
        act();
        _sound.Play(SoundName.UiClick);
    }
}
