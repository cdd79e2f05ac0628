using System.Numerics;
using System.Runtime.InteropServices;
using Vessel.Maths;

namespace Vessel.Ui;

/// <summary>24 bytes, read by the graphics card as they lie here.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector2 position;
    public Vector2 uv;
    public Rgba color;

    /// <summary>Which atlas to read: 0 the sprites, 255 the glyphs.</summary>
    public byte source;

    /// <summary>How much thicker than drawn a glyph appears; 128 leaves it as it is.</summary>
    public byte weight;
    private readonly ushort _unused;

    internal static UiVertex Lerp(in UiVertex first, in UiVertex second, float amount) => first with
    {
        position = Vector2.Lerp(first.position, second.position, amount),
        uv = Vector2.Lerp(first.uv, second.uv, amount),
        color = Rgba.Lerp(first.color, second.color, amount),
    };
}
