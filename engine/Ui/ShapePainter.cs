using System.Numerics;
using Vessel.Maths;

namespace Vessel.Ui;

/// <summary>Paints small UI images from shapes at start-up: smooth edges, gradients and soft shadows without a drawing library.</summary>
public sealed class ShapePainter(int width, int height)
{
    private readonly Vector4[] _pixels = new Vector4[width * height];

    public int width { get; } = width;
    public int height { get; } = height;

    /// <param name="softness">Width of the edge in pixels; a large one makes a shadow or a glow.</param>
    public ShapePainter Fill(Shape shape, Rgba top, Rgba bottom, float softness = 1)
    {
        for (var i = 0; i < _pixels.Length; i++)
        {
            var (y, x) = Math.DivRem(i, width);
            var cover = Math.Clamp(0.5f - shape(new Vector2(x + 0.5f, y + 0.5f)) / softness, 0, 1);
            if (cover > 0)
                Blend(ref _pixels[i], Rgba.Lerp(top, bottom, (float)y / height), cover * cover * (3 - 2 * cover));
        }

        return this;
    }

    public ShapePainter Fill(Shape shape, Rgba color, float softness = 1) => Fill(shape, color, color, softness);

    /// <summary>A line along the inside of the edge.</summary>
    public ShapePainter Line(Shape shape, float thickness, Rgba color) =>
        Fill(point => MathF.Abs(shape(point) + thickness / 2) - thickness / 2, color);

    public void CopyRow(int row, Span<Rgba> to)
    {
        for (var x = 0; x < width; x++)
        {
            var pixel = _pixels[row * width + x];
            to[x] = Rgba.From(new Vector3(pixel.X, pixel.Y, pixel.Z), pixel.W);
        }
    }

    private static void Blend(ref Vector4 pixel, Rgba color, float cover)
    {
        var alpha = color.a / 255f * cover;
        pixel = pixel * (1 - alpha) + new Vector4(color.rgb * alpha, alpha);
    }
}
