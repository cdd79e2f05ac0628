/*
 * Holds the views of things that agents carry or hide in. Two of them run on their own timers: the
 * bag controller drives its animator through random actions and trips away, and the confetti view
 * counts down a fuse after Play and then takes its burst from the given pool.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Animation;
using Vessel.Scene;

namespace Game;

/// <summary>The hamper that somebody hides in.</summary>
public sealed class StealthBoxView : TarvexPoolable
{
    private static readonly int MoveSpeed = AnimatorValues.IdOf("MoveSpeed");

    public required Animator animator { get; init; }

    /// <param name="speed">In metres a second.</param>
    public void SetSpeed(float speed) => animator.values[MoveSpeed] = speed;
}

/// <summary>A bag on somebody's back.</summary>
public sealed class BagView : TarvexPoolable;

/// <summary>Lets a bag do something now and then, and sometimes go elsewhere.</summary>
public sealed class BagTeleportAnimatorController : Component
{
    private const int ActionCount = 3;

    private static readonly int TeleportTrigger = AnimatorValues.IdOf("TeleportTrigger");
    private static readonly int ActionTrigger = AnimatorValues.IdOf("ActionTrigger");
    private static readonly int IsInTeleport = AnimatorValues.IdOf("IsInTeleport");
    private static readonly int ActionIndex = AnimatorValues.IdOf("ActionIndex");

    /// <summary>
    /// Counts down to the next step of any kind; nothing is chosen before it runs out.
    /// </summary>
    private float _timerForNextAnimation;
    /// <summary>
    /// Only makes a trip due. If it runs out at 21 seconds and the next step comes at 23, the bag
    /// leaves at 23.
    /// </summary>
    private float _timerForEnterInTeleport;

    public required Animator animator { get; init; }
    public float minAnimationDelayTime { get; init; } = 2;
    public float maxAnimationDelayTime { get; init; } = 5;
    public float minDelayEnterInTeleportTime { get; init; } = 20;
    public float maxDelayEnterInTeleportTime { get; init; } = 30;

    /// <summary>
    /// Starts at home with fresh waits, since the bag may have been disabled in the middle of a
    /// trip.
    /// </summary>
    protected override void OnEnabled()
    {
        animator.values[IsInTeleport] = 0;
        WaitForTeleport();
        WaitForNext();
    }

    protected override void OnUpdate()
    {
        _timerForNextAnimation -= Time.deltaTime;
        _timerForEnterInTeleport -= Time.deltaTime;
        if (_timerForNextAnimation > 0)
            return;

        var values = animator.values;
        var wasAway = values[IsInTeleport] != 0;
        // Being away comes first: the step after leaving brings the bag back, so a trip lasts one
        // ordinary wait, 2 to 5 seconds by default.
        if (wasAway || _timerForEnterInTeleport <= 0)
        {
            (values[IsInTeleport], values[TeleportTrigger]) = (wasAway ? 0 : 1, 1);
            // The trip timer restarts only on return. While away it stays below zero, which does
            // no harm because the return is chosen first.
            if (wasAway)
                WaitForTeleport();
        }
        else
        {
            (values[ActionIndex], values[ActionTrigger]) = (QzRandom.global.Range(1, ActionCount), 1);
        }

        WaitForNext();
    }

    private void WaitForNext() => _timerForNextAnimation = QzRandom.global.Range(minAnimationDelayTime, maxAnimationDelayTime);

    private void WaitForTeleport() =>
        _timerForEnterInTeleport = QzRandom.global.Range(minDelayEnterInTeleportTime, maxDelayEnterInTeleportTime);
}

/// <summary>A popper in somebody's hand. It goes off by itself.</summary>
public sealed class ArenaConfettiView : TarvexPoolable
{
    /// <summary>
    /// The cast to float precedes the division, which keeps fractions of a second.
    /// </summary>
    private static readonly float FuseSeconds = (float)ActivityType.ConsumeConfetti.GetConsumeTicks().apply / TimeExtensions.TicksPerSecond;

    private QzInject.Lazy<ISoundManager> _sound;
    /// <summary>
    /// Doubles as the mark of a lit fuse: set by Play, and null once the popper has burst or been
    /// released.
    /// </summary>
    private TarvexPool? _pool;
    private float _time;

    /// <summary>Where it bursts.</summary>
    public required Transform fxRoot { get; init; }

    /// <param name="pool">Where the burst is taken from.</param>
    public void Play(TarvexPool pool) => (_pool, _time) = (pool, 0);

    protected override void OnUpdate()
    {
        _time += Time.deltaTime;
        if (_pool is not { } pool || _time <= FuseSeconds)
            return;

        // Placed once from the root's current pose, at the moment the fuse ends.
        var burst = pool.Take<FXPoolable>(Const.FetchablesAssets.Templates.FXHlopushka);
        (burst.transform.position, burst.transform.rotation) = (fxRoot.position, fxRoot.rotation);
        burst.Play();
        _sound.instance!.Play(SoundName.ConfettiExplode);
        // Without this the popper would burst again on every following update.
        _pool = null;
    }

    /// <summary>
    /// Puts out a fuse still burning, so a view that is reused stays quiet until the next Play,
    /// which also resets the time.
    /// </summary>
    protected override void OnReleased()
    {
        base.OnReleased();
        _pool = null;
    }
}
