using System.Diagnostics;
using Game;
using Game.Art;
using Ostrel;
using TarvexLib.Kit;
using Vessel.Gallery;
using Vessel.Input;
using Vessel.Render;
using Vessel.Scene;

namespace Tarvex.Desktop.Gallery;

/// <summary>Shows single parts of the game on made-up state: a list at the left, the chosen entry behind it.</summary>
internal sealed class GalleryWindow : IDisposable
{
    private readonly GameWindow _game;
    private readonly IReadOnlyList<GalleryEntry> _entries;
    private GalleryStage? _stage;
    private int _shown = -1;
    private int _wanted;

    /// <param name="only">The names of those to show; none for all.</param>
    public GalleryWindow(IQzLogger logger, params IReadOnlyCollection<string> only)
    {
        var all = GalleryBook.Find(typeof(GameAssets).Assembly, typeof(Palette).Assembly, typeof(KitSprites).Assembly);
        _entries = only.Count == 0 ? all : [.. all.Where(entry => only.Contains(entry.name))];
        if (only.Except(all.Select(entry => entry.name)).ToList() is { Count: > 0 } unknown)
            throw new StartException($"There is nothing in the gallery called {string.Join(", ", unknown)}.");

        _game = new GameWindow("Gallery", logger, size.width, size.height) { draw = quads => _stage?.Draw(quads) };
    }

    /// <summary>Of the window, in pixels.</summary>
    public static (int width, int height) size { get; set; } = (1280, 720);

    /// <summary>Until the window is closed. The escape key changes between the full look and low graphics.</summary>
    public void Run()
    {
        Loop.frameCap = 60;
        var list = GalleryList.Create(_entries, index => _wanted = index);
        while (!_game.isOver)
        {
            if (_wanted != _shown)
            {
                Show(_wanted);
                list.Mark(_shown);
            }

            _game.Step();
            if (Controls.IsPressed(Key.Escape))
                RenderWorld.globals.Switch(ShaderGlobals.Low, !RenderWorld.globals.IsOn(ShaderGlobals.Low));
        }
    }

    /// <summary>Writes a picture of each entry.</summary>
    public void TakeShots(string folder)
    {
        const float step = 1 / 30f;

        Directory.CreateDirectory(folder);
        foreach (var (i, entry) in _entries.Index())
        {
            Show(i);
            for (var left = _stage!.shotSeconds; left > 0; left -= step)
                Loop.Step(step);
            _game.Step(step, Path.Combine(folder, entry.name + ".png"));
        }
    }

    /// <summary>Says what each entry costs, with the full look and with low graphics.</summary>
    public void Measure()
    {
        const int frames = 120;

        _game.Step();
        Console.WriteLine($"first frame {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms after the start");
        foreach (var (i, entry) in _entries.Index())
        {
            Show(i);
            _game.Measure(frames);
            var full = _game.Measure(frames);
            RenderWorld.globals.Switch(ShaderGlobals.Low, true);
            var low = _game.Measure(frames);
            RenderWorld.globals.Switch(ShaderGlobals.Low, false);
            var triangles = FrameCost.Triangles(_game.frame, (float)_game.window.width / _game.window.height);
            Console.WriteLine(
                $"{entry.name}: {full.whole:0.0} ms, low graphics {low.whole:0.0} ms, without drawing {full.own:0.00} ms, "
                + $"processors {full.processors:0.0} and {low.processors:0.0} ms, {triangles:N0} triangles");
        }
    }

    public void Dispose() => _game.Dispose();

    private void Show(int index)
    {
        _stage?.root.DestroyNow();
        _shown = index;
        _stage = new GalleryStage(_game.sprites, _game.fonts);
        _entries[index].build(_stage);
    }
}
