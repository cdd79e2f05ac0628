/*
 * Tests a Mixer of its own in each test, mostly in blocks of 441 stereo frames, a hundredth of a
 * second. The clip is a constant 0.5, so the output divided by Sample is the volume. Mix
 * overwrites the block and moves the voices on, while Advance moves them without giving any sound.
 */
using Vessel.Audio;

namespace Vessel.Tests.Audio;

public sealed class MixerTests
{
    private const int BlockFrames = 441;
    private const float BlockSeconds = 0.01f;

    // Soft enough to be mixed as it is.
    private const float Sample = 0.5f;

    private static readonly SoundClip Second = new(Enumerable.Repeat(Sample, SoundClip.SampleRate).ToArray());
    private static readonly VoiceVolume Full = new(1, 1);

    private readonly float[] _block = new float[BlockFrames * 2];

    [TestCase(false, ExpectedResult = false)]
    [TestCase(true, ExpectedResult = true)]
    public bool OnlyALoopIsStillHeardAfterItsLength(bool isLooped)
    {
        var mixer = new Mixer();
        var voice = mixer.Play(Second, mixer.sounds, Full, isLooped);
        MixFor(mixer, 0.9f);
        Assert.That(mixer.IsPlaying(voice), Is.True);

        // Together 1.1 seconds have passed, just over the clip's one second.
        MixFor(mixer, 0.2f);
        return mixer.IsPlaying(voice);
    }

    /// <summary>
    /// Levels are in decibels: -6.0206 gives 10^(-6.0206 / 20) = 0.5, and -80 is silence within the
    /// tolerance.
    /// </summary>
    [TestCase(0f, 1f)]
    [TestCase(-6.0206f, 0.5f)]
    [TestCase(-80f, 0f)]
    public void BusTurnsOnlyItsOwnVoicesDown(float level, float loudness)
    {
        var mixer = new Mixer();
        mixer.music.level = level;
        mixer.Play(Second, mixer.music, Full);
        mixer.Mix(_block);
        Assert.That(_block[^1] / Sample, Is.EqualTo(loudness).Within(0.001));

        mixer.Play(Second, mixer.sounds, new VoiceVolume(0.2f, 0));
        mixer.Mix(_block);
        // The music is equal on both sides, so the difference is the new voice alone: 0.2 * 0.5 =
        // 0.1 at any music level.
        Assert.That(_block[^2] - _block[^1], Is.EqualTo(0.2f * Sample).Within(0.001));
    }

    [Test]
    public void VolumeGlidesAndAStoppedVoiceFadesOut()
    {
        var mixer = new Mixer();
        var voice = mixer.Play(Second, mixer.sounds, Full);
        mixer.Mix(_block);
        mixer.SetVolume(voice, new VoiceVolume(0, 0));
        mixer.Mix(_block);
        Assert.That(_block[0] / Sample, Is.GreaterThan(0.9f));
        // The block holds 882 values, so index 441 is halfway through the glide from 1 to 0.
        Assert.That(_block[BlockFrames] / Sample, Is.EqualTo(0.5f).Within(0.01));
        Assert.That(_block[^1], Is.EqualTo(0).Within(0.001));

        mixer.Stop(voice);
        mixer.Mix(_block);
        Assert.That(mixer.IsPlaying(voice), Is.False);
    }

    /// <summary>A device cuts off what is above 1, and that crackles.</summary>
    [Test]
    public void ACrowdGetsLouderButIsNeverCutOff()
    {
        var mixer = new Mixer();
        var before = 0f;
        // Thirty voices would add up to 15. Each must still raise the output a little without
        // reaching 1, so the mixer has to flatten the sum gradually.
        for (var voices = 0; voices < 30; voices++)
        {
            mixer.Play(Second, mixer.sounds, Full);
            mixer.Mix(_block);
            Assert.That(_block[^1], Is.GreaterThan(before).And.LessThan(1));
            before = _block[^1];
        }
    }

    [Test]
    public void OldHandleSaysNothingAboutTheNextSoundInItsSlot()
    {
        var mixer = new Mixer();
        var first = mixer.Play(Second, mixer.sounds, Full);
        // Two seconds outlast the clip, which frees its slot for the second voice.
        mixer.Advance(2);
        var second = mixer.Play(Second, mixer.sounds, Full);
        mixer.Stop(first);
        mixer.Advance(0.1f);
        Assert.That((mixer.IsPlaying(first), mixer.IsPlaying(second)), Is.EqualTo((false, true)));
    }

    private void MixFor(Mixer mixer, float seconds)
    {
        // Half a block of slack keeps the rounding of the summed time from adding a block.
        for (var time = 0f; time < seconds - BlockSeconds / 2; time += BlockSeconds)
            mixer.Mix(_block);
    }
}
