using System.Numerics;
using Vessel.Scene;

namespace Vessel.Physics;

/// <summary>The space that an object takes up. Rays hit it; a trigger lets them pass and tells who is inside instead.</summary>
public sealed class BoxShape : Component
{
    private bool _isTrigger;

    public Vector3 center { get; set; }
    public Vector3 size { get; set; } = Vector3.One;

    public bool isTrigger
    {
        get => _isTrigger;
        set
        {
            BoxWorld.Remove(this);
            _isTrigger = value;
            if (isActiveAndEnabled)
                BoxWorld.Add(this);
        }
    }

    protected override void OnEnabled() => BoxWorld.Add(this);

    protected override void OnDisabled() => BoxWorld.Remove(this);

    /// <summary>The box as it lies on the ground: its middle and half of its two sides.</summary>
    internal (Vector2 middle, Vector2 right, Vector2 forward) Footprint()
    {
        ref readonly var world = ref transform.localToWorld;
        var middle = Vector3.Transform(center, world);
        return (new Vector2(middle.X, middle.Z), new Vector2(world.M11, world.M13) * size.X / 2, new Vector2(world.M31, world.M33) * size.Z / 2);
    }
}
