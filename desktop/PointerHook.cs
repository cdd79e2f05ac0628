using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vessel.Input;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>
/// raylib asks for the state of mouse buttons once a frame, and keeps only the wheel's last turn. So a press and release in between are lost,
/// as are quick turns: at 30 frames a second that is much of what a touchpad sends. We therefore put our own functions in front of those that
/// the window library calls.
/// </summary>
internal static unsafe partial class PointerHook
{
    // The library keeps a window's callbacks side by side. Which of them raylib sets (x), leaves empty (.) or may set (?):
    // pos, size, close, refresh, focus, iconify, maximize, fbsize, scale, BUTTON, move, enter, SCROLL, key, char, charmods, drop
    private const string CallbackPattern = "xx..xxx.?xxxxxx.x";
    private const int ButtonCallback = 9;
    private const int ScrollCallback = 12;
    private const int SearchStart = 256;
    // From here the pattern reaches to the structure's end on Windows and Mac; it is longer on Linux.
    private const int SearchEnd = 856;
    private const nint CodeRange = 8 << 20;
    private const string MacObjects = "/usr/lib/libobjc.dylib";

    private static readonly List<PointerEvent> Events = new(64);
    private static Vector2 _wheel;
    private static delegate* unmanaged[Cdecl]<nint, int, int, int, void> _nextButton;
    private static delegate* unmanaged[Cdecl]<nint, double, double, void> _nextScroll;

    /// <summary>False when the pattern is not found, for example after an update of raylib. Then only polling is left.</summary>
    public static bool TryInstall()
    {
        var window = FindWindow(Raylib.GetWindowHandle());
        if (window is null)
            return false;

        var library = NativeLibrary.Load(Raylib.NativeLibName, typeof(Raylib).Assembly, null);
        var code = NativeLibrary.GetExport(library, nameof(Raylib.InitWindow));

        for (var offset = SearchStart; offset < SearchEnd; offset += sizeof(nint))
        {
            var callbacks = (nint*)(window + offset);
            if (!Matches(callbacks, code))
                continue;

            _nextButton = (delegate* unmanaged[Cdecl]<nint, int, int, int, void>)callbacks[ButtonCallback];
            _nextScroll = (delegate* unmanaged[Cdecl]<nint, double, double, void>)callbacks[ScrollCallback];
            callbacks[ButtonCallback] = (nint)(delegate* unmanaged[Cdecl]<nint, int, int, int, void>)&OnButton;
            callbacks[ScrollCallback] = (nint)(delegate* unmanaged[Cdecl]<nint, double, double, void>)&OnScroll;
            return true;
        }

        return false;
    }

    /// <summary>Moves all that has come since the last call into the input.</summary>
    public static void MoveTo(InputState input)
    {
        input.pointerEvents.AddRange(Events);
        input.wheel = _wheel;
        Events.Clear();
        _wheel = Vector2.Zero;
    }

    /// <summary>The window library's own record of the window. raylib hands it out on Linux only; elsewhere it gives the system's handle.</summary>
    private static byte* FindWindow(void* handle)
    {
        if (OperatingSystem.IsWindows())
            return (byte*)GetProp((nint)handle, "GLFW");
        if (!OperatingSystem.IsMacOS())
            return (byte*)handle;

        try
        {
            var observer = Send((nint)handle, FindMessage("delegate"));
            return GetVariable(observer, "window", out var window) != 0 ? (byte*)window : null;
        }
        catch (Exception problem) when (problem is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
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
        _nextButton(window, button, action, modifiers);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnScroll(nint window, double x, double y)
    {
        _wheel += new Vector2((float)x, (float)y);
        _nextScroll(window, x, y);
    }

    [LibraryImport("user32", EntryPoint = "GetPropW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial nint GetProp(nint window, string name);

    [LibraryImport(MacObjects, EntryPoint = "sel_registerName", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindMessage(string name);

    [LibraryImport(MacObjects, EntryPoint = "objc_msgSend")]
    private static partial nint Send(nint receiver, nint message);

    [LibraryImport(MacObjects, EntryPoint = "object_getInstanceVariable", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetVariable(nint owner, string name, out nint value);
}
