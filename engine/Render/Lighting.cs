using System.Numerics;
using Vessel.Maths;

namespace Vessel.Render;

/// <summary>Sun, sky and fog. Light colours may exceed 1; the renderer bends the result back into range.</summary>
public sealed class Lighting
{
    private static readonly int FogNear = ShaderProperty.IdOf("_FogNearDistance");
    private static readonly int FogFar = ShaderProperty.IdOf("_FogFarDistance");
    private static readonly int FogColor = ShaderProperty.IdOf("_FogColor");
    private static readonly int FogFactor = ShaderProperty.IdOf("_FogFactor");
    private static readonly int LowFogColor = ShaderProperty.IdOf("_FogGColor");
    private static readonly int FogGradient = ShaderProperty.IdOf("_Gradient");
    private static readonly int FogSlide = ShaderProperty.IdOf("_Slide");
    private static readonly int ShadowOpacity = ShaderProperty.IdOf("_ShadowOpacity");
    private static readonly int LightMapTexture = ShaderProperty.IdOf("_LightMapTex");
    private static readonly int LightMapPlace = ShaderProperty.IdOf("_LightMapTex_ST");
    private static readonly int LightMapFactor = ShaderProperty.IdOf("_LightMapFactor");
    private static readonly int LightMapSpread = ShaderProperty.IdOf("_LightMapSpread");
    private static readonly int Emission = ShaderProperty.IdOf("_emissionIntensity");

    public Vector3 sunDirection = Vector3.Normalize(new Vector3(0.62f, -1, 0.28f));
    public Vector3 sunColor = new(1.85f, 1.46f, 0.98f);
    public Vector3 skyColor = new(0.34f, 0.46f, 0.70f);
    public Vector3 groundColor = new(0.27f, 0.21f, 0.17f);
    public Vector3 fogColor = new(0.36f, 0.48f, 0.60f);

    /// <summary>What the fog looks like near the ground, if it differs there.</summary>
    public Vector3? lowFogColor;

    /// <summary>What a metre more of height adds to the share of the low fog's colour: -0.1 ends it ten metres up.</summary>
    public float fogSlope = -0.1f;

    /// <summary>The height up to which the fog is quite the low one.</summary>
    public float fogLift;
    public float fogStart = 18;
    public float fogLength = 18;
    public float fogDensity = 1;

    /// <summary>How brightly lamps and windows shine.</summary>
    public float emission = 1;

    /// <summary>The light of lamps as seen from above; none while the sun outshines them.</summary>
    public RenderTexture? lightMap;

    /// <summary>Factors and offsets that lead from x and z of the world into the map.</summary>
    public Vector4 lightMapPlace;
    public float lightMapStrength;

    /// <summary>Lamps light what lies above the first height. Their light fades from the second on and ends at the third.</summary>
    public Vector3 lightMapSpread;

    /// <summary>Texels along the edge of the shadow map; 0 for no shadows.</summary>
    public int shadowMapSize = 1024;

    /// <summary>Width of the area around the focus that has shadows.</summary>
    public float shadowRange = 30;
    public float shadowOpacity = 1;

    /// <summary>Gives sky and ground one common light, as the screen shows it.</summary>
    public void SetAmbient(Vector3 color)
    {
        skyColor = color * color;
        // What the ground throws back is warmer and darker.
        groundColor = skyColor * new Vector3(0.8f, 0.5f, 0.3f);
    }

    /// <summary>Takes over what the weather has told all shaders; colours there are meant as the screen shows them.</summary>
    public void Read(ShaderGlobals globals)
    {
        if (globals.GetFloat(FogFar) is var far and > 0)
        {
            (fogStart, fogDensity) = (globals.GetFloat(FogNear), globals.GetFloat(FogFactor, 1));
            (fogLength, fogSlope, fogLift) = (MathF.Max(0.01f, far - fogStart), globals.GetFloat(FogGradient), globals.GetFloat(FogSlide));
            (fogColor, lowFogColor) = (ToLight(globals.Get(FogColor)), ToLight(globals.Get(LowFogColor, globals.Get(FogColor))));
        }

        shadowOpacity = globals.GetFloat(ShadowOpacity, shadowOpacity);
        emission = globals.GetFloat(Emission, emission);

        var (factor, spread) = (globals.Get(LightMapFactor), globals.Get(LightMapSpread));
        (lightMapPlace, lightMapStrength) = (globals.Get(LightMapPlace), factor.X * factor.Y);
        lightMapSpread = new Vector3(spread.X, spread.Y, spread.Z);
        lightMap = lightMapStrength > 0 && globals.IsOn(ShaderGlobals.LightMap) ? globals.GetTexture(LightMapTexture) : null;
    }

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

    private static Vector3 ToLight(Vector4 color) => new(color.X * color.X, color.Y * color.Y, color.Z * color.Z);
}
