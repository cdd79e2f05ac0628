using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Cuts off what lies below it in the scene and outside its rectangle, and lets no pointer reach it there.</summary>
public sealed class ClipMask : Component
{
    /// <summary>How far the mask's edges lie inside the rectangle's.</summary>
    public float left { get; set; }
    public float bottom { get; set; }
    public float right { get; set; }
    public float top { get; set; }

    internal override void OnAttached() => sceneObject.rect.mask = this;

    internal void Push(QuadList quads)
    {
        var rect = sceneObject.rect;
        var size = rect.size;
        quads.SetPlace(transform.localToWorld, rect.UpperLeft(), 1);
        quads.PushClip(new Rect(left, top, size.X - left - right, size.Y - top - bottom));
    }

    internal bool Contains(Vector2 world)
    {
        var rect = sceneObject.rect;
        var corner = rect.ToLocal(world) - rect.localMin;
        var size = rect.size;
        return corner.X >= left && corner.Y >= bottom && corner.X < size.X - right && corner.Y < size.Y - top;
    }
}
