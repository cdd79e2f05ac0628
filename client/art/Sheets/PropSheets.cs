/*
 * Fills the gallery's sheets of models and markers. ShowProps spreads the models of PropModels in
 * name order over numbered pages of eight by four, and ShowMarks lays flat sprites on a tinted
 * floor beside a figure and a chest. Both create a SheetStage first, because it sets the camera
 * and the floor, and its At turns picture coordinates into the places where things are put.
 */
using System.Numerics;
using Game.Art.Effects;
using Game.Art.Motion;
using Game.Art.Props;
using Game.Art.Vavs;
using Vessel.Gallery;
using Vessel.Maths;
using Vessel.Render;

namespace Game.Art.Sheets;

/// <summary>What stands and lies in the world. Whatever opens is shown twice.</summary>
internal static class PropSheets
{
    private const int Columns = 8;
    private const int Rows = 4;

    /// <summary>
    /// Four pages of 32 pictures make room for 128, and a model with leaves or a painting takes two
    /// of them. More pictures than that need another entry here, with the next page number.
    /// </summary>
    [GalleryEntry("props-1", 0), GalleryEntry("props-2", 1), GalleryEntry("props-3", 2), GalleryEntry("props-4", 3)]
    private static void ShowProps(GalleryStage gallery, int page)
    {
        var stage = new SheetStage(gallery, 12.4f);
        var shown =
            from name in PropModels.Names.Order()
            let prop = PropModels.Get(name)
            from openness in prop.leaves.Count > 0 || prop.painting is not null ? (float[])[0, 1] : [0]
            select (name, mesh: prop.Assemble(openness, isPainted: openness > 0));
        foreach (var (i, (name, mesh)) in shown.Skip(page * Columns * Rows).Take(Columns * Rows).Index())
        {
            // With i = 9 both column and row are 1, which gives x = -0.62 and y = 0.08.
            var place = stage.At(-0.87f + i % Columns * 0.25f, 0.55f - i / Columns * 0.47f);
            var renderer = gallery.Add(name, place, yaw: 20).Add<MeshRenderer>();
            (renderer.mesh, renderer.parts) = (mesh, DrawParts.Shadow);
            gallery.Note(name.Replace("Building_home_", ""), place);
        }
    }

    [GalleryEntry("marks")]
    private static void ShowMarks(GalleryStage gallery)
    {
        var stage = new SheetStage(gallery, 9, floor: 0x8FA35A);
        gallery.shotSeconds = 2;
        ReadOnlySpan<(string name, float x, float y, float size, uint color)> marks =
        [
            (Marks.Target, -0.75f, 0.4f, 1.5f, 0xFF5A4A), (Marks.Frame, -0.45f, 0.4f, 1.1f, 0xFFE08A),
            (Marks.Landing, -0.1f, 0.4f, 2, 0xA8F070),
            (Marks.NoLanding, 0.3f, 0.4f, 2, 0xFF5A4A), (Marks.Zone, 0.7f, 0.3f, 4, 0xFF6A3A), (Marks.Reach, -0.35f, -0.45f, 6, 0xA8F070),
        ];
        foreach (var (name, x, y, size, color) in marks)
        {
            // Raised three centimetres, or the flat sprite would lie in the same plane as the
            // floor.
            var place = stage.At(x, y) + new Vector3(0, 0.03f, 0);
            var mark = gallery.Add(name, place);
            mark.transform.localRotation = Projection.Euler(90, 0);
            var renderer = mark.Add<SpriteRenderer>();
            (renderer.sprite, renderer.size, renderer.color) = (name, new Vector2(size), Rgba.Hex(color));
            gallery.Note(name, place);
        }

        var actor = new Actor(VavModel.Build(VavLook.Of(Sex.Male, 0, 0, 3, 1), VavDress.Suit(1)));
        stage.Add(actor, -0.75f, 0.4f);
        actor.Show(Clips.Idle, 0);
        // Arrow and ray are placed from this point too, so moving it moves the whole group.
        var chest = stage.At(0.6f, -0.6f);
        gallery.Add("Chest", chest, yaw: 20).Add<MeshRenderer>().mesh = PropModels.Get("Chest_D1").Assemble();
        gallery.Add("Arrow", chest + new Vector3(0, 1.6f, 0)).Add<MeshRenderer>().mesh = PropModels.Get("TutorMark").body;
        gallery.Add("Ray", chest).AddEffect("FX_Ray").Play();
    }
}
