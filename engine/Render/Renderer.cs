using System.Numerics;
using Vessel.Scene;

namespace Vessel.Render;

/// <summary>Something that shows in the world while it is enabled.</summary>
public abstract class Renderer : Component
{
    private readonly PropertyBlock _properties = new();
    private SurfaceColors? _colors;

    /// <summary>Its place in <see cref="RenderWorld.renderers"/>, so that it leaves without a search.</summary>
    internal int number = -1;

    protected SurfaceColors? colors => _colors;

    protected internal uint layers => 1u << sceneObject.layer;

    public void GetProperties(PropertyBlock into) => into.CopyFrom(_properties);

    /// <summary>Shader values of this renderer alone, above all its colours.</summary>
    public void SetProperties(PropertyBlock properties)
    {
        _properties.CopyFrom(properties);
        (_colors ??= new SurfaceColors()).Read(_properties);
    }

    /// <summary>Adds to the frame what the renderer shows in it.</summary>
    protected internal abstract void Collect(Frame frame, in Matrix4x4 viewProjection);

    protected override void OnEnabled() => RenderWorld.Add(this);

    protected override void OnDisabled() => RenderWorld.Remove(this);
}
