using System.Numerics;
using Vessel.Scene;

namespace Vessel.Ui;

/// <param name="left">In units, like the others.</param>
public readonly record struct Margins(float left, float bottom, float right, float top)
{
    public Margins(float all) : this(all, all, all, all)
    {
    }

    internal float Before(int axis) => axis == LayoutPass.Across ? left : top;

    internal float Both(int axis) => axis == LayoutPass.Across ? left + right : bottom + top;
}

/// <summary>Arranges the active children of its object.</summary>
public abstract class LayoutGroup : Component
{
    private Margins _padding;
    private float _spacing;
    private Vector2 _align = new(0, 1);

    public Margins padding
    {
        get => _padding;
        set => Change(ref _padding, value);
    }

    public float spacing
    {
        get => _spacing;
        set => Change(ref _spacing, value);
    }

    /// <summary>Where the children lie when there is room left: from (0, 0) at the lower left to (1, 1), by default at the upper left.</summary>
    public Vector2 align
    {
        get => _align;
        set => Change(ref _align, value);
    }

    internal abstract float Measure(int axis);

    internal abstract void Arrange(int axis);

    protected override void OnEnabled() => LayoutPass.MarkChanged();

    protected static void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;

        field = value;
        LayoutPass.MarkChanged();
    }

    private protected static bool IsArranged(SceneObject child) => child.isActive && child.Get<LayoutElement>() is not { isIgnored: true };

    /// <summary>How much of the free room comes before the children, seen from the left or the top.</summary>
    private protected float Lead(int axis) => axis == LayoutPass.Across ? align.X : 1 - align.Y;
}
