/*
 * Draws as many whole stitches as fit into the width and centres the row.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Ui;

namespace TarvexLib.Kit;

/// <summary>The line that parts things: a row of stitches, as long as its rectangle.</summary>
public sealed class Seam : Graphic
{
    private const float Stitch = 14;
    private const float Step = 24;
    private const float Thickness = 4;

    /// <summary>
    /// Looked up at the first drawing, as the sprite must have been painted by then.
    /// </summary>
    private static readonly Lazy<Sprite> Thread = new(() => UiWorld.FindSprite($"fill{Round.Small}"));

    protected override void Draw(QuadList quads, Vector2 size)
    {
        // The last stitch needs no gap after it, so one gap is added first: a width of 62 gives 72
        // / 24 = 3 stitches, and below 14 there are none.
        var count = (int)((size.X + Step - Stitch) / Step);
        var start = (size.X - count * Step + Step - Stitch) / 2;
        for (var i = 0; i < count; i++)
            quads.Image(Thread.Value, new Rect(start + i * Step, (size.Y - Thickness) / 2, Stitch, Thickness), color);
    }
}
