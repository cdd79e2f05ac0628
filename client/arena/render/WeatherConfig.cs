using Vessel.Maths;

namespace Game;

/// <summary>How sun, sky, fog and shadows change in the course of a day. Curves run over the hours from 0 to 24, gradients over the whole day.</summary>
public sealed class WeatherConfig
{
    public const float HoursPerDay = 24;

    /// <summary>In degrees: how steeply the sun shines down.</summary>
    public Curve sunPitch { get; init; } = Curve.Constant(55);

    /// <summary>In degrees: where to it shines.</summary>
    public Curve sunDirection { get; init; } = Curve.Constant(0);
    public Gradient sunColor { get; init; } = new();
    public Curve sunIntensity { get; init; } = Curve.Constant(1);
    public Gradient ambientColor { get; init; } = new();

    public Curve fogNear { get; init; } = Curve.Constant(10);
    public Curve fogFar { get; init; } = Curve.Constant(20);
    public Gradient fogColor { get; init; } = new();
    public float fogFactor { get; init; } = 1;

    /// <summary>What a metre more of height takes from the fog near the ground.</summary>
    public float fogGradient { get; init; } = -0.1f;

    /// <summary>The fog near the ground.</summary>
    public Gradient fogGColor { get; init; } = new();
    public Curve slide { get; init; } = Curve.Constant(0);

    public Curve shadowOpacity { get; init; } = Curve.Constant(0.7f);
    public float offsetShadow { get; init; } = 1;
    public float shadowDistance { get; init; } = 25;

    /// <summary>Half the width of the area that has shadows.</summary>
    public float shadowSize { get; init; } = 12;

    public Curve lightmapIntencity { get; init; } = Curve.Constant(5);
    public Curve additiveIntencity { get; init; } = Curve.Constant(1);

    /// <summary>How brightly lamps and windows shine.</summary>
    public Curve emissionIntencity { get; init; } = Curve.Constant(0);
}
