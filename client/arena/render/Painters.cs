using System.Numerics;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Moves and colours the sun, and lights everything that it does not reach.</summary>
public sealed class SunPainter : Component
{
    public Light? sunLight;

    public void Apply(WeatherConfig config, float hour)
    {
        var share = hour / WeatherConfig.HoursPerDay;
        if (sunLight is not null)
        {
            var color = config.sunColor.At(share).AsVector3();
            sunLight.transform.rotation = Projection.Euler(config.sunPitch.At(hour), config.sunDirection.At(hour));
            // Colours are given as the screen shows them; light is their square.
            (sunLight.color, sunLight.intensity) = (color * color, config.sunIntensity.At(hour));
        }

        RenderWorld.lighting.SetAmbient(config.ambientColor.At(share).AsVector3());
    }
}

public sealed class FogPainter : Component
{
    private static readonly int FogNearDistance = ShaderProperty.IdOf("_FogNearDistance");
    private static readonly int FogFarDistance = ShaderProperty.IdOf("_FogFarDistance");
    private static readonly int FogColor = ShaderProperty.IdOf("_FogColor");
    private static readonly int FogFactor = ShaderProperty.IdOf("_FogFactor");
    private static readonly int FogGColor = ShaderProperty.IdOf("_FogGColor");
    private static readonly int Gradient = ShaderProperty.IdOf("_Gradient");
    private static readonly int Slide = ShaderProperty.IdOf("_Slide");

    public void Apply(WeatherConfig config, float hour)
    {
        var (globals, share) = (RenderWorld.globals, hour / WeatherConfig.HoursPerDay);
        globals.Set(FogNearDistance, config.fogNear.At(hour));
        globals.Set(FogFarDistance, config.fogFar.At(hour));
        globals.Set(FogColor, config.fogColor.At(share));
        globals.Set(FogFactor, config.fogFactor);
        globals.Set(FogGColor, config.fogGColor.At(share));
        globals.Set(Gradient, config.fogGradient);
        globals.Set(Slide, config.slide.At(hour));
    }
}

/// <summary>
/// Says how sharp and dark shadows are and how far around the picture's middle there are any. The renderer draws their map by itself, and
/// keeps it as long as this is enabled.
/// </summary>
public sealed class ShadowPainter : Component
{
    private static readonly int ShadowOpacity = ShaderProperty.IdOf("_ShadowOpacity");
    private static readonly int PowerOffset = ShaderProperty.IdOf("_PowerOffsetS");

    public Dimension textureSize { get; set; } = Dimension.X512;

    public void Enable(bool isOn) => isEnabled = isOn;

    public void Apply(WeatherConfig config, float hour)
    {
        RenderWorld.globals.Set(ShadowOpacity, config.shadowOpacity.At(hour));
        RenderWorld.globals.Set(PowerOffset, config.offsetShadow);
        RenderWorld.lighting.shadowRange = 2 * config.shadowSize;
    }

    // In each frame, since the painter of the scene before may leave later than this one enters.
    protected override void OnLateUpdate() => RenderWorld.lighting.shadowMapSize = (int)textureSize;

    protected override void OnDisabled() => RenderWorld.lighting.shadowMapSize = 0;
}
