/*
 * Lines up figures and item icons in the gallery to be looked over. Each method with a
 * GalleryEntry fills one page, or several when it takes a page number. The figure pages make a
 * SheetStage, add an Actor for each model and pose it with Show, often with a note beside it. The
 * icon pages need the stage only for its setup and draw flat pictures in the gallery.draw
 * callback, from a list prepared beforehand.
 */
using System.Numerics;
using Game.Art.Items;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Gallery;
using Vessel.Maths;

namespace Game.Art.Sheets;

/// <summary>Everything that is not a place, in rows: look here first after a change.</summary>
internal static class ArtSheets
{
    private const int IconSize = 128;

    /// <summary>
    /// Three rows of six: plain, then armed, then with bags. Gear numbers 1 to 6 pick a weapon and
    /// 7 to 12 a bag, of which 10 to 12 come with a weapon too; 0 gives neither.
    /// </summary>
    [GalleryEntry("vavs")]
    private static void ShowVavs(GalleryStage gallery)
    {
        var stage = new SheetStage(gallery, 6.3f);
        for (var i = 0; i < 6; i++)
            Show(VavLook.Of(i < 3 ? Sex.Male : Sex.Female, i % 3, (i + 3) % 5, i % 5, (i + 1) % 4), default, 0, i, 0.38f, 0);
        for (var i = 0; i < 6; i++)
            Show(VavLook.Of(i < 3 ? Sex.Male : Sex.Female, i % 3, (i * 2 + 1) % 5, (i + 3) % 5, i % 4), VavDress.Suit(i % 3 + 1),
                i + 1, i, -0.24f,
                i < 3 ? 18 : -18);
        for (var i = 0; i < 6; i++)
            Show(VavLook.Of(i % 2 == 0 ? Sex.Male : Sex.Female, i % 3, i % 5, (i + 2) % 5, i % 4), VavDress.Suit(i % 3 + 1, hasHat: i > 2),
                i + 7, i,
                -0.86f, i < 3 ? 150 : 40);

        void Show(VavLook look, VavDress dress, int gear, int column, float y, float turn)
        {
            string? weapon = gear switch { 1 => "pistol_1", 2 => "bat_0", 3 => "rifle_3", 4 => "golf_1", 5 => "crossbow_2",
                6 => "axe_3", 10 =>
                "shotgun_2", 11 => "sword_3", 12 => "toy_hammer_1", _ => null };
            string? bag = gear switch { 7 => "bag_1", 8 => "bag_2", 9 => "bag_3", 10 => "bag_2_turtle", 11 => "bag_3_wings",
                12 => "bag_1_box", _ =>
                null };
            var model = VavModel.Build(look, dress, weapon, bag);
            var actor = new Actor(model);
            stage.Add(actor, -0.83f + column * 0.332f, y, turn);
            // Different times in the clip keep the six of a row from standing in the same pose.
            actor.Show(Clips.Idle, column * 0.6f);
            // Three indices make a triangle, so the note gives the triangles of surface and hull.
            gallery.Note($"{look.sex} {look.face}, {model.surface.indices.Length / 3} + {model.hull.indices.Length / 3}", actor.place);
        }
    }

    [GalleryEntry("felted")]
    private static void ShowFelted(GalleryStage gallery)
    {
        var stage = new SheetStage(gallery, 6.6f);
        var accents = (ReadOnlySpan<uint>)[Palette.D1.accent, Palette.D2.accent, Palette.D3.accent];
        string?[] weapons = [null, "pistol_0", "golf_1", "bat_0", "knife_2", "rifle_2", "shotgun_3", "axe_3", null];
        for (var i = 0; i < 9; i++)
        {
            var kind = (FeltedKind)(i % 3);
            var model = FeltedModel.Build(kind, accents[i / 3], weapons[i]);
            var actor = new Actor(model);
            // Within a trio the step is 0.19 and from trio to trio 0.63; the third of each gets
            // 0.03 more. For i = 5 that is -0.87 + 0.38 + 0.63 + 0.03 = 0.17.
            stage.Add(actor, -0.87f + i % 3 * 0.19f + i / 3 * 0.63f + (i % 3 == 2 ? 0.03f : 0), 0.12f, i % 3 * 14 - 14);
            actor.Show(Clips.Idle, i * 0.5f);
            gallery.Note($"D{i / 3 + 1} {kind}, {model.surface.indices.Length / 3}", actor.place);
        }

        for (var i = 0; i < 9; i++)
        {
            var actor = new Actor(FeltedModel.Build((FeltedKind)(i % 3), accents[i / 3], weapons[i]));
            stage.Add(actor, -0.87f + i % 3 * 0.19f + i / 3 * 0.63f + (i % 3 == 2 ? 0.03f : 0), -0.8f, i % 3 * 70 - 110);
            actor.Show(i % 3 == 1 ? Clips.Run : Clips.Walk, i * 0.13f);
        }
    }

    [GalleryEntry("people")]
    private static void ShowPeople(GalleryStage gallery)
    {
        var stage = new SheetStage(gallery, 5.4f);
        foreach (var (i, name) in Characters.Names.Where(name => name.StartsWith("NPC")).Index())
        {
            // Each person stands here twice: idle, then walking and turned by another 150 degrees.
            for (var turn = 0; turn < 2; turn++)
            {
                var actor = new Actor(Characters.Build(name));
                stage.Add(actor, -0.72f + i * 0.48f + turn * 0.24f, -0.2f, turn * 150 - 12);
                actor.Show(turn == 0 ? Clips.Idle : Clips.Walk, i * 0.6f + 0.1f);
                gallery.Note(name, actor.place);
            }
        }
    }

    [GalleryEntry("icons-1", 0), GalleryEntry("icons-2", 1), GalleryEntry("icons-3", 2)]
    private static void ShowIcons(GalleryStage gallery, int page)
    {
        const int columns = 15;
        const float cell = 124;
        _ = new SheetStage(gallery, 6, floor: 0x5A6270);
        // ToList takes each sprite and writes each name once, here, rather than again in each pass
        // over the icons. A page holds 15 * 5 = 75 items; a page past the last item is empty.
        var icons = ItemModels.Idents.Skip(page * columns * 5).Take(columns * 5)
            .Select(ident => (sprite: PictureSheets.Take(gallery.sprites, $"item_{ident}"),
                name: gallery.Write(ident.Replace("_grenade", "").Replace("grenade_", ""), 17))).ToList();
        gallery.draw = quads =>
        {
            foreach (var (i, (sprite, name)) in icons.Index())
            {
                // Icon 16 lands at x = 34 + 124 = 158 and y = 24 + 176 = 200. Five rows end at
                // 904, just above the small icons, which start at 916.
                var place = new Rect(34 + i % columns * cell, 24 + i / columns * 176, 112, 112);
                quads.Image(gallery.sprites["card"], place.Inset(-4));
                quads.Image(sprite, place);
                name.Draw(quads, new Vector2(place.center.X, place.bottom + 3), new Vector2(0.5f, 0), hasShadow: true);
            }

            // As small as the game ever shows them.
            foreach (var (i, (sprite, _)) in icons.Index())
                quads.Image(sprite, new Rect(34 + i % 38 * 49, 916 + i / 38 * 66, 60, 60));
        };
    }
}
