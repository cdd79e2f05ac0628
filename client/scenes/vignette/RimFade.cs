using System.Numerics;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Leaves only one side of an area, which fades towards the middle. Four of them meet in the corners.</summary>
public sealed class RimFade : Component, IVertexEffect
{
    private const float Depth = 0.3f;

    /// <summary>From the left one on, against the clock.</summary>
    public required int side { get; init; }

    public void Change(Span<UiVertex> corners)
    {
        // Upper left, lower left, lower right, upper right.
        var (first, second) = (corners[side], corners[(side + 1) % 4]);
        var middle = (corners[0].position + corners[2].position) / 2;
        var depth = new Vector2(MathF.Min(middle.X, middle.Y) * 2 * Depth);
        (corners[0], corners[1], corners[2], corners[3]) = (first, second, Fade(second), Fade(first));

        UiVertex Fade(UiVertex corner)
        {
            var inwards = new Vector2(MathF.Sign(middle.X - corner.position.X), MathF.Sign(middle.Y - corner.position.Y));
            return corner with { position = corner.position + inwards * depth, color = corner.color with { a = 0 } };
        }
    }
}
