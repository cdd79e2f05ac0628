/*
 * Pairs an area with the kind of obstacle that fills it; the longer constructors only assemble
 * that area from position, rotation and half extents.
 */
namespace Ostrel;

public readonly record struct NavGridObstacle(FixedArea area, NavGridMask mask)
{
    public NavGridObstacle(FixedPlacement plc, FixedPoint size, FixedArea.Shape shape, NavGridMask mask)
        : this(new FixedArea(plc, size, shape), mask) { }

    public NavGridObstacle(FixedPoint pos, Fixed r, FixedPoint size, FixedArea.Shape shape, NavGridMask mask)
        : this(new FixedPlacement(pos, r), size, shape, mask) { }

    public override string ToString() => $"Obstacle [{area} {mask}]";
}
