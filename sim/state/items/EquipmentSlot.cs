/*
 * Gives each cell of an outfit its index, taking those for clothes from DressPart so that the
 * part's own value is the index.
 */
namespace Tarvex.Core;

/// <summary>Which cell of an outfit holds what.</summary>
public static class EquipmentSlot
{
    public const int Weapon = 0;
    public const int Quick = 1;
    public const int Quick2 = 2;
    public const int Grenade = 3;
    public const int Jacket = (int)DressPart.Jacket;
    public const int Pants = (int)DressPart.Pants;
    public const int Boots = (int)DressPart.Boots;
    public const int Hat = (int)DressPart.Hat;
    public const int Bag = 8;
    public const int Charm = 9;

    /// <summary>
    /// One more than the last index, Charm's 9.
    /// </summary>
    public const int Count = 10;
}
