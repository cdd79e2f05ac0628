/*
 * Checks how TextLayout turns text with tags into glyphs: which characters are shown, their
 * colours, line breaks, shrinking, alignment and links. Each test calls Set on the shared _layout,
 * which replaces the earlier text, and then reads glyphs, size or fontSize. Plain is the common
 * style, of size 20 with tags on, and tests vary it with a with expression.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Text;
using Vessel.Ui;

namespace Vessel.Tests.Text;

public sealed class TextLayoutTests
{
    private static readonly SpriteSheet Sprites = CreateSprites();
    private static readonly FontSet Fonts = new(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"));
    private static readonly TextStyle Plain = new(20, Rgba.White, hasTags: true);

    private readonly TextLayout _layout = new(Fonts, Sprites);

    /// <summary>
    /// Spaces make no glyph, so the coin and the 5 count as two. A tag that is not understood
    /// counts letter by letter: the eleven characters of &lt;color=#12&gt; and the x make 12.
    /// </summary>
    [TestCase("<b>ab</b>", 2)]
    [TestCase("<color=#FF0000>a<color=#00FF00>b</color>c</color>", 3)]
    [TestCase("<sprite name=\"coin\"> 5", 2)]
    [TestCase("<sprite name=\"none\">", 19, Description = "a sprite that does not exist stays text")]
    [TestCase("a < b <b", 5, Description = "half tags stay text")]
    [TestCase("<color=#12>x", 12)]
    [TestCase("<noparse>1<2<b>3</noparse><b>4</b>", 8)]
    public void TagsVanishAndEverythingElseIsShown(string text, int glyphs)
    {
        _layout.Set(text, Plain);
        Assert.That(_layout.glyphs.Length, Is.EqualTo(glyphs));
    }

    [Test]
    public void UnknownCharactersAndLoneSurrogatesShowOneSignEach()
    {
        // Attributes cannot carry lone surrogates.
        _layout.Set("\uD83D\uDE00 \uD83D \uDE00 中", Plain);
        // Four signs: the surrogate pair counts as one character, each lone half as one, and the
        // last character is missing from the font.
        Assert.That(_layout.glyphs.ToArray().Select(glyph => glyph.index), Is.All.EqualTo(Fonts[GlyphKind.Regular].IndexOf('?')));
        Assert.That(_layout.glyphs.Length, Is.EqualTo(4));
    }

    [Test]
    public void ClosedColorGivesWayToTheOneAroundIt()
    {
        _layout.Set("<color=#FF0000>a<color=#00FF0080>b</color>c</color>d", Plain);
        Assert.That(
            _layout.glyphs.ToArray().Select(glyph => glyph.color),
            Is.EqualTo(new[] { Rgba.Hex(0xFF0000), Rgba.Hex(0x00FF00, 128 / 255f), Rgba.Hex(0xFF0000), Rgba.White }));
    }

    [TestCase("one two three four", 60f)]
    [TestCase("Donaudampfschifffahrtsgesellschaft", 60f, Description = "a word without spaces")]
    public void NothingSticksOutOfTheWidth(string text, float width)
    {
        _layout.Set(text, Plain with { width = width });
        Assert.That(_layout.size.X, Is.LessThanOrEqualTo(width));
        // A last glyph below the first line proves that the text was broken, even inside a word
        // without spaces.
        Assert.That(_layout.glyphs[^1].position.Y, Is.GreaterThan(0));
    }

    [Test]
    public void LongLineShrinksAndThenEndsInDots()
    {
        _layout.Set("Clothesline Farm", Plain);
        var full = _layout.size.X;
        _layout.Set("Clothesline Farm", Plain with { width = full * 0.85f, isOneLine = true });
        // Fifteen letters without the space, and 20 * 0.85 = 17: here shrinking alone is enough.
        Assert.That((_layout.glyphs.Length, _layout.fontSize), Is.EqualTo((15, 17f)).Within(0.01));

        // Shrinking alone would need size 8, so the layout cuts the text and ends it with the
        // dots.
        _layout.Set("Clothesline Farm", Plain with { width = full * 0.4f, isOneLine = true });
        Assert.That(_layout.size.X, Is.LessThanOrEqualTo(full * 0.4f));
        Assert.That(_layout.glyphs[^1].index, Is.EqualTo(Fonts[GlyphKind.Regular].IndexOf('…')));
    }

    [TestCase(TextAlign.Center, 0.5f)]
    [TestCase(TextAlign.Right, 1f)]
    public void EachLineIsAlignedByItself(TextAlign align, float share)
    {
        // The wider second line would move the first one less if both were aligned as one block.
        // Setting the letter alone afterwards measures its width, from which the expected free
        // space follows.
        _layout.Set("a\nwwww", Plain with { width = 200, align = align });
        var first = _layout.glyphs[0].position.X;
        _layout.Set("a", Plain);
        Assert.That(first, Is.EqualTo((200 - _layout.size.X) * share).Within(0.01));
    }

    [Test]
    public void LinkIsFoundUnderThePointerOnly()
    {
        _layout.Set("see <link=\"https://example.org\">here</link> now", Plain);
        // The three letters of "see" come first and the space has no glyph, so index 3 is the
        // first letter of the link.
        var first = _layout.glyphs[3].position;
        Assert.That(_layout.LinkAt(first + new Vector2(3, 5))?.target, Is.EqualTo("https://example.org"));
        Assert.That(_layout.LinkAt(new Vector2(3, 5)), Is.Null);
    }

    [Test, CancelAfter(2000)]
    public void HundredThousandBracketsTakeNoTime()
    {
        // Each bracket could open a tag. Searching the rest of the text for its end every time
        // would take about five billion steps.
        _layout.Set(new string('<', 100_000), Plain with { width = 500 });
        Assert.That(_layout.glyphs.Length, Is.EqualTo(100_000));
    }

    private static SpriteSheet CreateSprites()
    {
        var sprites = new SpriteSheet();
        sprites.Add("coin", new ShapePainter(8, 8));
        return sprites;
    }
}
