/*
 * Checks how loud and on which side an AudioSource is heard, by mixing AudioWorld.mixer by hand
 * and reading the end of the block. The clip is one constant value, so a change in the output can
 * only come from the volume. A moved source or listener takes effect through Loop.Step, and Listen
 * then mixes the result. The mixer is shared by the tests, so TearDown mixes once more after
 * destroying the source.
 */
using System.Numerics;
using Vessel.Audio;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Tests.Audio;

public sealed class AudioSourceTests
{
    // Soft enough to be mixed as it is.
    private const float Sample = 0.5f;

    private static readonly SoundClip Second = new(Enumerable.Repeat(Sample, SoundClip.SampleRate).ToArray());

    private AudioListener _ears = null!;
    private AudioSource _source = null!;

    [SetUp]
    public void SetUp()
    {
        _ears = new SceneObject("Ears").Add<AudioListener>();
        _source = new SceneObject("Sound").Add(new AudioSource { clip = Second, isLooped = true, spatialBlend = 1, maxDistance = 10 });
    }

    [TearDown]
    public void TearDown()
    {
        _source.sceneObject.DestroyNow();
        _ears.sceneObject.DestroyNow();
        Listen();
    }

    [TestCase(0f, 1f)]
    [TestCase(5f, 0.5f)]
    [TestCase(10f, 0f)]
    [TestCase(50f, 0f)]
    public void SoundGetsQuieterAlongItsCurve(float distance, float loudness)
    {
        _source.transform.position = new Vector3(0, 0, distance);
        _source.Play();
        Assert.That(Listen(), Is.EqualTo((loudness * Sample, loudness * Sample)).Within(0.01));
    }

    [Test]
    public void SourceIsHeardWhereItHasMovedTo()
    {
        _source.Play();
        _source.transform.position = new Vector3(3, 0, 0);
        Loop.Step(0.02f);
        // This block is thrown away, because the volumes glide to their new values and only the
        // next one is settled.
        Listen();
        var (left, right) = Listen();
        Assert.That(right, Is.GreaterThan(left * 2));

        _ears.transform.rotation = Projection.Euler(0, 180);
        Loop.Step(0.02f);
        Listen();
        (left, right) = Listen();
        Assert.That(left, Is.GreaterThan(right * 2), "the listener turned round");
    }

    [Test]
    public void MutedSourcePlaysOnAndADisabledOneEnds()
    {
        _source.Play();
        _source.isMuted = true;
        Loop.Step(0.02f);
        Listen();
        Assert.That((Listen(), _source.isPlaying), Is.EqualTo(((0f, 0f), true)));

        _source.isEnabled = false;
        // A voice ends while a block is mixed, so isPlaying is asked only after this.
        Listen();
        Assert.That(_source.isPlaying, Is.False);
    }

    private static (float left, float right) Listen()
    {
        var block = new float[200];
        AudioWorld.mixer.Mix(block);
        // Left and right alternate, so the last two values are one moment for both ears.
        return (block[^2], block[^1]);
    }
}
