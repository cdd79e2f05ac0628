using System.Numerics;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Vessel.Gallery;

/// <summary>An empty scene with a camera, for one entry of the gallery.</summary>
public sealed class GalleryStage
{
    /// <summary>A plain card to lay things on.</summary>
    public const string Card = "card";

    private readonly List<(Label label, Vector3 place)> _notes = [];

    public GalleryStage(SpriteSheet sprites, FontSet fonts)
    {
        (this.sprites, this.fonts) = (sprites, fonts);
        if (!sprites.TryFind(Card, out _))
            sprites.Add(Card, PaintCard(), border: 30);
        // Forget the weather of the last entry.
        RenderWorld.globals.Clear();
        RenderWorld.lighting = new Lighting();
        camera = Add("Camera").Add<Camera>();
    }

    public SpriteSheet sprites { get; }
    public FontSet fonts { get; }

    /// <summary>Everything that the entry makes stands below it, and goes with it.</summary>
    public SceneObject root { get; } = new("Gallery");
    public Camera camera { get; }

    /// <summary>How far the scene has come when its picture is taken.</summary>
    public float shotSeconds { get; set; } = 1;

    /// <summary>Draws straight onto the screen, below all canvases.</summary>
    public Action<QuadList>? draw { get; set; }

    public SceneObject Add(string name, Vector3 place = default, float yaw = 0)
    {
        var added = new SceneObject(name);
        added.transform.SetParent(root.transform, keepsWorldPlace: false);
        (added.transform.localPosition, added.transform.localRotation) = (place, Projection.Euler(0, yaw));
        return added;
    }

    public void Look(Vector3 target, float pitch, float yaw, float distance)
    {
        camera.transform.localRotation = Projection.Euler(pitch, yaw);
        camera.transform.localPosition = target - Vector3.Transform(Vector3.UnitZ, camera.transform.localRotation) * distance;
    }

    /// <summary>Writes below a place of the world.</summary>
    public void Note(string text, Vector3 place) => _notes.Add((Write(text, 18), place));

    public Label Write(string text, float size)
    {
        var label = new Label(fonts, sprites, new TextStyle(size, Rgba.Hex(0xF4F0E6)));
        label.Set(text);
        return label;
    }

    public void Draw(QuadList quads)
    {
        const float gap = 26;

        draw?.Invoke(quads);
        foreach (var (label, place) in _notes)
        {
            if (camera.viewpoint.TryWorldToScreen(place, quads.size, out var point))
                label.Draw(quads, point + new Vector2(0, gap), new Vector2(0.5f, 0), hasShadow: true);
        }
    }

    private static ShapePainter PaintCard()
    {
        var shape = Shapes.RoundedBox(new Vector2(48), new Vector2(88), 16);
        return new ShapePainter(96, 96).Fill(shape, Rgba.Hex(0x4A5468), Rgba.Hex(0x343C4C)).Line(shape, 2, Rgba.Hex(0xFFFFFF, 0.14f));
    }
}
