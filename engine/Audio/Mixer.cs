namespace Vessel.Audio;

/// <param name="left">Volume in the left ear, 0 to 1.</param>
public readonly record struct VoiceVolume(float left, float right);

/// <summary>Stays valid after the voice has ended and its slot plays something else.</summary>
public readonly record struct VoiceId(int slot, int generation);

/// <summary>
/// Mixes voices into stereo sound. It needs no device, so loops, fades and buses can be tested. Mixing runs on the sound thread: the
/// lock is held briefly, and nothing in it throws or allocates.
/// </summary>
public sealed class Mixer
{
    private const int MaxVoices = 64;

    /// <summary>Up to here a sum stays as it is. What is above bends towards 1 and never gets there, since a device cuts off the rest.</summary>
    private const float Knee = 0.6f;

    private readonly Lock _gate = new();
    private readonly Voice[] _voices = new Voice[MaxVoices];

    public AudioBus sounds { get; } = new();
    public AudioBus music { get; } = new();

    /// <summary>When all slots are taken the sound is dropped: among so many voices nobody misses it.</summary>
    public VoiceId Play(SoundClip clip, AudioBus bus, VoiceVolume volume, bool isLooped = false, float pitch = 1)
    {
        lock (_gate)
        {
            var slot = Array.FindIndex(_voices, voice => voice.clip is null);
            if (slot < 0)
                return default;

            ref var voice = ref _voices[slot];
            voice = new Voice
            {
                clip = clip, bus = bus, volume = volume, isLooped = isLooped, pitch = pitch, generation = voice.generation + 1,
                current = new VoiceVolume(volume.left * bus.gain, volume.right * bus.gain),
            };
            return new VoiceId(slot, voice.generation);
        }
    }

    public bool IsPlaying(VoiceId id)
    {
        lock (_gate)
            return _voices[id.slot] is { clip: not null } voice && voice.generation == id.generation;
    }

    /// <summary>Glides there within the next mixed block, since a jump makes a crack.</summary>
    public void SetVolume(VoiceId id, VoiceVolume volume)
    {
        lock (_gate)
        {
            if (_voices[id.slot].generation == id.generation)
                _voices[id.slot].volume = volume;
        }
    }

    public void Stop(VoiceId id)
    {
        lock (_gate)
        {
            if (_voices[id.slot].generation == id.generation)
                _voices[id.slot].isStopping = true;
        }
    }

    /// <summary>Fills the buffer, left and right sample in turn.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (_gate)
        {
            foreach (ref var voice in _voices.AsSpan())
            {
                if (voice.clip is { isReady: true })
                    Mix(ref voice, stereo);
            }
        }

        foreach (ref var sample in stereo)
        {
            if (MathF.Abs(sample) > Knee)
                sample = Bend(sample);
        }
    }

    /// <summary>Lets time pass without a device, so that a game waiting for the end of a sound goes on.</summary>
    public void Advance(float seconds)
    {
        lock (_gate)
        {
            foreach (ref var voice in _voices.AsSpan())
            {
                if (voice.clip is not { isReady: true })
                    continue;

                voice.offset += seconds * SoundClip.SampleRate * voice.pitch;
                if (voice.isStopping || !voice.TryWrap(ref voice.offset))
                    voice.clip = null;
            }
        }
    }

    private static float Bend(float sample)
    {
        const float room = 1 - Knee;
        var above = (MathF.Abs(sample) - Knee) / room;
        return MathF.CopySign(Knee + room * above / MathF.Sqrt(1 + above * above), sample);
    }

    // Works on copies in local variables, which is several times as fast as changing the voice with each sample.
    private static void Mix(ref Voice voice, Span<float> stereo)
    {
        var samples = voice.clip!.packed;
        var gain = voice.isStopping ? 0 : voice.bus.gain;
        var target = new VoiceVolume(voice.volume.left * gain, voice.volume.right * gain);
        var (offset, pitch, left, right) = (voice.offset, voice.pitch, voice.current.left, voice.current.right);
        var (leftStep, rightStep) = ((target.left - left) * 2 / stereo.Length, (target.right - right) * 2 / stereo.Length);

        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            if (offset >= samples.Length - 1 && !voice.TryWrap(ref offset))
            {
                voice.clip = null;
                return;
            }

            var index = (int)offset;
            var sample = (samples[index] + (samples[index + 1] - samples[index]) * (float)(offset - index)) * SoundClip.Step;
            stereo[i] += sample * (left += leftStep);
            stereo[i + 1] += sample * (right += rightStep);
            offset += pitch;
        }

        (voice.offset, voice.current) = (offset, target);
        if (voice.isStopping)
            voice.clip = null;
    }

    private struct Voice
    {
        public SoundClip? clip;
        public AudioBus bus;
        public VoiceVolume volume;
        public VoiceVolume current;
        public float pitch;
        public bool isLooped;
        public bool isStopping;
        public int generation;
        public double offset;

        /// <summary>Starts a loop again; false when the sound is over. Reading needs the sample after the offset as well.</summary>
        public readonly bool TryWrap(ref double position)
        {
            var end = clip!.length - 1;
            var isOver = position >= end;
            position %= end;
            return isLooped || !isOver;
        }
    }
}
