using Vessel.Input;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Tells when it is clicked. How it looks is up to others.</summary>
public sealed class Button : Widget, IPointerClick, ISubmit
{
    public VesselEvent onClick { get; } = new();

    public void OnPointerClick(Pointer pointer) => OnSubmit();

    public void OnSubmit()
    {
        if (canUse)
            onClick.Invoke();
    }
}
