/*
 * Animates things with a single bone by turning, lifting and stretching them as a whole.
 * StealthBox blends from standing to waddling by MoveSpeed, while in Bag the states are picked by
 * ChooseBag. Their clips come from Move and small functions of t, which runs from 0 to 1 and
 * shapes the stance, mostly through Lean and Squeeze.
 */
using System.Numerics;
using Vessel.Animation;
using Vessel.Maths;
using static Game.Art.Motion.Timing;

namespace Game.Art.Motion;

/// <summary>How things move that have no limbs: they lean, hop and squeeze, and so seem to have somebody inside. Often they do.</summary>
public static class ThingMotion
{
    /// <summary>
    /// The one bone is what Lean turns as rotations[0]. Static initialisers run from top to bottom,
    /// so skeleton and states must stay above the tables that take them.
    /// </summary>
    private static readonly Skeleton Whole = new(new BoneInfo("Root", Skeleton.None, default));

    private static readonly AnimatorState Resting = new("Rest", Move("Rest", 2.6f, true, Breathe));
    private static readonly AnimatorState Hidden = new("Away", Move("Away", 1, true, (stance, _) => stance.stretch = new Vector3(0.02f)));
    /// <summary>
    /// Going runs Vanish forwards and coming runs it backwards, so both meet Hidden at a stretch of
    /// 0.02 without a jump.
    /// </summary>
    private static readonly AnimatorState Entering = new("Leave", Move("Leave", 0.6f, false, (stance, t) => Vanish(stance, t)));
    private static readonly AnimatorState Leaving = new("Come", Move("Come", 0.6f, false, (stance, t) => Vanish(stance, 1 - t)));

    private static readonly AnimatorState[] Antics =
    [
        new("Shake", Move("Shake", 0.9f, false, (stance, t) => Lean(stance, 0, Cycle(t, 5) * 9 * Hold(t, 0, 0.15f, 0.7f, 1)))),
        new("Hop", Move("Hop", 0.7f, false, (stance, t) =>
        {
            stance.pose.hipsOffset.Y = Peak(t, 0.25f, 0.5f, 0.75f) * 0.14f;
            Squeeze(stance, Peak(t, 0, 0.2f, 0.35f) * 0.2f + Peak(t, 0.7f, 0.8f, 1) * 0.16f);
        })),
        new("Hiccup", Move("Hiccup", 1.1f, false, (stance, t) => Squeeze(stance, Peak(t, 0, 0.4f, 0.5f) * 0.16f - Peak(t, 0.46f, 0.54f,
            0.8f) * 0.24f))),
    ];

    private static readonly int Teleport = AnimatorValues.IdOf("TeleportTrigger");
    private static readonly int IsInTeleport = AnimatorValues.IdOf("IsInTeleport");
    private static readonly int Action = AnimatorValues.IdOf("ActionTrigger");
    private static readonly int ActionIndex = AnimatorValues.IdOf("ActionIndex");

    /// <summary>The hamper that somebody sneaks in; it waddles as fast as they do.</summary>
    public static AnimatorTable StealthBox { get; } = new(Whole, new AnimatorLayer("Box",
    [
        new AnimatorState("Move", new BlendClip(Move("Still", 3, true, Breathe), 0),
            new BlendClip(Move("Waddle", 0.9f, true, Waddle), 1.2f))
        {
            blendBy = "MoveSpeed",
        },
    ]));

    /// <summary>A bag that is bored on its owner's back, and sometimes elsewhere.</summary>
    public static AnimatorTable Bag { get; } = new(Whole, new AnimatorLayer("Bag", [Resting, Hidden, Entering, Leaving, .. Antics],
        ChooseBag));

    /// <summary>
    /// A teleport goes before an antic. Without a trigger the state plays on until it is over, then
    /// gives way to Hidden or Resting. ActionIndex counts from 1: 1 is Shake, 3 is Hiccup, and 4
    /// wraps round to Shake.
    /// </summary>
    private static void ChooseBag(LayerPlayer layer, AnimatorValues values)
    {
        var isAway = values[IsInTeleport] != 0;
        if (values.Take(Teleport))
            layer.Start(isAway ? Entering : Leaving);
        else if (values.Take(Action))
            layer.Start(Antics[((int)values[ActionIndex] - 1) % Antics.Length]);
        else if (layer.isOver)
            layer.Show(isAway ? Hidden : Resting);
    }

    private static Clip Move(string name, float seconds, bool isLooped, Action<Stance, float> apply) => new(name, seconds,
        isLooped, false, apply);

    private static void Breathe(Stance stance, float t) => Squeeze(stance, Cycle(t, 1) * 0.012f);

    private static void Waddle(Stance stance, float t)
    {
        Lean(stance, Cycle(t, 1, 0.25f) * 5, Cycle(t, 1) * 7);
        // The absolute sine gives two hops per cycle, highest at full tilt to either side.
        stance.pose.hipsOffset.Y = MathF.Abs(Cycle(t, 1)) * 0.07f;
    }

    private static void Vanish(Stance stance, float t)
    {
        // Squaring t speeds up the spin to one and a half turns. Size swells to 1.14 at t 0.25,
        // and shrinking sets in at 0.3.
        Lean(stance, t * t * 540, 0);
        var size = 1 + Peak(t, 0, 0.25f, 0.5f) * 0.14f;
        stance.stretch = new Vector3(float.Lerp(size, 0.02f, Ease(t, 0.3f, 1)));
    }

    private static void Lean(Stance stance, float yaw, float roll) => stance.pose.rotations[0] = Projection.Euler(0, yaw, roll);

    // What it loses in height it gains around.
    private static void Squeeze(Stance stance, float share) => stance.stretch = new Vector3(1 + share / 2, 1 - share, 1 + share / 2);
}
