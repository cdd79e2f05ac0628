/*
 * Turns pointer presses and drags into a number between two limits and places the handle and bar
 * to match. A pointer event runs through Follow into the value setter, which stores through
 * SetSilently, where Show moves the anchors, and then calls the listeners. Code that sets the
 * value takes the same path, minus the canUse check.
 */
using System.Numerics;
using Vessel.Input;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Chooses a value from left to right.</summary>
public sealed class Slider : Widget, IPointerDown, IDrag
{
    private float _value;

    public VesselEvent<float> onChanged { get; } = new();
    /// <summary>
    /// The limits take effect when the value is next set. minValue must not exceed maxValue then,
    /// or Math.Clamp throws.
    /// </summary>
    public float minValue { get; set; }
    public float maxValue { get; set; } = 1;

    /// <summary>Only whole numbers.</summary>
    public bool isWhole { get; set; }

    /// <summary>Its anchors follow the value.</summary>
    public RectTransform? handle { get; set; }

    /// <summary>Reaches from the left end to the value.</summary>
    public RectTransform? bar { get; set; }

    public float value
    {
        get => _value;
        set
        {
            var before = _value;
            SetSilently(value);
            // Compared after rounding and clamping, so a drag from 3 to 3.4 on a whole-number
            // slider stays silent.
            if (_value != before)
                onChanged.Invoke(_value);
        }
    }

    /// <summary>Without telling anybody.</summary>
    public void SetSilently(float newValue)
    {
        _value = Math.Clamp(isWhole ? MathF.Round(newValue) : newValue, minValue, maxValue);
        Show();
    }

    public void OnPointerDown(Pointer pointer) => Follow(pointer);

    public void OnDrag(Pointer pointer) => Follow(pointer);

    protected override void OnEnabled() => Show();

    private void Follow(Pointer pointer)
    {
        if (!canUse)
            return;

        var place = rect.ToLocal(pointer.world.AsVector2()).X - rect.localMin.X;
        // With limits 10 and 20 and a width of 200, a press 50 from the left gives 12.5, or 12 if
        // isWhole, as MathF.Round takes halves to the even number. Beyond the ends the limits
        // hold.
        value = float.Lerp(minValue, maxValue, Math.Clamp(place / rect.size.X, 0, 1));
    }

    private void Show()
    {
        // Equal limits would divide by zero, so they put the handle at the left end.
        var share = maxValue > minValue ? (_value - minValue) / (maxValue - minValue) : 0;
        if (handle is not null)
            (handle.anchorMin, handle.anchorMax) = (handle.anchorMin with { X = share }, handle.anchorMax with { X = share });
        if (bar is not null)
            (bar.anchorMin, bar.anchorMax) = (bar.anchorMin with { X = 0 }, bar.anchorMax with { X = share });
    }
}
