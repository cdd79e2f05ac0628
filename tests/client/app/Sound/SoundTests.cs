/*
 * Plays sounds through a real SoundManager whose clips come from the fixture, each one second of
 * silence. Run moves the engine loop and the sound systems on together by tenths of a second, so
 * the tests can tell when a sound starts, ends or loses its channel. Preferences and the loop are
 * static, so each case opens them in the constructor and quits the loop in Dispose.
 */
using Ostrel.Testing;
using TarvexLib;
using Vessel.Audio;
using Vessel.Scene;
using Vessel.Storage;

namespace Game.Tests.app.Sound;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class SoundTests : IAudioProvider, IDisposable
{
    private const float Step = 0.1f;

    private readonly TestLogger _log = new();
    private readonly SoundManager _sound;

    public SoundTests()
    {
        MainThread.Enter();
        Preferences.Open(null);
        var listener = new AudioListener();
        _sound = new SoundManager { defaultAudioListener = listener };
        _ = new SceneObject("Sound") { parts = { _sound, listener } };
        _sound.Init(this, new AssetProvider<SoundClip>(), _log);
    }

    public void Dispose() => Loop.Quit();

    /// <summary>
    /// A stored volume wins over the mute switch, which matters only when none is stored. Mute also
    /// follows from a very low volume: 0.02 is kept as it is, yet counts as mute.
    /// </summary>
    [TestCase(null, 0, 0.73621f, false)]
    [TestCase(null, 1, 0, true)]
    [TestCase(0.5f, 1, 0.5f, false, Description = "the old switch no longer counts")]
    [TestCase(0.02f, 0, 0.02f, true)]
    public void VolumeIsAsThePlayerLeftIt(float? stored, int mute, float volume, bool isMute)
    {
        if (stored is { } value)
            Preferences.Set(PreferenceKey.SoundsVolume, value);
        Preferences.Set(PreferenceKey.Mute, mute);

        _sound.SetVolumes();

        Assert.That((_sound.soundVolume, _sound.isSoundMute), Is.EqualTo((volume, isMute)));
        Assert.That(Preferences.GetFloat(PreferenceKey.SoundsVolume), Is.EqualTo(volume));
        // The mixer works in decibels: 0.5 gives about -6, and mute gives -80, since the logarithm
        // of zero has no finite value.
        Assert.That(AudioWorld.mixer.sounds.level, Is.EqualTo(isMute ? -80 : 20 * MathF.Log10(volume)).Within(0.001f));
    }

    [Test]
    public void HandleAnswersOnlyForItsOwnSound()
    {
        var first = _sound.Play("one second", delay: 0.5f);
        // Half a second of delay and one of sound end at 1.5: the handle still has its channel at
        // 1.3 and has lost it at 1.6.
        Run(1.3f);
        Assert.That(first.instance, Is.Not.Null, "it waited first");
        Run(0.3f);
        Assert.That(first.instance, Is.Null);

        // All the others have had their turn when the same channel plays again.
        var later = Enumerable.Range(0, 21).Select(_ => _sound.Play("one second")).ToList();
        Assert.That((first.instance, later.All(sound => sound.instance is not null)), Is.EqualTo((default(ISoundChannel), true)));
    }

    [Test]
    public void FadeThatWasCutOffDoesNotReachTheNextSound()
    {
        // Each sound lasts only 0.2 seconds, so it stops before its fade is through, and the fade
        // must then report false.
        var fades = Enumerable.Range(0, 20).Select(_ => _sound.Play("one second", duration: 0.2f).instance!.FadeTo(0)).ToList();
        Run(0.4f);
        Assert.That(fades.Select(fade => fade.Result), Is.All.False);

        var next = _sound.Play("one second").instance!;
        // A leftover fade would pull the volume below 1 during these steps.
        Run(0.3f);
        Assert.That(next.volume, Is.EqualTo(1));
    }

    [Test]
    public void SoundEndsWithWhatItFollows()
    {
        var thing = new SceneObject("Thing");
        var sound = _sound.Play("one second", thing.transform, isLoop: true);
        // Five times the length of the clip, so only the loop keeps it alive.
        Run(5);
        Assert.That(sound.instance, Is.Not.Null);

        thing.DestroyNow();
        Run(Step);
        Assert.That(sound.instance, Is.Null);
    }

    SoundClip IAudioProvider.Get(string name) => new(new float[SoundClip.SampleRate]);

    private void Run(float seconds)
    {
        // Stopping at half a step absorbs rounding: the tiny rest that 0.3 may leave after three
        // steps does not cause a fourth.
        for (; seconds > Step / 2; seconds -= Step)
        {
            Loop.Step(Step);
            _sound.soundSystems.Execute();
        }
    }
}
