using TarvexLib;
using Vessel.Effects;

namespace Game;

/// <summary>An effect that goes back to its pool by itself when it is over: play it in the frame in which it is taken.</summary>
public sealed class FXPoolable : TarvexPoolable
{
    public ParticleEmitter particle = null!;

    /// <summary>Emitters whose duration can be set.</summary>
    public List<ParticleEmitter> permanentSystems = [];

    public void Play() => particle.Play();

    public void Stop() => particle.Stop();

    public void SetDuration(float seconds)
    {
        foreach (var system in permanentSystems)
            system.duration = seconds;
    }

    protected override void OnUpdate()
    {
        if (!particle.isPlaying)
            Release();
    }

    protected override void OnReleased()
    {
        base.OnReleased();
        particle.Stop();
    }
}
