/*
 * Hands the finger's moves to DpadPresenter, converted to the local coordinates of root, and puts
 * the base and the stick where the presenter says. Pointer and lifecycle callbacks check for a
 * presenter, as they may come while none is attached.
 */
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class DpadView : TarvexView<DpadPresenter>, IPointerDown, IPointerUp, IDrag
{
    /// <summary>The area that can be touched.</summary>
    public required RectTransform root { get; init; }
    public required Transform dpadOuter { get; init; }

    /// <summary>Hangs below the base.</summary>
    public required Transform dpadInner { get; init; }

    public void OnPointerDown(Pointer pointer) => _presenter?.OnPointerDown(pointer.position.FromMouseToLocalRect(root));

    public void OnDrag(Pointer pointer) => _presenter?.OnDrag(pointer.position.FromMouseToLocalRect(root));

    public void OnPointerUp(Pointer pointer) => _presenter?.OnPointerUp();

    public override void OnChanged()
    {
        dpadOuter.localPosition = _presenter.dpadOuterPosition.ToV3();
        dpadInner.localPosition = _presenter.dpadInnerPosition.ToV3();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Places the joystick at once, without waiting for the first change.
        OnChanged();
    }

    protected override void OnEnabled() => _presenter?.OnViewReseted();

    protected override void OnDisabled() => _presenter?.OnViewReseted();

    /// <summary>
    /// isPaused is not looked at, so the stick is let go both on pausing and on resuming.
    /// </summary>
    protected override void OnPause(bool isPaused) => _presenter?.OnPointerUp();
}
