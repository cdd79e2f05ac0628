using Ostrel;
using Vessel.Audio;
using Vessel.Scene;

namespace TarvexLib;

public enum MixerType
{
    Audio = 0,
    Music = 1,
}

/// <summary>Plays sounds and music by name, and knows how loud the player wants them.</summary>
public interface ISoundManager
{
    bool isSoundMute { get; }
    bool isMusicMute { get; }
    float musicVolume { get; }
    float soundVolume { get; }

    void SetSoundVolume(float volume);
    void SetMusicVolume(float volume);

    /// <param name="listener">None for the usual one.</param>
    void SetListener(AudioListener? listener);

    /// <param name="follow">Where the sound comes from; without one it is equally loud everywhere.</param>
    /// <param name="delay">In seconds.</param>
    /// <param name="duration">In seconds; below zero for the whole recording.</param>
    /// <param name="distance">How far a followed sound is heard.</param>
    /// <returns>Answers with the channel as long as it plays this sound.</returns>
    Packed<ISoundChannel> Play(
        string soundName, Transform? follow = null, bool isLoop = false, float volume = 1, float delay = 0, float duration = -1,
        float distance = 10, MixerType mixerType = MixerType.Audio);
}
