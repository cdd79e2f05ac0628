/*
 * Builds gallery pictures of whole locations at a fixed hour. ShowHour takes a location's name, a
 * point on its ground and an hour, and adds scenery, placed things, two posed figures and a
 * weather. Figures, lamp map and camera all go by that one point, so moving it moves the picture
 * as a whole.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Locations;
using Game.Art.Motion;
using Game.Art.Sheets;
using Game.Art.Vavs;
using Vessel.Gallery;

namespace Game;

/// <summary>Places at an hour of the day, lit as they are in the game.</summary>
internal static class WeatherSheet
{
    /// <summary>
    /// The values after a picture's name fill name, x, y and hour in this order: "hour-6" shows
    /// Loc_Farm_2 around x 33 and z 31 at 6 o'clock.
    /// </summary>
    [GalleryEntry("hour-6", "Loc_Farm_2", 33, 31, 6), GalleryEntry("hour-12", "Loc_Farm_2", 33, 31, 12)]
    [GalleryEntry("hour-18", "Loc_Farm_2", 33, 31, 18), GalleryEntry("hour-20", "Loc_Farm_2", 33, 31, 20)]
    [GalleryEntry("hour-23", "Loc_Farm_2", 33, 31, 23), GalleryEntry("night-city", "Loc_City", 45, 40, 23)]
    [GalleryEntry("night-farm", "Loc_Farm_1", 50, 50, 23), GalleryEntry("night-caravan", "Loc_Task_4", 27, 23, 23)]
    [GalleryEntry("light-cupboard", "Loc_Task_1_Stage1", 9, 8, 12), GalleryEntry("light-tank", "Loc_Task_1_Stage1", 30, 19, 12)]
    [GalleryEntry("night-home", "Loc_Home", 30, 22, 21), GalleryEntry("mist", "Loc_Farm_1", 95, 62, 10)]
    [GalleryEntry("noon-works", "Loc_Farm_3", 64, 45, 12), GalleryEntry("noon-steam", "Loc_Farm_4", 34, 12, 12)]
    [GalleryEntry("noon-glass", "Loc_Farm_8", 60, 62, 12), GalleryEntry("night-steam", "Loc_Farm_4", 45, 47, 23)]
    private static void ShowHour(GalleryStage stage, string name, int x, int y, int hour)
    {
        var location = LocationModels.Build(LocationPlans.Get(name));
        stage.root.AddScenery(location.scenery);
        if (location.style.floor == Floor.Meadow)
            stage.root.AddMist(location.size);
        foreach (var (ident, prop, place, yaw) in location.placed)
            stage.Add(ident, place, yaw).children.Add(ThingTemplates.Show(prop.body));

        if (name == "Loc_Home")
            stage.Add("Home").children.Add(ThingTemplates.BuildHome(HomeModels.Get(4)));

        // The entry's y becomes z, as the ground lies flat in x and z. The point is an object and
        // not just a vector because the lightmap painter needs a transform to follow.
        var middle = stage.Add("Middle", new Vector3(x, 0, y));
        var vav = new Actor(VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), VavDress.Suit(1), "pistol_1"));
        var felted = new Actor(FeltedModel.Build(FeltedKind.Middle, Palette.D1.accent, "golf_1"));
        (vav.place, vav.yaw) = (middle.transform.position, GameView.Towards);
        (felted.place, felted.yaw) = (middle.transform.position + GameView.Seen(2.5f, 0.5f), GameView.Towards + 60);
        vav.Show(Clips.Idle, 0);
        felted.Show(Clips.Walk, 0.2f);
        stage.Add("Cast").Add<ActorRenderer>().actors.AddRange([vav, felted]);

        // Create gives its object no parent, so it is put under the stage's root here. SetHour has
        // to follow, or the painters would not have applied this weather.
        var weather = WeatherControl.Create(LocationTemplates.WeatherOf(location), middle.transform);
        stage.root.children.Add(weather.sceneObject);
        weather.SetHour(hour);
        // Until steam has risen.
        stage.shotSeconds = 2;
        stage.Look(middle.transform.position + new Vector3(0, 0.6f, 0), GameView.Pitch, GameView.Yaw, GameView.Distance);
    }
}
