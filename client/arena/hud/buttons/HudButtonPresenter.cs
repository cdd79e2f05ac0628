using TarvexLib;

namespace Game;

/// <summary>The fingers come and go between ticks. So a press is remembered until a tick has seen it, and a release counts from the next one on.</summary>
public abstract class HudButtonPresenter : TarvexSingleReactivePresenter, IHudButton
{
    private readonly IMultitouch _mt;
    private ButtonStatus _status;

    protected HudButtonPresenter(IReactiveNodeSystem queue, IMultitouch mt) : base(queue)
    {
        _mt = mt;
        (isEnabled, isScaled) = (new Output<bool>(this, false), new Output<bool>(this, false));
    }

    /// <summary>Otherwise it is dimmed.</summary>
    public Output<bool> isEnabled { get; }

    /// <summary>Looks pressed.</summary>
    public Output<bool> isScaled { get; }

    protected bool _isPressed { get; private set; }

    public ButtonStatus GetStatus() => _status;

    public void FlushStatus() => _status = _isPressed ? ButtonStatus.Hold : ButtonStatus.None;

    public virtual void OnPointerDown()
    {
        (_isPressed, _status) = (true, ButtonStatus.Push);
        SetDirty();
        OnPointerDownPressed();
    }

    public virtual void OnPointerUp()
    {
        _isPressed = false;
        SetDirty();
    }

    /// <summary>The view came or went, perhaps under the finger.</summary>
    public void OnViewReseted() => Reset();

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_mt.changed, Reset);
    }

    protected virtual void OnPointerDownPressed()
    {
    }

    /// <summary>Lets go.</summary>
    protected virtual void Reset() => OnPointerUp();
}
