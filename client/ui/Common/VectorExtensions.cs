using System.Numerics;
using Ostrel;
using Vessel.Ui;

namespace TarvexLib;

public static class VectorExtensions
{
    private const int HomeCellSize = 3;

    /// <summary>From the ground's plane into the world.</summary>
    public static Vector3 XYToXZ(this Vector2 v) => new(v.X, 0, v.Y);

    public static Vector3 ToV3(this Vector2 v) => new(v, 0);
    public static Vector2 XZ(this Vector3 v) => new(v.X, v.Z);
    public static Vector2 XY(this Vector3 v) => new(v.X, v.Y);
    public static Vector2 YX(this Vector3 v) => new(v.Y, v.X);

    /// <summary>In degrees like a compass: 0 upwards, 90 to the right, always below 360.</summary>
    public static float Angle(this Vector2 direction)
    {
        var angle = float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Y));
        return direction.X < 0 ? angle + 360 : angle;
    }

    /// <param name="angle">In degrees, against the clock.</param>
    public static Vector2 Rotate(this Vector2 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        return new Vector2(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }

    /// <summary>A point of the screen in the rectangle's own coordinates.</summary>
    public static Vector2 FromMouseToLocalRect(this Vector2 screenPoint, RectTransform rect) =>
        rect.ToLocal(screenPoint.FromMouseToWorldRect());

    /// <summary>A point of the screen in the world of the UI.</summary>
    public static Vector2 FromMouseToWorldRect(this Vector2 screenPoint) => Screen.ToUi(screenPoint).XY();

    /// <summary>The middle of the cell of the home that the point lies in.</summary>
    public static Vector2 AlignWorldPosForHomeGrid(this Vector2 position) => position.FromWorldToHomeGrid().FromHomeGridToWorld();

    public static QzIntPoint FromWorldToHomeGrid(this Vector2 position) =>
        new((int)position.X / HomeCellSize, (int)position.Y / HomeCellSize);

    public static Vector2 FromHomeGridToWorld(this QzIntPoint cell) => new Vector2(cell.x + 0.5f, cell.y + 0.5f) * HomeCellSize;
}
