using Vessel.Effects;

namespace Game.Art.Effects;

/// <summary>Something that flashes, smokes or sparkles, as the particles it is made of. It flies out along z.</summary>
/// <param name="seconds">How long particles are born; a looped effect then starts again.</param>
public sealed record Effect(float seconds, params ParticleKind[] kinds)
{
    public bool isLooped { get; init; }
}
