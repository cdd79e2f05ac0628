using System.Numerics;
using Vessel.Maths;

namespace Vessel.Ui;

/// <summary>
/// The window's inside in pixels from its upper left corner, and how the UI lies in it. All canvases share one world of units whose middle
/// is the middle of the screen. It is 1080 units high, and at 16 to 9 it is 1920 wide.
/// </summary>
public static class Screen
{
    private const float Height = 1080;

    // Narrower than 4 to 3, everything shrinks instead of being cut off.
    private const float LeastWidth = 1440;

    /// <summary>In pixels.</summary>
    public static Vector2 size { get; private set; } = new(1920, Height);

    /// <summary>The part of the screen that nothing covers, in pixels. On a desktop it is all of it.</summary>
    public static Rect safeArea { get; private set; } = new(0, 0, 1920, Height);

    public static float pixelsPerUnit { get; private set; } = 1;

    /// <summary>In units of the UI.</summary>
    public static Vector2 uiSize => size / pixelsPerUnit;

    public static void Resize(int width, int height)
    {
        size = new Vector2(width, height);
        safeArea = new Rect(0, 0, width, height);
        pixelsPerUnit = PixelsPerUnit(width, height);
    }

    /// <summary>A point of the screen in the world of the UI, at the depth of the canvases' objects.</summary>
    public static Vector3 ToUi(Vector2 pixel)
    {
        var point = (pixel - size / 2) / pixelsPerUnit;
        return new Vector3(point.X, -point.Y, 0);
    }

    public static Vector2 FromUi(Vector3 world) => size / 2 + new Vector2(world.X, -world.Y) * pixelsPerUnit;

    internal static float PixelsPerUnit(float width, float height) => MathF.Min(height / Height, width / LeastWidth);
}
