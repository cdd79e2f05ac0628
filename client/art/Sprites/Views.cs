/*
 * Supplies recipes for pictures of places and of furnished rooms, which SpriteBook adds to its
 * fixed names. Places are shown as scenes through the game's camera, with their own light, scenery
 * and cast. Rooms become a single mesh, built from a row of the table below and pictured like an
 * item. In both cases the building waits until the recipe is used.
 */
using System.Numerics;
using Game.Art.Locations;
using Game.Art.Pictures;
using Game.Art.Places;
using Game.Art.Props;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Sprites;

/// <summary>Pictures of places, and of rooms as if somebody had lifted the roof.</summary>
internal static class Views
{
    /// <summary>
    /// Things in the table are placed from the room's middle, so their x and z must stay within 2.1
    /// either way.
    /// </summary>
    private const float RoomSide = 4.2f;

    private static readonly Dictionary<string, Room> Rooms = new()
    {
        ["room_bathroom"] = new(0x9FC4C4, true, 0xB8D2D0, ("Building_home_decor_toilet", 1.1f, 1.3f, 0), ("Hamper", -1.2f, 1.2f, 20)),
        ["room_kitchen"] = new(0xD6B98A, true, 0xE0C49A, ("Building_home_decor_oven", -1.1f, 1.4f, 0), ("Building_home_decor_kitchentable",
            0.9f, 0.2f, 0)),
        ["room_workshop"] = new(0xA98A6A, false, 0xCDB99A, ("Building_home_metal_2", 0, 1.2f, 0),
            ("Building_home_chest_1", 1.1f, -0.9f, 90)),
        ["room_bedroom"] = new(0xB58C76, false, 0xD8B8B0, ("Building_home_decor_hammock", 0.1f, 0.5f, 0),
            ("Building_home_decor_rack", 1.5f, 1.5f, 0)),
        ["room_corridor"] = new(0xB09A7C, false, 0xD2CCB0, ("Building_home_decor_closet", -0.9f, 1.4f, 0),
            ("Building_home_decor_chair", 1, 0.7f, 30)),
        ["room_garage"] = new(0x9A9C98, true, 0xB4BCC0, ("Building_home_workbench_1", 0, 1.2f, 0), ("Dumpster_Small", 1.3f, -0.6f, 0)),
        ["room_cabinet"] = new(0x8F6A4C, false, 0x9AB09A, ("Building_home_decor_sofa", 0.1f, 1.2f, 0),
            ("Building_home_decor_table", -0.2f, -0.6f, 0)),
        ["room_clan_hall"] = new(0xB09A7C, false, 0xCDB99A, ("Building_clan_radio", -1.1f, 1.3f, 0), ("Building_home_decor_table", 0.5f, 0.2f, 0)),
        ["room_clan_bedroom"] = new(0xB58C76, false, 0xD8B8B0, ("Building_clan_bed_2", 0, 1, 0)),
        ["room_warehouse"] = new(0x9C8466, false, 0xC4B494, ("Building_home_vault_2", -0.9f, 1.2f, 0),
            ("Building_home_storage_weapon_1", 1.1f, 1.2f, 0), ("Building_home_chest_2", -0.2f, -0.8f, 0)),
    };

    /// <summary>
    /// Makes new rows whenever it is read, but the functions in them hold back the costly work.
    /// Names must be unique across both tables, since SpriteBook adds them to one dictionary.
    /// </summary>
    public static IEnumerable<(string name, Func<SpriteRecipe> recipe)> All =>
    [
        .. PlaceViews.All.Select(row => (row.Key, (Func<SpriteRecipe>)(() => Show(row.Value)))),
        .. Rooms.Select(row => (row.Key, (Func<SpriteRecipe>)(() => SpriteRecipe.Model(() => Furnish(row.Value))))),
    ];

    private static SpriteRecipe Show(View view) => SpriteRecipe.Scene(480, 292, view.middle, view.distance, picture =>
    {
        var place = view.Build();
        // Sets the lighting first, because the brightening of the sun for dim places multiplies
        // what is there.
        place.light(picture.lighting);
        // Their lamps don't shine into pictures.
        if (LocationStyle.Of(view.prefab).isDim)
            picture.lighting.sunColor *= 1.4f;
        place.AddScenery(picture.items);
        foreach (var actor in place.PoseCast())
            actor.AddTo(picture.items);
    });

    /// <summary>
    /// Raises walls on two sides only, at the far z and the far x; the other two sides and the top
    /// stay open to show the things inside. The fixed seed keeps the floor the same each time.
    /// </summary>
    private static MeshData Furnish(Room room)
    {
        const float half = RoomSide / 2;
        var mesh = new MeshBuilder();
        mesh.Floor(default, RoomSide, RoomSide, room.floor, room.isTiled, new Random(2));
        mesh.Wall(new Vector3(-half, 0, half), new Vector3(half, 0, half), room.paper);
        mesh.Wall(new Vector3(half, 0, -half), new Vector3(half, 0, half), room.paper);
        var all = new MeshAssembly().Add(mesh.Build());
        // Each thing turns about its own origin before it moves to its spot, slightly raised to
        // 0.08 to stand on the floor.
        foreach (var (name, x, z, yaw) in room.things)
            all.Add(PropModels.Get(name).Assemble(), Matrix4x4.CreateFromQuaternion(Projection.Euler(0, yaw))
                * Matrix4x4.CreateTranslation(x, 0.08f, z));
        return all.Build();
    }

    /// <summary>
    /// With params a row may list as many things as it needs: the clan's bedroom has one, the
    /// warehouse three.
    /// </summary>
    private sealed record Room(uint floor, bool isTiled, uint paper, params (string name, float x, float z, float yaw)[] things);
}
