using System.Numerics;
using Vessel.Maths;

namespace Game.Art;

/// <summary>What a district is painted with. Ground and path are meant as they look in the finished picture.</summary>
public sealed record District(uint ground, uint path, uint accent);

/// <summary>All colours that more than one model uses.</summary>
public static class Palette
{
    public static readonly District D1 = new(0xA5BA5D, 0xD0AB6E, 0xE46A4A);
    public static readonly District D2 = new(0x8FA08A, 0xB9755A, 0x2FA7A0);
    public static readonly District D3 = new(0x7E8894, 0xB8B2A8, 0xF08A3C);
    public static readonly District Jungle = new(0x3F7F4F, 0x8C6B48, 0xC77BE0);
    public static readonly District Town = new(0xC9B79C, 0xE3CFAE, 0x4C7FB8);

    public const uint Wood = 0xB07C48;
    public const uint DarkWood = 0x74502F;
    public const uint Iron = 0x8A9299;
    public const uint DarkSteel = 0x3F4852;
    public const uint Brass = 0xD2A243;
    public const uint Copper = 0xA9653F;
    public const uint Thread = 0xF2852E;
    public const uint Stone = 0x9A9A94;
    public const uint Linen = 0xDDD5C2;
    public const uint Tape = 0xC9C2A8;
    public const uint Felt = 0x8B7E72;
    public const uint Ink = 0x241E26;

    /// <summary>Laundry, stalls and dyes: one set, so that every place mixes the same colours.</summary>
    public static ReadOnlySpan<uint> Dyes => [0xD9573F, 0xE5A93A, 0x3F8FA8, 0xE0D6C2, 0x7F6BB0, 0x6E9E58, 0xD77F8E];

    // The sun makes flat ground about a third brighter than its paint.
    public static Vector3 SeenAs(uint rgb) => Rgba.Hex(rgb).rgb * new Vector3(0.73f, 0.76f, 0.80f);
}
