/*
 * Paints layered pictures onto a caller's ShapePainter, bottom layer first, and hands the painter
 * back for chaining. Apart from labels, shapes are laid out on a square of Field units and scaled
 * by image width alone, so those images should be square. Clan badges take their sign and colours
 * from a fixed table by index.
 */
using System.Numerics;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Ui;
using static TarvexLib.Kit.Strokes;

namespace Game.Art.Sprites;

/// <summary>Painted pictures with more than one colour: patches of clans, labels, marks on maps.</summary>
internal static class Emblems
{
    private const float Field = 48;

    /// <summary>
    /// A row's position is the clan's number and, modulo 3, its patch outline, so inserting or
    /// reordering rows changes existing badges.
    /// </summary>
    private static readonly (Sign sign, uint cloth, uint thread)[] Clans =
    [
        (Sign.Shirt, 0xD9573F, 0xF4D98A), (Sign.Drop, 0x3F8FA8, 0xE8F4F4), (Sign.Bolt, 0x7F6BB0, 0xFFE48A),
        (Sign.Crown, 0xE5A93A, 0x5B3A26), (Sign.Thorns, 0x6E9E58, 0xF4F0E0),
        (Sign.Heart, 0xD77F8E, 0xFFF4EC), (Sign.Star, 0x34455F, 0xFFC94A), (Sign.Snail, 0xC9B48C, 0x7A4A5E),
        (Sign.Fist, 0x4A4E58, 0xE4573D),
    ];

    public static int ClanCount => Clans.Length;

    // A badge of felt, sewn on by hand.
    public static ShapePainter Clan(ShapePainter image, int number)
    {
        // Numbers outside 0 to ClanCount - 1 throw here.
        var (sign, cloth, thread) = Clans[number];
        var scale = image.width / Field;
        var patch = (number % 3) switch
        {
            0 => Area(24, 3, 43, 9, 42, 27, 35, 38, 24, 46, 13, 38, 6, 27, 5, 9).Grown(-1), 1 => Disc(24, 24, 22),
            _ => Box(24, 24, 42, 42, 11),
        };
        var color = Rgba.Hex(cloth);
        image.Fill(patch.Scaled(scale), Rgba.Lerp(color, Rgba.White, 0.16f), Rgba.Lerp(color, Rgba.Hex(0), 0.2f));
        // Dashes along the edge: the seam.
        var seam = patch.Grown(-3.2f).Scaled(scale);
        image.Fill(point =>
        {
            // Angle measured in 26 dash periods; a whole count lets the pattern meet where Atan2
            // jumps from half a turn to minus half.
            var turn = MathF.Atan2(point.Y - image.height / 2f, point.X - image.width / 2f) * 26 / MathF.Tau;
            // Max keeps only the overlap of a thin band along the seam and the dash sectors, which
            // fill 0.6 of each period.
            return MathF.Max(MathF.Abs(seam(point)) - 0.75f * scale, (MathF.Abs(turn - MathF.Floor(turn) - 0.5f) - 0.3f) * 6 * scale);
        }, Rgba.Hex(thread, 0.9f));
        // 0.19 + 0.62 + 0.19 = 1, so the shrunken sign sits centred.
        return image.Fill(SignShapes.Of(sign).Scaled(0.62f * scale).Moved(Field * 0.19f * scale, Field * 0.19f * scale), Rgba.Hex(thread));
    }

    public static ShapePainter Label(ShapePainter image, string color)
    {
        var cloth = TarvexLib.ColorProvider.Get(color);
        var shape = Shapes.RoundedBox(new Vector2(image.width, image.height) / 2, new Vector2(image.width, image.height), Round.Small);
        return image.Fill(shape, Rgba.Lerp(cloth, Rgba.White, 0.12f), cloth).Line(shape, 2, Rgba.Hex(0x000000, 0.12f));
    }

    /// <summary>White with a dark edge, so that any colour can tint it.</summary>
    public static ShapePainter Mark(ShapePainter image, Shape shape)
    {
        var scale = image.width / Field;
        // Shrinks about the centre; multiplying the result by 0.84 keeps distances true, so the
        // edge is evenly wide. The 3.84 units freed per side hold its 3.2.
        var small = ((Shape)(point => shape((point - new Vector2(24)) / 0.84f + new Vector2(24)) * 0.84f)).Scaled(scale);
        return image.Fill(small.Grown(3.2f * scale), KitColors.Black).Fill(small, Rgba.White);
    }

    public static ShapePainter Draw(ShapePainter image, Sign sign, Rgba color) =>
        image.Fill(SignShapes.Of(sign).Scaled(image.width / Field), color);

    // As many stitches as the tier has.
    public static ShapePainter Tier(ShapePainter image, int tier)
    {
        var scale = image.width / Field;
        // Offsets centre the row: tier 2 gives 19.25 and 28.75. Five stitches span 46.7 units with
        // edges; six would overflow.
        for (var i = 0; i < tier; i++)
            image.Fill(Box(24 + (i - (tier - 1) / 2f) * 9.5f, 24, 5.5f, 30, 2.4f).Grown(1.6f).Scaled(scale), KitColors.Black);
        for (var i = 0; i < tier; i++)
            image.Fill(Box(24 + (i - (tier - 1) / 2f) * 9.5f, 24, 5.5f, 30, 2.4f).Scaled(scale), Rgba.White);
        return image;
    }

    public static ShapePainter RoundButton(ShapePainter image, float brightness)
    {
        var shape = Disc(24, 24, 23).Scaled(image.width / Field);
        // The ring's width, unlike the disc, does not scale with the image.
        return image.Fill(shape, KitColors.Black.Fade(0.72f)).Line(shape, 4, Rgba.Hex(0xFFFFFF, brightness));
    }
}
