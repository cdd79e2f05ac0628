/*
 * Builds the animator table for the humanoid skeleton and picks what its layers show. ChooseBody
 * turns activity, variant, style and the enter trigger into a state for the whole body; ChoosePalm
 * and ChooseLegs pick by index from their own layer's states. The other layers start at weight 0,
 * and Carry raises the arm layer that fits the weapon. GetLegsTurn and ChooseLegs share
 * IsBackwards, so angle and clip agree on when the legs walk backwards.
 */
using System.Numerics;
using Vessel.Animation;
using Vessel.Maths;

namespace Game.Art.Motion;

/// <summary>
/// Which clip a vav or Felted shows. The first layer moves the whole body by activity, variant and weapon style; the others hold the
/// weapon and let the legs go their own way.
/// </summary>
public static class VavMotion
{
    private const string MoveSpeed = "MoveSpeed";
    private const string AnimationSpeed = "AnimationSpeed";

    // After a shot, the gun stays raised for so long: usually the next one follows.
    private const float AimSeconds = 0.4f;

    // Legs turn no farther, in degrees: they walk backwards instead.
    private const float MaxLegsTurn = 100;

    private static readonly int Speed = AnimatorValues.IdOf(MoveSpeed);
    private static readonly int Activity = AnimatorValues.IdOf("AnimationType");
    private static readonly int Variant = AnimatorValues.IdOf("AnimationIndex");
    private static readonly int Style = AnimatorValues.IdOf("WeaponStyle");
    private static readonly int Stealth = AnimatorValues.IdOf("StealthMode");
    private static readonly int Battle = AnimatorValues.IdOf("BattleMode");
    private static readonly int PlaySpeed = AnimatorValues.IdOf(AnimationSpeed);
    private static readonly int LegsAngle = AnimatorValues.IdOf("LegsAngle");
    private static readonly int LegsTurn = AnimatorValues.IdOf("LegsTurn");
    private static readonly int Enter = AnimatorValues.IdOf("ActivityEnterTrigger");

    private static readonly Bone[] RightArm = [Bone.RightArm, Bone.RightForearm, Bone.RightHand];
    /// <summary>
    /// Takes in RightArm, which must therefore be declared first.
    /// </summary>
    private static readonly Bone[] Arms = [Bone.LeftArm, Bone.LeftForearm, Bone.LeftHand, .. RightArm];
    private static readonly Bone[] Legs = [Bone.LeftThigh, Bone.LeftShin, Bone.LeftFoot, Bone.RightThigh, Bone.RightShin, Bone.RightFoot];

    /// <summary>
    /// The speeds 0, 1.5 and 4 are the same as in Walking, so body and legs blend alike: 2.75 lies
    /// halfway between walk and run.
    /// </summary>
    private static readonly AnimatorState Moving = new(
        "Move", new BlendClip(Clips.Idle, 0), new BlendClip(Clips.Walk, 1.5f), new BlendClip(Clips.Run, 4)) { blendBy = MoveSpeed };
    private static readonly AnimatorState Sneaking = new("Sneak", Clips.Sneak) { blendBy = MoveSpeed };

    // A body that has fallen the wrong way round turns over while it rises.
    private static readonly AnimatorState ShakenOut = new(Clips.ShakeOut.name, Clips.ShakeOut) { fadeSeconds = 0.35f };

    private static readonly AnimatorState[] Idles = [.. Deeds.Idles.Select(clip => new AnimatorState(clip.name, clip))];

    /// <summary>
    /// Every style is paired with every variant, and Acting makes a new state for each pair,
    /// because Shots uses the states as keys and ToDictionary throws on equal ones.
    /// </summary>
    private static readonly Dictionary<(WeaponStyle, int), AnimatorState> Attacks = (
        from style in Enum.GetValues<WeaponStyle>() from variant in Enumerable.Range(0, Blows.Variants) select (style, variant))
        .ToDictionary(key => key, key => Acting(Blows.Of(key.style, key.variant)));

    /// <summary>
    /// Styles from 10 up count as shooting. IsAiming looks up here which style a shown state
    /// belongs to.
    /// </summary>
    private static readonly Dictionary<AnimatorState, WeaponStyle> Shots =
        Attacks.Where(it => it.Key.Item1 >= WeaponStyle.Pistol).ToDictionary(it => it.Value, it => it.Key.Item1);

    // By activity type.
    private static readonly Dictionary<int, AnimatorState> Activities = new()
    {
        [4] = Acting(Clips.GoFlat), [21] = Acting(Clips.GoFlat),
        [1] = Acting(Clips.Open), [3] = Acting(Clips.Reload), [5] = Acting(Deeds.AimGrenade), [6] = Acting(Clips.ThrowGrenade),
        [12] = Acting(Clips.Gather),
        [13] = Acting(Clips.Eat), [14] = Acting(Deeds.Kick), [15] = Acting(Deeds.Manage), [16] = Acting(Deeds.Confused),
        [17] = Acting(Clips.Paint), [18] = Acting(Deeds.OpenBox),
        [19] = Acting(Deeds.Squat), [20] = Acting(Deeds.ClimbIn), [22] = Acting(Deeds.Wait), [23] = Acting(Clips.Stun),
        [24] = Acting(Clips.Eat), [25] = Acting(Deeds.Promote),
        [30] = Acting(Clips.Wave), [31] = Acting(Clips.Joy), [32] = Acting(Clips.Sadness), [33] = Acting(Clips.Dance),
        [34] = Acting(Deeds.Twist), [35] = Acting(Deeds.NotNow),
        [40] = Acting(Deeds.Bandage), [41] = Acting(Deeds.Drink), [42] = Acting(Deeds.LayMine), [43] = Acting(Deeds.PopConfetti),
        [44] = Acting(Deeds.Watch),
    };

    /// <summary>
    /// Must stay below the states, since static initialisers run in order. The choosers rely on the
    /// order within a layer: index 1 is Empty for the palm and Backwards for the legs.
    /// </summary>
    public static AnimatorTable Table { get; } = new(
        Skeleton.Humanoid,
        new AnimatorLayer("Body", [Moving, Sneaking, ShakenOut, .. Idles, .. Attacks.Values, .. Activities.Values], ChooseBody),
        new AnimatorLayer("Grab RPalm", [Holding("Palm"), new AnimatorState("Empty", Clips.Idle) { isOpen = true }], ChoosePalm)
        {
            bones = RightArm, weight = 0, isHolding = true,
        },
        new AnimatorLayer("Grab 1h", [Holding("One hand")]) { bones = RightArm, weight = 0, isHolding = true },
        new AnimatorLayer("Grab 2h", [Holding("Two hands")]) { bones = Arms, weight = 0, isHolding = true },
        new AnimatorLayer("Legs", [Walking("Forwards", isBackwards: false), Walking("Backwards", isBackwards: true)], ChooseLegs)
        {
            bones = Legs, weight = 0,
        });

    /// <summary>Lets the layers hold a weapon as its style wants.</summary>
    public static void Carry(Animator animator, WeaponStyle style)
    {
        // Rifle and shotgun take both arms; the other styles, Crossbow too, use the palm layer, so
        // one of the two weights is 1 and the other 0.
        var isLong = style is WeaponStyle.Rifle or WeaponStyle.Shotgun;
        animator.values[Style] = (int)style;
        animator.layers[animator.FindLayer("Grab RPalm")].weight = isLong ? 0 : 1;
        animator.layers[animator.FindLayer("Grab 2h")].weight = isLong ? 1 : 0;
    }

    /// <summary>By how much the legs are turned that walk at this angle to where the agent looks.</summary>
    public static float GetLegsTurn(float legsAngle) => MathF.IEEERemainder(legsAngle - (IsBackwards(legsAngle) ? 180 : 0), 360);

    private static void ChooseBody(LayerPlayer layer, AnimatorValues values)
    {
        var (isEntered, variant) = (values.Take(Enter), (int)values[Variant]);
        // The first case that fits wins, so stealth goes before the idles. Variant 1 is the first
        // idle, and larger numbers wrap round. An attack without its own entry falls back to the
        // bat's variant 0, an unknown activity to Moving.
        var state = (int)values[Activity] switch
        {
            0 when values[Stealth] != 0 => Sneaking,
            // Getting up is shown to its end, unless the agent walks off.
            0 when layer.state == ShakenOut && !layer.isOver && values[Speed] == 0 => ShakenOut,
            0 when !isEntered && IsAiming(layer, values) => layer.state,
            0 when isEntered && variant > 0 => Idles[(variant - 1) % Idles.Length],
            // An idle clip is shown to its end, as long as the agent stands still.
            0 => variant > 0 && Idles.Contains(layer.state) && !layer.isOver ? layer.state : Moving,
            2 => Attacks.GetValueOrDefault(((WeaponStyle)values[Style], variant), Attacks[(WeaponStyle.Bat, 0)]),
            var activity => Activities.GetValueOrDefault(activity, Moving),
        };

        // A trigger goes through Start even when the chosen state already shows, as with two equal
        // blows in a row.
        if (isEntered)
            layer.Start(state);
        else
            layer.Show(state);
    }

    /// <summary>
    /// Time 1 is the end of the shot. The 0.4 seconds are multiplied by the play speed that Acting
    /// gives the state: at speed 2 the gun stays up until 1.8. Changing the weapon ends it at once,
    /// as the styles then differ.
    /// </summary>
    private static bool IsAiming(LayerPlayer layer, AnimatorValues values) =>
        values[Battle] != 0 && Shots.TryGetValue(layer.state, out var style) && style == (WeaponStyle)values[Style]
        && layer.time < 1 + AimSeconds * values[PlaySpeed];

    // Fists swing with the rest of the arm.
    private static void ChoosePalm(LayerPlayer layer, AnimatorValues values) =>
        layer.Show(layer.layer.states[(WeaponStyle)values[Style] == WeaponStyle.Fists ? 1 : 0]);

    private static void ChooseLegs(LayerPlayer layer, AnimatorValues values) =>
        layer.Show(layer.layer.states[IsBackwards(values[LegsAngle]) ? 1 : 0]);

    /// <summary>
    /// The remainder first brings the angle into -180 to 180: 350 becomes -10 and walks forwards.
    /// At 120 the legs walk backwards and GetLegsTurn gives -60; exactly 100 is still forwards.
    /// </summary>
    private static bool IsBackwards(float legsAngle) => MathF.Abs(MathF.IEEERemainder(legsAngle, 360)) > MaxLegsTurn;

    private static AnimatorState Acting(Clip clip) => new(clip.name, clip) { speedBy = AnimationSpeed };

    /// <summary>
    /// The idle is the base, and adjust then poses the arms for the style found in the values at
    /// that moment, so one state serves different weapons.
    /// </summary>
    private static AnimatorState Holding(string name) => new(name, Clips.Idle)
    {
        adjust = (values, stance) => Clips.Carry(stance.pose, (WeaponStyle)values[Style], 0),
    };

    private static AnimatorState Walking(string name, bool isBackwards)
    {
        return new AnimatorState(name, new BlendClip(Clips.Idle, 0), new BlendClip(Turned(Clips.Walk), 1.5f),
            new BlendClip(Turned(Clips.Run), 4))
        {
            blendBy = MoveSpeed,
            adjust = (values, stance) =>
            {
                // Applied after the thigh's own rotation, so the swing turns with it; shin and
                // foot hang on the thigh and need no turn of their own.
                var turn = Projection.Euler(0, values[LegsTurn]);
                foreach (var thigh in (ReadOnlySpan<Bone>)[Bone.LeftThigh, Bone.RightThigh])
                    stance.pose.rotations[(int)thigh] = Quaternion.Concatenate(stance.pose.rotations[(int)thigh], turn);
            },
        };

        // Backwards, time 0.25 shows the pose of 0.75. Cues are dropped because Moving has the
        // same clips with theirs, and they would come twice.
        Clip Turned(Clip clip) => isBackwards ? clip with { apply = (stance, time) => clip.apply(stance, 1 - time), cues = [] }
            : clip with { cues = [] };
    }
}
