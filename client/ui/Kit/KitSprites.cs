/*
 * Fills a sprite sheet with the shapes that the kit later finds by name and tints. Paint is the
 * way in: it draws each image with a ShapePainter, from shapes that are functions of a point and
 * give a distance, negative inside. It ends by letting SignShapes add the signs to the same sheet.
 * The names made here must match those that are passed to UiWorld.FindSprite, such as "fill8" or
 * "shadow".
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Ui;

namespace TarvexLib.Kit;

/// <summary>Paints the few white shapes that all parts are tinted from.</summary>
public static class KitSprites
{
    /// <summary>How far a shadow reaches beyond its panel.</summary>
    public const float ShadowReach = 32;

    public const int RingSteps = 24;

    /// <summary>The height of the darker edge below a button.</summary>
    public const float ButtonEdge = 6;

    private const float LineWidth = 3;
    private const int RingSize = 80;

    public static void Paint(SpriteSheet sprites)
    {
        foreach (var round in (ReadOnlySpan<int>)[Round.Small, Round.Slot, Round.Card, Round.Panel])
        {
            // The last argument covers the rounded corner and one pixel more. For Round.Small that
            // is 9 on each side of a 24 pixel image, which leaves 6 straight pixels between the
            // corners.
            sprites.Add($"fill{round}", Box(round, (image, shape) => image.Fill(shape, Rgba.White)), round + 1);
            sprites.Add($"line{round}", Box(round, (image, shape) => image.Line(shape, LineWidth, Rgba.White)), round + 1);
            // Negating the distance swaps inside and outside, so only the tips beyond the rounding
            // are painted.
            sprites.Add($"corners{round}", Box(round, (image, shape) => image.Fill(point => -shape(point), Rgba.White)), round + 1);
        }

        sprites.Add("button", Button(), Round.Card + ButtonEdge + 1);
        sprites.Add("circle", new ShapePainter(128, 128).Fill(Shapes.Circle(new Vector2(64), 63.5f), Rgba.White));
        sprites.Add("shadow", Shadow(), ShadowReach + Round.Panel);
        // Counts from 1, so there is no "ring0"; step 6 of 24 is a quarter and step 24 the closed
        // ring. The cast keeps the division from rounding the shares down to 0.
        for (var step = 1; step <= RingSteps; step++)
            sprites.Add($"ring{step}", new ShapePainter(RingSize, RingSize).Fill(Arc((float)step / RingSteps), Rgba.White));
        SignShapes.Paint(sprites);
    }

    private static ShapePainter Box(int round, Action<ShapePainter, Shape> paint)
    {
        var size = 2 * round + 8;
        var image = new ShapePainter(size, size);
        paint(image, Shapes.RoundedBox(new Vector2(size / 2f), new Vector2(size), round));
        return image;
    }

    private static ShapePainter Button()
    {
        const int size = 2 * (Round.Card + (int)ButtonEdge) + 8;
        // The image is 60 square and the face 60 x 54 from the top, so 6 rows of the grey box stay
        // visible below it.
        var face = Shapes.RoundedBox(new Vector2(size / 2f, (size - ButtonEdge) / 2), new Vector2(size, size - ButtonEdge), Round.Card);
        return new ShapePainter(size, size)
            .Fill(Shapes.RoundedBox(new Vector2(size / 2f), new Vector2(size), Round.Card), Rgba.Hex(0x8C8C8C))
            .Fill(face, Rgba.White);
    }

    private static ShapePainter Shadow()
    {
        const float reach = ShadowReach;
        const int size = 2 * ((int)reach + Round.Panel) + 8;
        // The box is 72 wide in an image of 136, which leaves ShadowReach on each side for the
        // soft edge. PanelParts.Panel extends the picture by the same reach, so the box lines up
        // with the panel.
        var shape = Shapes.RoundedBox(new Vector2(size / 2f), new Vector2(size - 2 * reach), Round.Panel);
        return new ShapePainter(size, size).Fill(shape, Rgba.White, softness: 2 * reach);
    }

    /// <summary>A part of a ring, clockwise from the top, with round ends.</summary>
    private static Shape Arc(float share)
    {
        const float thickness = 9;
        // Gives 35, so the outer edge lies at 39.5 of the 40 pixels from the centre to the side.
        const float radius = (RingSize - thickness - 1) / 2;
        var center = new Vector2(RingSize / 2f);
        Vector2 At(float part) => center + radius * new Vector2(MathF.Sin(part * MathF.Tau), -MathF.Cos(part * MathF.Tau));

        return point =>
        {
            var offset = point - center;
            // Turns the angle into a share of a turn from the top: a point on the left gives
            // -0.25, which becomes 0.75.
            var part = (MathF.Atan2(offset.X, -offset.Y) / MathF.Tau + 1) % 1;
            // Beyond the arc the nearer end point counts, which makes the ends round. At a share
            // of 1 the first case always holds and the ring closes.
            var distance = part <= share
                ? MathF.Abs(offset.Length() - radius)
                : MathF.Min(Vector2.Distance(point, At(0)), Vector2.Distance(point, At(share)));
            return distance - thickness / 2;
        };
    }
}
