using System.Numerics;
using Game.Art.Places;
using Vessel.Gallery;

namespace Game.Art.Sheets;

/// <summary>Places as a player sees them, around their middle.</summary>
internal static class PlaceSheets
{
    private static readonly Dictionary<string, Func<Place>> Places = new()
    {
        ["dye-works"] = DyeWorks.Build, ["steam-heights"] = SteamHeights.Build, ["pegtown"] = Pegtown.Build, ["home"] = Home.Build,
        ["airing-cupboard"] = AiringCupboard.Build,
    };

    [GalleryEntry("dye-works", "dye-works"), GalleryEntry("steam-heights", "steam-heights"), GalleryEntry("pegtown", "pegtown")]
    [GalleryEntry("home", "home"), GalleryEntry("airing-cupboard", "airing-cupboard")]
    private static void Show(GalleryStage stage, string name)
    {
        stage.root.AddPlace(Places[name]());
        stage.Look(new Vector3(0, 0.6f, 0), GameView.Pitch, GameView.Yaw, GameView.Distance);
    }
}
