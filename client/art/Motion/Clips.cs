/*
 * Builds the clips for walking about, gestures and being hit or flattened, and lists them together
 * with those of Deeds and Blows. A static field ties a length, two flags and cue times to one
 * private formula; whoever plays the clip calls its apply with a stance and a moment t from 0 to
 * 1. The formula works out a few weights from t, then poses body and hands through stance.pose,
 * and some also squash, shift or tip the whole figure. A formula writes just the parts it uses, so
 * a stretch, offset or pitch left by another clip is not cleared here.
 */
using System.Numerics;
using Vessel.Animation;
using static Game.Art.Motion.Limbs;
using static Game.Art.Motion.Timing;

namespace Game.Art.Motion;

/// <summary>The table of all clips. Formulas stand below it, in the same order.</summary>
public static class Clips
{
    /// <summary>Metres that one cycle covers; if the clip follows them, feet do not slide.</summary>
    public const float WalkStride = 1.55f;
    /// <summary>
    /// Stride over length gives the speed at which the feet match the ground: 2.1 / 0.46 is about
    /// 4.6 m/s here, 1.55 / 0.62 = 2.5 m/s for Walk and 1.8 / 0.9 = 2 m/s for Sneak. Changing a
    /// clip's seconds changes that speed too.
    /// </summary>
    public const float RunStride = 2.1f;
    public const float SneakStride = 1.8f;

    /// <summary>
    /// After the seconds come isLooped and isCarrying. Idle, Walk and Run leave the arms to the
    /// weapon; the clips below them need the hands for themselves and pass false.
    /// </summary>
    public static readonly Clip Idle = new("Idle", 4, true, true, PlayIdle);
    /// <summary>
    /// Cues are shares of the clip: 0.25 and 0.75 of 0.62 s give steps at 0.155 s and 0.465 s, just
    /// where the sine in PlayWalk reaches its two extremes.
    /// </summary>
    public static readonly Clip Walk = new("Walk", 0.62f, true, true, PlayWalk, new(0.25f, ClipEvent.Step),
        new(0.75f, ClipEvent.Step)) { stride = WalkStride };
    public static readonly Clip Run = new("Run", 0.46f, true, true, PlayRun, new(0.25f, ClipEvent.Step),
        new(0.75f, ClipEvent.Step)) { stride = RunStride };
    public static readonly Clip Sneak = new("Sneak", 0.9f, true, false, PlaySneak, new(0.25f, ClipEvent.Step),
        new(0.75f, ClipEvent.Step)) { stride = SneakStride };
    public static readonly Clip Reload = new("Reload", 1, false, false, PlayReload);
    /// <summary>
    /// The cue comes at 0.54 * 0.7 s = 0.378 s, when the forward swing in PlayThrow (0.38 to 0.56
    /// of the clip) is nearly done. A lone cue has to name its type: a bare new(...) would be
    /// matched with the params array itself and not compile.
    /// </summary>
    public static readonly Clip ThrowGrenade = new("Throw", 0.7f, false, false, PlayThrow, new ClipCue(0.54f, ClipEvent.Throw));
    public static readonly Clip Gather = new("Gather", 1.6f, false, false, PlayGather);
    public static readonly Clip Open = new("Open", 1, true, false, PlayOpen);
    public static readonly Clip Eat = new("Eat", 3, false, false, PlayEat);
    public static readonly Clip Wave = new("Wave", 2.1f, false, false, PlayWave);
    public static readonly Clip Dance = new("Dance", 1.8f, true, false, PlayDance, new(0.25f, ClipEvent.Step), new(0.75f, ClipEvent.Step));
    public static readonly Clip Joy = new("Joy", 2, true, false, PlayJoy, new ClipCue(0.5f, ClipEvent.Step));
    public static readonly Clip Sadness = new("Sadness", 2.6f, false, false, PlaySadness);
    public static readonly Clip Paint = new("Paint", 1.2f, true, false, PlayPaint);
    public static readonly Clip Stun = new("Stun", 1.4f, true, false, PlayStun);
    public static readonly Clip Hit = new("Hit", 0.4f, false, false, PlayHit);
    /// <summary>
    /// The cue at 0.7 is the moment at which the fall in PlayGoFlat is complete, 0.98 s after the
    /// start; move one and the other has to follow.
    /// </summary>
    public static readonly Clip GoFlat = new("Go flat", 1.4f, false, false, PlayGoFlat, new ClipCue(0.7f, ClipEvent.Fall));
    public static readonly Clip ShakeOut = new("Shaken out", 2.2f, false, false, PlayShakeOut, new ClipCue(0.93f, ClipEvent.Step));

    /// <summary>
    /// Static members are set in the order they are written, so this list has to stay below the
    /// clips; above them it would gather nulls. A new clip of this class gets in only when it is
    /// named here.
    /// </summary>
    public static IReadOnlyList<Clip> All { get; } =
    [
        Idle, Walk, Run, Sneak,
        Reload, ThrowGrenade, Gather, Open, Eat, Wave, Dance, Joy, Sadness, Paint, Stun, Hit, GoFlat, ShakeOut,
        .. Deeds.All, .. Blows.All,
    ];

    /// <summary>How a weapon is held while nothing else is done with it.</summary>
    public static void Carry(Pose pose, WeaponStyle style, float sway)
    {
        // Sway is added to the heights alone, so hands and weapon bob without drifting sideways.
        // Long guns place both hands; the other styles place one and leave the second to the clip.
        switch (style)
        {
            case WeaponStyle.Rifle or WeaponStyle.Shotgun:
                pose.Reach(1, 0.2f, 0.98f + sway, 0.24f, Aim(22, -48));
                pose.Reach(-1, -0.12f, 0.9f + sway, 0.42f);
                break;
            case WeaponStyle.Pistol or WeaponStyle.Crossbow:
                pose.Reach(1, 0.3f, 0.98f + sway, 0.24f, Aim(18, -14));
                break;
            // Nothing is held, so the arms stay where the clip has put them.
            case WeaponStyle.Fists:
                break;
            // Bat, GolfClub, Knife and Sword end here, and so does any value without a case of its
            // own.
            default:
                pose.Reach(1, 0.36f, 0.92f + sway, 0.2f, Limbs.Club(-62, 0, -12));
                break;
        }
    }

    private static void PlayIdle(Stance stance, float t)
    {
        var pose = stance.pose;
        var breath = MathF.Sin(t * 2 * MathF.Tau);
        var glance = MathF.Sin(t * MathF.Tau);
        pose.Stand(6 + breath * 1.5f, 6);
        pose.Turn(Bone.Chest, 2 + breath * 1.5f, glance * 5);
        // The cube keeps the sign of the glance but flattens its middle: at 0.5 the head turns
        // 0.125 * 28 = 3.5 degrees instead of 14. So it looks ahead for long and then quickly
        // aside.
        pose.Turn(Bone.Head, -7 - breath, glance * glance * glance * 28, glance * 4);
        pose.Reach(-1, -0.36f, 0.82f + breath * 0.012f, 0.07f);
        pose.Reach(1, 0.36f, 0.82f + breath * 0.012f, 0.07f);
    }

    // A waddle: the wool leaves little room between the legs.
    private static void PlayWalk(Stance stance, float t)
    {
        var pose = stance.pose;
        var swing = MathF.Sin(t * MathF.Tau);
        pose.Step(t, 36, 58, 0.06f);
        // Hips, chest and head turn by 8, -16 and 8 times the swing, and tilt by 5, -8 and 3. Both
        // rows add up to zero, so the shoulders work against the hips while the head keeps looking
        // ahead. Keep the sums when changing one number.
        pose.Turn(Bone.Hips, 4, swing * 8, swing * 5);
        pose.Turn(Bone.Chest, 4, swing * -16, swing * -8);
        pose.Turn(Bone.Head, -13, swing * 8, swing * 3);
        pose.Reach(-1, -0.36f, 0.87f, 0.05f - swing * 0.2f);
        pose.Reach(1, 0.36f, 0.87f, 0.05f + swing * 0.2f);
    }

    private static void PlayRun(Stance stance, float t)
    {
        var pose = stance.pose;
        var swing = MathF.Sin(t * MathF.Tau);
        pose.Step(t, 52, 92, 0.12f);
        // The turns cancel as in PlayWalk: 10 - 24 + 14 = 0.
        pose.Turn(Bone.Hips, 12, swing * 10, swing * 4);
        pose.Turn(Bone.Chest, 10, swing * -24);
        pose.Turn(Bone.Head, -26, swing * 14);
        pose.Reach(-1, -0.34f, 1.02f - swing * 0.08f, 0.1f - swing * 0.26f);
        pose.Reach(1, 0.34f, 1.02f + swing * 0.08f, 0.1f + swing * 0.26f);
    }

    // Under a hamper: one sees it rise, shuffle and stop.
    private static void PlaySneak(Stance stance, float t)
    {
        var pose = stance.pose;
        var swing = MathF.Sin(t * MathF.Tau);
        pose.Stand(62, 8, swing * 16);
        pose.Turn(Bone.Head, 16);
        pose.Reach(-1, -0.22f, 1.16f, 0.16f);
        pose.Reach(1, 0.22f, 1.16f, 0.16f);
        stance.stretch = new Vector3(0.72f, 0.68f, 0.72f);
        // The absolute value makes the cover rise twice per cycle, from 0.1 to 0.15, at the
        // moments of the two step cues; the lean keeps its sign and goes once to either side.
        stance.coverLift = 0.1f + 0.05f * MathF.Abs(swing);
        stance.coverLean = swing * 5;
    }

    private static void PlayReload(Stance stance, float t)
    {
        var pose = stance.pose;
        // The push begins at 0.45, where the fetch has ended, so the two never pull at the hand
        // together. At full fetch the free hand is at (-0.4, 0.7, -0.02), down at the side; at
        // full push it is at (-0.04, 1.28, 0.4), close to the weapon.
        var push = Peak(t, 0.45f, 0.62f, 0.75f);
        var fetch = Peak(t, 0.05f, 0.25f, 0.45f);
        // The weapon tips up, the other hand goes deep into the pocket and slams home what it has found.
        pose.Stand(10 + fetch * 12 + push * 6, 7);
        pose.Turn(Bone.Chest, 6 + fetch * 8, 10 - fetch * 30 + push * 18);
        pose.Turn(Bone.Head, 10 + fetch * 10, -8 - fetch * 14);
        pose.Reach(1, 0.14f, 1.12f + fetch * 0.14f - push * 0.1f, 0.42f, Aim(-34 - fetch * 26 + push * 16, -30, 20));
        pose.Reach(-1, -0.04f - fetch * 0.36f, 1.12f - fetch * 0.42f + push * 0.16f, 0.4f - fetch * 0.42f);
    }

    private static void PlayThrow(Stance stance, float t)
    {
        var pose = stance.pose;
        var back = Peak(t, 0, 0.32f, 0.52f);
        // The swing starts at 0.38 while the wind-up is still fading until 0.52, which blends the
        // two into one movement. The second factor takes the arm back to rest by the end, as the
        // clip does not loop.
        var away = Ease(t, 0.38f, 0.56f) * (1 - Ease(t, 0.75f, 1));
        pose.Stand(10 + away * 8, 9, 16 * away - 12 * back);
        pose.Turn(Bone.Chest, away * 22 - back * 16, back * 42 - away * 34);
        pose.Turn(Bone.Head, -12, away * 26 - back * 30);
        pose.Reach(-1, -0.28f - away * 0.1f, 1.05f + back * 0.2f - away * 0.1f, 0.1f + back * 0.4f - away * 0.2f);
        pose.Reach(1, 0.36f - away * 0.2f, 1.0f + back * 0.5f + away * 0.2f, 0.1f - back * 0.24f + away * 0.45f);
    }

    private static void PlayGather(Stance stance, float t)
    {
        var pose = stance.pose;
        var down = Ease(t, 0, 0.3f) * (1 - Ease(t, 0.72f, 1));
        var grab = Peak(t, 0.3f, 0.5f, 0.7f);
        pose.Stand(6 + down * 52, 8, down * 12);
        pose.Turn(Bone.Chest, down * 42);
        pose.Turn(Bone.Head, -8 + down * 6);
        pose.Reach(-1, -0.3f + down * 0.14f, 0.82f - down * 0.02f, 0.07f + down * 0.3f);
        pose.Reach(1, 0.3f - down * 0.16f, 0.82f + grab * 0.14f, 0.07f + down * 0.34f);
    }

    private static void PlayOpen(Stance stance, float t)
    {
        var pose = stance.pose;
        // Whole numbers of waves fit into the loop, so its end meets its start without a jerk.
        var rattle = MathF.Sin(t * 4 * MathF.Tau);
        pose.Stand(26, 9, 8);
        pose.Turn(Bone.Chest, 28, rattle * 4);
        pose.Turn(Bone.Head, -6, MathF.Sin(t * MathF.Tau) * 14);
        pose.Reach(-1, -0.13f, 0.98f + rattle * 0.05f, 0.42f);
        pose.Reach(1, 0.13f, 0.98f - rattle * 0.05f, 0.42f);
    }

    private static void PlayEat(Stance stance, float t)
    {
        var pose = stance.pose;
        var bite = Ease(t, 0, 0.4f) * (1 - Ease(t, 0.8f, 1));
        // Being multiplied by bite, the chewing fades in and out with the raised hands and leaves
        // no shake at either end.
        var chew = bite * MathF.Sin(t * 5 * MathF.Tau);
        pose.Stand(6, 6);
        pose.Turn(Bone.Head, -8 + bite * 12 + chew * 5);
        pose.Reach(-1, -0.36f + bite * 0.28f, 0.84f + bite * 0.46f, 0.08f + bite * 0.24f);
        pose.Reach(1, 0.36f - bite * 0.28f, 0.84f + bite * 0.46f, 0.08f + bite * 0.24f);
        stance.stretch = new Vector3(1 + chew * 0.02f, 1 - chew * 0.02f, 1);
    }

    private static void PlayWave(Stance stance, float t)
    {
        var pose = stance.pose;
        var up = Ease(t, 0, 0.2f) * (1 - Ease(t, 0.85f, 1));
        var wag = up * MathF.Sin(t * 4 * MathF.Tau);
        pose.Stand(6, 6);
        // Added to the offset that is already there, so it must come after Stand. As wag swings to
        // both sides and its absolute value counts, there are two small hops per wag.
        pose.hipsOffset.Y += up * 0.03f * MathF.Abs(wag);
        pose.Turn(Bone.Chest, -4 * up, 0, up * 18);
        pose.Turn(Bone.Head, -12, 0, up * -8);
        pose.Reach(-1, -0.36f, 0.84f, 0.07f);
        pose.Reach(1, 0.36f + up * 0.36f + wag * 0.1f, 0.84f + up * 0.82f - wag * 0.06f, 0.07f - up * 0.08f);
    }

    // The mangle: roll it in, roll it out.
    private static void PlayDance(Stance stance, float t)
    {
        var pose = stance.pose;
        var (swing, roll) = MathF.SinCos(t * MathF.Tau);
        // Three rounds per loop for the hands. They get opposite signs below, so they stay half a
        // turn apart on their circles, like two hands on a crank.
        var (fastX, fastY) = MathF.SinCos(t * 3 * MathF.Tau);
        pose.Stand(16 + 10 * MathF.Abs(roll), 10, swing * 8);
        pose.hipsOffset.X = swing * 0.09f;
        pose.Turn(Bone.Hips, 0, swing * 22, swing * 8);
        pose.Turn(Bone.Chest, 0, swing * -30, swing * -16);
        pose.Turn(Bone.Head, -12, swing * 20, swing * 14);
        pose.Reach(-1, -0.16f - swing * 0.1f, 1.16f + fastY * 0.13f, 0.36f + fastX * 0.1f);
        pose.Reach(1, 0.16f - swing * 0.1f, 1.16f - fastY * 0.13f, 0.36f - fastX * 0.1f);
    }

    private static void PlayJoy(Stance stance, float t)
    {
        var pose = stance.pose;
        // Leap and squat are the upper and lower halves of one wave, so one of them is always
        // zero. The body is up in the first and third quarter of the clip and crouches in the
        // others; the cue at 0.5 marks the second take-off.
        var leap = MathF.Max(0, MathF.Sin(t * 2 * MathF.Tau));
        var squat = MathF.Max(0, -MathF.Sin(t * 2 * MathF.Tau));
        pose.Stand(8 + squat * 26 + leap * 18, 8 + leap * 10);
        pose.Turn(Bone.Head, -16 - leap * 10, MathF.Sin(t * MathF.Tau) * 18);
        pose.Reach(-1, -0.36f - leap * 0.16f, 0.9f + leap * 0.7f, 0.24f);
        pose.Reach(1, 0.36f + leap * 0.16f, 0.9f + leap * 0.7f, 0.24f);
        stance.offset = new Vector3(0, leap * 0.34f, 0);
        stance.stretch = new Vector3(1 + squat * 0.06f, 1 + leap * 0.06f - squat * 0.08f, 1);
    }

    private static void PlaySadness(Stance stance, float t)
    {
        var pose = stance.pose;
        var sink = Ease(t, 0, 0.3f) * (1 - Ease(t, 0.85f, 1));
        var sob = sink * MathF.Sin(t * 5 * MathF.Tau);
        pose.Stand(6 + sink * 12, 4);
        pose.Turn(Bone.Chest, sink * 24 + sob * 3);
        pose.Turn(Bone.Head, sink * 22, sob * 6);
        pose.Reach(-1, -0.36f + sink * 0.26f, 0.84f + sink * 0.5f, 0.07f + sink * 0.22f);
        pose.Reach(1, 0.36f - sink * 0.26f, 0.84f + sink * 0.5f, 0.07f + sink * 0.22f);
        stance.stretch = new Vector3(1, 1 - sink * 0.06f, 1);
    }

    // The code puts a spray can into the hand.
    private static void PlayPaint(Stance stance, float t)
    {
        var pose = stance.pose;
        var (sway, lift) = MathF.SinCos(t * MathF.Tau);
        pose.Stand(8, 8, sway * 5);
        pose.Turn(Bone.Chest, -4, sway * 10);
        pose.Turn(Bone.Head, -10 - lift * 6, sway * -6);
        pose.Reach(-1, -0.4f, 0.9f, 0.02f);
        pose.Reach(1, 0.16f + sway * 0.26f, 1.3f + lift * 0.16f, 0.42f);
    }

    // Round and round, like the drum.
    private static void PlayStun(Stance stance, float t)
    {
        var pose = stance.pose;
        // Sine and cosine are a quarter turn apart. One drives the forward tilt and the other the
        // sideways one, so the tilt keeps its size and only its direction goes round.
        var (x, y) = MathF.SinCos(t * MathF.Tau);
        pose.Stand(14, 10, x * 6);
        pose.hipsOffset.X = x * 0.05f;
        pose.Turn(Bone.Chest, y * 9, 0, x * -9);
        pose.Turn(Bone.Head, y * 18, x * 10, x * -18);
        pose.Reach(-1, -0.38f, 0.86f + x * 0.05f, 0.12f);
        pose.Reach(1, 0.38f, 0.86f - x * 0.05f, 0.12f);
    }

    private static void PlayHit(Stance stance, float t)
    {
        var pose = stance.pose;
        // Quick in, slow out: of 0.4 s the blow takes the first 0.1 s and the recovery the other
        // 0.3 s.
        var jolt = Peak(t, 0, 0.25f, 1);
        pose.Stand(8 + jolt * 14, 7 + jolt * 6, jolt * -12);
        pose.Turn(Bone.Chest, jolt * -24, jolt * 20);
        pose.Turn(Bone.Head, -8 - jolt * 16, jolt * -18, jolt * 14);
        pose.Reach(-1, -0.36f - jolt * 0.1f, 0.84f + jolt * 0.3f, 0.07f + jolt * 0.2f);
        pose.Reach(1, 0.36f + jolt * 0.1f, 0.84f + jolt * 0.3f, 0.07f + jolt * 0.2f);
        stance.stretch = new Vector3(1 + jolt * 0.1f, 1 - jolt * 0.1f, 1 + jolt * 0.1f);
        stance.offset = new Vector3(0, 0, jolt * -0.14f);
    }

    // The air goes out, then what is left sails to the ground like a towel.
    private static void PlayGoFlat(Stance stance, float t)
    {
        var pose = stance.pose;
        var stagger = Peak(t, 0, 0.2f, 0.45f);
        var flat = Ease(t, 0.2f, 0.55f);
        var fall = Ease(t, 0.38f, 0.7f);
        // Flutter grows with the fall and is gone by 0.95, so the figure lies still at the end.
        var flutter = MathF.Sin(t * 5 * MathF.Tau) * fall * (1 - Ease(t, 0.7f, 0.95f));
        pose.Stand(6 + stagger * 20, 6 + flat * 16);
        pose.Turn(Bone.Chest, stagger * -12, 0, stagger * 14);
        pose.Turn(Bone.Head, -14 * (1 - flat), 0, flat * -12 + flutter * 10);
        pose.Reach(-1, -0.4f - flat * 0.26f, 0.84f + flat * 0.55f + flutter * 0.1f, 0.07f * (1 - flat));
        pose.Reach(1, 0.4f + flat * 0.26f, 0.84f + flat * 0.3f - flutter * 0.1f, 0.07f * (1 - flat));
        stance.stretch = new Vector3(1 + flat * 0.16f, 1 + flat * 0.06f, 1 - flat * 0.86f);
        stance.pitch = -90 * fall + flutter * 6;
        stance.offset = new Vector3(0, 0.06f * fall, fall * 0.7f);
    }

    // Two flaps, then the wool fills with air again.
    private static void PlayShakeOut(Stance stance, float t)
    {
        var pose = stance.pose;
        var rise = Ease(t, 0, 0.2f);
        // Two full waves fit between 0.2 and 0.6. At 0.25 the argument is a quarter wave and the
        // sine is 1, which throws the chest by 40 degrees and the hips by -26. The two Ease
        // factors hide the sine before and after.
        var flap = MathF.Sin((t - 0.2f) / 0.4f * 2 * MathF.Tau) * Ease(t, 0.18f, 0.25f) * (1 - Ease(t, 0.55f, 0.62f));
        var puff = Ease(t, 0.6f, 0.72f);
        var over = Peak(t, 0.62f, 0.74f, 0.9f);
        var land = Ease(t, 0.74f, 0.92f);
        pose.Stand(6, 22 * (1 - land) + 6);
        pose.Turn(Bone.Hips, flap * -26);
        pose.Turn(Bone.Chest, flap * 40);
        pose.Turn(Bone.Head, flap * 34 - 8 * puff);
        var hang = 1 - land;
        pose.Reach(-1, -0.36f - hang * 0.2f, 0.84f + hang * 0.8f, 0.05f);
        pose.Reach(1, 0.36f + hang * 0.2f, 0.84f + hang * 0.8f, 0.05f);
        // At t = 0 this is (1.16, 1.06, 0.14), and with pitch -90 and offset (0, 0.06, 0.7) it is
        // just what PlayGoFlat ends with. Change these numbers in both places, or the body jumps
        // between the clips. With puff at 1 and over back at 0 it returns to (1, 1, 1).
        stance.stretch = new Vector3(1.16f - puff * 0.16f + over * 0.14f, 1.06f - puff * 0.06f - over * 0.05f,
            0.14f + puff * 0.86f + over * 0.3f);
        stance.pitch = -90 * (1 - rise);
        // The 0.06 that keeps the flat body off the ground is taken away again by the landing, so
        // the clip ends at zero.
        stance.offset = new Vector3(0, 0.06f + 0.4f * rise * (1 - land) - 0.06f * land, 0.7f * (1 - rise));
    }
}
