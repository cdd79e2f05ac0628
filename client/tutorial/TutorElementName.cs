/*
 * Derives the id under which a screen offers an element from the pin, slot or recipe that it
 * stands for, so a guide with the same thing in hand arrives at the same string.
 */
using Tarvex.Core;

namespace Game;

/// <summary>The ids under which screens offer their elements to the tutorial.</summary>
public static partial class TutorElementName
{
    public static string PinButton(ITarvexPinInfoEntity pin) => PinButton(pin.identInfo!.name);
    public static string PinBlockedButton(ITarvexPinInfoEntity pin) => PinBlockedButton(pin.identInfo!.name);

    /// <summary>
    /// Slots of a shop share one id whatever their index. An inventory of any other kind gets an
    /// empty id, which TutorElement does not register.
    /// </summary>
    public static string OfSlot(ITarvexInventorySlot slot) => slot.inventory switch
    {
        ITarvexUserEquipment => EquipCellPut(slot.index),
        ITarvexUserInventory => InventoryCellPut(slot.index),
        ITarvexFieldCollection => CollectionCellPut(slot.index),
        ITarvexFieldInventory => LootCellTooltip(slot.index),
        ITarvexShopInventory => AtmCellPut,
        _ => "",
    };

    public static string CraftCard(ITarvexCraftInfoEntity recipe) => CraftCard(recipe.ident!.name);
    public static string CraftBlockedCard(ITarvexCraftInfoEntity recipe) => CraftBlockedCard(recipe.ident!.name);
}
