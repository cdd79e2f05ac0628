using Vessel.Maths;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>How a button looks in one state.</summary>
/// <param name="back">The colour of its surface.</param>
/// <param name="body">The colour of what lies on it.</param>
public readonly record struct ButtonLook(Sprite? sprite, Rgba back, Rgba body);

/// <summary>A button whose surface and colours follow its state. Being disabled counts more than being pressed.</summary>
public abstract class TarvexPaintedButton<TPresenter> : TarvexSmartButtonView<TPresenter> where TPresenter : TarvexSmartButtonPresenter
{
    public required Image back { get; init; }
    public ButtonLook enabledLook { get; set; }
    public ButtonLook pressedLook { get; set; }
    public ButtonLook disabledLook { get; set; }

    protected override void DoRedraw()
    {
        base.DoRedraw();
        var look = !_presenter.isEnabled ? disabledLook : _presenter.isPressed ? pressedLook : enabledLook;
        (back.sprite, back.color) = (look.sprite, look.back);
        DrawBody(look.body);
    }

    protected abstract void DrawBody(Rgba color);
}
