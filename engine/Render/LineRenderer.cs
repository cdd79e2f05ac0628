using System.Numerics;
using System.Runtime.InteropServices;
using Vessel.Effects;
using Vessel.Maths;

namespace Vessel.Render;

/// <summary>A soft line through points of the world, such as the way of a throw.</summary>
public sealed class LineRenderer : Renderer
{
    public List<Vector3> points { get; } = [];
    public string sprite { get; set; } = ParticleKind.SoftSpot;
    public float width { get; set; } = 0.1f;
    public float endWidth { get; set; } = 0.1f;
    public Rgba color { get; set; } = Rgba.White;
    public Rgba endColor { get; set; } = Rgba.White;

    protected internal override void Collect(Frame frame, in Matrix4x4 viewProjection) =>
        frame.effects.Line(frame.effects.Find(sprite), CollectionsMarshal.AsSpan(points), width, endWidth, color.rgba, endColor.rgba);
}
