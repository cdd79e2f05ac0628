/*
 * Gives each group of graphics its own colour for the button's state, as part of the redraw that
 * TarvexButton starts on every change.
 */
using Vessel.Maths;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Graphics that take one colour together.</summary>
public sealed record PaintableButtonElements(
    IReadOnlyList<Graphic> paintableAssets, Rgba enabledColor, Rgba disabledColor, Rgba pressedColor);

/// <summary>Colours its parts by its state.</summary>
public class PaintableButton : TarvexButton
{
    public List<PaintableButtonElements> paintableElements { get; init; } = [];

    protected override void DoRedraw()
    {
        base.DoRedraw();
        foreach (var elements in paintableElements)
        {
            // Disabled is asked first, so a button that is switched off under the finger shows
            // disabledColor although it is still pressed.
            foreach (var graphic in elements.paintableAssets)
                graphic.color = !isEnabled ? elements.disabledColor : _isPressed ? elements.pressedColor : elements.enabledColor;
        }
    }
}
