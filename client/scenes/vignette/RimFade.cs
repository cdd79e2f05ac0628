using System.Numerics;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Leaves only one side of an area, which fades towards the middle. Four of them meet in the corners.</summary>
public sealed class RimFade : Component, IVertexEffect
{
    private const int SideCount = 4;

    // Of the shorter side. What stands at the edges of the screen stays readable.
    private const float Depth = 0.07f;

    /// <summary>From the left one on, against the clock.</summary>
    public required int side { get; init; }

    /// <summary>Colours the rim of its parent on all sides.</summary>
    public static SceneObject BuildRim(Rgba color)
    {
        var rim = new SceneObject("Rim").Everywhere();
        for (var side = 0; side < SideCount; side++)
        {
            var part = PanelParts.Fill(color);
            part.sceneObject.Add(new RimFade { side = side });
            rim.children.Add(part.sceneObject.Everywhere());
        }

        return rim;
    }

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
