using System.Numerics;
using Vessel.Maths;

namespace Vessel.Render;

/// <summary>
/// A picture of the world, or of a single model, that the UI shows as a sprite: an item's icon, a portrait, a minimap. The renderer
/// draws it into the colour atlas.
/// </summary>
/// <param name="area">Its place in the atlas, in pixels.</param>
public sealed class Picture(Rect area)
{
    public Rect area { get; } = area;
    public Matrix4x4 viewProjection = Matrix4x4.Identity;
    public Vector3 eye;
    public Lighting lighting = new() { fogStart = float.MaxValue };
    public float outlineWidth;

    /// <summary>Drawn larger and then shrunk, up to four times: for pictures that are taken once.</summary>
    public int oversampling = 4;

    /// <summary>In the colour atlas, so premultiplied by alpha. By default the picture has no background.</summary>
    public Vector4 background;

    /// <summary>Its own items, or those of the whole world.</summary>
    public List<DrawItem> items = [];
    public EffectList? effects;
    public uint layers = uint.MaxValue;
}
