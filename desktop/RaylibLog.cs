using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>Sends raylib's warnings to our error output; by itself it writes everything to the standard output.</summary>
internal static unsafe class RaylibLog
{
    public static void Redirect()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* format, sbyte* arguments) =>
        Console.Error.WriteLine($"{(TraceLogLevel)level}: {Logging.GetLogMessage((nint)format, (nint)arguments)}");
}
