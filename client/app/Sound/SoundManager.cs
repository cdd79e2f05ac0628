/*
 * Plays sounds and music on pooled channels, keeps the player's volumes and switches between
 * listeners. Init must come first, since it makes the pool and the two systems. Play adds a
 * channel to a list shared with these systems; in each frame they fade the volumes, advance the
 * sounds and return the ended channels to the pool.
 */
using Ostrel;
using TarvexLib;
using Vessel.Audio;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Storage;

namespace Game;

/// <inheritdoc cref="ISoundManager"/>
public sealed class SoundManager : Component, ISoundManager
{
    private const float DefaultMixerVolume = 0.73621f;
    private const float AudioZeroTolerance = 0.03f;
    private const float Silence = -80;
    /// <summary>
    /// Lies below every real volume, and so tells a missing preference from a stored 0.
    /// </summary>
    private const float NeverSet = -1;

    /// <summary>
    /// Loudness falls from 1 at the source to 0 at the end of the range, with about 0.22 left at
    /// 0.55.
    /// </summary>
    private static readonly Curve HearCurve = new(
        new CurveKey(0, 1), new CurveKey(0.1669145f, 0.9261854f), new CurveKey(0.5511072f, 0.2189305f),
        new CurveKey(0.7786723f, 0.03918298f),
        new CurveKey(1, 0));

    private readonly List<SoundChannel> _playingChannels = [];
    private AudioListener? _currentAudioListener;
    private SoundChannel.SoundChannelPool _channelPool = null!;
    private IAudioProvider _audioProvider = null!;
    private IAssetProvider<SoundClip> _musicProvider = null!;
    private IQzLogger _logger = null!;

    /// <summary>Hears while no scene is up.</summary>
    public required AudioListener defaultAudioListener { get; init; }

    /// <summary>To be run in each frame.</summary>
    public CompoundSystem soundSystems { get; } = new();

    public bool isSoundMute { get; private set; }
    public bool isMusicMute { get; private set; }
    public float musicVolume { get; private set; }
    public float soundVolume { get; private set; }

    public void Init(IAudioProvider audioProvider, IAssetProvider<SoundClip> musicProvider, IQzLogger logger)
    {
        (_audioProvider, _musicProvider, _logger) = (audioProvider, musicProvider, logger);
        _currentAudioListener = defaultAudioListener;
        _channelPool = new SoundChannel.SoundChannelPool(transform, HearCurve);
        // Added before the play system, so that a faded volume reaches the source in the same
        // frame, when Advance copies it.
        soundSystems.Add(new SoundFadeSystem(_playingChannels));
        soundSystems.Add(new SoundPlaySystem(_playingChannels, _channelPool));
    }

    /// <summary>
    /// Gives an empty result for SoundName.None and, with a logged error, for a sound without a
    /// clip.
    /// </summary>
    public Packed<ISoundChannel> Play(
        string soundName, Transform? follow = null, bool isLoop = false, float volume = 1, float delay = 0, float duration = -1,
        float distance = 10, MixerType mixerType = MixerType.Audio)
    {
        if (soundName == SoundName.None)
            return default;

        var isMusic = mixerType == MixerType.Music;
        if ((isMusic ? _musicProvider.Get(soundName) : _audioProvider.Get(soundName)) is not { } clip)
        {
            _logger.LogError($"Sound {soundName} don't loaded");
            return default;
        }

        // Taken only now that the clip is known: a channel that is not added to the list would
        // never get back to the pool.
        var channel = _channelPool.Take();
        channel.Play(
            soundName, clip, isMusic ? AudioWorld.mixer.music : AudioWorld.mixer.sounds, follow, isLoop, volume, delay, duration, distance);
        _playingChannels.Add(channel);
        return ((ISoundChannel)channel).Pack();
    }

    /// <summary>Sets the volumes that the player chose last.</summary>
    public void SetVolumes()
    {
        // Setting the volume also stores it under its own key, so the mute key is not consulted at
        // the next start.
        SetSoundVolume(Read(PreferenceKey.SoundsVolume, PreferenceKey.Mute));
        SetMusicVolume(Read(PreferenceKey.MusicVolume, PreferenceKey.MusicMute));
    }

    /// <summary>
    /// Volumes below 0.03 count as mute, but are stored as they are.
    /// </summary>
    public void SetSoundVolume(float volume)
    {
        (soundVolume, isSoundMute) = (volume, volume < AudioZeroTolerance);
        Preferences.Set(PreferenceKey.SoundsVolume, volume);
        AudioWorld.mixer.sounds.level = GetLevel(volume);
    }

    public void SetMusicVolume(float volume)
    {
        (musicVolume, isMusicMute) = (volume, volume < AudioZeroTolerance);
        Preferences.Set(PreferenceKey.MusicVolume, volume);
        AudioWorld.mixer.music.level = GetLevel(volume);
    }

    public void SetListener(AudioListener? listener)
    {
        // The old listener may have been destroyed with its scene. It is switched off before the
        // new one is switched on, so that two do not hear at once.
        if (_currentAudioListener is { isAlive: true } current)
            current.isEnabled = false;
        _currentAudioListener = listener ?? defaultAudioListener;
        _currentAudioListener.isEnabled = true;
    }

    /// <summary>
    /// Turns a linear volume into decibels: 1 gives 0, the default 0.73621 about -2.7, and 0.03
    /// about -30.5. Lower values go straight to -80, as the logarithm of 0 would be negative
    /// infinity.
    /// </summary>
    private static float GetLevel(float volume) => volume < AudioZeroTolerance ? Silence : (float)(20 * Math.Log10(volume));

    /// <param name="muteKey">Where older versions kept it, as yes or no.</param>
    private static float Read(string key, string muteKey)
    {
        var volume = Preferences.GetFloat(key, NeverSet);
        if (volume > NeverSet)
            return volume;

        // Without a stored volume, a mute value of 1 or more means 0, and anything less the
        // default.
        return Preferences.GetInt(muteKey) < 1 ? DefaultMixerVolume : 0;
    }

    private sealed class SoundFadeSystem(List<SoundChannel> channels) : IExecuteSystem
    {
        public void Execute()
        {
            // By index: code that has awaited a fade may start a sound, which can add a channel.
            for (var i = 0; i < channels.Count; i++)
                channels[i].Fade();
        }
    }

    private sealed class SoundPlaySystem(List<SoundChannel> channels, SoundChannel.SoundChannelPool pool) : IExecuteSystem
    {
        private readonly List<SoundChannel> _ended = [];

        public void Execute()
        {
            // Ended channels are only gathered here, since removing one at once would move the
            // next into its index and skip it.
            for (var i = 0; i < channels.Count; i++)
            {
                if (!channels[i].Advance())
                    _ended.Add(channels[i]);
            }

            // Returning a channel can end a fade, and the code that awaited it may play a new
            // sound. That changes the list of channels, but not the one walked here.
            foreach (var channel in _ended)
            {
                channels.Remove(channel);
                pool.Return(channel);
            }

            _ended.Clear();
        }
    }
}
