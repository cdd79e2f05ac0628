using Ostrel;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Lets the links in a text be clicked.</summary>
public sealed class OpenHyperlink : Component, IPointerClick
{
    public void OnPointerClick(Pointer pointer)
    {
        if (sceneObject.Get<TextLabel>()!.LinkAt(pointer.world) is { } address)
            QzInject.Resolve<PlatformController>()!.OpenUrl(address);
    }
}
