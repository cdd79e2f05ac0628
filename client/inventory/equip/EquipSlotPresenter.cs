/*
 * Chooses the background picture of a worn slot by its index and reports the slot as offered in
 * every case; the rest of the behaviour comes from SlotPresenter. The two quick slots share a
 * picture, and an index without a case gets an empty name, where the switch would otherwise throw.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A place on the body. It lights up while the player holds something to wear there.</summary>
public sealed class EquipSlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot) : SlotPresenter(owner, panel, slot)
{
    public override string backIcon => index switch
    {
        EquipmentSlot.Weapon => Const.Sprites.EquipWeapon,
        EquipmentSlot.Quick or EquipmentSlot.Quick2 => Const.Sprites.EquipSlot,
        EquipmentSlot.Grenade => Const.Sprites.EquipGrenade,
        EquipmentSlot.Jacket => Const.Sprites.EquipBody,
        EquipmentSlot.Pants => Const.Sprites.EquipLegs,
        EquipmentSlot.Boots => Const.Sprites.EquipBoots,
        EquipmentSlot.Hat => Const.Sprites.EquipHead,
        EquipmentSlot.Bag => Const.Sprites.EquipBackpack,
        EquipmentSlot.Charm => Const.Sprites.EquipCharm,
        _ => "",
    };

    protected override bool isOffered => true;
}
