/*
 * Builds the attack clips for each weapon style once, when the class is first used, and hands them
 * out by style and variant. Collect pairs each style with a pose function: fists punch, the melee
 * weapons share Swing and its table of grips, and each gun has its own recoil. A pose function
 * gets the share of the clip that has passed, from 0 to 1, and works out body and hands from that
 * alone. The moment in Hits sets the clip's Fire cue and also times the swings.
 */
using Vessel.Animation;
using static Game.Art.Motion.Limbs;
using static Game.Art.Motion.Timing;

namespace Game.Art.Motion;

/// <summary>
/// Three attacks for each way of holding a weapon. All take one second at normal speed; the game plays them as fast as the weapon is.
/// </summary>
public static class Blows
{
    /// <summary>
    /// Raising this needs another row for each style in Swings. A missing row would fail only when
    /// that clip is played, as the lambda looks it up then.
    /// </summary>
    public const int Variants = 3;

    /// <summary>Where the right hand is at the height of a movement, and where the weapon points.</summary>
    private readonly record struct Grip(float x, float y, float z, float pitch, float yaw = 0, float roll = 0);

    // Back, then through.
    private static readonly Dictionary<WeaponStyle, (Grip back, Grip hit, float turn, float bow)[]> Swings = new()
    {
        [WeaponStyle.Bat] =
        [
            (new(0.36f, 1.35f, 0, -102), new(0.06f, 1, 0.46f, 16, -24), 44, 12),
            (new(0.26f, 1.7f, -0.06f, -135), new(0.1f, 0.92f, 0.5f, 62, -6), 18, 26),
            (new(-0.16f, 1.2f, 0.34f, -20, -78), new(0.46f, 1.04f, 0.36f, 8, 46), -40, 8),
        ],
        [WeaponStyle.GolfClub] =
        [
            (new(0.44f, 1.42f, -0.2f, -120, 20), new(0.04f, 0.78f, 0.42f, 66, -20), 54, 18),
            (new(0.2f, 1.66f, -0.12f, -150), new(0.12f, 0.86f, 0.46f, 48), 20, 28),
            (new(-0.2f, 1.3f, 0.24f, -60, -70), new(0.4f, 0.9f, 0.4f, 40, 34), -46, 14),
        ],
        [WeaponStyle.Knife] =
        [
            (new(0.34f, 1.02f, -0.12f, 4), new(0.1f, 1.14f, 0.62f, 0, -8), 34, 10),
            (new(0.42f, 1.3f, 0.1f, -40, 40), new(-0.06f, 1.04f, 0.48f, 14, -52), 36, 8),
            (new(0.3f, 0.82f, 0.06f, 30), new(0.12f, 1.32f, 0.52f, -44, -6), 22, -4),
        ],
        [WeaponStyle.Sword] =
        [
            (new(0.42f, 1.5f, -0.08f, -112, 24), new(-0.02f, 0.98f, 0.44f, 34, -40), 48, 16),
            (new(0.34f, 1.1f, -0.16f, -4), new(0.08f, 1.18f, 0.64f, -4, -8), 30, 14),
            (new(-0.14f, 1.36f, 0.3f, -44, -84), new(0.48f, 1.12f, 0.34f, 6, 54), -46, 8),
        ],
    };

    // When a blow lands, as a share of the clip. It hurts after the weapon's delay, which is about the same share of its duration.
    private static readonly Dictionary<WeaponStyle, float> Hits = new()
    {
        [WeaponStyle.Fists] = 0.27f, [WeaponStyle.Bat] = 0.31f, [WeaponStyle.GolfClub] = 0.3f, [WeaponStyle.Knife] = 0.22f, [WeaponStyle.Sword] = 0.25f,
        [WeaponStyle.Pistol] = 0.1f, [WeaponStyle.Rifle] = 0.1f, [WeaponStyle.Shotgun] = 0.07f, [WeaponStyle.Crossbow] = 0.05f,
    };

    /// <summary>
    /// Static fields are initialised in the order they are written, and Collect reads Swings and
    /// Hits, so this has to stay below both.
    /// </summary>
    private static readonly Dictionary<(WeaponStyle, int), Clip> Clips = Collect();

    public static IEnumerable<Clip> All => Clips.Values;

    /// <summary>
    /// Variants count from 0, so 0 to 2 are valid; another number throws KeyNotFoundException. The
    /// clip's name counts from 1: (Bat, 0) is "Attack Bat 1".
    /// </summary>
    public static Clip Of(WeaponStyle style, int variant) => Clips[(style, variant)];

    private static Dictionary<(WeaponStyle, int), Clip> Collect()
    {
        Dictionary<(WeaponStyle, int), Clip> all = [];
        for (var i = 0; i < Variants; i++)
        {
            // The lambdas run after the loop has ended and would all see the last value of i, so
            // each round captures its own copy.
            var variant = i;
            Add(WeaponStyle.Fists, (stance, t) => Punch(stance, t, variant));
            foreach (var (style, swings) in Swings)
                Add(style, (stance, t) => Swing(stance, t, swings[variant], Hits[style]));
            // Guns differ only in how much their owner enjoys it.
            var joy = 1 + variant * 0.25f;
            Add(WeaponStyle.Pistol, (stance, t) => ShootPistol(stance, t, joy));
            Add(WeaponStyle.Rifle, (stance, t) => ShootRifle(stance, t, joy));
            Add(WeaponStyle.Shotgun, (stance, t) => ShootShotgun(stance, t, joy));
            Add(WeaponStyle.Crossbow, (stance, t) => ShootCrossbow(stance, t, joy));

            // Hits is read here at once, so a style without an entry fails while the class is
            // initialised, as does a pair added twice. The comparison for the curves relies on the
            // enum's order: styles from Pistol upwards aim.
            void Add(WeaponStyle style, Action<Stance, float> apply) => all.Add((style, variant), new Clip(
                $"Attack {style} {variant + 1}", 1, false, false, apply, new ClipCue(Hits[style], ClipEvent.Fire))
            {
                curves = style >= WeaponStyle.Pistol ? ClipCurves.Aiming : [],
            });
        }

        return all;
    }

    private static void Punch(Stance stance, float t, int variant)
    {
        var pose = stance.pose;
        // The strike peaks at 0.27, the moment that Hits gives for fists; keep the two equal.
        var (back, hit) = (Peak(t, 0, 0.14f, 0.25f), Peak(t, 0.15f, 0.27f, 0.8f));
        // Variant 0 strikes with the left hand (-1), the others with the right. Variant 2 also
        // rises: at its peak the fist is at 1.12 + 0.3 = 1.42.
        var side = variant == 0 ? -1 : 1;
        var rise = variant == 2 ? 1f : 0;
        pose.Stand(16 + rise * back * 24, 9, 10 + hit * 6);
        pose.Turn(Bone.Chest, 8 - rise * hit * 14, side * (back * 18 - hit * 38));
        pose.Turn(Bone.Head, -14, side * (hit * 28 - back * 14));
        foreach (var hand in Sides.Both)
        {
            // The hand that does not strike gets zeros and so stays at its guard.
            var (own, pull) = hand == side ? (hit, back) : (0, 0);
            pose.Reach(hand, hand * (0.18f + pull * 0.14f) - hand * own * 0.1f, 1.12f - pull * (0.06f + rise * 0.26f) + own * rise * 0.3f,
                0.26f - pull * 0.16f + own * 0.32f);
        }
    }

    private static void Swing(Stance stance, float t, (Grip back, Grip hit, float turn, float bow) swing, float hitAt)
    {
        var pose = stance.pose;
        var through = Ease(t, 0.8f * hitAt, 1.2f * hitAt);
        // For the bat (0.31) the weapon is back by 0.23, comes through from 0.25 to 0.37 and
        // returns from 0.51 on. Back is at most 1 - through and hit at most through, so their sum
        // stays within 1, as Mix needs.
        var (back, hit) = (Ease(t, 0, 0.75f * hitAt) * (1 - through), through * (1 - Ease(t, hitAt + 0.2f, 1)));
        var rest = new Grip(0.36f, 0.92f, 0.2f, -62, 0, -12);
        pose.Stand(12 + hit * 8, 9, 14);
        pose.Turn(Bone.Chest, hit * swing.bow - back * 8, back * swing.turn - hit * swing.turn * 0.9f);
        // The head turns against the chest, so the face stays closer to the front.
        pose.Turn(Bone.Head, -10, (hit - back) * swing.turn * 0.7f);
        pose.Reach(-1, -0.4f, 1, 0.1f + back * 0.2f - hit * 0.1f);
        pose.Reach(1, Mix(grip => grip.x), Mix(grip => grip.y), Mix(grip => grip.z), Club(Mix(grip => grip.pitch), Mix(grip => grip.yaw),
            Mix(grip => grip.roll)));

        // The three weights add up to 1. Halfway through the first bat swing, back and hit are 0.5
        // each, so x is (0.36 + 0.06) / 2 = 0.21 and rest counts for nothing.
        float Mix(Func<Grip, float> part) => part(rest) * (1 - back - hit) + part(swing.back) * back + part(swing.hit) * hit;
    }

    private static void ShootPistol(Stance stance, float t, float joy)
    {
        var kick = Peak(t, 0.08f, 0.2f, 0.7f) * joy;
        AimStance(stance.pose, -18, kick);
        stance.pose.Reach(1, 0.16f, 1.2f + kick * 0.05f, 0.62f - kick * 0.1f, Aim(kick * -24, 18));
        stance.pose.Reach(-1, -0.34f, 0.96f, 0.12f);
    }

    private static void ShootRifle(Stance stance, float t, float joy)
    {
        var kick = Peak(t, 0.08f, 0.2f, 0.6f) * joy;
        AimStance(stance.pose, 28, kick);
        HoldLong(stance.pose, 1.14f, 0.26f - kick * 0.06f, kick * -5);
    }

    private static void ShootShotgun(Stance stance, float t, float joy)
    {
        var kick = Peak(t, 0.06f, 0.14f, 0.4f) * joy;
        var pump = Peak(t, 0.45f, 0.58f, 0.72f);
        // The doubled kick goes to the body only; the weapon gets its own factors below.
        AimStance(stance.pose, 28, kick * 2);
        HoldLong(stance.pose, 1.12f, 0.26f - kick * 0.12f, kick * -26 + pump * 10, pump * 0.12f);
    }

    private static void ShootCrossbow(Stance stance, float t, float joy)
    {
        var kick = Peak(t, 0.04f, 0.1f, 0.25f) * joy;
        // The recoil is over at 0.25, before the bow is lowered at 0.3, so the two do not mix.
        var span = Ease(t, 0.3f, 0.42f) * (1 - Ease(t, 0.72f, 0.85f));
        AimStance(stance.pose, 20, kick);
        // Down between the knees, and pull.
        stance.pose.Turn(Bone.Head, -12 + span * 26, -14);
        stance.pose.Reach(1, 0.16f, 1.16f - span * 0.2f, 0.42f - span * 0.06f, Aim(span * 62 - kick * 12, -20));
        stance.pose.Reach(-1, -0.04f, 1.14f - span * 0.26f + Peak(t, 0.45f, 0.68f, 0.75f) * 0.2f, 0.46f);
    }

    private static void AimStance(Pose pose, float turn, float kick)
    {
        pose.Stand(12 + kick * 3, 8, 12);
        pose.Turn(Bone.Chest, 4 - kick * 7, turn);
        // Undoes the turn of the chest, so the head keeps facing the target.
        pose.Turn(Bone.Head, -8, -turn);
    }

    // The butt at the right shoulder, the left hand under the barrel. The chest is turned, so the weapon turns back.
    private static void HoldLong(Pose pose, float height, float away, float lift, float pump = 0)
    {
        // The -28 cancels the turn of 28 that the rifle and the shotgun pass to AimStance; change
        // them together.
        pose.Reach(1, 0.12f, height, away, Aim(lift, -28));
        pose.Reach(-1, -0.1f + pump * 0.5f, height - 0.01f - lift * 0.004f, away + 0.3f - pump);
    }
}
