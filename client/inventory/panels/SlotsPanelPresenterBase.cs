/*
 * Gives panels of the item window their common rules for slots: dropping, wearing, using,
 * splitting and moving stacks. The Can methods answer whether an action is offered, and the Do
 * methods carry it out, partly with checks of their own. Whether a slot may be touched is asked of
 * the panel that owns it, so a rule of one panel also holds when another handles its slot.
 * DoConsume is the main path: it either puts the item on through TryWear or consumes it through
 * Use. Changes go out through the game's operations or the slots manager, and refusals with a
 * known reason are shown at the slot.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A panel whose slots can be used, split, emptied and dragged as the game usually allows.</summary>
public abstract class SlotsPanelPresenterBase(PlayerPopupPresenter owner) : PanelPresenterBase(owner), ISlotsPanel
{
    protected ITarvexUserEntity _me => _owner.core.world.me;
    protected ITarvexOps _ops => _owner.core.ops;
    protected ISoundManager _sound => _owner.flow.soundManager;

    public virtual bool IsSlotUsable(IInventorySlot slot) => true;
    public virtual bool IsSlotSelectable(IInventorySlot slot) => true;
    public virtual bool IsSlotDraggable(IInventorySlot slot) => true;

    public virtual bool CanDelete(IInventorySlot slot) => IsDraggable(slot);

    public void DoDelete(IInventorySlot slot)
    {
        // An item that may not leave its bag slot is kept, and the player is told why before any
        // sound or drop.
        if (!slot.CanLeaveBagSlot(to: null))
        {
            _owner.ShowNotify(CanAcceptStackResult.ItemInBag.GetLang(), slot.worldPos);
            return;
        }

        _sound.Play(SoundName.DeleteItem);
        _ops.DropItem(slot);
    }

    public virtual (bool isAllowed, string label) CanConsumeFromSelf(IInventorySlot slot)
    {
        var item = slot.GetItemInfo();
        // An empty slot gives a null item, which matches none of these and has no consumable, so
        // the result is a refusal.
        var isWorn = item is { weapon: not null } or { bag: not null } or { dress: not null } or { charm: not null };
        var canUse = item?.consumable is not null && _me.consumeBlock is null;
        // The label is chosen even when the answer is no: a consumable during a consume block
        // gives false with the default use text.
        return (IsDraggable(slot) && (isWorn || canUse), Lang.Tr(isWorn ? Terms.UiInventoryUseEquip : Terms.UiInventoryUseDefault));
    }

    public virtual void DoConsume(IInventorySlot slot)
    {
        if (slot.GetItemInfo() is not { } item)
            return;

        if (_me.HasTierMismatch(item))
        {
            _owner.ShowNotify(Lang.Tr(Terms.NotifyLootHighTier), slot.worldPos);
            return;
        }

        // The first match wins, so an item with both a weapon and a dress part goes to the weapon
        // slot. What cannot be worn falls through to Use.
        switch (item)
        {
            case { weapon: not null }:
                if (TryWear(slot, EquipmentSlot.Weapon))
                    PlayWearSound(item);
                break;
            // The number of the dress part serves directly as the index of the equipment slot.
            case { dress: { } dress }:
                if (TryWear(slot, (int)dress.part))
                    PlayWearSound(item);
                break;
            case { bag: not null }:
                TryWear(slot, EquipmentSlot.Bag);
                break;
            case { charm: not null }:
                TryWear(slot, EquipmentSlot.Charm);
                break;
            default:
                Use(slot, item);
                break;
        }
    }

    public virtual (TransferMode mode, IInventorySlot? slot, ITarvexInventory? inventory) CanAcceptDoubleClickTransfer(IInventorySlot slot) => default;

    public virtual void DoDoubleClickMove(IInventorySlot slot, ITarvexInventory destination)
    {
        if (!destination.CanAcceptAnyOfStack(_owner.core.refs, slot.stack.itemId))
            return;

        _sound.Play(SoundName.UiDrop);
        _ops.MoveItem(slot, destination, startIndex: 0, count: 0);
    }

    /// <summary>
    /// The search for a free place comes last, after the cheap checks. As FindSlotForSplit gives
    /// null here, a panel has to override it before anything can be split.
    /// </summary>
    public virtual bool CanSplit(IInventorySlot slot) =>
        IsDraggable(slot) && slot.stack.count > 1 && slot.GetItemInfo()?.stackable is not null && FindSlotForSplit() is not null;

    public void DoSplit(IInventorySlot slot)
    {
        // Searches again instead of relying on CanSplit, since the place may have been filled in
        // between.
        if (FindSlotForSplit() is { } half)
            _ops.SplitItem(slot, half);
    }

    public virtual bool CanTransferStack(IInventorySlot source, IInventorySlot destination)
    {
        if (source == destination || !IsDraggable(source) || !IsDraggable(destination))
            return false;
        // An empty source brings nothing, so the destination need not accept it.
        if (!source.isEmpty && !destination.CanAcceptFrom(source).ToBool())
            return false;

        // Dropping 10 pieces on 30 of the same stackable item is a merge and needs no way back.
        // Dropping a helmet on a different one is a swap, so the source must also accept what lies
        // at the destination.
        var isMerge = source.stack.itemId == destination.stack.itemId && source.GetItemInfo()?.stackable is not null;
        return isMerge || destination.isEmpty || source.CanAcceptFrom(destination).ToBool();
    }

    public virtual void DoTransferStack(IInventorySlot source, IInventorySlot destination)
    {
        if (source.GetItemInfo() is not { } item)
            return;

        // An item with neither weapon nor dress part gives null here, which equals no index, so it
        // gets the plain drop sound even on the equipment.
        var isPutOn = destination.inventory == _me.equipment && destination.index == (item.weapon is not null ? EquipmentSlot.Weapon : (int?)item.dress?.part);
        if (isPutOn)
            PlayWearSound(item);
        else
            _sound.Play(SoundName.UiDrop);
        _owner.slotsManager.PutOnto(source, destination);
    }

    /// <summary>Where the half of a stack goes. Without such a place, the panel splits nothing.</summary>
    protected virtual ITarvexInventorySlot? FindSlotForSplit() => null;

    /// <summary>
    /// Asks the slot's own panel, not this one: the player's slots may be locked by an open bench.
    /// </summary>
    private static bool IsDraggable(IInventorySlot slot) => slot.panel.IsSlotDraggable(slot);

    /// <summary>False when it stays where it is, for example a bag too small for all that is carried.</summary>
    private bool TryWear(IInventorySlot slot, int index)
    {
        // An index outside the equipment slots gives null and counts as a failure, not an
        // exception.
        if (_owner.equipPanel.slotPresenters.ElementAtOrDefault(index) is not { } place || !_owner.slotsManager.CanExchange(slot, place))
            return false;

        _owner.slotsManager.PutOnto(slot, place);

        // Otherwise what comes back in exchange would be selected, and a second press would put it on again.
        _owner.slotsManager.SelectSlot(null);
        return true;
    }

    /// <summary>
    /// Without a weapon the comparison is null == false, which is false. So clothes, like melee
    /// weapons and fists, get the armor sound, and other weapons get the weapon sound.
    /// </summary>
    private void PlayWearSound(ITarvexItemInfoEntity item) =>
        _sound.Play(item.weapon?.style.IsMeleeOrFist() == false ? SoundName.EquipWeapon : SoundName.EquipArmor);

    private void Use(IInventorySlot slot, ITarvexItemInfoEntity item)
    {
        var agent = _owner.core.world.GetCurrentFieldSpace()?[_me.location?.agentId ?? 0];
        var result = _me.CanConsume(slot, agent);
        if (result == UserExtensions.CanConsumeResult.Ok)
        {
            // The message and the sound come before the request, while the slot still holds the
            // item.
            TellWhatWasRead(slot, item);
            _sound.PlayConsumeSound(item.consumable?.type ?? default);
            _ops.ConsumeItem(slot);
        }
        else if (result.GetTerm() is { } term)
        {
            _owner.ShowNotify(Lang.Tr(term), slot.worldPos);
        }
    }

    private void TellWhatWasRead(IInventorySlot slot, ITarvexItemInfoEntity item)
    {
        // Silent unless the item carries a perk and the reference data knows it.
        if (item.perk is { } book && _owner.core.refs.perkInfo[book.perkId] is { } perk)
            _owner.ShowNotify(Lang.Tr(Terms.NotifyPerkBookConsume, [perk.GetName(), book.points]), slot.worldPos, NotificationType.NotifyGood);
    }
}
