using System.Numerics;
using System.Runtime.InteropServices;
using Ostrel;
using Raylib_cs;
using Vessel.Input;

namespace Tarvex.Desktop;

/// <summary>The window with its input. There can be only one.</summary>
public sealed unsafe partial class DesktopWindow : IDisposable
{
    private const string X11 = "libX11.so.6";
    private const int RoomForBars = 100;

    private static readonly Key[] Keys = Enum.GetValues<Key>();

    private readonly bool _hasHook;
    private readonly PosixSignalRegistration[] _signals;
    private volatile bool _isEnding;

    /// <summary>The window fills a small monitor. When the player restores it, it must become small enough for its title bar.</summary>
    private bool _isTooLarge;

    private DesktopWindow(string title, int width, int height, IQzLogger logger)
    {
        RaylibLog.Redirect(logger);
        // No HighDpiWindow: on Linux it doubles the window and halves the pointer's coordinates.
        // AlwaysRunWindow: a minimised window would wait for an event, and the server would end the session.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(width, height, title);
        // Otherwise Escape ends the game.
        Raylib.SetExitKey(KeyboardKey.Null);
        _hasHook = PointerHook.TryInstall();
        // Whoever ends the program from outside, or closes its terminal, lets it finish its frame and save.
        _signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(it => PosixSignalRegistration.Create(it, End))];

        void End(PosixSignalContext signal) => (signal.Cancel, _isEnding) = (true, true);
    }

    public InputState input { get; } = new();
    public bool shouldClose => _isEnding || Raylib.WindowShouldClose();
    public int width => Raylib.GetRenderWidth();
    public int height => Raylib.GetRenderHeight();
    public float frameSeconds => Raylib.GetFrameTime();

    /// <summary>In pixels of the picture. On a high-resolution display of a Mac, the library gives the pointer's place in larger units.</summary>
    internal static Vector2 pointer => Raylib.GetMousePosition() * new Vector2(
        (float)Raylib.GetRenderWidth() / Math.Max(1, Raylib.GetScreenWidth()), (float)Raylib.GetRenderHeight() / Math.Max(1, Raylib.GetScreenHeight()));

    public bool isMaximized => Raylib.IsWindowMaximized();
    public bool isFocused => Raylib.IsWindowFocused();

    /// <summary>Nobody sees it, so nothing needs to be drawn.</summary>
    public bool isMinimized => Raylib.IsWindowMinimized() || width <= 0 || height <= 0;

    public static DesktopWindow Open(string title, int width, int height, IQzLogger logger)
    {
        // Without a display InitWindow ends the process, and no exception can be caught.
        var display = OpenDisplay();
        if (OperatingSystem.IsLinux() && display == 0)
            throw new StartException("No display: set DISPLAY, or start the program under xvfb-run.");

        var window = new DesktopWindow(title, width, height, logger);
        // Not earlier: a virtual display restarts when its last client leaves, and for a moment lets nobody in.
        if (display != 0)
            XCloseDisplay(display);
        return window;
    }

    /// <summary>
    /// Makes the window two thirds of the monitor's size, in its middle, but never smaller than it is. Where that leaves no room for the system's
    /// bars, it is maximised: then the system finds the place.
    /// </summary>
    public void FitToMonitor(bool canGrow, bool wasMaximized)
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (wide, high) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var (newWidth, newHeight) = (Math.Max(Raylib.GetScreenWidth(), wide * 2 / 3), Math.Max(Raylib.GetScreenHeight(), high * 2 / 3));
        _isTooLarge = high - newHeight < RoomForBars;
        if (canGrow && newWidth <= wide && newHeight <= high)
            PutInMiddle(newWidth, newHeight);
        if (wasMaximized || _isTooLarge)
            Raylib.MaximizeWindow();
    }

    /// <param name="framesPerSecond">0 for as many as possible.</param>
    public void SetFrameCap(int framesPerSecond) => Raylib.SetTargetFPS(framesPerSecond);

    public void Begin()
    {
        Raylib.BeginDrawing();
        input.Clear();
        ReadPointer();
        ReadKeys();
    }

    /// <summary>Shows the picture, waits for the frame cap and collects the next input.</summary>
    public void End()
    {
        var wasMaximized = isMaximized;
        Raylib.EndDrawing();
        if (!_isTooLarge || !wasMaximized || isMaximized)
            return;

        var monitor = Raylib.GetCurrentMonitor();
        PutInMiddle(Raylib.GetMonitorWidth(monitor) * 2 / 3, Raylib.GetMonitorHeight(monitor) * 2 / 3);
        _isTooLarge = false;
    }

    /// <summary>Only between drawing and <see cref="End"/>: afterwards the picture is gone.</summary>
    public void SaveScreenshot(string file)
    {
        // raylib's own call makes the picture larger where the system magnifies, and writes only to names in the system's old code page.
        var image = new Image
        {
            Data = Rlgl.ReadScreenPixels(width, height), Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        };
        var size = 0;
        sbyte* packed;
        fixed (byte* type = ".png"u8)
            packed = (sbyte*)Raylib.ExportImageToMemory(image, (sbyte*)type, &size);
        File.WriteAllBytes(file, new ReadOnlySpan<byte>(packed, size));
        Raylib.MemFree(packed);
        Raylib.UnloadImage(image);
    }

    public void Dispose()
    {
        Raylib.CloseWindow();
        foreach (var signal in _signals)
            signal.Dispose();
    }

    private static void PutInMiddle(int width, int height)
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (corner, wide, high) = (Raylib.GetMonitorPosition(monitor), Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((int)corner.X + (wide - width) / 2, (int)corner.Y + (high - height) / 2);
    }

    private void ReadPointer()
    {
        input.pointer = pointer;
        if (_hasHook)
        {
            PointerHook.MoveTo(input);
            return;
        }

        input.wheel = Raylib.GetMouseWheelMoveV();
        for (var button = MouseButton.Left; button <= MouseButton.Middle; button++)
        {
            if (Raylib.IsMouseButtonPressed(button))
                input.pointerEvents.Add(new PointerEvent((int)button, true, pointer));
            if (Raylib.IsMouseButtonReleased(button))
                input.pointerEvents.Add(new PointerEvent((int)button, false, pointer));
        }
    }

    private void ReadKeys()
    {
        foreach (var key in Keys)
        {
            if (Raylib.IsKeyDown((KeyboardKey)key))
                input.held.Add(key);
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key))
                input.repeated.Add(key);
        }

        // IsKeyPressed misses a key that went down and up between two frames; this queue has it. Many keyboards have two enter keys.
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
            input.pressed.Add(key == (int)KeyboardKey.KpEnter ? Key.Enter : (Key)key);

        // Characters, not keys: so every keyboard layout works. Several can arrive in one frame.
        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
            input.typed.Add((char)character);
    }

    private static nint OpenDisplay() =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad(X11, out _) ? XOpenDisplay(null) : 0;

    [LibraryImport(X11)]
    private static partial nint XOpenDisplay(byte* name);

    [LibraryImport(X11)]
    private static partial int XCloseDisplay(nint display);
}
