/*
 * Turns touches on a cell into calls to its presenter, and passes item, count and wear on to the
 * picture. A press notes when it becomes a long tap, and OnUpdate waits for that moment unless
 * ForgetTap clears it first.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;

namespace Game;

public abstract class ReadOnlySlotView<T> : TarvexView<T>, IPointerDown, IPointerUp, INotifyAreaView where T : ReadOnlySlotPresenter
{
    private const float LongTapSeconds = 0.2f;

    /// <summary>
    /// Null while no press is waiting to become a long tap.
    /// </summary>
    private double? _longTapTime;

    public required ItemPicture picture { get; init; }

    public Vector3 GetNotifyPos(Enum? notifyType = null) => transform.position;

    public void OnPointerDown(Pointer pointer)
    {
        _longTapTime = Time.time + LongTapSeconds;
        _presenter?.OnTap();
    }

    public void OnPointerUp(Pointer pointer)
    {
        ForgetTap();
        _presenter?.OnPointerUp();
    }

    public override void OnChanged() => picture.Show(_presenter.item, _presenter.countLabel, _presenter.durNormalized);

    protected void ForgetTap() => _longTapTime = null;

    protected override void OnUpdate()
    {
        if (_longTapTime is not { } due || Time.time < due)
            return;

        // Cleared first, so that one press gives one long tap and not another in each update.
        ForgetTap();
        _presenter?.OnLongTap();
    }

    protected override void OnDisabled() => ForgetTap();

    protected override void OnDetached()
    {
        base.OnDetached();
        ForgetTap();
    }
}
