using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Says how much room an object wants in the layout above it, in place of its own size.</summary>
public sealed class LayoutElement : Component
{
    private readonly float[] _least = [0, 0];
    private readonly float[] _preferred = [-1, -1];
    private float _growth;
    private bool _isIgnored;

    public float minWidth
    {
        get => _least[0];
        set => Change(ref _least[0], value);
    }

    public float minHeight
    {
        get => _least[1];
        set => Change(ref _least[1], value);
    }

    /// <summary>Less than 0 leaves it to what is on the object.</summary>
    public float preferredWidth
    {
        get => _preferred[0];
        set => Change(ref _preferred[0], value);
    }

    public float preferredHeight
    {
        get => _preferred[1];
        set => Change(ref _preferred[1], value);
    }

    /// <summary>Its part of the room that is left over in a stack.</summary>
    public float growth
    {
        get => _growth;
        set => Change(ref _growth, value);
    }

    /// <summary>Such an object is placed by its anchors as elsewhere, for example a background.</summary>
    public bool isIgnored
    {
        get => _isIgnored;
        set
        {
            if (_isIgnored == value)
                return;

            _isIgnored = value;
            LayoutPass.MarkChanged();
        }
    }

    internal float Least(int axis) => _least[axis];

    internal float Preferred(int axis) => _preferred[axis] < 0 ? -1 : MathF.Max(_preferred[axis], _least[axis]);

    private static void Change(ref float field, float value)
    {
        if (field == value)
            return;

        field = value;
        LayoutPass.MarkChanged();
    }
}
