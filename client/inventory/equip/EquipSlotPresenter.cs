using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A place on the body. It lights up while the player holds something to wear there.</summary>
public sealed class EquipSlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot) : SlotPresenter(owner, panel, slot)
{
    private static readonly string[] Icons =
    [
        Const.Sprites.EquipWeapon, Const.Sprites.EquipSlot, Const.Sprites.EquipSlot, Const.Sprites.EquipGrenade, Const.Sprites.EquipBody,
        Const.Sprites.EquipLegs, Const.Sprites.EquipBoots, Const.Sprites.EquipHead, Const.Sprites.EquipBackpack, Const.Sprites.EquipCharm,
    ];

    public override string backIcon => index < Icons.Length ? Icons[index] : "";

    protected override bool isOffered => true;
}
