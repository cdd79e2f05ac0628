using Ostrel;

namespace TarvexLib;

/// <summary>A button that a screen's presenter owns. Bind it to an operation, or <see cref="onClick"/> to what is done at once.</summary>
public class TarvexSmartButtonPresenter(IReactiveNodeSystem queue) : TarvexSingleReactivePresenter(queue), IAsyncButton
{
    private bool _isEnabled = true;
    private bool _isPressed;

    /// <summary>As it shows: also while it is busy.</summary>
    public bool isPressed { get; private set; }

    /// <summary>Takes no click until its operation has ended.</summary>
    public bool isBusy { get; private set; }

    /// <summary>As it shows: follows <see cref="SetEnabled"/> with the next redraw, and decides about clicks.</summary>
    public bool isEnabled { get; private set; } = true;

    public bool isVisible { get; private set; } = true;

    public QzSignalEmitter onClick { get; } = new(emitOnBind: false);
    public QzSignalEmitter onIsBusyChangedSignal { get; } = new(emitOnBind: false);

    public void SetVisible(bool isVisible)
    {
        this.isVisible = isVisible;
        SetDirty();
    }

    public void SetEnabled(bool isEnabled)
    {
        _isEnabled = isEnabled;
        SetDirty();
    }

    public virtual void SetBusy(bool isBusy)
    {
        this.isBusy = isBusy;
        SetDirty();
        onIsBusyChangedSignal.Emit();
    }

    public void OnPointerDown()
    {
        if (isEnabled)
            SetPressed(true);
    }

    // Also when it was disabled under the finger: it would stay pressed.
    public void OnPointerUp() => SetPressed(false);

    public void OnPointerClick()
    {
        if (isEnabled && !isBusy)
            onClick.Emit();
    }

    public void OnSubmit() => OnPointerClick();

    /// <summary>Forgets the finger, which may have left unseen.</summary>
    public void Reset() => SetPressed(false);

    protected override void Validate()
    {
        base.Validate();
        isPressed = _isPressed || isBusy;
        isEnabled = _isEnabled;
    }

    private void SetPressed(bool isPressed)
    {
        if (_isPressed == isPressed)
            return;

        _isPressed = isPressed;
        SetDirty();
    }
}
