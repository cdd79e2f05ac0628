/*
 * Draws the aim of a throw from values handed in from outside; nothing here works out reach,
 * damage or whether the throw is allowed. ArenaView_DrawAimSystem sets positions, sizes, colour
 * and line while the player aims. The two rounds are moved and scaled apart from each other, and
 * the line is a row of points sampled from a parabola.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Shows a throw before it is made: how far it could go, its way, and where it lands.</summary>
public sealed class AimScope : Component
{
    private const int ParabolaPointsCount = 30;

    public required Transform distanceRound { get; init; }
    public required Transform targetRound { get; init; }
    public required LineRenderer scopeLine { get; init; }

    /// <summary>Shown while it can be thrown there.</summary>
    public required List<SceneObject> enabledParts { get; init; }
    public required List<SceneObject> disabledParts { get; init; }

    public void SetScopeLine(Parabola way)
    {
        scopeLine.points.Clear();
        // Dividing by 29 and not by 30 makes the first of the 30 points fall on 0 and the last on
        // 1, so the line reaches both ends.
        for (var i = 0; i < ParabolaPointsCount; i++)
            scopeLine.points.Add(way.GetPosition(i / (ParabolaPointsCount - 1f)));
    }

    public void SetPos(Vector3 player, Vector3 target) => (distanceRound.position, targetRound.position) = (player, target);

    public void SetDistance(float distance) => distanceRound.localScale = new Vector3(distance);

    public void SetDamageRadius(float radius) => targetRound.localScale = new Vector3(radius);

    /// <summary>
    /// Both part lists must be switched together, or the green and the red ring would lie on each
    /// other.
    /// </summary>
    public void SetColor(bool canThrow)
    {
        foreach (var part in enabledParts)
            part.SetActive(canThrow);
        foreach (var part in disabledParts)
            part.SetActive(!canThrow);
        scopeLine.color = ColorProvider.Get(canThrow ? Colors.Default.GreenLight : Colors.Default.Red);
        scopeLine.endColor = scopeLine.color;
    }
}
