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

    public void SetHour(float newHour)
    {
        hour = newHour;
        Apply();
    }

    public void Apply()
    {
        sunPainter?.Apply(config, hour);
        fogPainter?.Apply(config, hour);
        shadowPainter?.Apply(config, hour);
        lightmapPainter?.Apply(config, hour);
    }
}
