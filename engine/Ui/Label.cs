using System.Numerics;
using Vessel.Text;

namespace Vessel.Ui;

/// <summary>A text that is laid out only when it changes. Compare values before formatting them: each new string is garbage.</summary>
public sealed class Label(FontSet fonts, SpriteSheet sprites, TextStyle style)
{
    private readonly TextLayout _layout = new(fonts, sprites);

    public string text { get; private set; } = "";
    public Vector2 size => _layout.size;

    public void Set(string newText)
    {
        if (newText == text)
            return;

        text = newText;
        _layout.Set(newText, style);
    }

    public void Draw(QuadList quads, Vector2 place, Vector2 anchor = default, bool hasShadow = false) =>
        quads.Text(_layout, place, anchor, hasShadow);
}
