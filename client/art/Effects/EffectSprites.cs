/*
 * Paints the particle sprites into a sheet, each under the name by which a ParticleKind asks for
 * it. Paint has to run before anything looks a sprite up; it also lets Marks add the ground marks
 * to the same sheet. Shapes are functions that give the distance to an edge, negative inside, and
 * the painter fills them in white or grey for the effect to tint.
 */
using System.Numerics;
using Vessel.Effects;
using Vessel.Maths;
using Vessel.Ui;

namespace Game.Art.Effects;

/// <summary>The shapes that particles have. All are white and get their colour from the effect.</summary>
public static class EffectSprites
{
    public const string Spark = "fxSpark";
    public const string Fluff = "fxFluff";
    public const string Bubble = "fxBubble";
    public const string Ring = "fxRing";
    public const string Flame = "fxFlame";
    public const string Button = "fxButton";
    public const string Paper = "fxPaper";
    public const string Feather = "fxFeather";

    /// <summary>
    /// The shapes below are written in pixels of a 64 square, so changing this alone would leave
    /// them off the middle.
    /// </summary>
    private const int Size = 64;

    private static readonly Vector2 Middle = new(Size / 2f);

    public static void Paint(SpriteSheet sprites)
    {
        // Larger than the rest and not named here: SoftSpots draws the same sprite by
        // ParticleKind.SoftSpot.
        sprites.Add(ParticleKind.SoftSpot, new ShapePainter(96, 96).Fill(Shapes.Circle(new Vector2(48), 22), Rgba.White, softness: 44));
        Add(Spark, image => image.Fill(Star(4, 30, 6), Rgba.White, softness: 3));
        // Three curls and a shadow below: wool, not smoke.
        Add(Fluff, image => image
            .Fill(Shapes.Joined(Circle(22, 36, 15), Circle(41, 38, 16), Circle(32, 23, 16)), Rgba.Hex(0xFFFFFF),
                Rgba.Hex(0xC9C0B4), softness: 4)
            .Fill(Shapes.Joined(Circle(25, 33, 7), Circle(38, 24, 6)), Rgba.Hex(0xFFFFFF, 0.9f), softness: 7));
        Add(Bubble, image => image.Fill(Circle(32, 32, 28), Rgba.Hex(0xFFFFFF, 0.22f))
            .Line(Circle(32, 32, 29), 3.5f, Rgba.Hex(0xFFFFFF, 0.85f))
            .Fill(Circle(22, 21, 6), Rgba.White, softness: 3));
        // A band from 23 to 27 pixels off the middle: at 25 the formula gives -2, which is inside,
        // at 30 it gives 3, outside.
        Add(Ring, image => image.Fill(point => MathF.Abs(Vector2.Distance(point, Middle) - 25) - 2, Rgba.White, softness: 7));
        // Bends to one side, or it would be a drop.
        Add(Flame, image => image.Fill(Shapes.Joined(Circle(31, 44, 14), Circle(35, 34, 10),
            Shapes.Polygon(new(40, 2), new(46, 30), new(19, 42),
            new(31, 22))), Rgba.White, softness: 9));
        // Holes and rim are dark already, since a tint can darken white but not lighten black.
        Add(Button, image => image.Fill(Circle(32, 32, 27), Rgba.White, Rgba.Hex(0xD5D5D5))
            .Line(Circle(32, 32, 20), 3, Rgba.Hex(0x000000, 0.25f))
            .Fill(Shapes.Joined(Circle(26, 26, 4), Circle(38, 26, 4), Circle(26, 38, 4), Circle(38, 38, 4)), Rgba.Hex(0x000000, 0.7f)));
        Add(Paper, image => image.Fill(Shapes.RoundedBox(Middle, new Vector2(34, 52), 4), Rgba.White, Rgba.Hex(0xD8D8D8)));
        Add(Feather, image => image.Fill(Shapes.Polygon(new(32, 2), new(46, 22), new(44, 46), new(32, 62), new(20, 46), new(18, 22)),
            Rgba.White,
            Rgba.Hex(0xDDE6F2), softness: 4));

        Marks.Paint(sprites);

        // A fresh painter for each sprite, so nothing carries over.
        void Add(string name, Func<ShapePainter, ShapePainter> paint) => sprites.Add(name, paint(new ShapePainter(Size, Size)));
    }

    private static Shape Circle(float x, float y, float radius) => Shapes.Circle(new Vector2(x, y), radius);

    /// <summary>
    /// Goes round in twice as many steps as there are tips, outer and inner radius in turn. Star(4,
    /// 30, 6) starts at the top with (32, 2) and steps by 45 degrees to about (36.2, 27.8).
    /// </summary>
    private static Shape Star(int tips, float radius, float inner) => Shapes.Polygon(
    [
        .. Enumerable.Range(0, tips * 2).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / tips);
            return Middle + new Vector2(sin, -cos) * (i % 2 == 0 ? radius : inner);
        }),
    ]);
}
