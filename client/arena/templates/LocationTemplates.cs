/*
 * Turns a Location into a scene object: scenery and LocationView first, then what only certain
 * prefabs or styles have, such as citizens, mist and flickering lamps, then roofs and placed
 * things. The placed things stay inactive and are listed in a LocalAssetProvider, under the names
 * that the location gives them. WeatherOf chooses between the common day and a fixed light, and
 * BuildRoof joins a roof to the trigger below it.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Lights;
using Game.Art.Locations;
using TarvexLib;
using Vessel.Maths;
using Vessel.Physics;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Builds places: the scenery, and what waits there for the entities of the field.</summary>
internal static class LocationTemplates
{
    private const string Pegtown = "Loc_City";
    private const string StuckCaravan = "Loc_Task_4";

    // On the roof, from where one sees the natives.
    private static readonly Citizen Astronaut = new(
        "Astronaut", new Vector3(29, 2.78f, 24), GameView.Towards, DTAnimationIdle.Default,
        [DTAnimationAction.VavEmoteGreeting, DTAnimationAction.LookAround], look: null, speeches: [])
    {
        uniform = "NPC_Astronaut",
    };

    /// <summary>
    /// Begins and ends at 1, so that it can repeat without a jump.
    /// </summary>
    private static readonly Curve Flame = new(
        new(0, 1), new(0.13f, 0.9f), new(0.21f, 1), new(0.4f, 0.95f), new(0.52f, 1.03f), new(0.71f, 0.88f), new(0.8f, 0.98f), new(1, 1));
    private const string WinnersBoard = "winners";

    public static SceneObject Build(Location location)
    {
        var place = new SceneObject();
        place.AddScenery(location.scenery);
        var view = place.Add(new LocationView
        {
            weatherConfig = WeatherOf(location), size = location.size,
            step = location.style.floor is Floor.Tiles or Floor.Cellar ? SoundName.StepWearTile_Rnd : null,
        });
        if (location.prefab == Pegtown)
        {
            view.AddCitizens(Pegtowners.All, Pegtowners.Talks);
            // The officer greets newcomers, and the whole street looks on.
            view.shotViews = new SceneObject("Shots")
            {
                children =
                {
                    new SceneObject("city")
                    {
                        parts = { new CameraShotView() },
                        transform = { localPosition = new Vector3(42.6f, 5.2f, 3.4f), localEuler = new Vector3(27, 22, 0) },
                    },
                },
            };
            // The view only refers to the shots; as a child they also belong to the place and move
            // with it.
            place.children.Add(view.shotViews);
            Bustle.Add(place, location);
            foreach (var (at, sound) in Pegtowners.Sounds)
                place.children.Add(new SceneObject("Sound") { parts = { sound }, transform = { localPosition = at } });
        }

        if (location.prefab == StuckCaravan)
            view.AddCitizens([Astronaut], talks: []);

        if (location.style.floor == Floor.Meadow)
            place.AddMist(location.size);

        // A draught stirs the flames.
        if (location.style.isDim)
            place.GetBelow<LampLight>()?.sceneObject.Add(new GlowNeon { neonFlicker = Flame, multiplay = 0.6f });

        foreach (var roof in location.roofs)
            place.children.Add(BuildRoof(roof));

        // The first such thing in the plan counts. Without one this stays null.
        view.winnersPlace = LocationPlans.Get(location.prefab).things.FirstOrDefault(thing => thing.kind == WinnersBoard)?.place;
        var things = new LocalAssetProvider();
        foreach (var (ident, prop, _, _) in location.placed)
        {
            var thing = ThingTemplates.Build(prop);
            thing.name = ident;
            // Switched off before it joins the place, so that it does not show along with the
            // scenery from the start.
            thing.SetActive(false);
            place.children.Add(thing);
            // A thing with doors already has an ArenaDoorView, which is an ArenaAssetView too. A
            // plain one is added only where none is found, so that every placed thing can be
            // listed.
            things.localAssets.Add(thing.Get<ArenaAssetView>() ?? thing.Add<ArenaAssetView>());
        }

        place.Add(things);
        return place;
    }

    /// <summary>It hangs in the wood around a place, and tells where that ends.</summary>
    public static void AddMist(this SceneObject place, Vector2 size)
    {
        // Measured from the edge to the middle of a strip. With a width of 6, the mist covers what
        // lies 2 to 8 metres outside.
        const float distance = 5;
        const float width = 6;
        const float gap = 3.3f;

        foreach (var side in Sides.Both)
        {
            // With a size.X of 40, side -1 puts the middle at -5 and side 1 at 45. The place
            // starts at its corner, not at its centre, hence the half sizes.
            Add(new Vector3(size.X / 2 + side * (size.X / 2 + distance), 0.6f, size.Y / 2), new Vector3(width, 0.6f, size.Y));
            Add(new Vector3(size.X / 2, 0.6f, size.Y / 2 + side * (size.Y / 2 + distance)), new Vector3(size.X, 0.6f, width));
        }

        void Add(Vector3 middle, Vector3 extent) => place.children.Add(new SceneObject("Mist")
        {
            transform = { localPosition = middle },
            parts =
            {
                new FastFog
                {
                    // The cast cuts off fractions: an extent of 40 gets 12 cells and the width of
                    // 6 gets 1. An extent below the gap would come out as 0.
                    size = extent, gridResolution = ((int)(extent.X / gap), (int)(extent.Z / gap)), expandBounds = 3.4f, color = Rgba.Hex(0xFFFFFF, 0.28f),
                },
            },
        });
    }

    /// <summary>In some places the light does not change with the hour.</summary>
    public static WeatherConfig WeatherOf(Location location)
    {
        if (!location.style.isTimeless)
            return Weathers.Day;

        var light = new Lighting();
        // The scenery writes its light into this object, so this has to come before Still takes
        // it.
        location.scenery.light(light);
        return Weathers.Still(light);
    }

    private static SceneObject BuildRoof(RoofModel roof)
    {
        // Agents that only touch the wall from outside are not inside.
        const float wall = 0.7f;
        // Body and light are separate objects, because the area holds them in separate lists.
        var (body, light) = (ThingTemplates.Show(roof.body), ThingTemplates.Show(roof.light));
        var area = new RoofTriggerArea { roofParts = [body], lightmaps = [light] };
        // The wall is taken off on both sides: a roof of 8 by 6 leaves a room of 6.6 by 4.6, from
        // the ground up to 2. Roofs must be wider than 1.4 either way, or nothing is left. The box
        // is centred on the roof's place.
        var room = new BoxShape { isTrigger = true, center = Vector3.UnitY, size = new Vector3(roof.size.X - 2 * wall, 2, roof.size.Y - 2 * wall) };
        // The trigger sits on a child of its own and points back to the area on the house, so the
        // two must be built together.
        return new SceneObject("House")
        {
            parts = { area }, transform = { localPosition = roof.place },
            children = { body, light, new SceneObject("Room") { parts = { room, new RoofTriggerElement { area = area } } } },
        };
    }
}
