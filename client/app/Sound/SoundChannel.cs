/*
 * Plays one sound at a time on an audio source that is reused for later sounds. The pool's Take
 * numbers the channel, Play prepares it, and in each frame Fade moves the volume and Advance
 * starts, updates or ends the sound. Once Advance returns false, the channel goes back to the
 * pool, which releases it.
 */
using TarvexLib;
using Vessel.Audio;
using Vessel.Maths;
using Vessel.Scene;

namespace Game;

/// <summary>One audio source and the sound that it plays at the moment.</summary>
public sealed class SoundChannel : ISoundChannel
{
    /// <summary>
    /// Volume per second: a fade from 1 to 0 takes half a second.
    /// </summary>
    private const float FadeSpeed = 2;
    private const float VolumeTolerance = 0.0001f;

    private readonly AudioSource _audioSource;
    private Transform? _followTransform;
    private float _delay;
    private bool _isStarted;
    private float _fadeVolumeTarget;
    private TaskCompletionSource<bool>? _fadePromise;

    private SoundChannel(Transform sourcePlace, Curve hearCurve)
    {
        var place = new SceneObject("Empty");
        _audioSource = place.Add(new AudioSource { rollOff = hearCurve });
        place.transform.SetParent(sourcePlace, keepsWorldPlace: false);
    }

    /// <summary>A new number for each sound; 0 while none plays.</summary>
    public uint gen { get; private set; }

    public bool isPlaying { get; private set; }
    public float volume { get; private set; }
    public float playedTime { get; private set; }
    public float duration { get; private set; }

    private bool isFaded => MathF.Abs(volume - _fadeVolumeTarget) <= VolumeTolerance;

    /// <summary>
    /// Only marks the sound as ended; the next Advance then returns false, and the source is
    /// switched off when the channel is released.
    /// </summary>
    public void Stop()
    {
        EndFade(isFaded);
        isPlaying = false;
    }

    public async void StopWithFade()
    {
        // The channel may serve another sound by the time the wait ends. If this was sound 7 and
        // the channel now has 0 or 8, it must be left alone.
        var sound = gen;
        await FadeTo(0);
        if (sound == gen)
            isPlaying = false;
    }

    public void SetVolume(float volume) => this.volume = Math.Clamp(volume, 0, 1);

    /// <summary>
    /// The task gives true once the volume is reached, and false if the fade is cut short. Fade
    /// does the moving.
    /// </summary>
    public Task<bool> FadeTo(float volume)
    {
        // The earlier fade is judged by its own target, so this must come before the new target is
        // set.
        EndFade(isFaded);
        _fadePromise = new TaskCompletionSource<bool>();
        _fadeVolumeTarget = Math.Clamp(volume, 0, 1);
        return _fadePromise.Task;
    }

    /// <summary>
    /// Makes no sound yet: Advance starts the source when the delay is over. The fade target of 0
    /// has no effect until FadeTo creates a promise.
    /// </summary>
    internal void Play(
        string soundName, SoundClip clip, AudioBus output, Transform? follow, bool isLoop, float volume, float delay, float duration,
        float distance)
    {
        (_followTransform, _delay, playedTime, this.duration, this.volume, _fadeVolumeTarget) = (follow, delay, 0, duration, volume, 0);
        _audioSource.sceneObject.name = soundName;
        _audioSource.output = output;
        _audioSource.isLooped = isLoop;
        // Without a transform to follow, the sound has no place and is heard alike everywhere.
        _audioSource.spatialBlend = follow is null ? 0 : 1;
        _audioSource.volume = volume;
        _audioSource.maxDistance = distance;
        _audioSource.isEnabled = true;
        _audioSource.clip = clip;
        (isPlaying, _isStarted) = (true, false);
    }

    internal void Fade()
    {
        if (_fadePromise is null)
            return;

        // With a frame of 0.1 seconds the step is 0.2, so a volume of 1 goes to 0.8.
        volume = Math.Clamp(Smoothing.MoveTowards(volume, _fadeVolumeTarget, FadeSpeed * Time.deltaTime), 0, 1);
        if (isFaded)
            EndFade(true);
    }

    /// <returns>False once the sound has ended.</returns>
    internal bool Advance()
    {
        if (!isPlaying)
            return false;

        playedTime += Time.deltaTime;
        if (playedTime < _delay)
            return true;

        var sounded = playedTime - _delay;
        // A duration of zero or less sets no limit, and the delay does not count: delay 1 and
        // duration 2 end the sound at a playedTime of 3. A loop without a limit goes on until it
        // is stopped or what it follows is gone.
        if (duration > 0 && sounded >= duration || !_audioSource.isLooped && sounded >= _audioSource.clip!.seconds)
            return false;

        if (_followTransform is { } follow)
        {
            if (!follow.sceneObject.isAlive)
                return false;
            _audioSource.transform.position = follow.position;
        }

        _audioSource.volume = volume;
        if (_isStarted)
            return true;

        // Started only once: after a slow frame, the recording can end a little before its time is over, and would begin again.
        _isStarted = true;
        _audioSource.Play();
        return true;
    }

    private void EndFade(bool isReached)
    {
        var ended = _fadePromise;
        // Cleared before the result is set, because the awaiting code may resume at once and begin
        // a new fade.
        _fadePromise = null;
        ended?.TrySetResult(isReached);
    }

    private void Release()
    {
        // Reset before the fade is ended, so that a waiting StopWithFade finds another number.
        gen = 0;
        isPlaying = false;

        // Otherwise the fade would go on in the channel's next sound.
        EndFade(false);
        _audioSource.clip = null;
        _audioSource.isEnabled = false;
        _audioSource.sceneObject.name = "Empty";
        _followTransform = null;
    }

    internal sealed class SoundChannelPool
    {
        private const int DefaultCapacity = 20;

        private readonly Queue<SoundChannel> _pool = new(DefaultCapacity);
        private readonly Transform _sourcePlace;
        private readonly Curve _hearCurve;
        private uint _gen;

        public SoundChannelPool(Transform sourcePlace, Curve hearCurve)
        {
            (_sourcePlace, _hearCurve) = (sourcePlace, hearCurve);
            for (var i = 0; i < DefaultCapacity; i++)
                Return(new SoundChannel(sourcePlace, hearCurve));
        }

        public SoundChannel Take()
        {
            // An empty pool makes one more channel, which stays in the pool after its return.
            var channel = _pool.TryDequeue(out var idle) ? idle : new SoundChannel(_sourcePlace, _hearCurve);
            // Counted up before use, so the first sound gets 1 and 0 is left for idle channels.
            channel.gen = ++_gen;
            return channel;
        }

        public void Return(SoundChannel channel)
        {
            channel.Release();
            _pool.Enqueue(channel);
        }
    }
}
