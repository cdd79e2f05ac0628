/*
 * Plays the part of a person at an X11 display: fake events for pointer, button and keys go
 * through the XTest extension, and a window property stands in for a window manager. All of it
 * uses one connection, opened with the object. Xlib collects requests in a buffer, so each public
 * method ends with a flush; without it, an event could stay unsent.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Play.Tests;

/// <summary>A mouse and a keyboard that the window system takes for real ones.</summary>
internal sealed class Hands
{
    private const string X11 = "libX11.so.6";
    private const string Test = "libXtst.so.6";

    private const int LeftButton = 1;

    /// <summary>
    /// With null, Xlib takes the display that the DISPLAY variable names.
    /// </summary>
    private readonly nint _display = XOpenDisplay(null);
    /// <summary>
    /// What the last Hold left down; the next one sends only the difference to it.
    /// </summary>
    private string[] _held = [];

    public void MoveTo(Vector2 pixel)
    {
        // Screen -1 is the one that the pointer is on. Fractions of a pixel are cut off.
        XTestFakeMotionEvent(_display, screen: -1, (int)pixel.X, (int)pixel.Y, delay: 0);
        XFlush(_display);
    }

    /// <summary>The left button of the mouse.</summary>
    public void Press(bool isDown)
    {
        XTestFakeButtonEvent(_display, LeftButton, isDown, delay: 0);
        XFlush(_display);
    }

    /// <summary>Keeps exactly these keys down from now on.</summary>
    public void Hold(params string[] keys)
    {
        // Keys in both lists get no event: from 'w' to 'w' and 'd', only 'd' is pressed. An empty
        // list lets go of everything.
        foreach (var key in _held.Except(keys))
            Send(key, isPress: false);
        foreach (var key in keys.Except(_held))
            Send(key, isPress: true);
        _held = keys;
        XFlush(_display);
    }

    /// <summary>Says what a window manager would. Where the stories play there is none, and only the game has windows.</summary>
    public void Minimize(bool isMinimized)
    {
        // For this format Xlib reads an array of C longs, which is why the values are nint and not
        // int, also where a long has 64 bits.
        const int wholeNumbers = 32;

        var state = XInternAtom(_display, "WM_STATE", onlyIfExists: false);
        // 3 is the iconic state, 1 the normal one; the 0 after it names no icon window.
        nint[] value = [isMinimized ? 3 : 1, 0];
        XQueryTree(_display, XDefaultRootWindow(_display), out _, out _, out var windows, out var count);
        for (var i = 0; i < count; i++)
            XChangeProperty(_display, Marshal.ReadIntPtr(windows, i * nint.Size), state, state, wholeNumbers, mode: 0, value, value.Length);
        // Xlib allocated the list of windows, and the caller has to free it.
        XFree(windows);
        XFlush(_display);
    }

    /// <summary>
    /// Key names are those of X, such as 'Escape' or 'space'. The way goes from name to symbol to
    /// the code in the current keyboard layout.
    /// </summary>
    private void Send(string key, bool isPress) =>
        XTestFakeKeyEvent(_display, XKeysymToKeycode(_display, XStringToKeysym(key)), isPress, delay: 0);

    [DllImport(X11)]
    private static extern nint XOpenDisplay(string? name);

    [DllImport(X11)]
    private static extern int XFlush(nint display);

    [DllImport(X11)]
    private static extern nint XStringToKeysym(string name);

    [DllImport(X11)]
    private static extern byte XKeysymToKeycode(nint display, nint symbol);

    [DllImport(X11)]
    private static extern nint XDefaultRootWindow(nint display);

    [DllImport(X11)]
    private static extern nint XInternAtom(nint display, string name, bool onlyIfExists);

    [DllImport(X11)]
    private static extern int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint children, out uint count);

    [DllImport(X11)]
    private static extern int XChangeProperty(nint display, nint window, nint property, nint type, int format, int mode, nint[] value, int length);

    [DllImport(X11)]
    private static extern int XFree(nint memory);

    [DllImport(Test)]
    private static extern int XTestFakeKeyEvent(nint display, uint key, bool isPress, nuint delay);

    /// <summary>
    /// The default marshalling of bool is a 4-byte integer, just like the Bool of X.
    /// </summary>
    [DllImport(Test)]
    private static extern int XTestFakeButtonEvent(nint display, uint button, bool isPress, nuint delay);

    [DllImport(Test)]
    private static extern int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);
}
