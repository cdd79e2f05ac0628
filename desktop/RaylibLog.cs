using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Ostrel;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>Sends raylib's warnings to our log; by itself it writes everything to the standard output.</summary>
internal static unsafe class RaylibLog
{
    // Parts of what the window library says when it gets no OpenGL context, on Linux, Windows and Mac.
    private static readonly string[] ContextProblems = ["GLX:", "WGL:", "NSGL:", "OpenGL version"];

    // A computer may have no sound device, or lose it: the game goes on without a word.
    private static readonly string[] SoundProblems = ["AUDIO:", "miniaudio:"];

    // The callback is a plain function and can reach only static fields.
    private static IQzLogger? _logger;

    /// <summary>The warnings since <see cref="Forget"/>: raylib reports why something failed only here.</summary>
    public static string last { get; private set; } = "";

    public static void Redirect(IQzLogger logger)
    {
        _logger = logger;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    public static void Forget() => last = "";

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* format, sbyte* arguments)
    {
        var message = Logging.GetLogMessage((nint)format, (nint)arguments).Trim();
        if (SoundProblems.Any(message.StartsWith))
            return;

        if (!Raylib.IsWindowReady() && ContextProblems.Any(message.Contains))
        {
            // raylib would go on without a window, into a crash that nobody can catch.
            new StartException("The game needs OpenGL 3.3, which the graphics driver of this computer does not offer.").Tell(_logger);
            Environment.Exit(1);
        }

        last = last.Length == 0 ? message : $"{last}\n{message}";
        _logger?.LogError($"raylib: {message}");
    }
}
