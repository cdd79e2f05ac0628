/*
 * Converts fixed-point coordinates to floats, where the simulation's y becomes the scene's z.
 */
using System.Numerics;
using Ostrel;

namespace TarvexLib;

/// <summary>Brings places of the simulation into the scene.</summary>
public static class PositionExtensions
{
    public static Vector3 ToV3(this FixedPoint point, float height) => new((float)point.x, height, (float)point.y);
    public static Vector2 ToV2(this FixedPoint point) => new((float)point.x, (float)point.y);
    /// <summary>
    /// The cast cuts towards zero: 2.7 becomes 2, and -0.5 becomes 0.
    /// </summary>
    public static QzIntPoint ToV2Int(this FixedPoint point) => new((int)(float)point.x, (int)(float)point.y);
}
