/*
 * Draws a single text in the colour of the button's state; SetText marks the presenter dirty, and
 * the redraw that follows brings the text to the label.
 */
using Vessel.Maths;
using Vessel.Ui;

namespace TarvexLib;

public sealed class TarvexTextButtonPresenter(IReactiveNodeSystem queue) : TarvexSmartButtonPresenter(queue)
{
    public string text { get; private set; } = "";

    public void SetText(string text)
    {
        this.text = text;
        SetDirty();
    }
}

public sealed class TarvexTextButton : TarvexPaintedButton<TarvexTextButtonPresenter>
{
    public required TextLabel label { get; init; }

    protected override void DrawBody(Rgba color) => (label.text, label.color) = (_presenter.text, color);
}
