using System.Globalization;
using System.Numerics;
using Vessel.Maths;
using Vessel.Ui;

namespace Vessel.Text;

/// <summary>The first two are also the numbers of the faces in the font set.</summary>
public enum GlyphKind : byte { Regular, Bold, Sprite }

/// <summary>A glyph or sprite with its place; y is the top of its line.</summary>
public readonly record struct PlacedGlyph(GlyphKind kind, int index, Vector2 position, Rgba color);

/// <param name="hasTags">Never for text that a player typed: it could then imitate ours.</param>
public readonly record struct TextStyle(float size, Rgba color, float width = float.PositiveInfinity, bool hasTags = false);

/// <summary>
/// Places the glyphs of a text: kerning, wrapping at spaces, and the tags b, color=#RRGGBB and sprite name="…". Anything else in
/// angle brackets stays text. Needs neither window nor graphics card.
/// </summary>
public sealed class TextLayout(FontSet fonts, SpriteSheet sprites)
{
    private const float SpriteAdvance = 1.12f;
    private const int None = -1;

    private PlacedGlyph[] _glyphs = new PlacedGlyph[32];
    private int _count;
    private TextStyle _style;
    private GlyphKind _face;
    private Rgba _color;
    private Vector2 _pen;
    private int _previous;
    private int _lineStart;
    private int _wordStart;
    private float _wordStartX;
    private float _lineEndX;

    public ReadOnlySpan<PlacedGlyph> glyphs => _glyphs.AsSpan(0, _count);
    public Vector2 size { get; private set; }
    public float fontSize => _style.size;

    private float lineHeight => fonts[GlyphKind.Regular].file.lineHeight * _style.size;

    public void Set(ReadOnlySpan<char> text, in TextStyle style)
    {
        _style = style;
        _color = style.color;
        _face = GlyphKind.Regular;
        _count = _lineStart = _wordStart = 0;
        _previous = None;
        _pen = size = Vector2.Zero;

        for (var i = 0; i < text.Length; i++)
        {
            if (style.hasTags && text[i] == '<' && TryApplyTag(text[i..], out var length))
                i += length - 1;
            else
                Append(text[i]);
        }

        EndLine(_pen.X);
        size = size with { Y = _pen.Y };
    }

    private void Append(char character)
    {
        if (character == '\n')
        {
            EndLine(_pen.X);
            _pen.X = 0;
            _previous = None;
            _lineStart = _wordStart = _count;
            return;
        }

        var face = fonts[_face];
        var glyph = face.IndexOf(character);
        if (_previous != None)
            _pen.X += face.KerningOf(_previous, glyph) * _style.size;
        _previous = glyph;

        var advance = face.AdvanceOf(glyph) * _style.size;
        if (character == ' ')
        {
            _lineEndX = _pen.X;
            _pen.X += advance;
            _wordStart = _count;
            _wordStartX = _pen.X;
            return;
        }

        Place(new PlacedGlyph(_face, glyph, _pen, _color), advance);
    }

    private void Place(PlacedGlyph glyph, float advance)
    {
        if (_count == _glyphs.Length)
            Array.Resize(ref _glyphs, _count * 2);

        _glyphs[_count++] = glyph;
        _pen.X += advance;
        if (_pen.X > _style.width && _wordStart > _lineStart)
            WrapLastWord();
    }

    private void WrapLastWord()
    {
        EndLine(_lineEndX);
        _pen.X -= _wordStartX;
        _lineStart = _wordStart;
        foreach (ref var glyph in _glyphs.AsSpan(_wordStart, _count - _wordStart))
            glyph = glyph with { position = new Vector2(glyph.position.X - _wordStartX, _pen.Y) };
    }

    private void EndLine(float endX)
    {
        size = size with { X = MathF.Max(size.X, endX) };
        _pen.Y += lineHeight;
    }

    private bool TryApplyTag(ReadOnlySpan<char> text, out int length)
    {
        length = text.IndexOf('>') + 1;
        return length > 0 && TryApply(text[1..(length - 1)]);
    }

    private bool TryApply(ReadOnlySpan<char> tag)
    {
        const string colorTag = "color=#";
        const string spriteTag = "sprite name=\"";

        switch (tag)
        {
            case "b":
                return ChangeFace(GlyphKind.Bold);
            case "/b":
                return ChangeFace(GlyphKind.Regular);
            case "/color":
                _color = _style.color;
                return true;
        }

        if (tag.StartsWith(colorTag) && uint.TryParse(tag[colorTag.Length..], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgb))
        {
            _color = Rgba.Hex(rgb);
            return true;
        }

        if (!tag.StartsWith(spriteTag) || !sprites.TryFind(tag[spriteTag.Length..].TrimEnd('"'), out var sprite))
            return false;

        Place(new PlacedGlyph(GlyphKind.Sprite, sprite, _pen, Rgba.White), _style.size * SpriteAdvance);
        _previous = None;
        return true;
    }

    private bool ChangeFace(GlyphKind face)
    {
        _face = face;
        _previous = None;
        return true;
    }
}
