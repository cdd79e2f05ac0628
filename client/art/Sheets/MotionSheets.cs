/*
 * Draws animation clips as film strips, up to eighteen to a page. Each entry passes a list of
 * clips and a page number to Show, which poses five actors along each clip, arms them by WeaponFor
 * and notes the clip's name, length and cues.
 */
using Game.Art.Motion;
using Game.Art.Places;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Gallery;

namespace Game.Art.Sheets;

/// <summary>Film strips: each clip in equal steps from its begin to its end.</summary>
internal static class MotionSheets
{
    private const int Frames = 5;
    private const int Rows = 6;
    private const int Columns = 3;

    [GalleryEntry("motion-blows-1", 0), GalleryEntry("motion-blows-2", 1)]
    private static void ShowBlows(GalleryStage gallery, int page) => Show(gallery, Blows.All, page);

    [GalleryEntry("motion-deeds-1", 0), GalleryEntry("motion-deeds-2", 1)]
    private static void ShowDeeds(GalleryStage gallery, int page) => Show(gallery, Clips.All.Except(Blows.All), page);

    [GalleryEntry("motion-idles-1", 0), GalleryEntry("motion-idles-2", 1)]
    private static void ShowIdles(GalleryStage gallery, int page) => Show(gallery, CitizenClips.Idles.Values, page);

    [GalleryEntry("motion-actions-1", 0), GalleryEntry("motion-actions-2", 1)]
    private static void ShowActions(GalleryStage gallery, int page) => Show(gallery, CitizenClips.Actions.Values, page);

    /// <summary>
    /// Two pages take 36 clips; a longer list needs another entry.
    /// </summary>
    private static void Show(GalleryStage gallery, IEnumerable<Clip> clips, int page)
    {
        const int perPage = Rows * Columns;
        var stage = new SheetStage(gallery, 15);
        var look = VavLook.Of(Sex.Female, 0, 3, 0, 3);
        var hamper = Laundry.BuildHamper();
        foreach (var (i, clip) in clips.Skip(page * perPage).Take(perPage).Index())
        {
            // Fills a column downwards before it begins the next: i = 7 is column 1, row 1, at x =
            // -0.28 and y = 0.4.
            var (x, y) = (-0.93f + i / Rows * 0.65f, 0.72f - i % Rows * 0.32f);
            for (var frame = 0; frame < Frames; frame++)
            {
                var actor = new Actor(VavModel.Build(look, new VavDress(1, 1, 1, 0), WeaponFor(clip)));
                stage.Add(actor, x + frame * 0.125f, y, -35);
                if (clip == Clips.Sneak)
                    actor.cover = hamper;
                // A looped clip ends where it begins, so its steps stop short of the end: for 2 s
                // they are 0, 0.4 and so on up to 1.6. Other clips include their end: 0, 0.5 and
                // so on up to 2.
                actor.Show(clip, (clip.isLooped ? (float)frame / Frames : frame / (Frames - 1f)) * clip.seconds);
            }

            var cues = string.Join(", ", clip.cues.Select(cue => $"{cue.what} {cue.time:0.00}"));
            gallery.Note($"{clip.name}, {clip.seconds:0.0} s   {cues}", stage.At(x + 0.25f, y + 0.03f));
        }
    }

    /// <summary>
    /// Takes the first style whose name occurs in the clip's name; without a match FirstOrDefault
    /// gives the enum's zero value. A style that has no arm here ends in the last one, which arms
    /// Reload and Run and leaves other clips with empty hands.
    /// </summary>
    private static string? WeaponFor(Clip clip) => Enum.GetValues<WeaponStyle>()
        .FirstOrDefault(style => clip.name.Contains(style.ToString())) switch
    {
        WeaponStyle.Bat => "bat_0",
        WeaponStyle.GolfClub => "golf_1",
        WeaponStyle.Knife => "knife_2",
        WeaponStyle.Sword => "sword_3",
        WeaponStyle.Pistol => "pistol_1",
        WeaponStyle.Rifle => "rifle_1",
        WeaponStyle.Shotgun => "shotgun_1",
        WeaponStyle.Crossbow => "crossbow_2",
        _ => clip == Clips.Reload ? "pistol_1" : clip == Clips.Run ? "rifle_1" : null,
    };
}
