/*
 * Holds the state of the loot popup: a presenter for each place in the equipment, the bag and the
 * target, and the one being dragged. The places call back with Drag, Drop and EndDrag, and read
 * dragged when they validate. Moves go out through the core's ops, and refusals are shown as
 * notifications. The observer and a rare tick keep the popup in step with the target.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>The player's things, and beside them what lies in a chest or on somebody who fell.</summary>
public sealed class LootPopupPresenter : TarvexPopupPresenter
{
    /// <summary>
    /// Cells past the end of the inventory find no slot and are shown as locked.
    /// </summary>
    private const int BagCells = 25;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    /// <param name="target">None to see only one's own things.</param>
    public LootPopupPresenter(ITarvexCore core, TarvexAppFlow flow, ITarvexFieldEntity? target) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow, this.target) = (core, flow, target);
        takeAllButton = new TarvexIconAndTextButtonPresenter(flow.rps);
        var me = core.world.me;
        equipment = Collect(me.equipment, me.equipment?.slots.Count ?? 0);
        bag = Collect(me.inventory, BagCells);
        loot = Collect(target?.inventory, target?.inventory?.slots.Count ?? 0);
    }

    public ITarvexFieldEntity? target { get; }
    public IReadOnlyList<LootSlotPresenter> equipment { get; }
    public IReadOnlyList<LootSlotPresenter> bag { get; }
    public IReadOnlyList<LootSlotPresenter> loot { get; }
    public TarvexIconAndTextButtonPresenter takeAllButton { get; }
    public string nameLabel { get; private set; } = "";

    /// <summary>What the player holds between two slots.</summary>
    public LootSlotPresenter? dragged { get; private set; }

    private ITarvexFieldEntity? _agent => _core.world.GetCurrentFieldSpace()?[_core.world.me.location?.agentId ?? 0];

    public bool CanEdit(ITarvexInventorySlot slot) => DragUtils.IsEditable(slot, _agent);

    public void Drag(LootSlotPresenter slot)
    {
        _sound.Play(SoundName.UiDrag);
        SetDragged(slot);
    }

    public void EndDrag() => SetDragged(null);

    public void Drop(LootSlotPresenter on)
    {
        // Nothing happens when nothing is held, when either place has no slot, or when an item is
        // dropped where it came from. dragged is left as it is; only EndDrag clears it.
        if (dragged?.slot is not { } from || on.slot is not { } to || from == to)
            return;

        // The pattern names the answer and matches only a refusal, so the reason is at hand for
        // the text.
        if (to.CanAcceptFrom(from) is var result and not CanAcceptStackResult.Ok)
        {
            Refuse(result.GetLang(), on.GetNotifyPos());
            return;
        }

        // Outside the equipment it is a plain drop; inside, an item without a weapon sounds like
        // armour.
        _sound.Play(to.inventory is not ITarvexUserEquipment ? SoundName.UiDrop
            : from.GetItemInfo()?.weapon is null ? SoundName.EquipArmor : SoundName.EquipWeapon);
        _core.ops.DragItem(from, to);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        takeAllButton.SetText(Lang.Tr(Terms.UiLootTakeAll));
        Bind(takeAllButton.onClick, () => TakeAll().Forget());
        Bind(_flow.rareTick.tickSignal, HideIfGone);
        if (target?.inventory is not { } inventory)
            return;

        With(_flow.clientObserver).Bind(inventory, SetDirty);
        // Paired with ResetActivity in OnDetached; both are for chests only, not for the fallen.
        if (target.chest is not null)
            _core.ops.Manage();
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        if (target?.chest is not null)
            _core.ops.ResetActivity();
    }

    protected override void PlayOpenSound() => _sound.Play(target is null ? SoundName.SackOpen : SoundName.ChestOpen);

    protected override void Validate()
    {
        base.Validate();
        // A chest of another kind, and a target that is none of these, both end up with the plain
        // chest name.
        nameLabel = target switch
        {
            null => "",
            { mobCorpse: { } corpse } => _core.refs.mobInfo[corpse.id].GetNick(),
            { playerCorpse: { } corpse } => Lang.Tr(corpse.nick),
            { chest: { } chest } => Lang.Tr(_core.refs.chestInfo[chest.id]?.kind?.val switch
            {
                ChestKind.DumpsterBig => Terms.UiLootDumpsterBig,
                ChestKind.DumpsterSmall => Terms.UiLootDumpsterSmall,
                _ => Terms.UiLootChest,
            }),
            _ => Lang.Tr(Terms.UiLootChest),
        };
        // Without a target or an inventory the left side is null, which is not equal to false, so
        // the button stays off.
        takeAllButton.SetEnabled(target?.inventory?.IsEmpty() == false);
    }

    private async Task TakeAll()
    {
        if (target is not { inventory: { } inventory })
            return;

        PlayClickSound();
        // False means a refusal, told as a full inventory. After a success the popup closes only
        // if nothing is left; otherwise it stays open with the rest.
        if (!await takeAllButton.Run(() => _core.ops.TakeAll(target.id, 0, (uint)inventory.slots.Count)))
            Refuse(Lang.Tr(Terms.NotifyFullInventory), this.GetNotifyPos());
        else if (inventory.IsEmpty())
            Hide();
    }

    /// <summary>
    /// Also closes when the target gets locked. Without a target there is nothing to lose, and the
    /// popup stays.
    /// </summary>
    private void HideIfGone()
    {
        // A destroyed entity has no number any more.
        if (target is not null and ({ id: 0 } or { locked: not null }))
            Hide();
    }

    private void SetDragged(LootSlotPresenter? slot)
    {
        dragged = slot;
        foreach (var place in (IEnumerable<LootSlotPresenter>)[.. equipment, .. bag, .. loot])
            place.SetDirty();
        // The popup is marked as well as the places, since its own view draws the held item.
        SetDirty();
    }

    private void Refuse(string text, System.Numerics.Vector3 place) =>
        _flow.notificationManager.Show(NotificationType.NotifyError, new NotifyInfo(text, place));

    /// <summary>
    /// The count decides, not the inventory: a null inventory with 25 cells still gives 25
    /// presenters, none of which has a slot.
    /// </summary>
    private LootSlotPresenter[] Collect(ITarvexInventory? inventory, int count) =>
        [.. Enumerable.Range(0, count).Select(index => new LootSlotPresenter(this, inventory, index, _flow.clientObserver, _flow.rps))];
}
