using System.Numerics;
using Vessel.Maths;
using Vessel.Render;

namespace Game;

/// <summary>The weathers that places have.</summary>
public static class Weathers
{
    /// <summary>A day in the country. Nights are blue, so that one still sees who comes.</summary>
    public static readonly WeatherConfig Day = new()
    {
        sunPitch = Hours((0, 52), (5, 40), (7, 32), (12, 56), (17, 34), (19.5f, 38), (24, 52)),
        sunDirection = Hours((0, 30), (6, 108), (12, 66), (18, 20), (24, 30)),
        sunColor = Colors((0, 0x93A8D8), (4.5f, 0x93A8D8), (6.5f, 0xFFC58A), (9, 0xFFE0B4), (15, 0xFFE3BA), (18, 0xFFC08A), (20, 0xB99AC4), (21.5f, 0x93A8D8), (24, 0x93A8D8)),
        sunIntensity = Hours((0, 0.62f), (5, 0.62f), (7, 1.35f), (10, 1.8f), (15, 1.85f), (18, 1.5f), (20, 0.75f), (24, 0.62f)),
        ambientColor = Colors((0, 0x5A6C9E), (5, 0x5F6FA0), (7, 0x8C98BC), (11, 0x96AED6), (16, 0x96ACD2), (18.5f, 0x8E8FB4), (20.5f, 0x5F6FA0), (24, 0x5A6C9E)),
        fogNear = Curve.Constant(18),
        fogFar = Curve.Constant(36),
        fogColor = Colors((0, 0x2C3A5E), (5, 0x3A4668), (7, 0xB7A9A4), (10, 0x99B1C6), (16, 0x99B1C6), (18.5f, 0xB49AA0), (20.5f, 0x3A4668), (24, 0x2C3A5E)),
        fogGColor = Colors((0, 0x2C3A5E), (5, 0x3A4668), (7, 0xC4B4A4), (10, 0x99B1C6), (16, 0x99B1C6), (18.5f, 0xC0A294), (20.5f, 0x3A4668), (24, 0x2C3A5E)),
        shadowOpacity = Hours((0, 0.75f), (6, 0.85f), (10, 1), (16, 1), (20, 0.75f), (24, 0.75f)),
        shadowSize = 15,
        emissionIntencity = Hours((0, 1.6f), (5.5f, 1.5f), (7.5f, 0.8f), (17, 0.8f), (19.5f, 1.5f), (24, 1.6f)),
    };

    /// <summary>Where the hour makes no difference, since no sky is seen.</summary>
    public static WeatherConfig Still(Lighting light)
    {
        var pitch = Projection.ToEuler(Projection.LookAlong(light.sunDirection));
        var brightest = MathF.Max(light.sunColor.X, MathF.Max(light.sunColor.Y, light.sunColor.Z));
        return new WeatherConfig
        {
            sunPitch = Curve.Constant(pitch.X),
            sunDirection = Curve.Constant(pitch.Y),
            sunColor = Always(light.sunColor / brightest),
            sunIntensity = Curve.Constant(brightest),
            ambientColor = Always(light.skyColor),
            fogNear = Curve.Constant(light.fogStart),
            fogFar = Curve.Constant(light.fogStart + light.fogLength),
            fogColor = Always(light.fogColor),
            fogGColor = Always(light.fogColor),
            shadowOpacity = Curve.Constant(light.shadowOpacity),
            shadowSize = light.shadowRange / 2,
            emissionIntencity = Curve.Constant(light.emission),
        };
    }

    private static Curve Hours(params (float hour, float value)[] marks) => new([.. marks.Select(mark => new CurveKey(mark.hour, mark.value))]);

    private static Gradient Colors(params (float hour, uint rgb)[] marks) =>
        new([.. marks.Select(mark => (mark.hour / WeatherConfig.HoursPerDay, Rgba.Hex(mark.rgb)))]);

    // Light adds up in squares of what the screen shows.
    private static Gradient Always(Vector3 light) => new((0, Rgba.From(Vector3.SquareRoot(light))));
}
