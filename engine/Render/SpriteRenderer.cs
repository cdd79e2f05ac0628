using System.Numerics;
using Vessel.Maths;

namespace Vessel.Render;

/// <summary>A picture that stands in the world, in the plane of its object's x and y axes.</summary>
public sealed class SpriteRenderer : Renderer
{
    public string sprite { get; set; } = "";
    public Rgba color { get; set; } = Rgba.White;

    /// <summary>Width and height in metres.</summary>
    public Vector2 size { get; set; } = Vector2.One;

    protected internal override void Collect(Frame frame, in Matrix4x4 viewProjection)
    {
        if (sprite.Length == 0)
            return;

        var world = transform.localToWorld;
        frame.effects.Quad(frame.effects.Find(sprite), At(-1, 1), At(-1, -1), At(1, -1), At(1, 1), color.rgba);

        Vector3 At(float x, float y) => Vector3.Transform(new Vector3(size * new Vector2(x, y) / 2, 0), world);
    }
}
