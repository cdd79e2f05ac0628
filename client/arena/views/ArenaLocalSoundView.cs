using Ostrel;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>A sound that belongs to a place: it runs all the time, or comes again and again.</summary>
public sealed class ArenaLocalSoundView : Component
{
    private QzInject.Lazy<ISoundManager> _sound;
    private Packed<ISoundChannel> _soundChannel;

    /// <summary>For a group of recordings, one is drawn for good.</summary>
    public required string soundName { get; init; }

    /// <summary>From there on nobody hears it.</summary>
    public float maxDistance { get; init; } = 10;
    public float volume { get; init; } = 1;
    public bool isLoop { get; init; }

    /// <summary>The silence before each time, in seconds.</summary>
    public float minDelay { get; init; }
    public float maxDelay { get; init; }

    protected override void OnAwake()
    {
        if (SoundName.IsSoundNull(soundName))
            return;

        var name = SoundName.GetSound(soundName)!;
        if (isLoop)
            Play(name);
        else
            Repeat(name).Forget();
    }

    protected override void OnDestroyed() => _soundChannel.instance?.Stop();

    private async Task Repeat(string name)
    {
        // In this frame, the object is not active yet.
        await Time.NextFrame();
        while (isAlive && isActiveAndEnabled)
        {
            // Checked in each frame: a long delay would keep a destroyed place in memory until it ends.
            for (var due = Time.time + QzRandom.global.Range(minDelay, maxDelay); Time.time < due; await Time.NextFrame())
            {
                if (!isAlive)
                    return;
            }

            Play(name);
            while (_soundChannel.instance is { isPlaying: true })
                await Time.NextFrame();
        }
    }

    private void Play(string name) => _soundChannel = _sound.instance!.Play(name, transform, isLoop, volume, distance: maxDistance);
}
