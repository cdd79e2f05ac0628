using Game.Art;
using Game.Art.Locations;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Builds places: the scenery, and what waits there for the entities of the field.</summary>
internal static class LocationTemplates
{
    private const string Pegtown = "Loc_City";

    public static SceneObject Build(Location location)
    {
        var place = new SceneObject();
        place.AddScenery(location.scenery);
        var view = place.Add(new LocationView { weatherConfig = location.style.isIndoors ? Weathers.Still(LightOf(location)) : Weathers.Day });
        if (location.prefab == Pegtown)
        {
            view.AddCitizens(Pegtowners.All, Pegtowners.Talks);
            foreach (var (at, sound) in Pegtowners.Sounds)
                place.children.Add(new SceneObject("Sound") { parts = { sound }, transform = { localPosition = at } });
        }

        var things = new LocalAssetProvider();
        foreach (var (ident, prop, _, _) in location.placed)
        {
            var thing = ThingTemplates.Build(prop);
            thing.name = ident;
            thing.SetActive(false);
            place.children.Add(thing);
            things.localAssets.Add(thing.Get<ArenaAssetView>() ?? thing.Add<ArenaAssetView>());
        }

        place.Add(things);
        return place;
    }

    private static Lighting LightOf(Location location)
    {
        var light = new Lighting();
        location.scenery.light(light);
        return light;
    }
}
