using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Ostrel;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>Sends raylib's warnings to our log; by itself it writes everything to the standard output.</summary>
internal static unsafe class RaylibLog
{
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
        last = last.Length == 0 ? message : $"{last}\n{message}";
        _logger?.LogError($"raylib: {message}");
    }
}
