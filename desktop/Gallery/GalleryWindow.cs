using System.Diagnostics;
using System.Numerics;
using Game.Art;
using Game.Art.Effects;
using Ostrel;
using Vessel.Gallery;
using Vessel.Input;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Text;
using Vessel.Ui;

namespace Tarvex.Desktop.Gallery;

/// <summary>Shows single parts of the game on made-up state: a list at the left, the chosen entry behind it.</summary>
internal sealed class GalleryWindow : IDisposable
{
    private const float RowHeight = 34;
    private const float RowWidth = 260;
    private const float Margin = 16;

    private readonly GameWindow _game;
    private readonly IReadOnlyList<GalleryEntry> _entries = GalleryBook.Find(typeof(Palette).Assembly);
    private readonly Label[] _names;
    private GalleryStage? _stage;
    private int _shown = -1;

    public GalleryWindow(IQzLogger logger)
    {
        var sprites = new SpriteSheet();
        EffectSprites.Paint(sprites);
        var card = Shapes.RoundedBox(new Vector2(48), new Vector2(88), 16);
        sprites.Add("card", new ShapePainter(96, 96).Fill(card, Rgba.Hex(0x4A5468), Rgba.Hex(0x343C4C)).Line(card, 2, Rgba.Hex(0xFFFFFF, 0.14f)), 30);
        _game = new GameWindow("Gallery", sprites, isSmooth: true, logger);
        _names = _entries.Select(entry => new Label(_game.fonts, sprites, new TextStyle(22, Rgba.White))).ToArray();
        foreach (var (entry, name) in _entries.Zip(_names))
            name.Set(entry.name);
    }

    public void Run()
    {
        _game.window.SetFrameCap(60);
        Show(0);
        _game.draw = quads =>
        {
            _stage?.Draw(quads);
            DrawList(quads);
        };
        while (!_game.window.shouldClose)
        {
            _game.Step();
            ReadInput();
        }
    }

    /// <summary>Writes a picture of each entry, or of those named.</summary>
    public void TakeShots(string folder, IReadOnlyCollection<string> only)
    {
        const float step = 1 / 30f;

        Directory.CreateDirectory(folder);
        _game.draw = quads => _stage?.Draw(quads);
        foreach (var (i, entry) in _entries.Index())
        {
            if (only.Count > 0 && !only.Contains(entry.name))
                continue;

            Show(i);
            for (var left = _stage!.shotSeconds; left > 0; left -= step)
                _game.Step(step);
            _game.Step(step, Path.Combine(folder, entry.name + ".png"));
        }
    }

    /// <summary>Says what each entry costs, with the full look and with low graphics.</summary>
    public void Measure(IReadOnlyCollection<string> only)
    {
        const int frames = 120;

        _game.Step();
        Console.WriteLine($"first frame {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms after the start");
        _game.draw = quads => _stage?.Draw(quads);
        foreach (var (i, entry) in _entries.Index())
        {
            if (only.Count > 0 && !only.Contains(entry.name))
                continue;

            Show(i);
            _game.Measure(frames);
            var full = _game.Measure(frames);
            RenderWorld.globals.Switch(ShaderGlobals.Low, true);
            var low = _game.Measure(frames);
            RenderWorld.globals.Switch(ShaderGlobals.Low, false);
            Console.WriteLine($"{entry.name}: {full.whole:0.0} ms, low graphics {low.whole:0.0} ms, without drawing {full.own:0.00} ms");
        }
    }

    public void Dispose() => _game.Dispose();

    private void Show(int index)
    {
        if (index < 0 || index >= _entries.Count || index == _shown)
            return;

        _stage?.root.DestroyNow();
        _shown = index;
        _stage = new GalleryStage(_game.sprites, _game.fonts);
        _entries[index].build(_stage);
    }

    private void ReadInput()
    {
        var input = _game.window.input;
        foreach (var click in input.pointerEvents)
        {
            var place = _game.quads.ToUnits(click.position);
            if (click.isDown && place.X < Margin + RowWidth)
                Show((int)((place.Y - Margin) / RowHeight));
        }

        if (input.pressed.Contains(Key.Escape))
            RenderWorld.globals.Switch(ShaderGlobals.Low, !RenderWorld.globals.IsOn(ShaderGlobals.Low));
    }

    private void DrawList(QuadList quads)
    {
        foreach (var (i, name) in _names.Index())
        {
            var place = new Rect(Margin, Margin + i * RowHeight, RowWidth, RowHeight - 2);
            quads.Image(_game.sprites["card"], place.Inset(-4), i == _shown ? Rgba.Hex(0xD9FD38) : Rgba.Hex(0xFFFFFF, 0.8f));
            name.Draw(quads, new Vector2(place.x + 12, place.y + 3), hasShadow: true);
        }
    }
}
