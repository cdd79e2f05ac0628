using System.Numerics;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Points of the screen are in pixels from its upper left corner.</summary>
public static class CanvasExtensions
{
    public static void SetCanvasRendering(this Canvas canvas, float planeDistance, int order) =>
        (canvas.planeDistance, canvas.order) = (planeDistance, order);

    /// <summary>In the canvas's own coordinates.</summary>
    public static Vector3 PositionFromScreenToRectTransform(this Canvas canvas, Vector2 screenPoint) =>
        screenPoint.FromMouseToLocalRect(canvas.rect).ToV3();

    /// <summary>Where on the canvas something of the world shows, as a position to give to what marks it.</summary>
    public static Vector3 PositionFromTransfToRectTransf(this Canvas canvas, Vector3 worldPosition, Camera worldCamera)
    {
        // What is behind the camera would show up mirrored: keep it off the screen.
        if (!worldCamera.viewpoint.TryWorldToScreen(worldPosition, Screen.size, out var point))
            point = -Screen.size;
        return Screen.ToUi(point) with { Z = canvas.transform.position.Z };
    }
}

public static class CameraExtensions
{
    /// <summary>Half the width and half the height of what it shows on the screen.</summary>
    public static Vector2 GetOrthographicSize(this Camera camera) => camera.flatSize > 0
        ? new Vector2(camera.flatSize * Screen.size.X / Screen.size.Y, camera.flatSize)
        : throw new ArgumentException("Not orthographic camera");
}

public static class ColorsExtensions
{
    public static void SetAlpha(this Graphic graphic, float alpha) => graphic.color = Rgba.From(graphic.color.rgb, alpha);
}

public static class ScreenExtensions
{
    /// <summary>From (0, 0) at the lower left corner to (2, 2) at the upper right one.</summary>
    public static Vector2 NormalizeMousePos(this Vector2 screenPoint) =>
        new Vector2(screenPoint.X, Screen.size.Y - screenPoint.Y) / (Screen.size / 2);
}
