/*
 * Turns a press held for 0.2 seconds into one long tap for the presenter. A press only stores the
 * time when it is due, and OnUpdate compares that with the clock. Release, disabling and detaching
 * clear it.
 */
using System.Numerics;
using Vessel.Input;
using Vessel.Scene;

namespace TarvexLib;

public interface ITooltipAreaView : ITarvexView
{
    /// <summary>Where the tooltip belongs, in the world.</summary>
    Vector3 GetPosition();
}

public sealed class TooltipAreaView : TarvexView<TooltipAreaPresenter>, ITooltipAreaView, IPointerDown, IPointerUp
{
    private const float LongTapSeconds = 0.2f;

    private double? _longTapTime;

    public required Transform root { get; init; }

    public Vector3 GetPosition() => root.position;

    public void OnPointerDown(Pointer pointer) => _longTapTime = Time.time + LongTapSeconds;

    public void OnPointerUp(Pointer pointer)
    {
        _longTapTime = null;
        // Reported after short taps too, so the presenter hides the tooltip without knowing
        // whether one was shown.
        _presenter?.OnPointerUp();
    }

    protected override void OnUpdate()
    {
        if (_longTapTime is not { } due || Time.time < due)
            return;

        _longTapTime = null;
        _presenter?.OnLongTap();
    }

    protected override void OnDisabled() => _longTapTime = null;

    protected override void OnDetached()
    {
        base.OnDetached();
        _longTapTime = null;
    }
}
