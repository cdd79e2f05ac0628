/*
 * Turns each Sign into a picture. Of describes a sign as a shape on the 48 x 48 field, built from
 * the helpers in Strokes by joining parts and cutting others out; the inner Paint scales that
 * shape to the image and fills it white. Bollar and Chaching go round Of, because they are layered
 * in several colours, so asking Of for either one throws. The outer Paint runs through the whole
 * enum and is called by KitSprites.Paint, after which PanelParts.Sign finds the pictures by name.
 */
using Vessel.Maths;
using Vessel.Ui;
using static TarvexLib.Kit.Strokes;

namespace TarvexLib.Kit;

/// <summary>Draws the signs on a field of 48 x 48: thick strokes with round ends, nothing thinner than 4.</summary>
public static class SignShapes
{
    /// <summary>
    /// Both the side of the sprites and the unit that the coordinates in Of are written in.
    /// Changing it does not redraw anything: with 96 here, the shapes would still end at 48 and
    /// fill only the upper left quarter of their sprites. Larger pictures come from passing a
    /// larger image to Paint instead. The scale is taken from the width alone, so an image should
    /// be square for a sign to fill it.
    /// </summary>
    private const int Size = 48;
    /// <summary>
    /// The base width for the plain signs: arrows, Close, Plus and Minus add 1 to it, Check and the
    /// handle of Search add 2, and Menu takes it as it is. More detailed signs such as Lock or Bag
    /// give their own widths, so a change here does not reach them and the set would no longer look
    /// even.
    /// </summary>
    private const float Stroke = 6;

    /// <summary>
    /// Each sprite gets the name of its enum member, and PanelParts.Sign looks it up by the same
    /// ToString. Renaming a member therefore renames its sprite too, and code that spells the name
    /// as a string has to follow.
    /// </summary>
    public static void Paint(SpriteSheet sprites)
    {
        // Going through the enum means that a new member needs no entry here, but it does need a
        // case in Of, or in the inner Paint if it has colours of its own. Without one, Of throws
        // an InvalidOperationException in this loop, so the mistake shows when the sheet is
        // painted and not when the sign is first used.
        foreach (var sign in Enum.GetValues<Sign>())
            sprites.Add(sign.ToString(), Paint(new ShapePainter(Size, Size), sign));
    }

    /// <summary>White, but for the two kinds of money. Fills images of any size.</summary>
    public static ShapePainter Paint(ShapePainter image, Sign sign) => sign switch
    {
        Sign.Bollar => Bollar(image),
        Sign.Chaching => Chaching(image),
        _ => image.Fill(Of(sign).Scaled(image.width / (float)Size), Rgba.White),
    };

    /// <summary>On the same field; scale it for larger pictures.</summary>
    public static Shape Of(Sign sign) => sign switch
    {
        Sign.Close => Join(Path(Stroke + 1, 12, 12, 36, 36), Path(Stroke + 1, 36, 12, 12, 36)),
        Sign.Back => Path(Stroke + 1, 29, 10, 15, 24, 29, 38),
        Sign.Next => Path(Stroke + 1, 19, 10, 33, 24, 19, 38),
        Sign.Up => Path(Stroke + 1, 10, 30, 24, 16, 38, 30),
        Sign.Down => Path(Stroke + 1, 10, 18, 24, 32, 38, 18),
        Sign.Plus => Join(Path(Stroke + 1, 24, 10, 24, 38), Path(Stroke + 1, 10, 24, 38, 24)),
        Sign.Minus => Path(Stroke + 1, 10, 24, 38, 24),
        Sign.Check => Path(Stroke + 2, 9, 25, 20, 36, 39, 14),
        Sign.Lock => Join(
            Box(24, 31, 30, 23, 5), Path(5, 15.5f, 22, 15.5f, 15, 19, 9, 24, 7.5f, 29, 9, 32.5f, 15, 32.5f, 22)).Without(Disc(24, 30, 4)),
        Sign.Search => Join(Ring(20, 20, 12, Stroke), Path(Stroke + 2, 30, 30, 40, 40)),
        Sign.Menu => Join(Path(Stroke, 9, 13, 39, 13), Path(Stroke, 9, 24, 39, 24), Path(Stroke, 9, 35, 39, 35)),
        Sign.Pencil => Join(Area(8, 40, 11, 29, 32, 8, 40, 16, 19, 37)).Without(Path(3, 28, 12, 36, 20)),
        Sign.Dice => Box(24, 24, 34, 34, 8)
            .Without(Join(Disc(16, 16, 3.6f), Disc(32, 16, 3.6f), Disc(24, 24, 3.6f), Disc(16, 32, 3.6f), Disc(32, 32, 3.6f))),
        Sign.Info => Disc(24, 24, 19).Without(Join(Disc(24, 14.5f, 3.2f), Path(5.5f, 24, 22, 24, 34))),
        Sign.Alert => Area(24, 6, 44, 41, 4, 41).Grown(1.5f).Without(Join(Path(5, 24, 18, 24, 28), Disc(24, 35, 2.9f))),
        Sign.Bag => Join(Box(24, 28, 30, 30, 8), Path(4.5f, 17, 14, 17, 8, 31, 8, 31, 14))
            .Without(Join(Path(3.5f, 9, 25, 39, 25), Box(24, 29, 7, 9, 2))),
        Sign.Hand => Join(
            Box(25, 32, 22, 18, 7), Path(5.5f, 16.8f, 30, 16.8f, 14), Path(5.5f, 22.6f, 28, 22.6f, 9), Path(5.5f, 28.4f, 28, 28.4f, 10),
            Path(5.5f, 34, 30, 34, 15), Path(6, 17, 33, 10, 26)),
        Sign.Hammer => Join(Path(7, 12, 38, 28, 20), Area(18, 12, 28, 6, 42, 19, 34, 27)),
        Sign.Cart => Join(Path(4.5f, 5, 10, 11, 10, 16, 31, 36, 31), Area(13, 15, 42, 15, 37, 26, 16, 26).Grown(1), Disc(19, 39, 4),
            Disc(33, 39, 4)),
        Sign.Map => Join(
            Area(6, 12, 17, 8, 17, 36, 6, 40), Area(19.5f, 8, 28.5f, 12, 28.5f, 40, 19.5f, 36),
            Area(31, 12, 42, 8, 42, 36, 31, 40)).Grown(0.8f),
        Sign.Home => Join(Area(24, 6, 43, 24, 5, 24).Grown(1.5f), Box(24, 31, 26, 20, 3)).Without(Box(24, 35, 8, 13, 2)),
        Sign.Person => Join(Disc(24, 15, 9), Box(24, 36, 30, 17, 9)),
        Sign.People => Join(
            Disc(17, 17, 7.5f), Box(17, 35, 23, 16, 8), Join(Disc(34, 18, 6.5f), Box(35, 35, 19, 14, 7)).Without(Box(17, 34, 28, 21, 10))),
        Sign.Chat => Join(Box(24, 21, 38, 27, 9), Area(12, 32, 24, 32, 12, 43))
            .Without(Join(Disc(15.5f, 21, 2.8f), Disc(24, 21, 2.8f), Disc(32.5f, 21, 2.8f))),
        Sign.Book => Join(Box(14.5f, 25, 17, 30, 3), Box(33.5f, 25, 17, 30, 3))
            .Without(Join(Path(3, 10, 18, 18, 18), Path(3, 10, 25, 18, 25), Path(3, 30, 18, 38, 18), Path(3, 30, 25, 38, 25))),
        Sign.Trophy => Join(
            Area(13, 7, 35, 7, 33, 22, 28, 28, 20, 28, 15, 22).Grown(1), Path(4, 13, 11, 6.5f, 11, 8, 19, 15, 22),
            Path(4, 35, 11, 41.5f, 11, 40, 19, 33, 22), Path(6, 24, 28, 24, 36), Box(24, 39, 20, 6, 2)),
        Sign.Gift => Join(
            Box(24, 18, 38, 9, 3), Box(24, 33, 32, 17, 3), Path(4, 23, 13, 15, 6, 13, 11, 23, 13),
            Path(4, 25, 13, 33, 6, 35, 11, 25, 13)).Without(Path(3.5f, 24, 15, 24, 42)),
        Sign.Star => StarShape(24, 25, 19, 0.5f, 5).Grown(1),
        Sign.Bolt => Area(27, 4, 10, 27, 22, 27, 20, 44, 38, 20, 26, 20).Grown(1),
        Sign.Clock => Ring(24, 24, 16.5f, 5.5f).With(Path(4.5f, 24, 15, 24, 25, 30, 28)),
        Sign.Gear => Join(StarShape(24, 24, 21, 0.7f, 8).Grown(-0.5f), Disc(24, 24, 15)).Without(Disc(24, 24, 6.5f)),
        Sign.Sound => Join(
            Area(6, 18, 13, 18, 24, 8, 24, 40, 13, 30, 6, 30).Grown(1), Path(4.5f, 31, 17, 34, 24, 31, 31),
            Path(4.5f, 37, 12, 42, 24, 37, 36)),
        Sign.Music => Join(
            Disc(14, 36, 6.5f), Disc(34, 32, 6.5f), Path(4.5f, 18.5f, 36, 18.5f, 12, 38.5f, 8, 38.5f, 32),
            Path(7, 19.5f, 13.5f, 37.5f, 9.5f)),
        Sign.Heart => Join(Disc(15.5f, 17, 10), Disc(32.5f, 17, 10), Area(24, 12, 41, 22.5f, 24, 42, 7, 22.5f)),
        Sign.Shield => Area(24, 5, 41, 11, 40, 26, 34, 36, 24, 43, 14, 36, 8, 26, 7, 11),
        Sign.Fist => Join(
            Box(11, 19, 8, 20, 4), Box(20, 17, 8, 22, 4), Box(29, 17, 8, 22, 4), Box(38, 19, 8, 20, 4),
            Area(7, 31, 42, 23, 40, 33, 33, 39, 33, 45, 15, 45, 15, 39), Path(9, 12, 30, 26, 31))
            .Without(Path(2.6f, 10, 24.5f, 25, 24.5f, 31, 28, 30, 35)),
        Sign.Target => Join(
            Ring(24, 24, 14, 5), Disc(24, 24, 4.5f), Path(5, 24, 4, 24, 12), Path(5, 24, 36, 24, 44), Path(5, 4, 24, 12, 24),
            Path(5, 36, 24, 44, 24)),
        Sign.Shirt => Join(Box(24, 27, 22, 32, 3), Path(8, 15, 14, 7, 22), Path(8, 33, 14, 41, 22)).Without(Disc(24, 9, 6)),
        Sign.Hat => Join(Box(24, 34, 42, 7, 3.5f), Box(24, 21, 24, 22, 8)).Without(Path(3, 12, 27.5f, 36, 27.5f)),
        Sign.Trousers => Join(Box(24, 12, 24, 10, 2), Area(12, 12, 23, 12, 22, 42, 12, 42), Area(25, 12, 36, 12, 36, 42, 26, 42)),
        Sign.Boot => Join(Box(19, 19, 16, 26, 4), Box(25, 34, 28, 13, 6)).Without(Path(2.6f, 10, 36.5f, 40, 36.5f)),
        Sign.Recycle => Join(
            Path(5.5f, 14, 30, 8.5f, 22, 15, 11.5f, 26, 10), Area(25, 3.5f, 34, 10, 25, 17),
            Path(5.5f, 34, 18, 39.5f, 26, 33, 36.5f, 22, 38),
            Area(23, 31, 14, 38, 23, 44.5f)),
        Sign.Run => Join(
            Disc(31, 9, 5.2f), Path(7, 27, 18, 20, 29), Path(5.5f, 20, 29, 28, 34, 25, 43), Path(5.5f, 19, 30, 14, 37, 6, 37),
            Path(5, 27, 18, 17, 17, 11, 23), Path(5, 27, 19, 33, 25, 41, 23)),
        Sign.Flat => Join(
            Box(24, 37, 40, 6, 3), Disc(13, 28, 5.2f), Box(29, 29, 22, 7, 3.5f), Path(4, 15, 8, 15, 16), Path(4, 25, 5, 25, 16),
            Path(4, 35, 8, 35, 16)),
        Sign.Eye => Intersect(Disc(24, 40, 25), Disc(24, 8, 25)).Without(Ring(24, 24, 7.2f, 3.4f)),
        Sign.Box => Join(Box(24, 14, 38, 11, 3), Box(24, 31, 33, 19, 3)).Without(Path(4, 19, 27, 29, 27)),
        Sign.Bell => Join(Disc(24, 19, 12), Area(12, 19, 36, 19, 40, 34, 8, 34).Grown(1), Disc(24, 39, 5), Disc(24, 7, 3.2f)),
        Sign.Send => Area(6, 8, 43, 24, 6, 40, 12, 26, 27, 24, 12, 22).Grown(1),
        Sign.Crown => Join(Area(6, 13, 16, 22, 24, 8, 32, 22, 42, 13, 38, 34, 10, 34).Grown(1), Box(24, 39, 30, 5, 2)),
        Sign.Drop => Join(Disc(24, 29, 12.5f), Area(24, 5, 35.4f, 24, 12.6f, 24)),
        Sign.Weapon => Area(5, 13, 43, 13, 43, 23, 23, 23, 21, 29, 19, 29, 17, 41, 7, 41, 11, 23, 5, 23).Grown(0.8f),
        Sign.Grenade => Join(Disc(22, 29, 14), Box(22, 13, 11, 8, 2), Path(4.5f, 27, 9, 36, 9, 39, 20)),
        Sign.Cross => Join(Box(24, 24, 14, 36, 4), Box(24, 24, 36, 14, 4)),
        Sign.Food => Disc(23, 25, 18).Without(Join(Disc(39, 10, 9), Disc(16, 19, 3), Disc(27, 26, 3.2f), Disc(16, 31, 2.6f),
            Disc(28, 36, 2.4f))),
        Sign.Log => Join(Path(14, 13, 34, 33, 34), Path(14, 18, 17, 36, 17)).Without(Join(Disc(33, 34, 3), Disc(36, 17, 3))),
        Sign.Scales => Join(
            Path(4, 24, 7, 24, 40), Path(4, 10, 12, 38, 12), Area(3, 26, 19, 26, 15, 33, 7, 33), Area(29, 26, 45, 26, 41, 33, 33, 33),
            Path(2.8f, 4, 26, 11, 13, 18, 26),
            Path(2.8f, 30, 26, 37, 13, 44, 26), Box(24, 41, 18, 5, 2)),
        Sign.Snail => Join(Disc(19, 24, 12.5f), Path(7, 8, 38, 34, 38, 40, 30, 40, 19), Path(3, 37, 18, 35, 10), Path(3, 42, 18, 45, 10))
            .Without(Ring(19, 24, 6.5f, 3)),
        Sign.Thorns => StarShape(24, 24, 21, 0.55f, 9).Without(Disc(24, 24, 5)),
        Sign.Male => Join(Ring(19, 29, 11, 5.5f), Path(5.5f, 27, 21, 39, 9), Path(5.5f, 28, 9, 39, 9, 39, 20)),
        Sign.Female => Join(Ring(24, 17, 11, 5.5f), Path(5.5f, 24, 28, 24, 43), Path(5.5f, 16, 36, 32, 36)),
        Sign.Bin => Join(Box(24, 14, 36, 6, 2), Box(24, 8, 13, 6, 2), Area(11, 20, 37, 20, 34, 42, 14, 42).Grown(1))
            .Without(Join(Path(3, 19, 25, 20, 37), Path(3, 29, 25, 28, 37))),
        Sign.Chest => Join(Box(24, 33, 38, 18, 3), Area(5, 22, 8, 13, 14, 8, 34, 8, 40, 13, 43, 22))
            .Without(Join(Path(3, 4, 23, 44, 23), Box(24, 25, 14, 15, 3)))
            .With(Box(24, 25, 8, 10, 2)),
        Sign.Spray => Join(Box(17, 31, 18, 26, 4), Box(17, 13, 9, 7, 2), Disc(31, 11, 2.8f), Disc(38, 6, 2.8f), Disc(38, 15, 2.8f),
            Disc(44, 10, 2.4f)),
        Sign.Swirl => Path(5, [.. Enumerable.Range(0, 26).SelectMany(i => (float[])
            [24 + (2 + i * 0.66f) * MathF.Sin(i * 0.55f), 24 - (2 + i * 0.66f) * MathF.Cos(i * 0.55f)])]),
        Sign.Tasks => Join(Box(24, 26, 34, 36, 5), Box(24, 8, 17, 8, 3)).Without(Path(5, 15, 27, 21, 33, 34, 20)),
        Sign.Upgrade => Area(24, 6, 41, 24, 31, 24, 31, 41, 17, 41, 17, 24, 7, 24).Grown(1),
        Sign.Globe => Join(
            Ring(24, 24, 17, 5), Path(3.8f, 8, 24, 40, 24), Path(3.8f, 24, 8, 17, 15, 15, 24, 17, 33, 24, 40),
            Path(3.8f, 24, 8, 31, 15, 33, 24, 31, 33, 24, 40)),
        Sign.Bench => Join(Box(24, 22, 42, 8, 2), Box(10, 34, 7, 18, 1.5f), Box(38, 34, 7, 18, 1.5f), Box(15, 12, 12, 11, 2),
            Path(4.5f, 27, 17, 37, 8)),
        Sign.Sofa => Join(Box(24, 19, 28, 18, 6), Box(24, 32, 38, 9, 3), Box(7, 27, 9, 18, 4), Box(41, 27, 9, 18, 4), Box(10, 40, 4, 7, 1),
            Box(38, 40, 4, 7, 1)),
        Sign.Coins => Join(Disc(31, 17, 12), Disc(17, 30, 15))
            .Without(Join(Disc(13, 26, 2.4f), Disc(21, 26, 2.4f), Disc(13, 34, 2.4f), Disc(21, 34, 2.4f), Ring(17, 30, 15.5f, 2.4f)))
            .With(Disc(17, 30, 13).Without(Join(Disc(13, 26, 2.4f), Disc(21, 26, 2.4f), Disc(13, 34, 2.4f), Disc(21, 34, 2.4f)))),
        Sign.Note => Box(24, 24, 42, 27, 5).Without(Join(Disc(24, 24, 8.5f), Disc(9.5f, 24, 2.6f), Disc(38.5f, 24, 2.6f))).With(Disc(24, 24, 4)),
        Sign.Signal => Join(Box(10, 36, 8, 10, 2), Box(24, 30, 8, 22, 2), Box(38, 23, 8, 36, 2)),
        _ => throw new InvalidOperationException($"{sign} has no shape."),
    };

    /// <summary>A banknote with a buttonhole.</summary>
    private static ShapePainter Bollar(ShapePainter image)
    {
        // Brings the field to the image's pixels: an image 96 wide gives 2, so the centre at 24,
        // 24 lands on 48, 48. Without the cast, whole-number division would give 0 for images
        // narrower than the field.
        var scale = image.width / (float)Size;
        // Reaches from 3 to 45 across and from 10.5 to 37.5 down. The rim of 2 added below takes
        // it to 1 and 47, still inside the field; a rim of more than 3 would be cut off at the
        // sides.
        var note = Box(24, 24, 42, 27, 5);
        // The order of the fills matters, as each one covers the last. The grown black note comes
        // first, and the coloured one hides all of it but a rim; the white ring and the two dots
        // go on top. Growing happens before scaling, so the rim keeps its proportion: 2 pixels at
        // a width of 48, and 4 at 96. The colours are those of rarity 2, from KitColors.
        return image.Fill(note.Grown(2).Scaled(scale), KitColors.Black)
            .Fill(note.Scaled(scale), KitColors.Rare(2), KitColors.SlotRare(2).up)
            .Fill(Join(Ring(24, 24, 7, 4.5f), Disc(9.5f, 24, 2.2f), Disc(38.5f, 24, 2.2f)).Scaled(scale), KitColors.White);
    }

    /// <summary>A gold button, so that it differs from a note in shape too.</summary>
    private static ShapePainter Chaching(ShapePainter image)
    {
        // The same scale as for the note, so that both kinds of money match the white signs at any
        // image size.
        var scale = image.width / (float)Size;
        // With its radius of 19.5 the coin reaches from 4.5 to 43.5, and the black rim takes it to
        // 2.5 and 45.5, within the field. The ring and the holes below share its centre at 24, 24,
        // so moving the coin means moving them as well.
        var coin = Disc(24, 24, 19.5f);
        // Painted from the back to the front: black rim, coin in the two colours of rarity 5,
        // ring, holes. The ring is faded to three quarters of its alpha, so the coin's colour
        // shows through it, and it has to come after the coin to be seen. The four holes sit 4.5
        // to each side of the centre. They are black discs laid on top and not cut out with
        // Without, so what lies behind the picture does not show through them.
        return image.Fill(coin.Grown(2).Scaled(scale), KitColors.Black)
            .Fill(coin.Scaled(scale), KitColors.SlotRare(5).down, KitColors.SlotRare(5).up)
            .Fill(Ring(24, 24, 14.5f, 2.6f).Scaled(scale), KitColors.White.Fade(0.75f))
            .Fill(Join(Disc(19.5f, 19.5f, 2.9f), Disc(28.5f, 19.5f, 2.9f), Disc(19.5f, 28.5f, 2.9f), Disc(28.5f, 28.5f, 2.9f))
            .Scaled(scale), KitColors.Black);
    }
}
