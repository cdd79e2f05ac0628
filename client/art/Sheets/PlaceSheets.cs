/*
 * Shows whole places, the country's map and the game's locations through the gallery's camera.
 * Each GalleryEntry hands its values to the method below it, so one method serves many pages. All
 * three methods build their scenery, add it with AddPlace and aim the camera with Look. ShowPlace
 * also adds a posed cast, and ShowLocation adds props, roofs and, for two locations, a home as
 * objects of their own.
 */
using System.Numerics;
using Game.Art.Locations;
using Game.Art.Pictures;
using Vessel.Gallery;
using Vessel.Render;

namespace Game.Art.Sheets;

/// <summary>Places as a player sees them: first what the map shows of them.</summary>
internal static class PlaceSheets
{
    /// <summary>
    /// The second value must be a key of PlaceViews.All, which gives both the scene and the point
    /// and distance for the camera.
    /// </summary>
    [GalleryEntry("place-city", "loc_city"), GalleryEntry("place-home", "loc_home"),
        GalleryEntry("place-clan", "loc_clan"), GalleryEntry("place-cupboard", "loc_task01_stage1")]
    [GalleryEntry("place-stairs", "loc_task01_stage2"), GalleryEntry("place-orchard", "loc_task03_farm1")]
    [GalleryEntry("place-caravan", "loc_task04_caravan"), GalleryEntry("place-market", "loc_farm_2"),
        GalleryEntry("place-dye-works", "loc_farm_3")]
    [GalleryEntry("place-steam-heights", "loc_farm_4"), GalleryEntry("place-laundrette", "loc_arena")]
    [GalleryEntry("place-glasshouse", "loc_farm_8"), GalleryEntry("place-late-market", "loc_farm_2_pvp")]
    [GalleryEntry("place-farm", "loc_farm_1"), GalleryEntry("place-delicates", "loc_arena_tier_1"), GalleryEntry("place-mixed-load", "loc_arena_tier_2")]
    [GalleryEntry("place-boil-wash", "loc_arena_tier_3"), GalleryEntry("place-yard", "loc_event_d1_solo_killall"),
        GalleryEntry("place-choir", "loc_event_d1_solo_killboss")]
    [GalleryEntry("place-vat", "loc_event_d2_solo_killall"), GalleryEntry("place-rowers", "loc_event_d2_solo_killboss")]
    [GalleryEntry("place-press", "loc_event_d3_solo_killall"), GalleryEntry("place-knitters", "loc_event_d3_solo_killboss")]
    private static void ShowPlace(GalleryStage stage, string name)
    {
        var view = PlaceViews.All[name];
        var place = view.Build();
        stage.AddPlace(place);
        // PoseCast gives the actors in their poses; the renderer just adds them to the frame.
        stage.Add("Cast").Add<ActorRenderer>().actors.AddRange(place.PoseCast());
        stage.Look(view.middle + new Vector3(0, 0.6f, 0), GameView.Pitch, GameView.Yaw, view.distance);
    }

    /// <summary>As large as the map's screen shows it.</summary>
    [GalleryEntry("map-west", -800, -300), GalleryEntry("map-middle", 0, 0), GalleryEntry("map-east", 700, 100)]
    private static void ShowMap(GalleryStage stage, int x, int y)
    {
        stage.AddPlace(Country.Build());
        stage.Look(Country.FromMap(new Vector2(x, y)), Country.Pitch, 0, 60);
        // Dividing by UnitsPerMetre turns a size in map units into metres, as the scene needs it.
        stage.camera.flatSize = 461 / Country.UnitsPerMetre;
        (stage.camera.far, RenderWorld.lighting.shadowRange) = (140, 34);
    }

    /// <summary>
    /// The numbers are the point to look at on the location's ground. A location may have more than
    /// one entry: Loc_Farm_1 is seen at (50, 50) and, for its barn, at (67, 13).
    /// </summary>
    [GalleryEntry("location-city", "Loc_City", 45, 36), GalleryEntry("location-farm", "Loc_Farm_1", 50, 50)]
    [GalleryEntry("location-cupboard", "Loc_Task_1_Stage1", 22, 16), GalleryEntry("location-orchard", "Loc_Task_3", 25, 20)]
    [GalleryEntry("location-stairs", "Loc_Task_1_Stage2", 22, 16), GalleryEntry("location-caravan", "Loc_Task_4", 27, 23)]
    [GalleryEntry("location-market", "Loc_Farm_2", 32, 32), GalleryEntry("location-arena", "Loc_Arena", 23, 23)]
    [GalleryEntry("location-arena-1", "Loc_Arena_Tier_1", 30, 30), GalleryEntry("location-arena-2", "Loc_Arena_Tier_2", 36, 44)]
    [GalleryEntry("location-arena-3", "Loc_Arena_Tier_3", 30, 30), GalleryEntry("location-arena-corner", "Loc_Arena_Tier_1", 48, 48)]
    [GalleryEntry("location-home", "Loc_Home", 30, 24), GalleryEntry("location-clan", "Loc_Clan", 32, 22)]
    [GalleryEntry("location-barn", "Loc_Farm_1", 67, 13)]
    [GalleryEntry("location-dye-works", "Loc_Farm_3", 42, 51), GalleryEntry("location-dye-hall", "Loc_Farm_3", 53, 14)]
    [GalleryEntry("location-steam-heights", "Loc_Farm_4", 61, 53), GalleryEntry("location-boilers", "Loc_Farm_4", 35, 13)]
    [GalleryEntry("event-yard", "Loc_Event_D1_Mobs", 25, 25), GalleryEntry("event-choir", "Loc_Event_D1_Boss", 25, 27)]
    [GalleryEntry("event-vat", "Loc_Event_D2_Mobs", 25, 25), GalleryEntry("event-rowers", "Loc_Event_D2_Boss", 25, 25)]
    [GalleryEntry("event-press", "Loc_Event_D3_Mobs", 25, 25), GalleryEntry("event-knitters", "Loc_Event_D3_Boss", 25, 27)]
    [GalleryEntry("location-glasshouse", "Loc_Farm_8", 60, 60), GalleryEntry("location-palms", "Loc_Farm_8", 44, 44)]
    private static void ShowLocation(GalleryStage stage, string name, int x, int y)
    {
        var location = LocationModels.Build(LocationPlans.Get(name));
        stage.AddPlace(location.scenery);
        // Assemble without arguments gives each prop closed and, if it is a sheet, unpainted.
        foreach (var (ident, prop, place, yaw) in location.placed)
            stage.Add(ident, place, yaw).Add<MeshRenderer>().mesh = prop.Assemble();
        foreach (var roof in location.roofs)
            stage.Add("Roof", roof.place).Add<MeshRenderer>().mesh = roof.body;
        // Just these two get a home as well: Loc_Home the one for HomeModels.Tiers, Loc_Clan the
        // one for 2. Its body and its newest part are separate meshes, so the renderer needs both.
        if (name is "Loc_Home" or "Loc_Clan")
        {
            var home = HomeModels.Get(name == "Loc_Home" ? HomeModels.Tiers : 2);
            stage.Add("Home").Add<MeshRenderer>().meshes = [home.body, home.newest];
        }

        // The entry's y becomes the scene's z, since y points up here; 0.6 lifts the aim off the
        // ground.
        stage.Look(new Vector3(x, 0.6f, y), GameView.Pitch, GameView.Yaw, GameView.Distance);
    }
}
