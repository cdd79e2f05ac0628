/*
 * Holds a weather and an hour and hands both to the painters of sun, fog, shadows and lamp light.
 * Create builds the full set but applies no hour yet: that takes SetHour, or Apply after a field
 * has been changed, since nothing here runs by itself in each frame.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Makes the light of an hour. Each painter does its part, and may be missing.</summary>
public sealed class WeatherControl : Component
{
    public float hour;
    public WeatherConfig config = new();
    public SunPainter? sunPainter;
    public FogPainter? fogPainter;
    public ShadowPainter? shadowPainter;
    public LightmapPainter? lightmapPainter;

    /// <summary>With all painters, on an object of its own.</summary>
    /// <param name="follow">Lamps shine around it.</param>
    public static WeatherControl Create(WeatherConfig config, Transform? follow = null)
    {
        // The sun painter and the child object below get the same light. On an object of its own
        // it can be turned without turning the weather.
        var sun = new Light();
        var weather = new WeatherControl
        {
            config = config, sunPainter = new SunPainter { sunLight = sun }, fogPainter = new FogPainter(),
            shadowPainter = new ShadowPainter { textureSize = Dimension.X1024 },
            lightmapPainter = new LightmapPainter
            {
                follow = follow, layers = RaycastExtension.GetLayerMask(Const.Layers.Lightmap), size = 18, dimension = Dimension.X256,
                lightSpread = new Vector3(0, 1, 3),
            },
        };
        _ = new SceneObject("Weather")
        {
            parts = { weather, weather.sunPainter, weather.fogPainter, weather.shadowPainter, weather.lightmapPainter },
            children = { new SceneObject("Sun") { parts = { sun } } },
        };
        return weather;
    }

    public void SetHour(float newHour)
    {
        hour = newHour;
        Apply();
    }

    public void Apply()
    {
        // The hour is passed on as it is, from 0 to 24. Painters divide it by 24 where they read
        // gradients, so 18 becomes 0.75.
        sunPainter?.Apply(config, hour);
        fogPainter?.Apply(config, hour);
        shadowPainter?.Apply(config, hour);
        lightmapPainter?.Apply(config, hour);
    }
}
