using System.Numerics;

namespace Game.Art;

/// <summary>How the game looks at its world. Models are made for this view.</summary>
public static class GameView
{
    public const float Pitch = 50;
    public const float Yaw = 45;
    public const float Distance = 17;

    /// <summary>The yaw of someone who looks at the viewer.</summary>
    public const float Towards = Yaw + 180;

    /// <summary>A place as the camera sees it: metres to the right of the picture's middle and away from the viewer.</summary>
    public static Vector3 Seen(float right, float away) => new Vector3(away + right, 0, away - right) / MathF.Sqrt(2);

    /// <summary>Where somebody at one place looks who faces another.</summary>
    public static float YawTo(Vector3 from, Vector3 to) => float.RadiansToDegrees(MathF.Atan2(to.X - from.X, to.Z - from.Z));
}
