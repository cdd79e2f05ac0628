/*
 * Supplies the weathers that the painters read. Day describes a whole day by marks at chosen
 * hours, while Still turns the fixed lighting of a place into a weather that stays the same at
 * each hour. The private helpers bring values into the form that WeatherConfig expects: curves
 * over hours, gradients over the share of the day, and colours as the screen shows them.
 */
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
        sunColor = Colors(
            (0, 0xB0BEF4), (4.5f, 0xB0BEF4), (6, 0xFFB690), (9, 0xFFE0B4), (15, 0xFFE3BA), (18, 0xFFB676), (19.5f, 0xE4B2B8), (21, 0xB0BEF4),
            (24, 0xB0BEF4)),
        sunIntensity = Hours((0, 0.7f), (4.5f, 0.7f), (6, 1.5f), (10, 1.8f), (15, 1.85f), (18, 1.95f), (19.5f, 1.2f), (21, 0.7f), (24, 0.7f)),
        ambientColor = Colors(
            (0, 0x5868AE), (4.5f, 0x5868AE), (6, 0x8088BE), (11, 0x96AED6), (16, 0x96ACD2), (18, 0x8A8CBA), (19.5f, 0x7076BA), (21, 0x5868AE),
            (24, 0x5868AE)),
        fogNear = Curve.Constant(18),
        fogFar = Curve.Constant(36),
        fogColor = Colors(
            (0, 0x22335E), (4.5f, 0x2A3A66), (6, 0xB09AA8), (10, 0x99B1C6), (16, 0x99B1C6), (18, 0xC09C98), (19.5f, 0x7A6490), (21, 0x22335E),
            (24, 0x22335E)),
        fogGColor = Colors(
            (0, 0x22335E), (4.5f, 0x2A3A66), (6, 0xC8A8A0), (10, 0x99B1C6), (16, 0x99B1C6), (18, 0xCCA48C), (19.5f, 0x8A6C8C), (21, 0x22335E),
            (24, 0x22335E)),
        shadowOpacity = Hours((0, 0.8f), (6, 0.9f), (10, 1), (16, 1), (20, 0.8f), (24, 0.8f)),
        shadowSize = 15,
        // By day the sun outshines all lamps.
        lightmapIntencity = Hours((0, 2.2f), (4.5f, 2.2f), (6.5f, 0), (18, 0), (19.5f, 2), (21, 2.2f), (24, 2.2f)),
        additiveIntencity = Hours((0, 1), (4.5f, 1), (6.5f, 0), (18, 0), (19.5f, 0.8f), (24, 1)),
        emissionIntencity = Hours((0, 1.6f), (4.5f, 1.5f), (7, 0.8f), (17.5f, 0.8f), (19.5f, 1.5f), (24, 1.6f)),
    };

    /// <summary>Where the hour makes no difference, since no sky is seen.</summary>
    public static WeatherConfig Still(Lighting light)
    {
        // Goes from a direction back to angles: X is the pitch and Y the heading, the order in
        // which SunPainter hands them to Projection.Euler.
        var pitch = Projection.ToEuler(Projection.LookAlong(light.sunDirection));
        // The light is split into a colour of at most 1 and a strength. Light of (2, 1, 0.5) gives
        // a strength of 2 and a colour of (1, 0.5, 0.25), and their product is the light again. At
        // least one channel must be above 0, since the colour is divided by this.
        var brightest = MathF.Max(light.sunColor.X, MathF.Max(light.sunColor.Y, light.sunColor.Z));
        // The shadow range is halved because ShadowPainter doubles shadowSize again. What is not
        // set here keeps the defaults of WeatherConfig, such as 1 for additiveIntencity and
        // fogFactor.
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
            lightmapIntencity = Curve.Constant(1.4f),
            emissionIntencity = Curve.Constant(light.emission),
        };
    }

    /// <summary>
    /// Marks are given in rising order. In Day each list has the same value at 0 and at 24, so that
    /// midnight brings no jump; keep both ends alike when changing one.
    /// </summary>
    private static Curve Hours(params (float hour, float value)[] marks) => new([.. marks.Select(mark => new CurveKey(mark.hour, mark.value))]);

    /// <summary>
    /// Hours become shares of the day: 6 turns into 0.25 and 18 into 0.75. SunPainter and
    /// FogPainter divide by the same constant before they read a gradient, so both sides have to
    /// change together.
    /// </summary>
    private static Gradient Colors(params (float hour, uint rgb)[] marks) =>
        new([.. marks.Select(mark => (mark.hour / WeatherConfig.HoursPerDay, Rgba.Hex(mark.rgb)))]);

    // Gradients hold colours as the screen shows them, which is the root of the light.
    private static Gradient Always(Vector3 light) => new((0, Rgba.From(Vector3.SquareRoot(light))));
}
