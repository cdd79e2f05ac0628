/*
 * Writes its label from the current language on each redraw and, while it is enabled, whenever the
 * language signal fires.
 */
using Ostrel;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Says "close" in the player's language.</summary>
public sealed class CloseButton : PaintableButton
{
    private IQzSignal? _langChangedSignal;

    public required TextLabel closeLabel { get; init; }

    protected override void DoRedraw()
    {
        base.DoRedraw();
        Relabel();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Kept in a field, so that OnDisabled unbinds from the same signal even if Lang has
        // another one by then.
        _langChangedSignal = Lang.langChangedSignal;
        _langChangedSignal.Bind(Relabel);
    }

    protected override void OnDisabled()
    {
        _langChangedSignal?.Tear(Relabel);
        base.OnDisabled();
    }

    private void Relabel() => closeLabel.text = Lang.Tr(Terms.UiCloseButton);
}
