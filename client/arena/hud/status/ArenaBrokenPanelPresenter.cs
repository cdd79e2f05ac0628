/*
 * Sorts the weapon and four pieces of clothing into whole, nearly worn out and broken. A change of
 * the player's equipment marks the presenter as dirty, and Validate then works out all five states
 * anew through GetStatus. The panel is visible as soon as one of them is not Ok.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public enum BrokenStatus
{
    /// <summary>
    /// Has to stay 0: isPanelVisible compares with default, which stands for five times Ok.
    /// </summary>
    Ok = 0,
    Bad = 1,
    Broken = 2,
}

/// <summary>Warns of weapons and clothes that are about to fall apart.</summary>
public sealed class ArenaBrokenPanelPresenter(ITarvexWorld world, ITickChangingObserver observer, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    private const uint BadPercent = 15;

    public BrokenStatus isWeaponStatus { get; private set; }
    public BrokenStatus isHatStatus { get; private set; }
    public BrokenStatus isBodyStatus { get; private set; }
    public BrokenStatus isLegsStatus { get; private set; }
    public BrokenStatus isBootsStatus { get; private set; }

    public bool isPanelVisible => (isWeaponStatus, isHatStatus, isBodyStatus, isLegsStatus, isBootsStatus) != default;

    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(world.me.equipment, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        isWeaponStatus = GetStatus(EquipmentSlot.Weapon);
        isHatStatus = GetStatus(EquipmentSlot.Hat);
        isBodyStatus = GetStatus(EquipmentSlot.Jacket);
        isLegsStatus = GetStatus(EquipmentSlot.Pants);
        isBootsStatus = GetStatus(EquipmentSlot.Boots);
    }

    private BrokenStatus GetStatus(int index)
    {
        // An empty slot, a missing one and missing equipment give no warning.
        if (world.me.equipment?.slots.ElementAtOrDefault(index) is not { isEmpty: false } slot)
            return BrokenStatus.Ok;

        // Asked before the percentage, which would otherwise report 0 as merely Bad.
        if (slot.stack.durability == 0)
            return BrokenStatus.Broken;

        // Without a known full durability 1 is used, so whatever is not yet at 0 counts as Ok.
        var full = slot.GetItemInfo()?.durable?.durability ?? 1;
        // Multiplying avoids the rounding of a division. With a full durability of 200 the limit
        // is 3000: 30 left is Bad, 31 is Ok.
        return slot.stack.durability * 100u <= BadPercent * full ? BrokenStatus.Bad : BrokenStatus.Ok;
    }
}
