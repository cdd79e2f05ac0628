using System.Numerics;
using Vessel.Maths;
using Vessel.Text;

namespace Vessel.Ui;

/// <summary>What happens to a text that is wider than its rectangle.</summary>
public enum TextFit
{
    Wrap,

    /// <summary>Shrinks a little, then ends in dots.</summary>
    OneLine,

    /// <summary>Sticks out.</summary>
    Free,
}

/// <summary>Shows a text. It is laid out only when something of it has changed. Pointers pass through it unless it says otherwise.</summary>
public sealed class TextLabel : Graphic
{
    private string _text = "";
    private TextStyle _style = new(26, Rgba.White);
    private TextLayout? _layout;
    private TextLayout? _ruler;
    private TextStyle _laidOut;
    private bool _isStale = true;
    private float? _lineWidth;

    public string text
    {
        get => _text;
        set
        {
            if (_text == value)
                return;

            _text = value ?? "";
            _isStale = true;
            _lineWidth = null;
            LayoutPass.MarkChanged();
        }
    }

    public float fontSize
    {
        get => _style.size;
        set => Change(_style with { size = value });
    }

    public bool isBold
    {
        get => _style.isBold;
        set => Change(_style with { isBold = value });
    }

    /// <summary>Never for text that a player typed: it could then imitate ours.</summary>
    public bool hasTags
    {
        get => _style.hasTags;
        set => Change(_style with { hasTags = value });
    }

    public TextAlign align
    {
        get => _style.align;
        set => Change(_style with { align = value });
    }

    /// <summary>Where the lines lie between the top, 0, and the bottom, 1.</summary>
    public float verticalAlign { get; set; } = 0.5f;
    public TextFit fit { get; set; }
    public bool hasShadow { get; set; }

    /// <summary>How large the text is in its rectangle.</summary>
    public Vector2 textSize => LayOut(rect.size.X).size;

    /// <summary>Whether its rectangle has no room for all of the text.</summary>
    /// <param name="tolerance">How far lines may stick out.</param>
    internal bool IsCut(float tolerance) => LayOut(rect.size.X).isCut || fit == TextFit.Wrap && textSize.Y > rect.size.Y + tolerance;

    /// <summary>Whether the font has the character. Others show as a question mark.</summary>
    public static bool CanShow(char character) => UiWorld.fonts[GlyphKind.Regular].Has(character);

    /// <summary>The target of the link under a point of the world, if there is one.</summary>
    public string? LinkAt(Vector3 world)
    {
        var local = transform.ToLocal(world);
        var corner = rect.UpperLeft();
        var layout = LayOut(rect.size.X);
        return layout.LinkAt(new Vector2(local.X - corner.X, corner.Y - local.Y) - PlaceOf(layout, rect.size))?.target;
    }

    /// <summary>How long the text is along an axis: written in one line, or broken at the present width.</summary>
    internal float Measure(int axis)
    {
        if (axis == LayoutPass.Down)
            return textSize.Y;

        if (fit != TextFit.Wrap)
            return textSize.X;

        // A part of a unit more, or rounding could break the line all the same.
        const float reserve = 0.5f;
        return _lineWidth ??= LayOut(float.PositiveInfinity).size.X + reserve;
    }

    /// <summary>The width of some letters in the label's font, spaces at the end included.</summary>
    internal float WidthOf(ReadOnlySpan<char> letters)
    {
        _ruler ??= new TextLayout(UiWorld.fonts, UiWorld.sprites);
        _ruler.Set(letters, _style with { hasTags = false, align = TextAlign.Left });
        return _ruler.size.X;
    }

    protected override void Draw(QuadList quads, Vector2 size)
    {
        if (_text.Length == 0)
            return;

        var layout = LayOut(size.X);
        quads.Text(layout, PlaceOf(layout, size), hasShadow: hasShadow);
    }

    private Vector2 PlaceOf(TextLayout layout, Vector2 size)
    {
        // Only free text is aligned here: the others are aligned within their width.
        var x = fit != TextFit.Free ? 0 : (size.X - layout.size.X) * (int)align / 2;
        return new Vector2(x, (size.Y - layout.size.Y) * verticalAlign);
    }

    private TextLayout LayOut(float width)
    {
        var style = _style with
        {
            color = color, width = fit == TextFit.Free ? float.PositiveInfinity : MathF.Max(0, width), isOneLine = fit == TextFit.OneLine,
        };
        if (_layout is not null && !_isStale && style == _laidOut)
            return _layout;

        _layout ??= new TextLayout(UiWorld.fonts, UiWorld.sprites);
        _layout.Set(_text, style);
        _laidOut = style;
        _isStale = false;
        return _layout;
    }

    private void Change(in TextStyle style)
    {
        if (_style == style)
            return;

        _style = style;
        _lineWidth = null;
        LayoutPass.MarkChanged();
    }
}
