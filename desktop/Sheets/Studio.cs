/*
 * Sets up what a picture needs, namely sprites, fonts, a quad list and a renderer, and writes
 * finished frames as PNG files. The constructor reserves a place in the sprite sheet for each item
 * and queues its picture, and the first Shoot hands that queue to the renderer. ShootPlace builds
 * a frame from a place and passes it to Shoot, while Write adds text to the quad list that Shoot
 * draws.
 */
using Game.Art;
using System.Numerics;
using Game.Art.Effects;
using Game.Art.Items;
using Game.Art.Places;
using Tarvex.Desktop;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Text;
using Vessel.Ui;

namespace Tarvex.Desktop.Sheets;

/// <summary>Takes pictures: of items into the sprite sheet, of everything else into files.</summary>
internal sealed class Studio
{
    private const int IconSize = 128;

    private readonly DesktopWindow _window;
    private readonly string _folder;
    private readonly GlRenderer _renderer;
    private readonly FontSet _fonts = new(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"));
    /// <summary>
    /// The colour is the same for all labels, so text and size are enough to tell them apart.
    /// </summary>
    private readonly Dictionary<(string, float), Label> _labels = [];
    private readonly List<Picture> _icons = [];

    public Studio(DesktopWindow window, string folder)
    {
        (_window, _folder) = (window, folder);
        var box = Shapes.RoundedBox(new Vector2(48), new Vector2(88), 16);
        sprites.Add("card", new ShapePainter(96, 96).Fill(box, Rgba.Hex(0x4A5468), Rgba.Hex(0x343C4C)).Line(box, 2, Rgba.Hex(0xFFFFFF, 0.14f)), 30);
        EffectSprites.Paint(sprites);
        ui = new QuadList(sprites, _fonts);
        _renderer = new GlRenderer(sprites, _fonts);
        foreach (var ident in ItemModels.Idents)
        {
            // Only the room is taken here; the item is drawn into it along with the first frame.
            var (x, y) = sprites.Reserve(ident, IconSize, IconSize);
            _icons.Add(PictureStudio.OfItem(ItemModels.BuildForIcon(ident), new Rect(x, y, IconSize, IconSize)));
        }
    }

    public SpriteSheet sprites { get; } = new();
    public QuadList ui { get; }

    /// <summary>Draws one frame and writes it; says what it costs.</summary>
    public void Shoot(string name, Frame frame, Action? drawUi = null)
    {
        // The quad list begins anew before drawUi fills it, and the renderer comes after both. The
        // screenshot is taken before the window ends its frame.
        _window.Begin();
        ui.Begin(_window.width, _window.height);
        drawUi?.Invoke();
        frame.pictures.AddRange(_icons);
        // The icons stay in the sheet, so later frames need not draw them again.
        _icons.Clear();
        _renderer.Draw(frame, _window.width, _window.height);
        _window.SaveScreenshot(Path.Combine(_folder, name + ".png"));
        _window.End();
        Console.WriteLine($"{name}: {FrameCost.Triangles(frame, (float)_window.width / _window.height):N0} triangles in all passes");
    }

    /// <summary>As a player sees it, around the middle of the place.</summary>
    public void ShootPlace(string name, Place place, Action<Place>? prepare = null)
    {
        // Comes before light, scenery and cast are collected, so that its changes show in the
        // picture.
        prepare?.Invoke(place);
        var frame = new Frame(ui) { focus = new Vector3(0, 0.6f, 0) };
        place.light(frame.lighting);
        GameView.Follow(frame.camera, frame.focus);
        place.AddScenery(frame.items);
        place.AddCast(frame.items);
        // The steam goes through drawUi because its quads belong in the list that Shoot has just
        // begun. The fixed time gives the steam the same moment in each picture.
        Shoot(name, frame, () => place.DrawSteam(new SoftSpots(ui, frame.camera, sprites), seconds: 2));
    }

    /// <summary>
    /// Belongs inside the drawUi of Shoot, between the start of the quad list and its drawing.
    /// </summary>
    public void Write(string text, Vector2 place, float size = 20, Vector2? anchor = null)
    {
        if (!_labels.TryGetValue((text, size), out var label))
        {
            _labels.Add((text, size), label = new Label(_fonts, sprites, new TextStyle(size, Rgba.Hex(0xF4F0E6))));
            label.Set(text);
        }

        label.Draw(ui, place, anchor ?? new Vector2(0.5f, 0), hasShadow: true);
    }
}
