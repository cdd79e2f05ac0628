using System.Numerics;
using TarvexLib.Kit;

namespace Game;

internal static class WindowExtensions
{
    /// <summary>Shows in the header how the player is and what they can pay.</summary>
    /// <param name="x">Behind the longest title.</param>
    public static void AddPlayer(this Window window, UserHealthPanelView health, UserMoneyPanelView money, float x)
    {
        window.AddHealth(health, x);
        window.root.children.Add(money.sceneObject.Hanging(
            Vector2.One, new Vector2(640, Spacing.Touch), new Vector2(-Spacing.Xl - Spacing.Touch - Spacing.L, -12)));
    }

    public static void AddHealth(this Window window, UserHealthPanelView health, float x) =>
        window.root.children.Add(health.sceneObject.Hanging(new Vector2(0, 1), new Vector2(240, 52), new Vector2(x, -18)));
}
