using System.Numerics;
using Vessel.Scene;

namespace Vessel.Render;

/// <summary>The sun: it shines along the z axis of its object. Of several the last one counts.</summary>
public sealed class Light : Component
{
    public Vector3 color { get; set; } = Vector3.One;
    public float intensity { get; set; } = 1;

    protected override void OnEnabled() => RenderWorld.lights.Add(this);

    protected override void OnDisabled() => RenderWorld.lights.Remove(this);
}
