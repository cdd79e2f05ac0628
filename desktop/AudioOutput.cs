using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vessel.Audio;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>
/// Plays a mixer on the sound device, and looks for one again when it falls silent: headphones come and go, sound servers restart. Meanwhile
/// the voices still come to their end.
/// </summary>
public sealed unsafe partial class AudioOutput : IDisposable
{
    private const int BitsPerSample = 32;
    private const int Channels = 2;

    private const float SilentSeconds = 1;
    private const float ShortestPause = 3;
    // Each try without success leaves a file open in the library.
    private const float LongestPause = 60;

    private const int WakeMs = 100;
    private const int LongestEndMs = 1000;
    private const int ContinueSignal = 18;

    // The callback is a plain function and can reach only static fields.
    private static Mixer? _playing;
    private static volatile bool _isHeard;

    private readonly Mixer _mixer;
    private readonly Thread _thread;
    private readonly SemaphoreSlim _calls = new(0);
    private volatile bool _isBusy = true;
    private volatile bool _isOver;
    private float _silence;
    private float _pause = ShortestPause;

    public AudioOutput(Mixer mixer)
    {
        _playing = _mixer = mixer;
        if (OperatingSystem.IsLinux())
        {
            SilenceAlsa();
            // The library asks for 30 ms, which crackles as soon as the processors are busy. Native code doesn't see what .NET sets.
            SetEnvironment("PULSE_LATENCY_MSEC", "60", overwrites: 0);
        }

        // All calls that open and close come from one thread, as Windows wants it. They can take long, or for ever.
        _thread = new Thread(KeepOpen) { IsBackground = true, Name = "Sound device" };
        _thread.Start();
    }

    /// <summary>Once a frame.</summary>
    public void Update(float seconds)
    {
        if (_isHeard)
        {
            _isHeard = false;
            _silence = 0;
            // Not reset at once, or a device that always fails soon after it was opened would be opened all the time.
            _pause = MathF.Max(ShortestPause, _pause - seconds);
            return;
        }

        _silence += seconds;
        if (_silence < SilentSeconds)
            return;

        _mixer.Advance(seconds);
        if (_silence < _pause || _isBusy)
            return;

        (_silence, _pause) = (SilentSeconds, MathF.Min(_pause * 2, LongestPause));
        _isBusy = true;
        _calls.Release();
    }

    /// <summary>A device that can't be closed is left to the end of the process.</summary>
    public void Dispose()
    {
        _isOver = true;
        _calls.Release();
        _thread.Join(LongestEndMs);
    }

    private void KeepOpen()
    {
        while (!_isOver)
        {
            Raylib.InitAudioDevice();
            // Without a device every further sound call would end the process.
            var stream = Raylib.IsAudioDeviceReady() ? Play() : default(AudioStream?);
            _isBusy = false;
            _calls.Wait();
            // A second device beside the first would end the process as well.
            if (stream is { } open)
                Close(open);
        }
    }

    private static AudioStream Play()
    {
        var stream = Raylib.LoadAudioStream(SoundClip.SampleRate, BitsPerSample, Channels);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        return stream;
    }

    private void Close(AudioStream stream)
    {
        using var waking = OperatingSystem.IsLinux() ? new Timer(_ => WakeThreads(), null, WakeMs, WakeMs) : null;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>
    /// When a sound server has gone, the library waits for its own thread, and that one for news from the server. A signal ends the waiting:
    /// this one, which .NET always catches, and which does nothing else.
    /// </summary>
    private void WakeThreads()
    {
        if (_isOver)
            return;

        foreach (var thread in Directory.EnumerateDirectories("/proc/self/task"))
            SendSignal(Environment.ProcessId, int.Parse(Path.GetFileName(thread), CultureInfo.InvariantCulture), ContinueSignal);
    }

    // ALSA writes dozens of lines to the console when it finds no device, unless somebody else takes them.
    private static void SilenceAlsa()
    {
        if (!NativeLibrary.TryLoad("libasound.so.2", out var library) ||
            !NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            return;

        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames)
    {
        _isHeard = true;
        _playing?.Mix(new Span<float>(buffer, (int)frames * Channels));
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int overwrites);

    [LibraryImport("libc", EntryPoint = "tgkill")]
    private static partial int SendSignal(int process, int thread, int signal);
}
