using System.Diagnostics;
using System.Numerics;
using Game;
using Ostrel;
using Raylib_cs;
using Vessel.Audio;
using Vessel.Input;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Tarvex.Desktop;

/// <summary>Runs the engine in a window: input, one step of everything that lives, picture, sound.</summary>
internal sealed class GameWindow : IDisposable
{
    // After a pause, for example while the window was moved, nobody may jump through a wall.
    private const float LongestStep = 0.1f;

    private const int FirstFrameCap = 60;

    private readonly GlRenderer _renderer;
    private readonly AudioOutput _audio;
    private readonly Frame _frame;
    private readonly Action _draw;
    private int _frameCap;
    private bool _isPaused;
    private bool _hasFocus = true;

    /// <param name="place">Gives the new window its place on the monitor. Without it, the size is the same on every machine.</param>
    public GameWindow(string title, IQzLogger logger, int width = 1280, int height = 720, Action<DesktopWindow>? place = null)
    {
        // Before anything awaits: otherwise the start of the game would go on beside its own frames.
        MainThread.Enter();

        // These take longest of all, and need no window.
        var naming = Task.Run(() => LoadFonts(StartScreenView.Name));
        var loading = Task.Run(() => LoadFonts());
        var painting = Task.Run(GameAssets.Paint);
        window = DesktopWindow.Open(title, width, height, logger);
        place?.Invoke(window);
        var ui = new UiPass();
        ShowName(ui, naming.Result, until: Task.WhenAll(loading, painting));
        (sprites, fonts) = (painting.Result, loading.Result);
        UiWorld.Open(sprites, fonts, GameAssets.TryAddSprite);
        Controls.input = window.input;
        quads = new QuadList(sprites, fonts);
        _frame = new Frame(quads, sprites);
        _draw = Draw;
        _renderer = new GlRenderer(ui, sprites, fonts);
        _audio = new AudioOutput(AudioWorld.mixer);
    }

    public DesktopWindow window { get; }
    public SpriteSheet sprites { get; }
    public FontSet fonts { get; }
    public QuadList quads { get; }

    /// <summary>The player closed the window, or the game itself asked for the end.</summary>
    public bool isOver => window.shouldClose || Loop.isEnding;

    /// <summary>Draws over the world and below all canvases.</summary>
    public Action<QuadList>? draw { get; set; }

    /// <summary>What was shown last.</summary>
    public Frame frame => _frame;

    /// <summary>One frame.</summary>
    /// <param name="seconds">How much time passes in it; by default as much as did since the last one.</param>
    /// <param name="screenshot">A file for the picture.</param>
    public void Step(float? seconds = null, string? screenshot = null)
    {
        if (_frameCap != Loop.frameCap)
            window.SetFrameCap(_frameCap = Loop.frameCap);
        window.Begin();
        TellState();
        if (!_isPaused)
            Screen.Resize(window.width, window.height);
        var passed = seconds ?? MathF.Min(window.frameSeconds, LongestStep);
        Loop.Step(passed, _isPaused ? null : _draw);
        _audio.Update(passed);
        if (screenshot is not null)
            window.SaveScreenshot(screenshot);
        window.End();
    }

    /// <summary>
    /// The cost of a quick frame in milliseconds, the part of it that is not drawing, and the time of all processors together, which hardly
    /// depends on what else runs on the machine.
    /// </summary>
    public (double whole, double own, double processors) Measure(int frames)
    {
        var times = new (double whole, double own)[frames];
        var before = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < frames; i++)
        {
            window.Begin();
            var start = Stopwatch.GetTimestamp();
            Loop.Step(1 / 60f, Collect);
            var own = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            _renderer.Draw(_frame, window.width, window.height);
            GlRenderer.Finish();
            times[i] = (Stopwatch.GetElapsedTime(start).TotalMilliseconds, own);
            window.End();
        }

        return (QuickOf(time => time.whole), QuickOf(time => time.own), (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / frames);

        // The slower ones have waited for other programs.
        double QuickOf(Func<(double whole, double own), double> part) => times.Select(part).Order().ElementAt(frames / 10);
    }

    public void Dispose()
    {
        Loop.Quit();
        _audio.Dispose();
        window.Dispose();
    }

    private static FontSet LoadFonts(string? letters = null) =>
        new(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"), letters);

    /// <summary>Shows the name of the game, since the window would stay black for nearly a second.</summary>
    private void ShowName(UiPass ui, FontSet letters, Task until)
    {
        var (quads, cloth) = (new QuadList(new SpriteSheet(), letters), LoadingScreenParts.ClothColor);
        ui.SetGlyphs(letters.atlas);
        window.SetFrameCap(FirstFrameCap);
        do
        {
            window.Begin();
            Rlgl.ClearColor(cloth.r, cloth.g, cloth.b, cloth.a);
            Rlgl.ClearScreenBuffers();
            Rlgl.Viewport(0, 0, window.width, window.height);
            quads.Begin(window.width, window.height);
            StartScreenView.DrawName(quads, letters);
            ui.Draw(quads.vertices, 0, new Vector2(window.width, window.height));
            window.End();
        }
        while (!until.IsCompleted);

        window.SetFrameCap(_frameCap);
    }

    private void TellState()
    {
        if (_isPaused != window.isMinimized)
            Loop.Pause(_isPaused = window.isMinimized);
        if (_hasFocus != window.isFocused)
            Loop.Focus(_hasFocus = window.isFocused);
    }

    private void Draw()
    {
        Collect();
        _renderer.Draw(_frame, window.width, window.height);
    }

    private void Collect()
    {
        RenderWorld.Collect(_frame, (float)window.width / window.height);
        quads.Begin(window.width, window.height);
        draw?.Invoke(quads);
        UiWorld.Draw(quads);
    }
}
