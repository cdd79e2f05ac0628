using System.Numerics;
using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>Turns directions of the screen into those of the field, which the camera sees from a corner.</summary>
internal static class MoveExtensions
{
    private const float LeastSquare = 0.0001f;

    public static bool IsMove(this Vector2 direction) => direction.LengthSquared() >= LeastSquare;

    public static void SetScreenMove(this IntentEntity intent, Vector2 direction) =>
        intent.SetMove(Vector3.Transform(direction.ToV3(), Const.Camera.Rotation).XY());
}

/// <summary>A stick that is tilted half way asks for half the speed.</summary>
public sealed class ArenaJoystickInputSystem(IntentEntity intent, DpadPresenter dpad, LockManager locks) : IExecuteSystem
{
    public void Execute()
    {
        if (!locks.hasLock && dpad.intent.IsMove())
            intent.SetScreenMove(dpad.intent);
    }
}
