/*
 * Lays out sprites with their names in rows, drawn flat on the gallery. Each entry picks names and
 * a scale for Show, which gets its sprites through Take. The icon pages use Take as well; it adds
 * a sprite to the sheet only when it is missing there.
 */
using System.Numerics;
using Game.Art.Pictures;
using Game.Art.Sprites;
using TarvexLib.Kit;
using Vessel.Gallery;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Ui;

namespace Game.Art.Sheets;

/// <summary>Sprites in the size that they have.</summary>
internal static class PictureSheets
{
    [GalleryEntry("sprites")]
    private static void ShowSprites(GalleryStage gallery) => Show(gallery, SpriteBook.Names.Except(PlaceViews.All.Keys), 0.8f);

    [GalleryEntry("pictures")]
    private static void ShowPictures(GalleryStage gallery) => Show(gallery, PlaceViews.All.Keys, 0.94f);

    [GalleryEntry("signs")]
    private static void ShowSigns(GalleryStage gallery)
    {
        // Close stands for all signs here: if it is found, none are painted again.
        if (!gallery.sprites.TryFind(nameof(Sign.Close), out _))
            SignShapes.Paint(gallery.sprites);
        Show(gallery, Enum.GetNames<Sign>(), 1);
    }

    private static void Show(GalleryStage gallery, IEnumerable<string> names, float scale)
    {
        _ = new SheetStage(gallery, 6, floor: 0x5A6270);
        // Sorting by height puts sprites of like size into one row, which wastes less space.
        var shown = names.Select(name => (sprite: Take(gallery.sprites, name), label: gallery.Write(name, 14)))
            .OrderBy(row => row.sprite.size.Y).ToList();
        gallery.draw = quads =>
        {
            var (place, height) = (new Vector2(12), 0f);
            foreach (var (sprite, label) in shown)
            {
                var size = sprite.size * scale;
                var width = MathF.Max(size.X, 88) + 10;
                // The row is full. The next one starts below its tallest sprite, with 24 left for
                // the labels.
                if (place.X + width > quads.size.X)
                    (place, height) = (new Vector2(12, place.Y + height + 24), 0);
                quads.Image(sprite, new Rect(place.X, place.Y, size.X, size.Y));
                label.Draw(quads, new Vector2(place.X + size.X / 2, place.Y + size.Y), new Vector2(0.5f, 0), hasShadow: true);
                (place.X, height) = (place.X + width, MathF.Max(height, size.Y));
            }
        };
    }

    /// <summary>
    /// The name must be in the sheet already or be known to SpriteBook.
    /// </summary>
    public static Sprite Take(SpriteSheet sprites, string name)
    {
        if (!sprites.TryFind(name, out _))
            SpriteBook.Find(name)!.AddTo(sprites, name, RenderWorld.pictures);
        return sprites[name];
    }
}
