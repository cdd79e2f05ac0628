/*
 * Flies a pooled grenade along a parabola and marks when it may be taken back. Run starts the
 * throw, and OnUpdate then drives both the flight and the lifetime from one clock. shouldRelease
 * is only a flag here: whoever holds the view has to act on it. OnReleased clears the state for
 * the next throw.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>A grenade, in the hand or on its way.</summary>
public sealed class ArenaGrenadeView : TarvexPoolable
{
    private const float TimeToLive = 10;
    private const float FlightSeconds = 0.55f;

    private Parabola _parabola;
    /// <summary>
    /// Seconds since the throw. Run leaves it alone and OnReleased sets it to 0, so a view must be
    /// released between two throws.
    /// </summary>
    private float _tsRunning;
    private bool _isRunning;
    private bool _isFlying;
    private Packed<ISoundChannel> _whooshChannel;

    /// <summary>Where it lands.</summary>
    public Vector3 point { get; private set; }

    /// <summary>It has lain there long enough.</summary>
    public bool shouldRelease { get; private set; }

    /// <summary>True for what lies there until somebody slips on it.</summary>
    public bool shouldStayAfterExplosion { get; private set; }

    /// <summary>Throws it from where it is.</summary>
    public void Run(Vector3 landing, bool shouldStay, ISoundManager sound)
    {
        (point, shouldStayAfterExplosion, _isRunning, _isFlying) = (landing, shouldStay, true, true);
        _parabola = GrenadeExtensions.CreateParabolaForGrenade(transform.position, landing);
        _whooshChannel.instance?.Stop();
        _whooshChannel = sound.Play(SoundName.WeaponWhoosh, transform);
    }

    protected override void OnUpdate()
    {
        if (!_isRunning)
            return;

        _tsRunning += Time.deltaTime;
        shouldRelease = _tsRunning > TimeToLive;
        if (shouldRelease || !_isFlying)
            return;

        // After 0.11 s this is 0.2; from 0.55 s on the grenade is put exactly on its landing
        // point, so a long frame cannot overshoot.
        var progress = _tsRunning / FlightSeconds;
        transform.position = progress < 1 ? _parabola.GetPosition(progress) : point;
        if (progress < 1)
            return;

        _whooshChannel.instance?.Stop();
        _isFlying = false;
    }

    protected override void OnReleased()
    {
        base.OnReleased();
        (shouldRelease, shouldStayAfterExplosion, _tsRunning, _isRunning, _isFlying, point) = (false, false, 0, false, false, Vector3.Zero);
    }
}
