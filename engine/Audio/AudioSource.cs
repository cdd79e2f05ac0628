using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Audio;

/// <summary>Plays one sound at a time, flat or from the place of its object.</summary>
public sealed class AudioSource : Component
{
    private SoundClip? _clip;
    private VoiceId _voice;
    private VoiceVolume _volume;

    /// <summary>Another clip ends the one that plays.</summary>
    public SoundClip? clip
    {
        get => _clip;
        set
        {
            if (_clip == value)
                return;

            Stop();
            _clip = value;
        }
    }

    /// <summary>What it plays through; without one, through the sounds' bus.</summary>
    public AudioBus? output { get; set; }
    public bool isLooped { get; set; }
    public bool isMuted { get; set; }
    public float volume { get; set; } = 1;
    public float pitch { get; set; } = 1;

    /// <summary>0 is heard everywhere alike, 1 comes from the object's place.</summary>
    public float spatialBlend { get; set; }
    public float maxDistance { get; set; } = 10;

    /// <summary>Loudness over the share of the greatest distance.</summary>
    public Curve rollOff { get; set; } = new(new CurveKey(0, 1), new CurveKey(1, 0));

    public bool isPlaying => AudioWorld.mixer.IsPlaying(_voice);

    public void Play()
    {
        Stop();
        if (_clip is not null && isActiveAndEnabled)
            _voice = AudioWorld.mixer.Play(_clip, output ?? AudioWorld.mixer.sounds, _volume = Hear(), isLooped, pitch);
    }

    public void Stop()
    {
        AudioWorld.mixer.Stop(_voice);
        _voice = default;
    }

    protected override void OnDisabled() => Stop();

    protected override void OnLateUpdate()
    {
        if (_voice == default || Hear() is var heard && heard == _volume)
            return;

        _volume = Hear();
        AudioWorld.mixer.SetVolume(_voice, _volume);
    }

    private VoiceVolume Hear()
    {
        var loudness = isMuted ? 0 : volume;
        if (spatialBlend <= 0 || AudioWorld.listener is not { } listener)
            return new VoiceVolume(loudness, loudness);

        var way = transform.position - listener.transform.position;
        var distance = way.Length();
        var near = maxDistance > 0 ? rollOff.At(distance / maxDistance) : 0;
        loudness *= float.Lerp(1, near, spatialBlend);

        // Never quite silent in the far ear, and in the middle when the sound is close.
        var right = Vector3.Transform(Vector3.UnitX, listener.transform.rotation);
        var side = Vector3.Dot(way, right) / MathF.Max(distance, 1) * 0.8f * spatialBlend;
        return new VoiceVolume(loudness * MathF.Min(1, 1 - side), loudness * MathF.Min(1, 1 + side));
    }
}
