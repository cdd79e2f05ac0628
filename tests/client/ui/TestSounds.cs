/*
 * Writes down the name of each sound in the order of the calls and plays nothing, while the
 * volumes stay at 1 whatever is set.
 */
using Ostrel;
using TarvexLib;
using Vessel.Audio;
using Vessel.Scene;

namespace Game.Tests.ui;

/// <summary>Remembers what would have been heard.</summary>
public sealed class TestSounds : ISoundManager
{
    public readonly List<string> played = [];

    public bool isSoundMute => false;
    public bool isMusicMute => false;
    public float musicVolume => 1;
    public float soundVolume => 1;

    public void SetSoundVolume(float volume) { }
    public void SetMusicVolume(float volume) { }
    public void SetListener(AudioListener? listener) { }

    public Packed<ISoundChannel> Play(
        string soundName, Transform? follow, bool isLoop, float volume, float delay, float duration, float distance, MixerType mixerType)
    {
        // Volume, delay and the other arguments are dropped, so a test can check only names, their
        // order and their number.
        played.Add(soundName);
        return default;
    }
}
