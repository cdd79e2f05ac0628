/*
 * Holds the idle and action clips of the citizens and the animator table that chooses between
 * them. Most clips pair a posture, which sets legs and trunk, with a gesture, which places the
 * hands and sometimes turns the head; Loop repeats such a pair and Once plays it a single time.
 * Both dictionaries are turned into animator states, and Choose then picks a state by the numbers
 * in the animator's values. The static members depend on one another from top to bottom, so their
 * order matters.
 */
using System.Numerics;
using Vessel.Animation;
using static Game.Art.Motion.Timing;

namespace Game.Art.Motion;

/// <summary>
/// What the people of Pegtown do all day, by number. Most of it is one posture and one gesture, so a row says which.
/// </summary>
public static class CitizenClips
{
    /// <summary>
    /// Here t is the share of the clip that has passed, from 0 to 1, not seconds. A longer clip
    /// therefore plays the same movement more slowly.
    /// </summary>
    private delegate void Move(Pose pose, float t);

    /// <summary>
    /// The keys are the values that Choose reads from "idle". Number 1 has to exist, as it stands
    /// in for unknown numbers.
    /// </summary>
    public static IReadOnlyDictionary<int, Clip> Idles { get; } = new Dictionary<int, Clip>
    {
        [1] = Clips.Idle, [2] = Loop("Music", 1.4f, Stand, Nod), [3] = Loop("Stand", 4, Stand, HandsBehind),
        [4] = Loop("Speak", 3, Stand, Speak),
        [5] = Clips.Dance, [6] = Deeds.Twist, [7] = Loop("Dance 3", 1.6f, Bounce, WaveArms), [8] = Loop("Dance 4", 2, Bounce, Roll),
        [9] = Loop("Sit at the bar", 4, Sit, HoldCup),
        [10] = Loop("Polish a cup", 2, Stand, Polish), [11] = Loop("Turn records", 1.6f, Bounce, TurnRecords),
        [12] = Loop("Sit and watch", 3, Sit, HandsOnKnees), [13] = Loop("Vav", 3.4f, Stand, HandsOnHips),
        [14] = Loop("Male", 3.8f, Stand, FoldArms), [15] = Loop("Guard", 4, Attention, HandsBehind),
        [16] = Loop("Dance 5", 1.2f, Bounce, Punches), [17] = Loop("Fatality", 3, Stoop, Hang),
        [18] = Armed("Bat", WeaponStyle.Bat), [19] = Armed("Shotgun", WeaponStyle.Shotgun), [20] = Armed("Autorifle", WeaponStyle.Rifle),
        [21] = Armed("Pistol", WeaponStyle.Pistol),
        [101] = Loop("Sit 1", 4, Sit, HandsOnKnees), [102] = Loop("Sit 2", 4.4f, SitOnGround, HandsOnKnees),
        [103] = Loop("Sit 3", 3.6f, SwingLegs, HandsBeside),
    };

    /// <summary>
    /// The keys are the values that Choose reads from "index", apart from those of Idles: 1 is a
    /// push up here and the plain idle there. Number 27 borrows an attack, and its Fire cue comes
    /// with it.
    /// </summary>
    public static IReadOnlyDictionary<int, Clip> Actions { get; } = new Dictionary<int, Clip>
    {
        [1] = new("Push up", 4, false, false, PushUp), [2] = Once("Blow bubbles", 3.4f, Stand, BlowBubbles),
        [3] = Once("Look at the watch", 2.2f, Stand, LookAtWatch),
        [4] = Once("Disappointed", 2.4f, Stoop, Shrug), [5] = Deeds.Idles[0], [6] = Clips.Sadness,
        [7] = Once("Read a note", 4, Stand, ReadNote), [8] = Once("Sip", 2.6f, Sit, Sip),
        [9] = Once("Stamp", 2, Stamp, Fists), [10] = Once("Shift weight", 2.4f, Lean, HandsOnHips),
        [11] = Once("Look behind", 2.4f, TurnRound, Loose), [12] = Once("Fan and kiss", 2.6f, Lean, KissHand),
        [13] = Once("Shake a cup", 2.4f, Bounce, Shake), [14] = Once("Fan dance", 4, Sway, Fan), [15] = Once("Beckon", 2.2f, Lean, Beckon),
        [16] = Once("Hand to face", 2.4f, Sit, Facepalm),
        [17] = Once("Hand up", 2, Sit, HandUp), [18] = Once("Show muscles", 3, Stand, Muscles),
        [19] = Once("Wake up", 2.6f, Nodding, Loose), [20] = Once("Last bubble", 2.4f, Stand, BlowBubbles),
        [21] = Once("Warm up", 3, Bounce, Circles), [22] = Clips.Sadness, [23] = Clips.Wave, [24] = Once("Monkey", 2.4f, Bounce, Monkey),
        [25] = Once("Salute", 2.2f, Attention, Salute),
        [26] = Once("Whistle", 2, Attention, Whistle), [27] = Blows.Of(WeaponStyle.Bat, 0),
    };

    // Everyone has "Idle" and its number, by which the game starts them.
    private static readonly Dictionary<int, AnimatorState> IdleStates = Idles.ToDictionary(row => row.Key,
        row => new AnimatorState($"Idle{row.Key}", row.Value) { tag = "idle" });
    /// <summary>
    /// These have no "idle" tag, and that is how Choose knows that an action is still running.
    /// </summary>
    private static readonly Dictionary<int, AnimatorState> ActionStates = Actions.ToDictionary(row => row.Key,
        row => new AnimatorState($"Action{row.Key}", row.Value));
    /// <summary>
    /// "idle" holds the number of the resting clip and "index" that of the action, while "action"
    /// is the signal to start it. Set the index no later than the signal, since Choose reads both
    /// in one go.
    /// </summary>
    private static readonly int Idle = AnimatorValues.IdOf("idle");
    private static readonly int Index = AnimatorValues.IdOf("index");
    private static readonly int Action = AnimatorValues.IdOf("action");

    /// <summary>
    /// Has to stay below the two state dictionaries, which it copies while the class is
    /// initialised; above them it would find null.
    /// </summary>
    public static AnimatorTable Table { get; } = new(Skeleton.Humanoid,
        new AnimatorLayer("Body", [.. IdleStates.Values, .. ActionStates.Values], Choose));

    /// <summary>
    /// A signal with a known index starts its action at once, even during another one. An unknown
    /// index falls through to the second branch. While an action runs, neither branch applies, so a
    /// new idle number waits until the action is over.
    /// </summary>
    private static void Choose(LayerPlayer layer, AnimatorValues values)
    {
        if (values.Take(Action) && ActionStates.TryGetValue((int)values[Index], out var action))
            layer.Start(action);
        else if (layer.state.tag == "idle" || layer.isOver)
            layer.Show(IdleStates.GetValueOrDefault((int)values[Idle], IdleStates[1]));
    }

    /// <summary>
    /// The end of the clip runs straight into its start, so posture and gesture should look the
    /// same at 0 and at 1.
    /// </summary>
    private static Clip Loop(string name, float seconds, Move posture, Move gesture) => new(name, seconds, true, false, (stance, t) =>
    {
        posture(stance.pose, t);
        gesture(stance.pose, t);
    });

    // An action grows out of the plain stand and returns to it.
    private static Clip Once(string name, float seconds, Move posture, Move gesture)
    {
        // One pose per clip, reused on each call to save allocations. Whoever plays this clip
        // shares it, so it is reset before use and must not be filled by two threads at once.
        var rest = new Pose();
        return new Clip(name, seconds, false, false, (stance, t) =>
        {
            posture(stance.pose, t);
            gesture(stance.pose, t);
            rest.Reset();
            rest.Stand(6, 6);
            rest.Turn(Bone.Head, -8);
            Loose(rest, t);
            // Someone seated must not fade into a stand, so with Sit the gesture has to begin and
            // end at rest by itself, as Sip and HandUp do. The test knows only Sit: another seated
            // posture would be blended. For the rest, a clip of 2.4 seconds fades in over 0.18 *
            // 2.4 = 0.43 seconds and out over as long.
            if (posture != Sit)
                stance.pose.BlendTo(rest, 1 - Hold(t, 0, 0.18f, 0.82f, 1));
        });
    }

    /// <summary>
    /// The weapon style comes from the row, not from the actor's model, so Carry is called here and
    /// the clip is not marked as carrying. Otherwise Actor would apply Carry a second time.
    /// </summary>
    private static Clip Armed(string name, WeaponStyle style) => new($"Holds a {name}", 4, true, false, (stance, t) =>
    {
        Stand(stance.pose, t);
        Loose(stance.pose, t);
        Clips.Carry(stance.pose, style, Cycle(t, 2) * 0.012f);
    });

    /// <summary>
    /// The quarter shift lets the chest twist out of step with its bending, so the body does not
    /// rock like one piece.
    /// </summary>
    private static void Stand(Pose pose, float t)
    {
        pose.Stand(6 + Cycle(t, 1) * 1.5f, 6);
        pose.Turn(Bone.Chest, 2 + Cycle(t, 1) * 1.5f, Cycle(t, 1, 0.25f) * 5);
        pose.Turn(Bone.Head, -8, Cycle(t, 1) * 14);
    }

    private static void Attention(Pose pose, float t)
    {
        pose.Stand(3, 4);
        pose.Turn(Bone.Chest, -5);
        pose.Turn(Bone.Head, -8, Cycle(t, 1) * 9);
    }

    private static void Stoop(Pose pose, float t)
    {
        pose.Stand(14, 6);
        pose.Turn(Bone.Chest, 26 + Cycle(t, 1) * 2);
        pose.Turn(Bone.Head, 18, Cycle(t, 1) * 8);
    }

    private static void Bounce(Pose pose, float t)
    {
        // The absolute value makes the knees only bend further, from 14 up to 23, and never
        // stretch beyond the base.
        pose.Stand(14 + 9 * MathF.Abs(Cycle(t, 2)), 9, Cycle(t, 1) * 5);
        pose.Turn(Bone.Hips, 0, Cycle(t, 1) * 12, Cycle(t, 1) * 6);
        // The chest turns against the hips, which keeps the shoulders nearly in front while the
        // hips swing.
        pose.Turn(Bone.Chest, 0, Cycle(t, 1) * -18, Cycle(t, 1) * -8);
        pose.Turn(Bone.Head, -12 + 6 * MathF.Abs(Cycle(t, 2)), Cycle(t, 1) * 16);
    }

    private static void Sway(Pose pose, float t)
    {
        pose.Stand(12, 8, Cycle(t, 2) * 6);
        pose.Turn(Bone.Hips, 0, Cycle(t, 1) * 20, Cycle(t, 2) * 10);
        pose.Turn(Bone.Chest, -4, Cycle(t, 1) * -24, Cycle(t, 2) * -12);
        pose.Turn(Bone.Head, -14, Cycle(t, 1) * 26, Cycle(t, 2) * 8);
    }

    private static void Lean(Pose pose, float t)
    {
        var side = Cycle(t, 1);
        pose.Stand(8, 7);
        // Added to the offset that Stand leaves, so Stand has to come first.
        pose.hipsOffset.X += side * 0.07f;
        pose.Turn(Bone.Hips, 0, 0, side * 8);
        pose.Turn(Bone.Chest, 0, side * 8, side * -12);
        pose.Turn(Bone.Head, -10, side * -16, side * 6);
    }

    private static void Stamp(Pose pose, float t)
    {
        pose.Stand(8, 8);
        // Only one of the two can be above zero at a time, so one foot is on the ground while the
        // other is lifted. At the top the thigh is at -8 - 46 = -54 and the shin at 16 + 50 = 66.
        var (left, right) = (MathF.Max(0, Cycle(t, 3)), MathF.Max(0, -Cycle(t, 3)));
        pose.Turn(Bone.LeftThigh, -8 - left * 46);
        pose.Turn(Bone.LeftShin, 16 + left * 50);
        pose.Turn(Bone.RightThigh, -8 - right * 46);
        pose.Turn(Bone.RightShin, 16 + right * 50);
        pose.Turn(Bone.Chest, 8);
        pose.Turn(Bone.Head, -6);
    }

    /// <summary>
    /// The posture is fixed and the turn is spread over three bones. The movement itself comes from
    /// the fades in Once.
    /// </summary>
    private static void TurnRound(Pose pose, float t)
    {
        pose.Stand(7, 7, 6);
        pose.Turn(Bone.Hips, 0, 18);
        pose.Turn(Bone.Chest, 0, 46);
        pose.Turn(Bone.Head, -8, 62);
    }

    // Not asleep. Resting the eyes.
    private static void Nodding(Pose pose, float t)
    {
        // Sinks slowly and starts up fast: in a clip of 2.6 seconds the head takes about 1 second
        // to drop and 0.16 to come up. Then it looks to the side, as if nothing had happened.
        var sink = Ease(t, 0.1f, 0.5f) * (1 - Ease(t, 0.54f, 0.6f));
        pose.Stand(6 + sink * 12, 6);
        pose.Turn(Bone.Chest, sink * 16);
        pose.Turn(Bone.Head, -8 + sink * 38, Peak(t, 0.56f, 0.7f, 0.9f) * 30);
    }

    /// <summary>
    /// Once compares its posture with this very method to recognise seated actions, so a wrapper or
    /// lambda around it would not be recognised.
    /// </summary>
    private static void Sit(Pose pose, float t)
    {
        pose.Sit();
        pose.Turn(Bone.Chest, 6 + Cycle(t, 1) * 2);
        pose.Turn(Bone.Head, -10, Cycle(t, 1) * 16);
    }

    private static void SitOnGround(Pose pose, float t)
    {
        pose.Sit(isOnGround: true);
        pose.Turn(Bone.Chest, 14 + Cycle(t, 1) * 2);
        pose.Turn(Bone.Head, -6, Cycle(t, 1) * 20);
    }

    private static void SwingLegs(Pose pose, float t)
    {
        pose.Sit(swing: Cycle(t, 2) * 24);
        pose.Turn(Bone.Chest, -4);
        pose.Turn(Bone.Head, -14, Cycle(t, 1) * 18, Cycle(t, 1) * 6);
    }

    /// <summary>
    /// Also the arms of the rest pose in Once, so a change here moves the start and end of the
    /// standing actions.
    /// </summary>
    private static void Loose(Pose pose, float t) => pose.ReachBoth(0.36f, 0.83f, 0.07f);

    private static void Nod(Pose pose, float t)
    {
        pose.Turn(Bone.Head, -8 + MathF.Abs(Cycle(t, 1)) * 16);
        pose.ReachBoth(0.32f, 0.96f + MathF.Abs(Cycle(t, 1)) * 0.04f, 0.16f);
    }

    /// <summary>
    /// Forward is positive, so a negative depth brings the hands behind the back.
    /// </summary>
    private static void HandsBehind(Pose pose, float t) => pose.ReachBoth(0.1f, 0.86f, -0.28f);

    /// <summary>
    /// The hands move at different rates, 2 and 3, so they do not look coupled.
    /// </summary>
    private static void Speak(Pose pose, float t)
    {
        pose.Reach(-1, -0.3f, 1.02f + Cycle(t, 2) * 0.06f, 0.28f);
        pose.Reach(1, 0.34f + Cycle(t, 3) * 0.07f, 1.18f + Cycle(t, 2, 0.3f) * 0.1f, 0.34f);
    }

    /// <summary>
    /// Both hands get the same shift, not a mirrored one, so the arms sway to one side together.
    /// </summary>
    private static void WaveArms(Pose pose, float t)
    {
        pose.Reach(-1, -0.4f + Cycle(t, 1) * 0.16f, 1.62f, 0.08f);
        pose.Reach(1, 0.4f + Cycle(t, 1) * 0.16f, 1.62f, 0.08f);
    }

    /// <summary>
    /// The hands circle each other half a turn apart, as the signs are opposite. Three whole turns
    /// per clip bring them back to where they began, so the loop has no jump.
    /// </summary>
    private static void Roll(Pose pose, float t)
    {
        var (sin, cos) = MathF.SinCos(t * 3 * MathF.Tau);
        pose.Reach(-1, -0.14f, 1.16f + sin * 0.12f, 0.36f + cos * 0.1f);
        pose.Reach(1, 0.14f, 1.16f - sin * 0.12f, 0.36f - cos * 0.1f);
    }

    /// <summary>
    /// As in Stamp, the two halves of the wave go to different hands, which therefore rise in turn,
    /// from 1.2 to 1.66.
    /// </summary>
    private static void Punches(Pose pose, float t)
    {
        pose.Reach(-1, -0.3f, 1.2f + MathF.Max(0, Cycle(t, 1)) * 0.46f, 0.14f);
        pose.Reach(1, 0.3f, 1.2f + MathF.Max(0, -Cycle(t, 1)) * 0.46f, 0.14f);
    }

    private static void Hang(Pose pose, float t) => pose.ReachBoth(0.3f, 0.8f + Cycle(t, 1) * 0.02f, 0.22f);

    private static void HoldCup(Pose pose, float t)
    {
        pose.Reach(-1, -0.2f, 1.04f, 0.38f);
        pose.Reach(1, 0.12f, 1.08f + Cycle(t, 1) * 0.02f, 0.38f);
    }

    /// <summary>
    /// With sip at 0 the hands are where HoldCup has them, so the action follows the idle at the
    /// bar without a jump; keep both in step. At the full sip the right hand is at height 1.08 +
    /// 0.34 = 1.42.
    /// </summary>
    private static void Sip(Pose pose, float t)
    {
        var sip = Hold(t, 0.2f, 0.4f, 0.7f, 0.85f);
        pose.Turn(Bone.Head, -10 - sip * 14);
        pose.Reach(-1, -0.2f, 1.04f, 0.38f);
        pose.Reach(1, 0.12f - sip * 0.06f, 1.08f + sip * 0.34f, 0.38f - sip * 0.04f);
    }

    private static void Polish(Pose pose, float t)
    {
        var (sin, cos) = MathF.SinCos(t * 3 * MathF.Tau);
        pose.Reach(-1, -0.06f, 1.14f, 0.34f);
        pose.Reach(1, 0.08f + sin * 0.05f, 1.18f + cos * 0.05f, 0.36f);
    }

    private static void Shake(Pose pose, float t) => pose.ReachBoth(0.05f, 1.46f + Cycle(t, 9) * 0.08f, 0.3f);

    private static void TurnRecords(Pose pose, float t)
    {
        pose.Turn(Bone.Head, 8, Cycle(t, 1) * 10);
        pose.Reach(-1, -0.24f, 1.5f, 0.12f);
        pose.Reach(1, 0.16f + Cycle(t, 4) * 0.07f, 1, 0.42f);
    }

    private static void HandsOnKnees(Pose pose, float t) => pose.ReachBoth(0.18f, 0.92f, 0.4f);

    private static void HandsBeside(Pose pose, float t) => pose.ReachBoth(0.4f, 0.8f, -0.05f);

    private static void HandsOnHips(Pose pose, float t) => pose.ReachBoth(0.3f, 0.92f, 0.06f);

    /// <summary>
    /// The signs are swapped, so each hand lies across the middle on the other side. The different
    /// heights and depths keep the forearms apart.
    /// </summary>
    private static void FoldArms(Pose pose, float t)
    {
        pose.Reach(-1, 0.12f, 1.08f, 0.3f);
        pose.Reach(1, -0.12f, 1.14f, 0.28f);
    }

    /// <summary>
    /// Times are shares, so the full puff, from 0.42 to 0.72, lasts about 1 second in action 2 and
    /// 0.7 in the shorter action 20.
    /// </summary>
    private static void BlowBubbles(Pose pose, float t)
    {
        var puff = Hold(t, 0.3f, 0.42f, 0.72f, 0.8f);
        pose.Turn(Bone.Head, -12 - puff * 10);
        pose.Reach(-1, -0.3f, 0.96f, 0.2f);
        pose.Reach(1, 0.06f, 1.42f, 0.36f + puff * 0.04f);
    }

    private static void LookAtWatch(Pose pose, float t)
    {
        pose.Turn(Bone.Head, 12, -22);
        pose.Reach(-1, -0.08f, 1.2f, 0.34f);
        pose.Reach(1, 0.1f, 1.12f + Cycle(t, 4) * 0.02f, 0.32f);
    }

    private static void Shrug(Pose pose, float t) => pose.ReachBoth(0.5f, 1.02f + Peak(t, 0.25f, 0.4f, 0.8f) * 0.1f, 0.2f);

    private static void ReadNote(Pose pose, float t)
    {
        pose.Turn(Bone.Head, 8, Cycle(t, 4) * 8);
        pose.ReachBoth(0.11f, 1.16f, 0.38f);
    }

    /// <summary>
    /// The same rate of 3 as in Stamp, so the fists move in time with the feet.
    /// </summary>
    private static void Fists(Pose pose, float t) => pose.ReachBoth(0.34f, 0.98f + Cycle(t, 3) * 0.04f, 0.16f);

    /// <summary>
    /// The hand stays out after 0.65; the fade at the end of Once brings it back.
    /// </summary>
    private static void KissHand(Pose pose, float t)
    {
        var away = Ease(t, 0.45f, 0.65f);
        pose.Reach(-1, -0.32f, 1, 0.1f);
        pose.Reach(1, 0.05f + away * 0.3f, 1.42f - away * 0.1f, 0.3f + away * 0.24f);
    }

    // Two large fans of linen, fully dressed.
    private static void Fan(Pose pose, float t)
    {
        pose.Reach(-1, -0.2f - 0.2f * MathF.Abs(Cycle(t, 1)), 1.2f + Cycle(t, 2) * 0.26f, 0.34f);
        pose.Reach(1, 0.2f + 0.2f * MathF.Abs(Cycle(t, 1)), 1.2f - Cycle(t, 2) * 0.26f, 0.34f);
    }

    /// <summary>
    /// Cutting off the negative half draws the hand in and then lets it pause, which reads as
    /// beckoning rather than waving.
    /// </summary>
    private static void Beckon(Pose pose, float t)
    {
        pose.Reach(-1, -0.3f, 0.94f, 0.08f);
        pose.Reach(1, 0.24f, 1.26f + Cycle(t, 3) * 0.05f, 0.44f - MathF.Max(0, Cycle(t, 3)) * 0.12f);
    }

    private static void Facepalm(Pose pose, float t)
    {
        pose.Turn(Bone.Head, 16, Cycle(t, 3) * 8);
        pose.Reach(-1, -0.18f, 0.92f, 0.4f);
        pose.Reach(1, 0.02f, 1.46f, 0.3f);
    }

    /// <summary>
    /// The hand leaves the lap at 0.92, reaches 1.72 and returns by 0.9 of the clip, as the seated
    /// Once adds no fade.
    /// </summary>
    private static void HandUp(Pose pose, float t)
    {
        pose.Reach(-1, -0.18f, 0.92f, 0.4f);
        pose.Reach(1, 0.3f, 0.92f + Hold(t, 0.1f, 0.3f, 0.7f, 0.9f) * 0.8f, 0.1f);
    }

    private static void Muscles(Pose pose, float t)
    {
        var flex = 0.06f * MathF.Abs(Cycle(t, 2));
        pose.Turn(Bone.Chest, -8);
        pose.ReachBoth(0.4f - flex, 1.5f + flex, 0.06f);
    }

    /// <summary>
    /// Height and depth follow sine and cosine while the width stays fixed, so both arms circle at
    /// the sides, three times per clip.
    /// </summary>
    private static void Circles(Pose pose, float t)
    {
        var (sin, cos) = MathF.SinCos(t * 3 * MathF.Tau);
        pose.ReachBoth(0.56f, 1.26f + sin * 0.2f, cos * 0.22f);
    }

    private static void Monkey(Pose pose, float t)
    {
        pose.Reach(-1, -0.26f, 0.98f + Cycle(t, 6) * 0.05f, 0.12f);
        pose.Reach(1, 0.2f, 1.78f + Cycle(t, 6) * 0.04f, 0.02f);
    }

    /// <summary>
    /// Nothing depends on t: the arm goes up and comes down only through the fades in Once, and
    /// Whistle works the same way.
    /// </summary>
    private static void Salute(Pose pose, float t)
    {
        pose.Reach(-1, -0.34f, 0.82f, 0.03f);
        pose.Reach(1, 0.24f, 1.66f, 0.2f);
    }

    private static void Whistle(Pose pose, float t)
    {
        pose.Reach(-1, -0.34f, 0.82f, 0.03f);
        pose.Reach(1, 0.05f, 1.44f, 0.3f);
    }

    /// <summary>
    /// Takes the stance, not just the pose, because the whole body tips over. It does not go
    /// through Once, so down has to lead from the stand and back.
    /// </summary>
    private static void PushUp(Stance stance, float t)
    {
        var pose = stance.pose;
        var down = Hold(t, 0, 0.14f, 0.88f, 1);
        // The second factor allows dips only once the body is down at 0.14, and ends them at 0.86,
        // before it gets up at 0.88.
        var dip = MathF.Abs(Cycle(t, 2)) * Hold(t, 0.14f, 0.2f, 0.8f, 0.86f);
        pose.Stand(6 * (1 - down), 5);
        pose.Turn(Bone.Head, -8 - down * 26);
        // The arms shorten as the body sinks, so the hands stay near the floor: at a full dip the
        // reach falls from 0.5 to 0.24 while the body drops from 0.34 to 0.14.
        pose.ReachBoth(0.36f, float.Lerp(0.84f, 1.24f, down), float.Lerp(0.07f, 0.5f - dip * 0.26f, down));
        stance.pitch = 78 * down;
        stance.offset = new Vector3(0, down * (0.34f - dip * 0.2f), down * -0.7f);
    }
}
