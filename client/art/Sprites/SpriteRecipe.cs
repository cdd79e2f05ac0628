using System.Numerics;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Ui;

namespace Game.Art.Sprites;

/// <summary>How a sprite is made: painted from shapes, or as a picture of something in the world.</summary>
public sealed record SpriteRecipe(int width, int height)
{
    private const int IconSize = 128;

    /// <summary>Corners of this size keep their shape when the sprite is stretched.</summary>
    public float border { get; init; }
    public Func<ShapePainter, ShapePainter>? paint { get; init; }
    public Func<Rect, Picture>? take { get; init; }

    public static SpriteRecipe Paint(int size, Func<ShapePainter, ShapePainter> paint) => new(size, size) { paint = paint };

    public static SpriteRecipe Model(Func<MeshData> build) => new(IconSize,
        IconSize) { take = area => PictureStudio.OfItem(build(), area) };

    public static SpriteRecipe Head(Func<MeshData> build) => new(IconSize, IconSize) { take = area => PictureStudio.OfHead(build(), area) };

    /// <summary>A scene as the game's camera shows it.</summary>
    public static SpriteRecipe Scene(int width, int height, Vector3 middle, float distance, Action<Picture> fill) => new(width, height)
    {
        take = area =>
        {
            var viewer = new Viewpoint();
            viewer.Orbit(middle + new Vector3(0, 0.6f, 0), GameView.Pitch, GameView.Yaw, distance);
            var picture = new Picture(area)
            {
                eye = viewer.position, viewProjection = viewer.ViewProjection((float)width / height), outlineWidth = 0.02f,
                background = new Vector4(0.17f, 0.17f, 0.22f, 1),
            };
            fill(picture);
            return picture;
        },
    };

    /// <param name="pictures">Receives what the renderer has yet to draw into the sheet.</param>
    public void AddTo(SpriteSheet sprites, string name, List<Picture> pictures)
    {
        if (paint is not null)
        {
            sprites.Add(name, paint(new ShapePainter(width, height)), border);
            return;
        }

        var (x, y) = sprites.Reserve(name, width, height);
        pictures.Add(take!(new Rect(x, y, width, height)));
    }
}
