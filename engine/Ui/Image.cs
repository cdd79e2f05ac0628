using System.Numerics;
using Vessel.Maths;

namespace Vessel.Ui;

/// <summary>How a partly filled image grows.</summary>
public enum ImageFill { None, Right, Left, Up, Down, Clockwise, CounterClockwise }

/// <summary>Shows a sprite, or a plain area without one.</summary>
public sealed class Image : Graphic
{
    private float _fillAmount = 1;

    public Image() => isTouchable = true;

    public Sprite? sprite { get; set; }
    public ImageFill fill { get; set; }

    /// <summary>From 0 to 1; only images with a fill heed it.</summary>
    public float fillAmount
    {
        get => _fillAmount;
        set => _fillAmount = Math.Clamp(value, 0, 1);
    }

    /// <summary>As large as the sprite was painted.</summary>
    public void SetNativeSize()
    {
        if (sprite is { } shown)
            rect.size = shown.size;
    }

    protected override void Draw(QuadList quads, Vector2 size)
    {
        // Large areas that only take touches would still cost the time to fill them.
        if (color.a == 0)
            return;

        var shown = sprite ?? UiWorld.blank;
        var area = new Rect(0, 0, size.X, size.Y);
        if (fill == ImageFill.None)
            quads.Image(shown, area, color);
        else if (fill is ImageFill.Clockwise or ImageFill.CounterClockwise)
            quads.ImagePie(shown, area, color, fill == ImageFill.Clockwise ? _fillAmount : -_fillAmount);
        else
            quads.ImagePart(shown, area, color, PartOf(size));
    }

    private Rect PartOf(Vector2 size)
    {
        var (width, height) = (size.X * _fillAmount, size.Y * _fillAmount);
        return fill switch
        {
            ImageFill.Right => new Rect(0, 0, width, size.Y),
            ImageFill.Left => new Rect(size.X - width, 0, width, size.Y),
            ImageFill.Down => new Rect(0, 0, size.X, height),
            _ => new Rect(0, size.Y - height, size.X, height),
        };
    }
}
