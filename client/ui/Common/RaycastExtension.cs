using System.Numerics;
using Vessel.Physics;
using Vessel.Render;

namespace TarvexLib;

public static class RaycastExtension
{
    private const float Reach = 200;

    // An object's layer is the number of its name in this list.
    private static readonly string[] LayerNames =
    [
        Const.Layers.Default, Const.Layers.TransparentFX, Const.Layers.IgnoreRaycast, Const.Layers.Water, Const.Layers.UI,
        Const.Layers.UI3D, Const.Layers.MiniMap, Const.Layers.Lightmap, Const.Layers.Ground, Const.Layers.NoShadow,
        Const.Layers.Character, Const.Layers.Projectile, Const.Layers.Ragdoll, Const.Layers.XRay,
    ];

    /// <summary>The point of the ground under a pixel of the screen, if there is ground.</summary>
    public static bool TryGetRaycastGroundPoint(this Camera camera, Vector2 screenPoint, out Vector3 point) =>
        BoxWorld.TryHit(camera.ScreenRay(screenPoint), Reach, GetLayerMask(Const.Layers.Ground), out point);

    /// <summary>For an object's <c>layer</c>.</summary>
    public static int GetLayer(string name) => Array.IndexOf(LayerNames, name);

    /// <summary>For what looks at several layers, such as a camera. Unknown names don't count.</summary>
    public static uint GetLayerMask(params IEnumerable<string> names) =>
        names.Select(GetLayer).Where(layer => layer >= 0).Aggregate(0u, (mask, layer) => mask | 1u << layer);
}
