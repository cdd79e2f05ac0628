using Ostrel;
using TarvexLib;
using Vessel.Maths;
using Vessel.Scene;

namespace Game;

/// <summary>Opens and closes doors and lids with the lock of their entity.</summary>
public sealed class ArenaDoorView : ArenaFieldEntityView
{
    private const float Near = 0.0001f;

    private QzInject.Lazy<ISoundManager> _sound;
    private float _current;
    private float _target;
    private bool _isSwinging;

    /// <summary>The two wings, which turn in opposite directions.</summary>
    public Transform? doorL;
    public Transform? doorR;

    /// <summary>In degrees.</summary>
    public float angle = 100;

    /// <summary>Seconds from closed to open.</summary>
    public float duration = 0.25f;

    protected override void OnAttached(ITickChangingObserver observer)
    {
        base.OnAttached(observer);
        _current = _target = GetOpenness();
        Turn();
        With(observer).Bind(fieldEntity, OnDoorChanged);
    }

    private void OnDoorChanged()
    {
        _target = GetOpenness();
        if (_isSwinging || MathF.Abs(_current - _target) < Near || !isActiveAndEnabled)
            return;

        Swing().Forget();
        _sound.instance!.Play(SoundName.DoorOpen);
    }

    /// <summary>A target that changes on the way is followed.</summary>
    private async Task Swing()
    {
        _isSwinging = true;
        while (isAlive && MathF.Abs(_current - _target) >= Near)
        {
            _current = Smoothing.MoveTowards(_current, _target, Time.deltaTime / duration);
            Turn();
            await Time.NextFrame();
        }

        _isSwinging = false;
    }

    private float GetOpenness() => fieldEntity.locked is null ? 1 : 0;

    private void Turn()
    {
        if (doorL is not null)
            doorL.localRotation = Projection.Euler(0, _current * angle);
        if (doorR is not null)
            doorR.localRotation = Projection.Euler(0, -_current * angle);
    }
}
