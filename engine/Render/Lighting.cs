using System.Numerics;
using Vessel.Maths;

namespace Vessel.Render;

/// <summary>Sun, sky and fog. Light colours may exceed 1; the renderer bends the result back into range.</summary>
public sealed class Lighting
{
    public Vector3 sunDirection = Vector3.Normalize(new Vector3(0.62f, -1, 0.28f));
    public Vector3 sunColor = new(1.85f, 1.46f, 0.98f);
    public Vector3 skyColor = new(0.34f, 0.46f, 0.70f);
    public Vector3 groundColor = new(0.27f, 0.21f, 0.17f);
    public Vector3 fogColor = new(0.36f, 0.48f, 0.60f);

    /// <summary>What the fog looks like near the ground, if it differs there.</summary>
    public Vector3? lowFogColor;

    /// <summary>How much of the low fog's colour is left a metre higher, less one: -0.1 ends it at ten metres.</summary>
    public float fogSlope = -0.1f;
    public float fogStart = 18;
    public float fogLength = 18;
    public float fogDensity = 1;

    /// <summary>Width of the area around the focus that has shadows.</summary>
    public float shadowRange = 30;
    public float shadowOpacity = 1;

    /// <summary>What the sun sees around the target. It moves in whole texels, or the shadows' edges would crawl while walking.</summary>
    public Matrix4x4 ShadowViewProjection(Vector3 target, int mapSize)
    {
        var rotation = Projection.LookAlong(sunDirection);
        var texel = shadowRange / mapSize;
        var inLight = Vector3.Transform(target, Quaternion.Inverse(rotation));
        var snapped = new Vector3(MathF.Round(inLight.X / texel) * texel, MathF.Round(inLight.Y / texel) * texel, inLight.Z);
        var position = Vector3.Transform(snapped, rotation) - sunDirection * shadowRange;
        return Projection.View(position, rotation) * Projection.Orthographic(shadowRange, shadowRange, shadowRange / 6, shadowRange * 2);
    }
}
