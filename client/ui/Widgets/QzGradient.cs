/*
 * Recolours the vertices of a graphic along one axis. A first pass finds the lowest and highest
 * coordinate, and a second blends the two colours by each vertex's place between them. The result
 * replaces the vertex's own colour, or is added to it or multiplied with it.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Paints the graphic of its object from one colour to another.</summary>
public sealed class QzGradient : Component, IVertexEffect
{
    public enum RepaintType
    {
        Overlay = 0,
        Additive = 1,
        Multiply = 2,
    }

    public enum AxisType
    {
        Horizontal = 0,
        Vertical = 1,
    }

    public RepaintType repaintType { get; set; }
    public AxisType axis { get; set; }

    /// <summary>At the left or at the top.</summary>
    public Rgba firstColor { get; set; } = Rgba.White;

    public Rgba secondColor { get; set; } = Rgba.Hex(0);

    public void Change(Span<UiVertex> corners)
    {
        var (min, max) = (float.MaxValue, float.MinValue);
        foreach (ref readonly var corner in corners)
            (min, max) = (MathF.Min(min, PlaceOf(corner)), MathF.Max(max, PlaceOf(corner)));

        foreach (ref var corner in corners)
        {
            // Between 10 and 30, a vertex at 15 gets 0.25. If all lie at one place, the share is
            // 0, which avoids dividing by zero.
            var share = max > min ? (PlaceOf(corner) - min) / (max - min) : 0;
            var color = Vector4.Lerp(firstColor.rgba, secondColor.rgba, share);
            corner.color = Rgba.From(repaintType switch
            {
                RepaintType.Additive => corner.color.rgba + color,
                RepaintType.Multiply => corner.color.rgba * color,
                _ => color,
            });
        }
    }

    /// <summary>
    /// The enum's values are the index into the position, so they can't be renumbered freely.
    /// </summary>
    private float PlaceOf(in UiVertex corner) => corner.position[(int)axis];
}
