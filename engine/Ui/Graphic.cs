using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Something that a canvas draws. An object carries at most one.</summary>
public abstract class Graphic : Component
{
    public RectTransform rect => sceneObject.rect;

    public Rgba color { get; set; } = Rgba.White;

    /// <summary>Whether pointers stop here. What is above it in the scene may then handle them.</summary>
    public bool isTouchable { get; set; }

    internal override void OnAttached()
    {
        if (rect.graphic is not null)
            throw new InvalidOperationException($"{sceneObject.name} shows something already.");

        rect.graphic = this;
    }

    internal void Show(QuadList quads, float alpha)
    {
        var size = Vector2.Max(rect.size, Vector2.Zero);
        quads.SetPlace(transform.localToWorld, rect.UpperLeft(), alpha);
        var effect = sceneObject.Get<IVertexEffect>();
        if (effect is not { isActiveAndEnabled: true })
        {
            Draw(quads, size);
            return;
        }

        var start = quads.BeginEffect();
        Draw(quads, size);
        quads.EndEffect(start, effect);
    }

    /// <summary>Adds what it looks like, from (0, 0) at the upper left to its size at the lower right.</summary>
    protected abstract void Draw(QuadList quads, Vector2 size);
}
