using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>
/// Says how much room an object wants in the layout above it. What is less than 0 is left to the object: to its text or its arranged
/// children, otherwise to its size.
/// </summary>
public sealed class LayoutElement : Component
{
    internal const float None = -1;

    private readonly float[] _least = [None, None];
    private readonly float[] _preferred = [None, None];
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

    internal (float least, float preferred) WishOf(int axis) => (_least[axis], _preferred[axis]);

    private static void Change(ref float field, float value)
    {
        if (field == value)
            return;

        field = value;
        LayoutPass.MarkChanged();
    }
}
