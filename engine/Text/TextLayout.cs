/*
 * Turns a text into placed glyphs, lines and links in a single pass over its characters. Set calls
 * Place, which resets the state and hands each character to Append or to the tag code; both store
 * glyphs through the second Place, where lines are broken. One-line texts are measured without a
 * limit first, then shrunk and at last cut. Align moves the finished lines sideways, so it has to
 * come last. The pen, the current line and the current word live in fields that these methods
 * share, so an instance serves one text at a time.
 */
using System.Globalization;
using System.Numerics;
using Vessel.Maths;
using Vessel.Ui;

namespace Vessel.Text;

/// <summary>The first two are also the numbers of the faces in the font set.</summary>
public enum GlyphKind : byte { Regular, Bold, Sprite }

/// <summary>A glyph or sprite with its place; y is the top of its line.</summary>
public readonly record struct PlacedGlyph(GlyphKind kind, int index, Vector2 position, Rgba color);

/// <summary>A part of the text that can be clicked.</summary>
public readonly record struct TextLink(string target, int firstGlyph, int lastGlyph);

/// <summary>
/// Places the glyphs of a text: kerning, wrapping at spaces, and the tags b, i, color=#RRGGBB, link="…", sprite name="…" and noparse, within
/// which no tag counts. Anything else in angle brackets stays text. Needs neither window nor graphics card.
/// </summary>
public sealed class TextLayout(FontSet fonts, SpriteSheet sprites)
{
    private const float SpriteAdvance = 1.12f;
    private const float MostShrunk = 0.8f;
    private const char Dots = '…';
    private const int None = -1;

    private readonly Stack<Rgba> _colors = new();
    private readonly List<TextLink> _links = [];
    /// <summary>
    /// The end is the index after the line's last glyph; a line starts where the one before it
    /// ends.
    /// </summary>
    private readonly List<(int end, float width)> _lines = [];
    private PlacedGlyph[] _glyphs = new PlacedGlyph[32];
    private int _count;
    private TextStyle _style;
    private GlyphKind _face;
    private Rgba _color;
    private Vector2 _pen;
    /// <summary>
    /// Index of the glyph to kern against; None at the start of a line, after a sprite and after a
    /// change of face.
    /// </summary>
    private int _previous;
    private bool _isLiteral;
    private int _lineStart;
    private int _wordStart;
    private float _wordStartX;
    private float _lineEndX;

    /// <summary>
    /// A view of the array that the next Set writes to again, so it is good only until then.
    /// </summary>
    public ReadOnlySpan<PlacedGlyph> glyphs => _glyphs.AsSpan(0, _count);
    public IReadOnlyList<TextLink> links => _links;

    /// <summary>Of the text itself: the length of its longest line, and the height of all lines.</summary>
    public Vector2 size { get; private set; }
    /// <summary>
    /// Can be smaller than the size asked for, when a single line was shrunk.
    /// </summary>
    public float fontSize => _style.size;

    /// <summary>It was too long for its line and ends in dots.</summary>
    public bool isCut { get; private set; }

    private float lineHeight => fonts[GlyphKind.Regular].file.lineHeight * _style.size;

    public void Set(ReadOnlySpan<char> text, in TextStyle style)
    {
        isCut = false;
        if (!style.isOneLine)
        {
            Place(text, style);
        }
        else
        {
            Place(text, style with { width = float.PositiveInfinity });
            // For a width of 100, a text of 110 is set at 0.91 of its size and fits. One of 200
            // stops at 0.8, is still 160 long and gets cut.
            if (size.X > style.width)
                Place(text, style with { size = style.size * MathF.Max(MostShrunk, style.width / size.X), width = float.PositiveInfinity });
            // The small margin keeps rounding from cutting a text that was shrunk to fit exactly.
            isCut = size.X > style.width * 1.001f;
            if (isCut)
                CutOff(style.width);
        }

        Align(style);
    }

    /// <summary>The link under a point of the text, for example under the pointer.</summary>
    public TextLink? LinkAt(Vector2 point)
    {
        foreach (var link in _links)
        {
            // Each glyph is tested by itself, so a link may run over several lines. One that was
            // not closed ends at -1 and is never hit.
            for (var i = link.firstGlyph; i <= link.lastGlyph; i++)
            {
                var glyph = _glyphs[i];
                var width = glyph.kind == GlyphKind.Sprite ? SpriteAdvance : fonts[glyph.kind].AdvanceOf(glyph.index);
                if (new Rect(glyph.position.X, glyph.position.Y, width * _style.size, lineHeight).Contains(point))
                    return link;
            }
        }

        return null;
    }

    private void Place(ReadOnlySpan<char> text, in TextStyle style)
    {
        _style = style;
        _color = style.color;
        _face = style.isBold ? GlyphKind.Bold : GlyphKind.Regular;
        _count = _lineStart = _wordStart = 0;
        _previous = None;
        _isLiteral = false;
        _lineEndX = _wordStartX = 0;
        _pen = size = Vector2.Zero;
        _colors.Clear();
        _links.Clear();
        _lines.Clear();

        for (var i = 0; i < text.Length; i++)
        {
            // A tag that does not count falls through, and its bracket is set as text. Of a
            // surrogate pair only the first half is appended, so that the pair shows one
            // replacement character and not two.
            if (style.hasTags && text[i] == '<' && TryApplyTag(text[i..], out var length))
                i += length - 1;
            else if (!char.IsLowSurrogate(text[i]) || i == 0 || !char.IsHighSurrogate(text[i - 1]))
                Append(text[i]);
        }

        // The last line has no break of its own to end it. An empty text thus still gets the
        // height of one line.
        EndLine(_count, _pen.X);
        size = size with { Y = _pen.Y };
    }

    private void Append(char character)
    {
        switch (character)
        {
            case '\r':
                return;
            case '\n' when !_style.isOneLine:
                EndLine(_count, _pen.X);
                StartLine();
                return;
            case '\n' or '\t':
                character = ' ';
                break;
        }

        var face = fonts[_face];
        var glyph = face.IndexOf(character);
        if (_previous != None)
            _pen.X += face.KerningOf(_previous, glyph) * _style.size;
        _previous = glyph;

        var advance = face.AdvanceOf(glyph) * _style.size;
        if (character == ' ')
        {
            // A space leaves no glyph, only a gap. The line would end before it and the next word
            // start after it, so both places are kept in case that word has to wrap.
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

        // A word that fills a whole line is broken where the line ends.
        if (_pen.X + advance > _style.width && _wordStart == _lineStart && _count > _lineStart)
        {
            // Breaks only when the line already holds a glyph, so that one wider than the whole
            // line still gets placed.
            EndLine(_count, _pen.X);
            StartLine();
            glyph = glyph with { position = _pen };
        }

        _glyphs[_count++] = glyph;
        _pen.X += advance;
        if (_pen.X > _style.width && _wordStart > _lineStart)
            WrapLastWord();
    }

    private void WrapLastWord()
    {
        // With a width of 100, a word that starts at 60 after a space at 55 and reaches 105 leaves
        // a line of 55 and goes on at 45. EndLine must run first, as it moves the pen down to the
        // line that the glyphs take over.
        EndLine(_wordStart, _lineEndX);
        _pen.X -= _wordStartX;
        _lineStart = _wordStart;
        foreach (ref var glyph in _glyphs.AsSpan(_wordStart, _count - _wordStart))
            glyph = glyph with { position = new Vector2(glyph.position.X - _wordStartX, _pen.Y) };
    }

    private void StartLine()
    {
        _pen.X = 0;
        _previous = None;
        _lineStart = _wordStart = _count;
        _wordStartX = 0;
    }

    private void EndLine(int end, float endX)
    {
        _lines.Add((end, endX));
        size = size with { X = MathF.Max(size.X, endX) };
        _pen.Y += lineHeight;
    }

    private void CutOff(float width)
    {
        var face = fonts[GlyphKind.Regular];
        var dots = face.IndexOf(Dots);
        var room = width - face.AdvanceOf(dots) * _style.size;
        // Drops glyphs until the dots fit behind the rest, but keeps the first one even if they do
        // not.
        while (_count > 1 && EndOf(_glyphs[_count - 1]) > room)
            _count--;

        var last = _glyphs[_count - 1];
        if (_count == _glyphs.Length)
            Array.Resize(ref _glyphs, _count * 2);
        _glyphs[_count++] = new PlacedGlyph(GlyphKind.Regular, dots, new Vector2(EndOf(last), 0), last.color);
        size = size with { X = EndOf(_glyphs[_count - 1]) };
        // There is only this line, since breaks became spaces and the width was unlimited; Align
        // needs its new length.
        _lines[0] = (_count, size.X);
        // A link that reached beyond the cut goes as a whole, because its last glyph no longer
        // exists.
        _links.RemoveAll(link => link.lastGlyph >= _count);
    }

    private float EndOf(PlacedGlyph glyph) => glyph.position.X
        + (glyph.kind == GlyphKind.Sprite ? SpriteAdvance : fonts[glyph.kind].AdvanceOf(glyph.index)) * _style.size;

    private void Align(in TextStyle style)
    {
        if (style.align == TextAlign.Left)
            return;

        // Without a limit the longest line sets the room. In a room of 100, a line of 60 moves by
        // 20 when centred and by 40 otherwise.
        var room = float.IsFinite(style.width) ? style.width : size.X;
        var start = 0;
        foreach (var (end, width) in _lines)
        {
            var shift = (room - width) * (style.align == TextAlign.Center ? 0.5f : 1);
            foreach (ref var glyph in _glyphs.AsSpan(start, end - start))
                glyph = glyph with { position = glyph.position with { X = glyph.position.X + shift } };
            start = end;
        }
    }

    private bool TryApplyTag(ReadOnlySpan<char> text, out int length)
    {
        // No tag is longer, and a text full of brackets must not be searched to its end for each of them.
        const int longest = 256;

        // Counts both brackets, so "<b>" gives 3; without a closing bracket it is 0 and nothing is
        // applied.
        length = text[..Math.Min(text.Length, longest)].IndexOf('>') + 1;
        return length > 0 && TryApply(text[1..(length - 1)]);
    }

    private bool TryApply(ReadOnlySpan<char> tag)
    {
        if (_isLiteral)
        {
            // Within noparse only the closing tag is taken; false for the others leaves them in
            // the text.
            _isLiteral = tag is not "/noparse";
            return !_isLiteral;
        }

        const string colorTag = "color=";
        const string linkTag = "link=";
        const string spriteTag = "sprite name=\"";

        switch (tag)
        {
            case "b":
                return ChangeFace(GlyphKind.Bold);
            case "/b":
                return ChangeFace(_style.isBold ? GlyphKind.Bold : GlyphKind.Regular);
            case "i" or "/i":
                // Our font has no italics.
                return true;
            case "noparse":
                _isLiteral = true;
                return true;
            case "/color":
                _color = _colors.TryPop(out var outer) ? outer : _style.color;
                return true;
            case "/link":
                // Only the newest link can be closed: opening another one first leaves the earlier
                // one without an end.
                if (_links.Count > 0 && _links[^1].lastGlyph == None)
                    _links[^1] = _links[^1] with { lastGlyph = _count - 1 };
                return true;
        }

        if (tag.StartsWith(colorTag) && TryReadColor(tag[colorTag.Length..].Trim('"'), out var color))
        {
            _colors.Push(_color);
            _color = color;
            return true;
        }

        if (tag.StartsWith(linkTag))
        {
            _links.Add(new TextLink(tag[linkTag.Length..].Trim('"').ToString(), _count, None));
            return true;
        }

        if (!tag.StartsWith(spriteTag) || !sprites.TryFind(tag[spriteTag.Length..].TrimEnd('"'), out var sprite))
            return false;

        // Goes through the same wrapping as a letter, so a sprite without a space before it moves
        // to the next line with its word.
        Place(new PlacedGlyph(GlyphKind.Sprite, sprite, _pen, Rgba.White), _style.size * SpriteAdvance);
        _previous = None;
        return true;
    }

    /// <summary>#RRGGBB, with or without two more digits for alpha.</summary>
    private static bool TryReadColor(ReadOnlySpan<char> text, out Rgba color)
    {
        color = default;
        if (text.Length is not (7 or 9) || text[0] != '#')
            return false;
        if (!uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;

        // With nine characters the last two digits are alpha: #FF000080 gives the colour FF0000
        // and 128 / 255, about 0.5.
        color = text.Length == 7 ? Rgba.Hex(value) : Rgba.Hex(value >> 8, (value & 255) / 255f);
        return true;
    }

    private bool ChangeFace(GlyphKind face)
    {
        _face = face;
        // An index from one face must not be looked up in the kerning table of the other.
        _previous = None;
        return true;
    }
}
