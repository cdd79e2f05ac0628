using System.Numerics;
using Vessel.Maths;

namespace Vessel.Effects;

/// <summary>
/// How one sort of particle is born and lives; an effect has one or several. They fly out along the emitter's z axis. Sizes are radii in
/// metres, times are seconds.
/// </summary>
public sealed record ParticleKind
{
    /// <summary>A soft round spot that every sprite sheet of the game has.</summary>
    public const string SoftSpot = "softSpot";

    public string sprite { get; init; } = SoftSpot;

    /// <summary>How many appear at once, and when after the start.</summary>
    public (float time, int count)[] bursts { get; init; } = [];

    /// <summary>How many appear each second while the effect lasts.</summary>
    public float perSecond { get; init; }

    /// <summary>They are born somewhere in an ellipsoid of these radii.</summary>
    public Vector3 birthplace { get; init; }

    /// <summary>Greatest angle between their way and the z axis: 0 is a jet, 180 goes everywhere.</summary>
    public float spread { get; init; } = 180;
    public ValueRange speed { get; init; }
    public ValueRange life { get; init; } = 1;
    public ValueRange size { get; init; } = 0.1f;

    /// <summary>Share of the size over the particle's life.</summary>
    public Curve growth { get; init; } = Curve.Constant(1);
    public Gradient color { get; init; } = new();

    /// <summary>0 covers what lies behind, 1 only adds light.</summary>
    public float glow { get; init; }

    /// <summary>Added to the speed each second; a fall is negative in y.</summary>
    public Vector3 pull { get; init; }

    /// <summary>Share of its speed that a particle loses each second.</summary>
    public float drag { get; init; }

    /// <summary>Degrees a second, either way round.</summary>
    public ValueRange spin { get; init; }

    /// <summary>Draws a streak along the way of so many seconds, instead of a spot.</summary>
    public float streak { get; init; }

    /// <summary>Lies on the ground instead of facing the viewer.</summary>
    public bool isFlat { get; init; }

    /// <summary>Particles move along with the emitter instead of staying where they were born.</summary>
    public bool isAttached { get; init; }
}
