/*
 * Holds the clips for idling, working, using things and showing feelings, which Clips.All takes
 * over through All. Each clip joins its length, flags and cues to a private formula that poses a
 * stance for a moment t from 0 to 1. The formulas share one pattern: Hold, Peak, Ease or Cycle
 * turn t into weights, and the weights are added onto a resting pose, so a weight of zero leaves
 * that pose alone. Looped clips have to end as they begin; those played once mostly fade their
 * weights out instead.
 */
using System.Numerics;
using Vessel.Animation;
using static Game.Art.Motion.Limbs;
using static Game.Art.Motion.Timing;

namespace Game.Art.Motion;

/// <summary>What one does besides walking and fighting. The table comes first, the formulas follow in the same order.</summary>
public static class Deeds
{
    /// <summary>The game plays the clips for consuming faster by this factor, so they are longer by it.</summary>
    private const float ConsumeSpeed = 4.285714f;

    /// <summary>Played now and then by those who stand still.</summary>
    public static readonly Clip[] Idles =
    [
        new("Idle, look around", 3.4f, false, true, LookAround), new("Idle, pick fluff", 3, false, false, PickFluff),
        new("Idle, stretch", 3, false, false, StretchOut),
        new("Idle, tap a foot", 2.6f, false, true, TapFoot),
    ];

    /// <summary>
    /// A looped clip played while the deed lasts; the formula itself has to make both ends meet.
    /// </summary>
    public static readonly Clip Kick = new("Kick a lid", 1, true, false, PlayKick);
    public static readonly Clip AimGrenade = new("Aim a grenade", 1.6f, true, false, PlayAim);
    public static readonly Clip Manage = new("Manage", 2.4f, true, false, PlayManage);
    public static readonly Clip Confused = new("Confused", 3, true, false, PlayConfused);
    public static readonly Clip OpenBox = new("Open a box", 1, false, false, PlayOpenBox);
    public static readonly Clip Squat = new("Squat", 2, false, false, PlaySquat);
    public static readonly Clip ClimbIn = new("Climb in", 2, false, false, PlayClimbIn);
    public static readonly Clip Wait = new("Wait", 3, true, false, PlayWait);
    public static readonly Clip Promote = new("Promote", 2, true, false, PlayPromote);
    public static readonly Clip Twist = new("Twist", 1.2f, true, false, PlayTwist, new(0.25f, ClipEvent.Step), new(0.75f, ClipEvent.Step));
    public static readonly Clip NotNow = new("Not now", 2, false, false, PlayNotNow);
    /// <summary>
    /// With the factor in the length, playing it that much faster brings back the first number: 0.7
    /// * 4.285714 is about 3 s and lasts 0.7 s in the game. Drink is about 12.9 s long and lasts 3
    /// s.
    /// </summary>
    public static readonly Clip Bandage = new("Bandage", 0.7f * ConsumeSpeed, false, false, PlayBandage);
    public static readonly Clip Drink = new("Drink", 3 * ConsumeSpeed, false, false, PlayDrink);
    public static readonly Clip LayMine = new("Lay a mine", 2, false, false, PlayLayMine);
    public static readonly Clip PopConfetti = new("Pop confetti", 2.5f, false, false, PlayPopper);
    public static readonly Clip Watch = new("Watch", 3, true, false, PlayWatch);

    /// <summary>
    /// Has to stay below the fields it gathers, since they are set in written order. These tables
    /// read nothing from Clips; if they did, the two classes would wait for each other's values and
    /// could find nulls.
    /// </summary>
    public static IReadOnlyList<Clip> All { get; } =
    [
        .. Idles, Kick, AimGrenade, Manage, Confused, OpenBox, Squat, ClimbIn, Wait, Promote, Twist, NotNow, Bandage, Drink, LayMine,
        PopConfetti, Watch,
    ];

    private static void LookAround(Stance stance, float t)
    {
        var pose = stance.pose;
        // The second look is subtracted, so one weight runs to 1, through 0 at the middle and on
        // to -1. Head and chest turn the same way and add up to 66 degrees to either side.
        var look = Hold(t, 0.05f, 0.2f, 0.4f, 0.5f) - Hold(t, 0.5f, 0.65f, 0.85f, 1);
        pose.Stand(7, 6, look * 4);
        pose.Turn(Bone.Chest, 0, look * 22);
        pose.Turn(Bone.Head, -10, look * 44, look * 6);
        pose.ReachBoth(0.36f, 0.83f, 0.07f);
    }

    // There is always some.
    private static void PickFluff(Stance stance, float t)
    {
        var pose = stance.pose;
        var pick = Hold(t, 0.05f, 0.2f, 0.5f, 0.62f);
        // The flick starts at 0.6, shortly before the pick lets go at 0.62, so the hand goes from
        // one into the other without resting. The head changes sides with it, from -26 to 30
        // degrees.
        var flick = Peak(t, 0.6f, 0.7f, 0.85f);
        pose.Stand(7, 6);
        pose.Turn(Bone.Chest, pick * 6, pick * -10);
        pose.Turn(Bone.Head, pick * 14 - 8, pick * -26 + flick * 30);
        pose.Reach(-1, -0.34f, 0.9f + pick * 0.12f, 0.1f + pick * 0.16f);
        // The last term is a slight tremble of the picking fingers; multiplied by pick, it is
        // there only while they hold the fluff.
        pose.Reach(1, 0.34f - pick * 0.42f + flick * 0.16f, 0.84f + pick * 0.22f + flick * 0.3f, 0.08f + pick * 0.28f + flick * 0.3f
            + Cycle(t, 9) * pick * 0.02f);
    }

    private static void StretchOut(Stance stance, float t)
    {
        var pose = stance.pose;
        var up = Hold(t, 0.05f, 0.35f, 0.6f, 0.85f);
        pose.Stand(6 - up * 4, 6 + up * 4);
        pose.Turn(Bone.Chest, up * -16, 0, Cycle(t, 2) * up * 7);
        pose.Turn(Bone.Head, -8 - up * 18);
        pose.ReachBoth(0.36f + up * 0.04f, 0.84f + up * 0.86f, 0.07f - up * 0.05f);
        stance.stretch = new Vector3(1 - up * 0.05f, 1 + up * 0.08f, 1 - up * 0.05f);
    }

    private static void TapFoot(Stance stance, float t)
    {
        var pose = stance.pose;
        // Cutting the wave at zero lets the foot rest on the ground between taps; Hold keeps taps
        // away from both ends of the clip.
        var tap = MathF.Max(0, Cycle(t, 5)) * Hold(t, 0.05f, 0.15f, 0.85f, 0.95f);
        pose.Stand(7, 6);
        pose.Turn(Bone.RightFoot, -7 - tap * 26);
        pose.Turn(Bone.Chest, 0, 8, 5);
        pose.Turn(Bone.Head, -4, -14, -7);
        pose.ReachBoth(0.3f, 0.96f, 0.12f);
    }

    // Two kicks and a breath, as one hears them.
    private static void PlayKick(Stance stance, float t)
    {
        var pose = stance.pose;
        // The loop is cut in the middle of a kick. The first term raises the leg by 0.92 and the
        // second has it raised at 0 and lowers it by 0.08, so both ends are at 1; Peak is the
        // other kick. At 1 the thigh is at -84 degrees and the shin at 14.
        var kick = MathF.Max(Ease(t, 0.78f, 0.92f), MathF.Max(1 - Ease(t, 0, 0.08f), Peak(t, 0.12f, 0.26f, 0.44f)));
        pose.Stand(12, 8);
        pose.Turn(Bone.RightThigh, -12 - kick * 72);
        pose.Turn(Bone.RightShin, 60 - kick * 46);
        pose.Turn(Bone.Hips, kick * -10);
        pose.Turn(Bone.Chest, 8 - kick * 10, kick * 12);
        pose.Turn(Bone.Head, -4);
        pose.ReachBoth(0.4f + kick * 0.08f, 0.96f + kick * 0.12f, 0.12f);
    }

    private static void PlayAim(Stance stance, float t)
    {
        var pose = stance.pose;
        var sway = Cycle(t, 1);
        pose.Stand(12, 9, -12);
        pose.Turn(Bone.Chest, -10, 40 + sway * 3);
        pose.Turn(Bone.Head, -6, -36);
        pose.Reach(-1, -0.26f, 1.22f, 0.44f);
        // The arm waits nearly where PlayThrow has it at full wind-up, (0.36, 1.5, -0.14), and the
        // chest is turned by about the same 40 degrees, so a throw can follow without a visible
        // jump.
        pose.Reach(1, 0.4f, 1.48f + sway * 0.02f, -0.16f);
    }

    private static void PlayManage(Stance stance, float t)
    {
        var pose = stance.pose;
        pose.Stand(9, 7);
        pose.Turn(Bone.Chest, 12, Cycle(t, 1) * 6);
        pose.Turn(Bone.Head, 10, Cycle(t, 1) * 16);
        // The hands take opposite halves of one wave, so while one rises by up to 0.07 the other
        // stays down.
        pose.Reach(-1, -0.16f + Cycle(t, 1) * 0.08f, 1.04f + MathF.Max(0, Cycle(t, 3)) * 0.07f, 0.4f);
        pose.Reach(1, 0.16f + Cycle(t, 1) * 0.08f, 1.04f + MathF.Max(0, -Cycle(t, 3)) * 0.07f, 0.4f);
    }

    private static void PlayConfused(Stance stance, float t)
    {
        var pose = stance.pose;
        var shrug = Peak(t, 0.5f, 0.66f, 0.9f);
        pose.Stand(9, 7, Cycle(t, 1) * 6);
        pose.Turn(Bone.Chest, 0, Cycle(t, 1) * 26);
        pose.Turn(Bone.Head, -10, Cycle(t, 1, 0.06f) * 34, 12 * Cycle(t, 2));
        pose.Reach(-1, -0.36f - shrug * 0.16f, 0.86f + shrug * 0.26f, 0.1f + shrug * 0.1f);
        // The other hand scratches the wool.
        pose.Reach(1, 0.3f + shrug * 0.2f, 1.6f - shrug * 0.5f + Cycle(t, 9) * 0.03f * (1 - shrug), 0.1f);
    }

    private static void PlayOpenBox(Stance stance, float t)
    {
        var pose = stance.pose;
        var bend = Hold(t, 0, 0.25f, 0.6f, 0.85f);
        var tear = Peak(t, 0.4f, 0.6f, 0.8f);
        pose.Stand(8 + bend * 22, 9);
        pose.Turn(Bone.Chest, bend * 30 - tear * 12);
        pose.Turn(Bone.Head, -8 - tear * 10);
        // Bending brings the hands together, from 0.3 to 0.1 off the middle; tearing then throws
        // them apart to 0.46 and lifts them.
        pose.ReachBoth(0.3f - bend * 0.2f + tear * 0.36f, 0.84f + bend * 0.06f + tear * 0.26f, 0.08f + bend * 0.36f);
        stance.offset = new Vector3(0, 0, tear * -0.12f);
    }

    // With dignity; then one admires the daisy.
    private static void PlaySquat(Stance stance, float t)
    {
        var pose = stance.pose;
        var down = Hold(t, 0, 0.2f, 0.62f, 0.78f);
        // Pride sets in at 0.72, before the squat is over at 0.78, so the head already turns while
        // the body rises.
        var proud = Hold(t, 0.72f, 0.84f, 0.94f, 1);
        pose.Stand(7 + down * 58, 8 + down * 8);
        pose.Turn(Bone.Chest, down * 22 - proud * 8);
        pose.Turn(Bone.Head, -10 - down * 14 + Cycle(t, 8) * down * 3, proud * 40);
        pose.ReachBoth(0.36f - down * 0.22f + proud * 0.02f, 0.84f + down * 0.18f + proud * 0.1f, 0.07f + down * 0.26f);
        stance.stretch = new Vector3(1 + down * 0.04f * Cycle(t, 8), 1, 1);
    }

    // Hold your breath.
    private static void PlayClimbIn(Stance stance, float t)
    {
        var pose = stance.pose;
        var up = Hold(t, 0.1f, 0.3f, 0.45f, 0.6f);
        // The dive is never taken back: the clip ends with the body sunk and shrunk to (0.1, 0.25,
        // 0.1). The factors stay below 1, so no side shrinks to zero.
        var dive = Ease(t, 0.45f, 0.95f);
        pose.Stand(8 + up * 30, 7);
        pose.Turn(Bone.Head, -10);
        pose.ReachBoth(0.3f - up * 0.24f, 0.9f + up * 0.58f, 0.1f + up * 0.2f);
        stance.offset = new Vector3(0, up * 0.55f - dive * 0.2f, dive * 0.1f);
        stance.stretch = new Vector3(1 - dive * 0.9f, 1 + up * 0.12f - dive * 0.75f, 1 - dive * 0.9f);
    }

    private static void PlayWait(Stance stance, float t)
    {
        var pose = stance.pose;
        // Sits where the other formulas here stand, so the legs are left to Sit.
        pose.Sit(isOnGround: true);
        pose.Turn(Bone.Hips, 6);
        pose.Turn(Bone.Chest, 16 + Cycle(t, 1) * 2);
        pose.Turn(Bone.Head, 6, Cycle(t, 1) * 16, 5);
        pose.ReachBoth(0.2f, 0.98f, 0.42f);
    }

    // Everything must go.
    private static void PlayPromote(Stance stance, float t)
    {
        var pose = stance.pose;
        var wave = Cycle(t, 2);
        pose.Stand(9 + MathF.Abs(wave) * 4, 8);
        // Added to the offset already there, so it must come after Stand.
        pose.hipsOffset.Y += MathF.Abs(wave) * 0.04f;
        pose.Turn(Bone.Chest, -6, Cycle(t, 1) * 26, wave * 5);
        pose.Turn(Bone.Head, -16, Cycle(t, 1) * 20);
        pose.Reach(-1, -0.24f, 1.44f, 0.3f);
        pose.Reach(1, 0.44f + wave * 0.14f, 1.66f - MathF.Abs(wave) * 0.08f, 0.06f);
    }

    private static void PlayTwist(Stance stance, float t)
    {
        var pose = stance.pose;
        var swing = Cycle(t, 1);
        // Like washing on a line: the arms hang on it, the rest swings below.
        pose.Stand(18, 12, swing * 12);
        pose.hipsOffset.X = swing * 0.12f;
        pose.Turn(Bone.Hips, 0, swing * 30, swing * 12);
        pose.Turn(Bone.Chest, 0, swing * -26, swing * -22);
        pose.Turn(Bone.Head, -14, swing * 16, swing * 18);
        // Both hands move sideways by the same amount but up and down against each other. At full
        // swing they are at (-0.28, 1.86) and (0.56, 1.58), as if hanging on a tilting line.
        pose.Reach(-1, -0.42f + swing * 0.14f, 1.72f + swing * 0.14f, 0.04f);
        pose.Reach(1, 0.42f + swing * 0.14f, 1.72f - swing * 0.14f, 0.04f);
    }

    private static void PlayNotNow(Stance stance, float t)
    {
        var pose = stance.pose;
        var down = Hold(t, 0, 0.18f, 0.42f, 0.56f);
        // The head begins to shake at 0.52, while the body still comes up until 0.56.
        var no = Hold(t, 0.52f, 0.62f, 0.9f, 1);
        pose.Stand(7 + down * 46, 8 + down * 6);
        pose.Turn(Bone.Chest, down * 18);
        pose.Turn(Bone.Head, -8 + no * 6, no * Cycle(t, 5) * 30);
        pose.ReachBoth(0.36f - down * 0.2f + no * 0.12f, 0.84f + down * 0.16f + no * 0.2f, 0.07f + down * 0.26f + no * 0.1f);
    }

    private static void PlayBandage(Stance stance, float t)
    {
        var pose = stance.pose;
        var wrap = Hold(t, 0, 0.15f, 0.82f, 1);
        var (sin, cos) = MathF.SinCos(t * 5 * MathF.Tau);
        pose.Stand(8, 7);
        pose.Turn(Bone.Chest, wrap * 8, wrap * 12);
        pose.Turn(Bone.Head, wrap * 12 - 6, wrap * 14);
        pose.Reach(-1, -0.36f + wrap * 0.3f, 0.84f + wrap * 0.26f, 0.07f + wrap * 0.3f);
        // At full wrap this hand circles around (0.02, 1.12), by 0.07 sideways and 0.09 up and
        // down, while the other holds still at (-0.06, 1.1). Five rounds wind the bandage; wrap
        // also scales the circle, so it opens and closes softly.
        pose.Reach(1, 0.36f - wrap * (0.34f - sin * 0.07f), 0.84f + wrap * (0.28f + cos * 0.09f), 0.07f + wrap * 0.36f);
    }

    private static void PlayDrink(Stance stance, float t)
    {
        var pose = stance.pose;
        var tip = Hold(t, 0.05f, 0.25f, 0.8f, 0.95f);
        pose.Stand(7, 6);
        pose.Turn(Bone.Chest, tip * -12);
        pose.Turn(Bone.Head, -8 - tip * 22 + Cycle(t, 6) * tip * 3);
        pose.Reach(-1, -0.4f, 0.88f, 0.06f);
        pose.Reach(1, 0.36f - tip * 0.3f, 0.84f + tip * 0.64f, 0.07f + tip * 0.26f);
        // Swallowing only ever widens the body, by up to 3 percent, as the lower half of the wave
        // is cut off.
        stance.stretch = new Vector3(1 + MathF.Max(0, Cycle(t, 6)) * tip * 0.03f, 1, 1);
    }

    private static void PlayLayMine(Stance stance, float t)
    {
        var pose = stance.pose;
        // The mine lies there only at the end: the agent begins to rise then, and the next clip does the rest.
        var down = Hold(t, 0, 0.25f, 0.94f, 1.12f);
        var pat = Hold(t, 0.45f, 0.5f, 0.88f, 0.94f) * MathF.Max(0, Cycle(t, 8));
        pose.Stand(7 + down * 62, 8, down * 14);
        pose.Turn(Bone.Chest, down * 40);
        pose.Turn(Bone.Head, -8 - down * 4);
        pose.ReachBoth(0.32f - down * 0.2f, 0.84f - down * 0.02f + pat * 0.1f, 0.07f + down * 0.4f);
    }

    // The bang comes after 1.1 seconds.
    private static void PlayPopper(Stance stance, float t)
    {
        var pose = stance.pose;
        var up = Hold(t, 0.05f, 0.3f, 0.85f, 1);
        // This clip has no cue, so the moment is kept by numbers alone: 0.43 * 2.5 s = 1.075 s for
        // the start of the jolt and 0.47 * 2.5 s = 1.175 s for its top. A new length needs new
        // shares.
        var bang = Peak(t, 0.43f, 0.47f, 0.7f);
        pose.Stand(8 + bang * 14, 8);
        pose.Turn(Bone.Chest, up * -8 + bang * 6, up * 8);
        pose.Turn(Bone.Head, -12 - up * 10 + bang * 20, up * 14);
        pose.Reach(-1, -0.36f + up * 0.42f, 0.84f + up * (0.5f - bang * 0.2f), 0.07f + up * 0.3f);
        pose.Reach(1, 0.36f - up * 0.14f, 0.84f + up * 0.64f, 0.07f + up * 0.3f, Aim(up * -58 - bang * 10));
        stance.stretch = new Vector3(1 + bang * 0.06f, 1 - bang * 0.06f, 1);
    }

    private static void PlayWatch(Stance stance, float t)
    {
        var pose = stance.pose;
        pose.Stand(6, 7);
        pose.Turn(Bone.Chest, -8);
        // The sideways tilt runs at twice the pace of the turn, which makes the head wander
        // instead of just swinging to and fro.
        pose.Turn(Bone.Head, -26 + Cycle(t, 1) * 2, Cycle(t, 1) * 8, Cycle(t, 2) * 3);
        pose.ReachBoth(0.34f, 0.84f, 0.04f);
    }
}
