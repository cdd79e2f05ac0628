using Vessel.Animation;

namespace Game.Art.Motion;

/// <summary>What clips tell the game about the hands.</summary>
internal static class ClipCurves
{
    /// <summary>The left hand stays on the weapon.</summary>
    public static readonly ClipCurve[] Holding = [new("HoldIK", _ => 1)];

    /// <summary>It does, and the weapon looks at the target.</summary>
    public static readonly ClipCurve[] Aiming = [new("HoldIK", _ => 1), new("Aim", _ => 1)];
}
