using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vessel.Audio;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>Plays a mixer on the sound device. On a machine without one, all stays silent and the voices still come to their end.</summary>
public sealed unsafe class AudioOutput : IDisposable
{
    private const int BitsPerSample = 32;
    private const int Channels = 2;

    // The callback is a plain function and can reach only static fields.
    private static Mixer? _playing;

    private readonly Mixer _mixer;
    private readonly bool _hasDevice;
    private readonly AudioStream _stream;

    public AudioOutput(Mixer mixer)
    {
        _mixer = mixer;
        SilenceAlsa();
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);

        // Without a device every further sound call would end the process.
        _hasDevice = Raylib.IsAudioDeviceReady();
        if (!_hasDevice)
            return;

        _playing = mixer;
        _stream = Raylib.LoadAudioStream(SoundClip.SampleRate, BitsPerSample, Channels);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    /// <summary>Once a frame.</summary>
    public void Update(float seconds)
    {
        if (!_hasDevice)
            _mixer.Advance(seconds);
    }

    public void Dispose()
    {
        if (!_hasDevice)
            return;

        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
        _playing = null;
    }

    // ALSA writes dozens of lines to the console when it finds no device, unless somebody else takes them.
    private static void SilenceAlsa()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var library) ||
            !NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            return;

        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => _playing?.Mix(new Span<float>(buffer, (int)frames * Channels));
}
