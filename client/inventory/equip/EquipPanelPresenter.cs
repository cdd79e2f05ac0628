/*
 * Presents the player's worn items, quick slots, doll, health and numbers. Two kinds of slot share
 * one list and are told apart by IsQuick: quick slots are used in place, the others are emptied
 * into the bag. Whenever the player entity changes, the panel is marked dirty and Validate works
 * out level, badge and stats anew. Double clicks in other panels ask this one for the best slot to
 * put an item in.
 */
using System.Globalization;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What the player wears and holds, and what comes of it.</summary>
public sealed class EquipPanelPresenter : OwnSlotsPanelPresenter
{
    private const int WholePercent = 100;

    public EquipPanelPresenter(PlayerPopupPresenter owner) : base(owner)
    {
        slotPresenters = [.. (_me.equipment?.slots ?? []).Select(slot => new EquipSlotPresenter(owner, this, slot))];
        doll = new PlayerDollPresenter(_me, owner.flow.clientObserver, owner.flow.rps);
        healthPanel = new UserHealthPanelPresenter(_me, owner.flow);
    }

    public override string title => Lang.Tr(Terms.UiEquip);

    /// <summary>By the index of their slots.</summary>
    public IReadOnlyList<EquipSlotPresenter> slotPresenters { get; }

    public PlayerDollPresenter doll { get; }
    public UserHealthPanelPresenter healthPanel { get; }
    public string nameLabel { get; private set; } = "";
    public string lvlLabel { get; private set; } = "";

    /// <summary>How often the player has won a place on a leaderboard; empty for never.</summary>
    public string lbBadgeLabel { get; private set; } = "";

    public IReadOnlyList<(string name, string value)> stats { get; private set; } = [];

    private IEnumerable<EquipSlotPresenter> quickSlots => slotPresenters.Where(cell => cell.IsQuick());

    /// <summary>
    /// Tried in order: an empty slot offers nothing, a consumable can be used wherever it lies, and
    /// a weapon in a quick slot can be taken in hand. Whatever is left can be taken off, provided
    /// that the bag has an empty slot.
    /// </summary>
    public override (bool isAllowed, string label) CanConsumeFromSelf(IInventorySlot slot)
    {
        if (slot.GetItemInfo() is not { } item)
            return (false, "");
        if (item.consumable is not null)
            return (true, Lang.Tr(Terms.UiInventoryUseDefault));
        return item.weapon is not null && slot.IsQuick()
            ? (true, Lang.Tr(Terms.UiInventoryUseEquip))
            : (_me.inventory?.FindEmptySlot() is not null, Lang.Tr(Terms.UiInventoryUseUnequip));
    }

    public override void DoConsume(IInventorySlot slot)
    {
        if (slot.IsQuick())
        {
            base.DoConsume(slot);
            return;
        }

        // A full bag ends it without a word; CanConsumeFromSelf has already shown the action as
        // not allowed.
        if (_owner.inventoryPanel.slotPresenters.FirstOrDefault(cell => cell.isEmpty) is not { } free)
            return;

        // ItemInBag is the one refusal explained here. With other results the move goes on to
        // PutOnto.
        if (free.CanAcceptFrom(slot) is CanAcceptStackResult.ItemInBag and var refusal)
        {
            _owner.ShowNotify(refusal.GetLang(), slot.worldPos);
            return;
        }

        _owner.slotsManager.PutOnto(slot, free);
        _sound.Play(SoundName.UiDrop);
    }

    public override (TransferMode mode, IInventorySlot? slot, ITarvexInventory? inventory) CanAcceptDoubleClickTransfer(IInventorySlot slot)
    {
        var limit = slot.GetItemInfo()?.stackable?.limit ?? 0;
        // The best place comes first: a fitting worn slot, then a quick slot with the same item
        // and room left, then an empty quick slot, then an occupied one that accepts the item.
        // With a limit of 20 and quick slots holding 20 and 5 of it, the one with 5 is chosen.
        // Items that don't stack have limit 0, so the second step finds nothing for them.
        var place = slotPresenters.FirstOrDefault(cell => !cell.IsQuick() && Accepts(cell))
            ?? quickSlots.FirstOrDefault(cell => cell.stack.itemId == slot.stack.itemId && cell.stack.count < limit)
            ?? quickSlots.FirstOrDefault(cell => cell.isEmpty && Accepts(cell))
            ?? quickSlots.FirstOrDefault(Accepts);
        return place is null ? default : (TransferMode.Direct, place, null);

        bool Accepts(EquipSlotPresenter cell) => cell.CanAcceptFrom(slot) == CanAcceptStackResult.Ok;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Read once on attaching, unlike the level and the stats, which Validate renews.
        nameLabel = _me.name?.nick ?? "";
        With(_owner.flow.clientObserver).Bind(_me, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        lvlLabel = Lang.Tr(Terms.UiLevelWithParam, _me.growth?.level ?? 0);
        // The check for more than 0 comes before the cast, so a negative count can't turn into a
        // huge unsigned one.
        lbBadgeLabel = _me.leaderboardBadge is { count: > 0 } badge ? ((uint)badge.count).ToPooledString() : "";

        var weapon = _me.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).weaponComp;
        // Missing components count as 0, so the list keeps its five rows and their order. Attack
        // speed is the weapon's duration in seconds, hence a lower number is faster; the cast to
        // float before the division keeps the fraction.
        stats =
        [
            (Lang.Tr(Terms.UiEquipPower), (_me.power?.val ?? 0).ToPooledString()),
            (Lang.Tr(Terms.UiEquipArmor), (_me.stats?.armor ?? 0).ToPooledString()),
            (Lang.Tr(Terms.UiEquipDamage), (weapon?.damage ?? 0).ToPooledString()),
            (Lang.Tr(Terms.UiEquipAttackSpeed), Write((float)(weapon?.duration ?? 0) / TimeExtensions.TicksPerSecond)),
            (Lang.Tr(Terms.UiEquipSpeed), Write(GetSpeed())),
        ];
    }

    /// <summary>
    /// One decimal and a point in every language: 2 becomes "2.0".
    /// </summary>
    private static string Write(float number) => number.ToString("F1", CultureInfo.InvariantCulture);

    private float GetSpeed()
    {
        // The player's base speed comes from the reference data for mobs; a missing entry gives 0.
        var speed = _owner.core.refs.mobInfo[TarvexRefsWorld.PlayerMobId]?.stats?.speed ?? Fixed.Zero;
        // The stat is a percentage on top of 100: 20 gives a raw factor of 120, and 0 leaves raw
        // 100. Without stats the speed shown is 0, not the base speed.
        return _me.stats is { } stats ? (float)(speed * Fixed.FromRaw(stats.speed + WholePercent)) : 0;
    }
}
