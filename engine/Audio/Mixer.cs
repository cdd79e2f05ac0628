using System.Numerics;

namespace Vessel.Audio;

public enum AudioBus { Effects, Ambience, Interface }

/// <param name="position">Where the sound comes from; null plays it close to both ears.</param>
public readonly record struct VoiceSettings(
    AudioBus bus, float volume = 1, float pitch = 1, bool isLooped = false, Vector3? position = null, float range = 18);

/// <summary>Stays valid after the voice has ended and its slot plays something else.</summary>
public readonly record struct VoiceId(int slot, int generation);

/// <summary>
/// Mixes voices into stereo sound. It needs no device, so loops, fades and distance can be tested. Mixing runs on the sound
/// thread: the lock is held briefly, and nothing in it throws or allocates.
/// </summary>
public sealed class Mixer
{
    private const int MaxVoices = 64;

    private readonly Lock _gate = new();
    private readonly Voice[] _voices = new Voice[MaxVoices];
    private readonly float[] _busVolumes = [1, 1, 1];
    private Vector3 _ears;
    private Vector3 _right = Vector3.UnitX;

    /// <summary>When all slots are taken the sound is dropped: among so many voices nobody misses it.</summary>
    public VoiceId Play(SoundClip clip, in VoiceSettings settings)
    {
        lock (_gate)
        {
            var slot = Array.FindIndex(_voices, voice => voice.clip is null);
            if (slot < 0)
                return default;

            ref var voice = ref _voices[slot];
            voice = new Voice { clip = clip, settings = settings, generation = voice.generation + 1 };
            (voice.left, voice.right) = VolumesOf(voice);
            return new VoiceId(slot, voice.generation);
        }
    }

    public bool IsPlaying(VoiceId id)
    {
        lock (_gate)
            return _voices[id.slot] is { clip: not null } voice && voice.generation == id.generation;
    }

    /// <summary>Fades out over the next mixed block, since cutting a wave off makes a crack.</summary>
    public void Stop(VoiceId id)
    {
        lock (_gate)
        {
            if (_voices[id.slot].generation == id.generation)
                _voices[id.slot].isStopping = true;
        }
    }

    public void SetVolume(AudioBus bus, float volume)
    {
        lock (_gate)
            _busVolumes[(int)bus] = volume;
    }

    public void Listen(Vector3 ears, Vector3 right)
    {
        lock (_gate)
            (_ears, _right) = (ears, right);
    }

    /// <summary>Fills the buffer, left and right sample in turn.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (_gate)
        {
            foreach (ref var voice in _voices.AsSpan())
            {
                if (voice.clip is not null)
                    Mix(ref voice, stereo);
            }
        }
    }

    /// <summary>Lets time pass without a device, so that a game waiting for the end of a sound goes on.</summary>
    public void Advance(float seconds)
    {
        lock (_gate)
        {
            foreach (ref var voice in _voices.AsSpan())
            {
                if (voice.clip is null)
                    continue;

                voice.offset += seconds * SoundClip.SampleRate * voice.settings.pitch;
                if (voice.isStopping || !voice.TryWrap(ref voice.offset))
                    voice.clip = null;
            }
        }
    }

    // Works on copies in local variables, which is several times as fast as changing the voice with each sample.
    private void Mix(ref Voice voice, Span<float> stereo)
    {
        var samples = voice.clip!.samples;
        var target = voice.isStopping ? default : VolumesOf(voice);
        var (offset, pitch, left, right) = (voice.offset, voice.settings.pitch, voice.left, voice.right);
        var (leftStep, rightStep) = ((target.left - left) * 2 / stereo.Length, (target.right - right) * 2 / stereo.Length);

        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            if (offset >= samples.Length - 1 && !voice.TryWrap(ref offset))
            {
                voice.clip = null;
                return;
            }

            var index = (int)offset;
            var sample = samples[index] + (samples[index + 1] - samples[index]) * (float)(offset - index);
            stereo[i] += sample * (left += leftStep);
            stereo[i + 1] += sample * (right += rightStep);
            offset += pitch;
        }

        (voice.offset, voice.left, voice.right) = (offset, target.left, target.right);
        if (voice.isStopping)
            voice.clip = null;
    }

    private (float left, float right) VolumesOf(in Voice voice)
    {
        var volume = voice.settings.volume * _busVolumes[(int)voice.settings.bus];
        if (voice.settings.position is not { } position)
            return (volume, volume);

        var offset = position - _ears;
        var distance = offset.Length();
        var near = MathF.Max(0, 1 - distance / voice.settings.range);
        var side = Vector3.Dot(offset, _right) / MathF.Max(distance, 1) * 0.8f;
        volume *= near * near;
        return (volume * MathF.Min(1, 1 - side), volume * MathF.Min(1, 1 + side));
    }

    private struct Voice
    {
        public SoundClip? clip;
        public VoiceSettings settings;
        public int generation;
        public double offset;
        public float left;
        public float right;
        public bool isStopping;

        /// <summary>Starts a loop again; false when the sound is over. Reading needs the sample after the offset as well.</summary>
        public readonly bool TryWrap(ref double position)
        {
            var end = clip!.samples.Length - 1;
            var isOver = position >= end;
            position %= end;
            return settings.isLooped || !isOver;
        }
    }
}
