using System.Numerics;
using System.Runtime.InteropServices;
using Vessel.Maths;

namespace Vessel.Models;

/// <summary>28 bytes, read by the graphics card as they lie here. Equal vertices compare equal, so a mesh can join them.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex
{
    public const int NormalOffset = 12;
    public const int HullOffset = 16;
    public const int ColorOffset = 20;
    public const int SlotOffset = 27;

    public Vector3 position;
    public PackedNormal normal;

    /// <summary>Smooth across hard edges, so that the outline drawn along it has no gaps.</summary>
    public PackedNormal hull;

    /// <summary>Alpha is the share of light that the surface gives off itself.</summary>
    public Rgba color;
    public BoneBlend bones;
    public DyeSlot slot;
}

/// <summary>A direction in three signed bytes.</summary>
public readonly record struct PackedNormal(sbyte x, sbyte y, sbyte z, sbyte unused = 0)
{
    public Vector3 direction => new(x, y, z);

    public static PackedNormal From(Vector3 direction)
    {
        var scaled = Vector3.Normalize(direction) * 127;
        return new PackedNormal((sbyte)scaled.X, (sbyte)scaled.Y, (sbyte)scaled.Z);
    }
}

/// <summary>The two bones that move a vertex; <paramref name="share"/> of 255 belongs to the second.</summary>
public readonly record struct BoneBlend(byte first, byte second = 0, byte share = 0);
