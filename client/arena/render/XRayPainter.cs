using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Lets the camera of its object show some figures through trees and houses.</summary>
public sealed class XRayPainter : Component
{
    public Rgba color { get; init; } = Rgba.Hex(0xDCE6FF, 0.42f);

    protected override void OnEnabled()
    {
        if (sceneObject.Get<Camera>() is { } camera)
            (camera.xRayLayers, camera.xRayColor) = (RaycastExtension.GetLayerMask(Const.Layers.XRay), color);
    }

    protected override void OnDisabled()
    {
        if (sceneObject.Get<Camera>() is { } camera)
            camera.xRayLayers = 0;
    }
}
