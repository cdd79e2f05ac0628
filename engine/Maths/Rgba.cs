/*
 * Converts colours between bytes and floats from 0 to 1; floats become bytes only through ToByte,
 * which clamps and rounds them.
 */
using System.Numerics;

namespace Vessel.Maths;

/// <summary>A colour of four bytes, in the order in which the graphics card reads them.</summary>
public readonly record struct Rgba(byte r, byte g, byte b, byte a = 255)
{
    public static readonly Rgba White = Hex(0xFFFFFF);

    public Vector3 rgb => new Vector3(r, g, b) / 255;
    public Vector4 rgba => new Vector4(r, g, b, a) / 255;

    /// <summary>
    /// The casts keep the lowest eight bits after each shift: 0xFF8000 gives 255, 128, 0.
    /// </summary>
    public static Rgba Hex(uint rgb, float alpha = 1) =>
        new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, ToByte(alpha));

    public static Rgba From(Vector3 rgb, float alpha = 1) => new(ToByte(rgb.X), ToByte(rgb.Y), ToByte(rgb.Z), ToByte(alpha));

    public static Rgba From(Vector4 rgba) => From(new Vector3(rgba.X, rgba.Y, rgba.Z), rgba.W);

    /// <summary>
    /// The alphas are still bytes here, unlike rgb, hence the division by 255.
    /// </summary>
    public static Rgba Lerp(Rgba from, Rgba to, float amount) =>
        From(Vector3.Lerp(from.rgb, to.rgb, amount), float.Lerp(from.a, to.a, amount) / 255);

    /// <summary>
    /// The cast cuts off fractions, so the added half rounds to the nearest: 0.5 becomes 128.
    /// </summary>
    private static byte ToByte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
