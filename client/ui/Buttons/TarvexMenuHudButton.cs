/*
 * Draws a text button that fades as a whole through its canvas group instead of changing colours,
 * following the enabled state of its presenter.
 */
using Vessel.Ui;

namespace TarvexLib;

public sealed class TarvexMenuHudButtonPresenter(IReactiveNodeSystem queue) : TarvexSmartButtonPresenter(queue)
{
    public string text { get; private set; } = "";

    public void SetText(string text)
    {
        this.text = text;
        SetDirty();
    }
}

/// <summary>While it is disabled, touches go to what lies behind it.</summary>
public sealed class TarvexMenuHudButton : TarvexSmartButtonView<TarvexMenuHudButtonPresenter>
{
    private const float DisabledAlpha = 0.5f;

    public required CanvasGroup canvasGroup { get; init; }
    public required TextLabel label { get; init; }

    protected override void DoRedraw()
    {
        // The base leaves early for a hidden button, but the lines below still run, so text and
        // alpha are up to date when it is shown again.
        base.DoRedraw();
        label.text = _presenter.text;
        canvasGroup.alpha = _presenter.isEnabled ? 1 : DisabledAlpha;
        canvasGroup.catchesTouches = canvasGroup.isInteractable = _presenter.isEnabled;
    }
}
