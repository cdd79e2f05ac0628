/*
 * Presents a container's slots, or one page of them, with the buttons to take and put everything.
 * The constructor turns the given range into a first index and a count, and builds the slot
 * presenters and labels once. Sorting, moving, taking and putting pass those two numbers along, so
 * they stay within the page. While attached, changes in either inventory lead to Validate, which
 * decides what the buttons allow, and a slow tick closes the popup when the target is gone or its
 * chest gets locked.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Where the messages of a loot panel appear.</summary>
public enum LootPanelNotifyType
{
    PutAll = 0,
    TakeAll = 1,
}

/// <summary>What lies in a chest, on somebody who fell, or in a store; or a part of it.</summary>
public abstract class BaseLootPanelPresenter : SlotsPanelPresenterBase
{
    private readonly ITarvexFieldEntity _target;
    /// <summary>
    /// Counted within the whole inventory of the target, not within the page.
    /// </summary>
    private readonly uint _beginSlotsIdx;
    private readonly uint _count;

    /// <summary>
    /// The start of the page must count from the front, since its plain value is used; the end may
    /// count from the back, as it does in a full range.
    /// </summary>
    protected BaseLootPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity target, Range page) : base(owner)
    {
        _target = target;
        var slots = target.inventory?.slots ?? [];
        // Cuts the page to the slots that exist. For the page 25..50, an inventory of 40 slots
        // gives the end 40 and a count of 15. With only 20 slots the difference is -5, which
        // becomes 0 before the cast to uint, and the page is empty.
        var end = Math.Min(page.End.GetOffset(slots.Count), slots.Count);
        (_beginSlotsIdx, _count) = ((uint)page.Start.Value, (uint)Math.Max(0, end - page.Start.Value));
        slotPresenters = [.. slots.Skip((int)_beginSlotsIdx).Take((int)_count).Select(slot => new SlotPresenter(owner, this, slot))];

        (takeAllBtn, putAllBtn) = (new TarvexIconAndTextButtonPresenter(owner.flow.rps), new TarvexTextButtonPresenter(owner.flow.rps));
        var storage = target.GetBuildingInfo();
        title = storage?.GetName() ?? Lang.Tr(Terms.UiLoot);
        // The first match wins. A mob's corpse whose id has no entry in mobInfo falls through to
        // the names of stores and chests. The last case reads chestKind, which needs _target to be
        // set already.
        nameLabel = target switch
        {
            // First: players are marked as mobs as well.
            { playerCorpse: { } corpse } => Lang.Tr(corpse.nick),
            { mobCorpse: { } corpse } when owner.core.refs.mobInfo[corpse.id] is { } mob => mob.GetNick(),
            _ when storage?.storage is { } store => store.slotAcceptedKind.GetLang(),
            _ => (chestKind ?? ChestKind.Chest).GetLang(),
        };
        hintLabel = storage?.GetHint() ?? "";
        lootIcon = storage?.storage?.slotAcceptedKind switch
        {
            InventorySlotAcceptedKind.Dress => Const.Sprites.EquipBody,
            InventorySlotAcceptedKind.Weapon => Const.Sprites.EquipWeapon,
            _ => Const.Sprites.UiLootChest,
        };
    }

    /// <summary>The name of the player's own storage. Everything else is called finds.</summary>
    public override string title { get; }

    public ITarvexFieldEntity target => _target;

    public IReadOnlyList<SlotPresenter> slotPresenters { get; }
    public TarvexIconAndTextButtonPresenter takeAllBtn { get; }
    public TarvexTextButtonPresenter putAllBtn { get; }
    public string nameLabel { get; }

    /// <summary>What the store is for; empty for all others.</summary>
    public string hintLabel { get; }

    public string lootIcon { get; }

    /// <summary>Of the last sorting. The next one turns it round.</summary>
    public InventoryStacksOrderFilter filterOrder { get; private set; }

    /// <summary>Only what stands for good is worth sorting.</summary>
    public bool needShowSortButton => _target.building is not null;

    /// <summary>Chests and bags open with a sound of their own.</summary>
    public string openSound => chestKind == ChestKind.Bag ? SoundName.SackOpen : SoundName.ChestOpen;

    private ChestKind? chestKind => _owner.core.refs.chestInfo[_target.chest?.id ?? 0]?.kind?.val;
    private IEnumerable<ITarvexInventorySlot> page => slotPresenters.Select(cell => cell.slot);

    public Task<bool> SortItems()
    {
        // Anything but Descending turns into Descending, and the turn is made before the request
        // is sent.
        filterOrder = filterOrder == InventoryStacksOrderFilter.Descending ? InventoryStacksOrderFilter.Ascending : InventoryStacksOrderFilter.Descending;
        // The last index is included: a page that starts at 25 with 15 slots sorts 25 to 39.
        return _ops.SortInventoryItems(_target.id, filterOrder, _beginSlotsIdx, _beginSlotsIdx + _count - 1);
    }

    public override (TransferMode mode, IInventorySlot? slot, ITarvexInventory? inventory) CanAcceptDoubleClickTransfer(IInventorySlot slot)
    {
        // A thing that does not stack gets the limit 0, so only an empty cell counts as room for
        // it. With a limit of 20, a cell with 15 of the same item has room, even if the whole
        // stack will not fit.
        var limit = slot.GetItemInfo()?.stackable?.limit ?? 0;
        var hasRoom = slotPresenters.Any(cell => cell.isEmpty || cell.stack.itemId == slot.stack.itemId && cell.stack.count < limit);
        return hasRoom ? (TransferMode.Distribute, null, _target.inventory) : default;
    }

    /// <summary>
    /// The destination is the whole inventory, so the index and the count are what keep the item on
    /// this page.
    /// </summary>
    public override void DoDoubleClickMove(IInventorySlot slot, ITarvexInventory destination)
    {
        _ops.MoveItem(slot, destination, _beginSlotsIdx, _count);
        _sound.Play(SoundName.UiDrop);
    }

    protected override ITarvexInventorySlot? FindSlotForSplit() => page.FirstOrDefault(slot => slot.isEmpty);

    protected override void OnAttached()
    {
        base.OnAttached();
        takeAllBtn.SetText(Lang.Tr(Terms.UiLootTakeAll));
        putAllBtn.SetText(Lang.Tr(Terms.UiLootPutAll));
        Bind(takeAllBtn, TryTakeAll);
        Bind(putAllBtn.onClick, PutAll);
        Bind(takeAllBtn.onIsBusyChangedSignal, SetDirty);
        // Asked on a tick, because the observer below is bound to the inventories and not to the
        // target or its lock.
        Bind(_owner.flow.rareTick.tickSignal, HideIfGone);
        With(_owner.flow.clientObserver).Bind(_me.inventory, SetDirty).Bind(_target.inventory, SetDirty);
        // Has its counterpart in OnDetached under the same condition; change the two together.
        if (_target.chest is not null)
            _ops.Manage();
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        if (_target.chest is not null)
            _ops.ResetActivity();
    }

    protected override void Validate()
    {
        base.Validate();
        var refs = _owner.core.refs;
        putAllBtn.SetVisible(_target.IsAvailableForPutAll());
        // Looks at the target's whole inventory, while PutAll looks at this page only. With a full
        // page and room elsewhere, the button is enabled and the click ends in the notice.
        putAllBtn.SetEnabled(_me.inventory is { } mine && !mine.IsEmpty() && _target.inventory?.CanAcceptAnyOfStack(refs, mine) == true);
        takeAllBtn.SetEnabled(page.Any(slot => !slot.isEmpty));
    }

    private async Task TryTakeAll()
    {
        _sound.Play(SoundName.UiClick);
        // Room for any one of the things is enough to go on; the notice is for when nothing fits.
        if (!_me.GetSlots().CanAcceptAny(_owner.core.refs, [.. page]))
        {
            ShowNotify(Terms.NotifyFullInventory, LootPanelNotifyType.TakeAll);
            return;
        }

        await _ops.TakeAll(_target.id, _beginSlotsIdx, _count);
        // Read after the wait, so it sees what is left by then. Only an emptied chest closes the
        // popup; a store stays open for putting things in.
        if (_target is { chest: not null, inventory: { } rest } && rest.IsEmpty())
            _owner.Hide();
    }

    private void PutAll()
    {
        _sound.Play(SoundName.UiClick);
        if (page.ToArray().CanAcceptAny(_owner.core.refs, _me.GetSlots()))
            _ops.PutAll(_target.id, _beginSlotsIdx, _count);
        else
            ShowNotify(Terms.NotifyFullChest, LootPanelNotifyType.PutAll);
    }

    private void HideIfGone()
    {
        // A destroyed entity has no number any more.
        if (_target is { id: 0 } or { chest: not null, locked: not null })
            _owner.Hide();
    }

    private void ShowNotify(string term, LootPanelNotifyType type) => _owner.ShowNotify(Lang.Tr(term), this.GetNotifyPos(type));
}
