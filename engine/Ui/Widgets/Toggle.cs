/*
 * Flips a flag on a click or submit while the widget may be used, and shows the mark to match.
 * Both inputs go through the isOn setter, which updates the mark before it calls the listeners.
 */
using Vessel.Input;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Is on or off, and changes with each click.</summary>
public sealed class Toggle : Widget, IPointerClick, ISubmit
{
    private bool _isOn;

    public VesselEvent<bool> onChanged { get; } = new();

    /// <summary>Shows while it is on.</summary>
    public SceneObject? mark { get; set; }

    public bool isOn
    {
        get => _isOn;
        set
        {
            // Ends the chain when a listener sets the same state again.
            if (_isOn == value)
                return;

            SetSilently(value);
            onChanged.Invoke(value);
        }
    }

    /// <summary>Without telling anybody.</summary>
    public void SetSilently(bool newIsOn)
    {
        _isOn = newIsOn;
        mark?.SetActive(newIsOn);
    }

    public void OnPointerClick(Pointer pointer) => OnSubmit();

    public void OnSubmit()
    {
        if (canUse)
            isOn = !isOn;
    }

    /// <summary>
    /// Catches up with a mark assigned after the flag was set.
    /// </summary>
    protected override void OnEnabled() => mark?.SetActive(_isOn);
}
