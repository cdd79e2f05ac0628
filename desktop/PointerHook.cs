using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vessel.Input;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>
/// raylib asks for the state of mouse buttons once a frame, so a press and release in between are lost: at 30 frames a second
/// that is many a tap on a touchpad. We therefore put our own function in front of the one that the window library calls.
/// </summary>
internal static unsafe class PointerHook
{
    // The library keeps a window's callbacks side by side. Which of them raylib sets (x), leaves empty (.) or may set (?):
    // pos, size, close, refresh, focus, iconify, maximize, fbsize, scale, BUTTON, move, enter, scroll, key, char, charmods, drop
    private const string CallbackPattern = "xx..xxx.?xxxxxx.x";
    private const int ButtonCallback = 9;
    private const int SearchStart = 256;
    private const int SearchEnd = 2048;
    private const nint CodeRange = 8 << 20;

    private static readonly List<PointerEvent> Events = new(64);
    private static delegate* unmanaged[Cdecl]<nint, int, int, int, void> _next;

    /// <summary>False when the pattern is not found, for example after an update of raylib. Then only polling is left.</summary>
    public static bool TryInstall()
    {
        var window = (byte*)Raylib.GetWindowHandle();
        var library = NativeLibrary.Load(Raylib.NativeLibName, typeof(Raylib).Assembly, null);
        var code = NativeLibrary.GetExport(library, nameof(Raylib.InitWindow));

        for (var offset = SearchStart; offset < SearchEnd; offset += sizeof(nint))
        {
            var callbacks = (nint*)(window + offset);
            if (!Matches(callbacks, code))
                continue;

            _next = (delegate* unmanaged[Cdecl]<nint, int, int, int, void>)callbacks[ButtonCallback];
            callbacks[ButtonCallback] = (nint)(delegate* unmanaged[Cdecl]<nint, int, int, int, void>)&OnButton;
            return true;
        }

        return false;
    }

    public static void MoveTo(List<PointerEvent> events)
    {
        events.AddRange(Events);
        Events.Clear();
    }

    private static bool Matches(nint* callbacks, nint code)
    {
        for (var i = 0; i < CallbackPattern.Length; i++)
        {
            var isCode = Math.Abs(callbacks[i] - code) < CodeRange;
            if ((CallbackPattern[i] == 'x' && !isCode) || (CallbackPattern[i] == '.' && callbacks[i] != 0))
                return false;
        }

        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnButton(nint window, int button, int action, int modifiers)
    {
        Events.Add(new PointerEvent(button, action != 0, DesktopWindow.pointer));
        _next(window, button, action, modifiers);
    }
}
