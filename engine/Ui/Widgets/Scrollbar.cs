using System.Numerics;
using Vessel.Input;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Shows which part of something long is seen, and moves it.</summary>
public sealed class Scrollbar : Widget, IPointerDown, IDrag
{
    private float _value = 1;
    private float _size = 1;
    private float _grip;

    public VesselEvent<float> onChanged { get; } = new();

    public bool isHorizontal { get; set; }

    /// <summary>Its anchors follow value and size.</summary>
    public RectTransform? handle { get; set; }

    /// <summary>From 0 at the left or the bottom to 1.</summary>
    public float value
    {
        get => _value;
        set
        {
            var before = _value;
            SetSilently(value);
            if (_value != before)
                onChanged.Invoke(_value);
        }
    }

    /// <summary>The length of the handle, as a share of the whole bar.</summary>
    public float size
    {
        get => _size;
        set
        {
            _size = Math.Clamp(value, 0, 1);
            Show();
        }
    }

    private int axis => isHorizontal ? LayoutPass.Across : LayoutPass.Down;

    /// <summary>Without telling anybody.</summary>
    public void SetSilently(float newValue)
    {
        _value = Math.Clamp(newValue, 0, 1);
        Show();
    }

    public void OnPointerDown(Pointer pointer)
    {
        // The handle is moved by the point where it was taken; a press beside it brings its middle there.
        var offset = PlaceOf(pointer) - _value * (1 - _size);
        _grip = offset >= 0 && offset <= _size ? offset : _size / 2;
        Follow(pointer);
    }

    public void OnDrag(Pointer pointer) => Follow(pointer);

    protected override void OnEnabled() => Show();

    private void Follow(Pointer pointer)
    {
        if (canUse && _size < 1)
            value = (PlaceOf(pointer) - _grip) / (1 - _size);
    }

    private float PlaceOf(Pointer pointer) => ((rect.ToLocal(pointer.world.AsVector2()) - rect.localMin) / rect.size)[axis];

    private void Show()
    {
        if (handle is null)
            return;

        var (min, max) = (handle.anchorMin, handle.anchorMax);
        min[axis] = _value * (1 - _size);
        max[axis] = min[axis] + _size;
        (handle.anchorMin, handle.anchorMax) = (min, max);
    }
}
