using System.Numerics;

namespace Vessel.Models;

/// <summary>A colour that is chosen later, when the mesh is worn: a character's wool, skin or hair.</summary>
public enum DyeSlot : byte { None, First, Second, Third }

/// <summary>What a face is painted with. In a slot, the colour is a share of the one that fills the slot.</summary>
public readonly record struct Dye(Vector3 rgb, DyeSlot slot = DyeSlot.None)
{
    public static implicit operator Dye(Vector3 rgb) => new(rgb);

    public static Dye operator *(Dye dye, float brightness) => dye with { rgb = dye.rgb * brightness };

    public static Dye operator *(Dye dye, Vector3 tint) => dye with { rgb = dye.rgb * tint };
}
