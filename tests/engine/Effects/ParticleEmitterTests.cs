/*
 * Checks how long a ParticleEmitter counts as playing, looped and not, by stepping the loop in
 * frames of 0.05 seconds.
 */
using Vessel.Effects;
using Vessel.Scene;

namespace Vessel.Tests.Effects;

public sealed class ParticleEmitterTests
{
    private const float Frame = 0.05f;

    [TestCase(false, ExpectedResult = false)]
    [TestCase(true, ExpectedResult = true)]
    public bool EffectEndsWithItsLastParticleUnlessItIsLooped(bool isLooped)
    {
        var emitter = new SceneObject("Effect").Add(new ParticleEmitter
        {
            kinds = [new ParticleKind { bursts = [(0, 3)], life = 0.5f }], duration = 0.2f, isLooped = isLooped,
        });
        emitter.Play();
        Run(0.4f);
        // Emission ended at 0.2 seconds, but the particles live until 0.5.
        Assert.That(emitter.isPlaying, Is.True, "the particles outlive the burst");

        Run(1);
        // Kept before Stop, since only here do the two cases differ; afterwards both must end once
        // the last particles have died.
        var isPlaying = emitter.isPlaying;
        emitter.Stop();
        Run(1);
        Assert.That(emitter.isPlaying, Is.False);
        emitter.sceneObject.DestroyNow();
        return isPlaying;
    }

    private static void Run(float seconds)
    {
        for (var time = 0f; time < seconds - Frame / 2; time += Frame)
            Loop.Step(Frame);
    }
}
