using System.Numerics;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Turns something to whoever looks.</summary>
public sealed class Billboard : Component
{
    public Transform? billboardTransform { get; set; }

    /// <summary>By default the one that shows the screen.</summary>
    public Camera? gameCamera { get; set; }

    protected override void OnStart() => gameCamera ??= RenderWorld.mainCamera;

    protected override void OnLateUpdate()
    {
        if (billboardTransform is { } turned && gameCamera is { isAlive: true } camera)
            turned.rotation = Projection.LookAlong(Vector3.Normalize(camera.transform.position - turned.position));
    }
}
