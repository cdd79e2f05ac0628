using System.Numerics;
using Vessel.Scene;

namespace Vessel.Render;

/// <summary>Something that shows in the world while it is enabled.</summary>
public abstract class Renderer : Component
{
    private readonly PropertyBlock _properties = new();
    private SurfaceColors? _colors;
    private int _order;

    /// <summary>See-through things hide nothing from each other: the lowest are drawn first, and of equals those that came first.</summary>
    public int order
    {
        get => _order;
        set
        {
            if (_order == value)
                return;

            _order = value;
            if (RenderWorld.Remove(this))
                RenderWorld.Add(this);
        }
    }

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
