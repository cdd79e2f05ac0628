/*
 * Combines a position with a rotation in degrees, counterclockwise when positive. Transform turns
 * the local position before adding its own; the other way round, its own position would be turned
 * too.
 */
namespace Ostrel;

/// <summary>Where something stands and how it is turned. Rotation 0 faces +y.</summary>
public readonly struct FixedPlacement(FixedPoint pos, Fixed rot) : IEquatable<FixedPlacement>
{
    public static readonly FixedPlacement zero = default;

    public readonly FixedPoint pos = pos;
    public readonly Fixed rot = rot;

    public FixedPlacement(Fixed x, Fixed y, Fixed r) : this(new FixedPoint(x, y), r) { }

    /// <summary>
    /// Rotation gives the turned x axis, and a further quarter turn makes it the turned y axis: 90
    /// degrees gives (0, 1), then (-1, 0).
    /// </summary>
    public FixedPoint forward => FixedPoint.Rotation(rot).ccwRotated;

    /// <summary>
    /// Rotations compare as stored, and Transform doesn't normalize its sum, so 190 and -170
    /// degrees count as different.
    /// </summary>
    public static bool operator ==(FixedPlacement a, FixedPlacement b) => a.pos == b.pos && a.rot == b.rot;
    public static bool operator !=(FixedPlacement a, FixedPlacement b) => !(a == b);

    /// <summary>Carries a placement relative to this one into the world.</summary>
    public FixedPlacement Transform(FixedPlacement local) => new(local.pos.Rotate(rot) + pos, local.rot + rot);
    public bool Equals(FixedPlacement other) => this == other;
    public override bool Equals(object? obj) => obj is FixedPlacement other && this == other;
    public override int GetHashCode() => pos.GetHashCode() ^ rot.GetHashCode() << 2;
    public override string ToString() => $"{pos}@{rot}";
}
