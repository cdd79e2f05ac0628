/*
 * Describes how each prefab looks: its floor, colours, light and the builders for what grows and
 * stands there. LocationModels asks Of once for a location and passes the record on to the ground,
 * the light and the builders in ThingModels. The records are made once and shared between builds,
 * some also between prefabs, so the arrays in them must not be written to. Static fields are set
 * in the order they are written: Sunny, Works and Boilers have to stay above Styles, which reads
 * them.
 */
using System.Numerics;
using Game.Art.Places;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;

namespace Game.Art.Locations;

/// <summary>
/// LocationModels.BuildGround and ThingModels.Wall choose by this. A value added here is open land
/// to the first and a room with sills to the second, until both are told about it.
/// </summary>
public enum Floor { Meadow, Paving, Planks, Tiles, Cellar }

/// <summary>How a location looks as a whole.</summary>
/// <param name="leaves">The colours of leaves; trees take turns with them.</param>
public sealed record LocationStyle(District district, Floor floor, float pathWidth, uint[] leaves)
{
    private static readonly uint[] Sunny = [0x8FA83E, 0xD9A23A, 0x7F9E45];

    /// <summary>
    /// The dyes are written twice because an initializer cannot read the record it is filling;
    /// change both together. Grass keeps its default of 1, so wildness 0 takes away only flowers,
    /// mushrooms and bushes.
    /// </summary>
    private static readonly LocationStyle Works = new(Palette.D2, Floor.Meadow, 1.3f, [0x6F9A7E, 0x8FA06A, 0x5F8F8A])
    {
        wildness = 0, dyes = [0x2FA7A0, 0xC4527F, 0xD99A35, 0x7560A8],
        brick = 0xA8583F, roof = 0x3F8F8C, water = 0x2FA7A0, metal = 0x3F7F78,
        build = (mesh, place, random) => mesh.Chimney(place, random.Between(0.7f, 1), 0xA8583F, random),
        gateway = (place, from, to) => Gateway.DyedCloth(place, from, to, [0x2FA7A0, 0xC4527F, 0xD99A35, 0x7560A8]),
    };

    /// <summary>
    /// With wildness and grass at 0, plates, pebbles and stones are what Plant still scatters on
    /// the ground. isHot makes ThingModels.Stream set vents along the water.
    /// </summary>
    private static readonly LocationStyle Boilers = new(Palette.D3, Floor.Meadow, 1.3f, [0x8A8070, 0x76806E])
    {
        wildness = 0, grass = 0, plates = 0x5E6670, dyes = [0xD9D2C4, 0xC9803A, 0x8A3F36, 0x5E7A84],
        brick = 0x6E5A5A, roof = 0x4A525C, water = 0x8FB0B4, metal = Palette.Copper, isHot = true,
        build = (mesh, place, random) => mesh.Chimney(place, random.Between(0.8f, 1.2f), 0x7A5F5A, random), gateway = Gateway.SteamPipe,
    };

    /// <summary>
    /// Path widths are 0 for closed rooms, which make no terrain to use them.
    /// </summary>
    private static readonly Dictionary<string, LocationStyle> Styles = new()
    {
        ["Loc_Farm_3"] = Works, ["Loc_Event_D2_Mobs"] = Works, ["Loc_Event_D2_Boss"] = Works,
        ["Loc_Farm_4"] = Boilers, ["Loc_Event_D3_Mobs"] = Boilers, ["Loc_Event_D3_Boss"] = Boilers,
        ["Loc_Farm_8"] = new(Palette.Jungle, Floor.Meadow, 1.5f, [0x3F8F5A, 0x5A9E4E])
        {
            wildness = 0.5f, brick = 0xB58A6A, roof = 0x9FD8D0, water = 0x5FB0A8,
            build = (mesh, place, random) => mesh.Palm(place, random.Between(1, 1.5f), 0x4FA052, random), gateway = Gateway.PaneArch,
            grow = (mesh, place, random) =>
            {
                // Called for each spot that Plant picks, so about one plant in five is a great
                // one.
                if (random.Next(5) == 0)
                    mesh.GreatPlant(place, random.Between(0.8f, 1.1f), Palette.Jungle.accent, random);
                else
                    mesh.Fern(place, random.Between(0.8f, 1.5f), random);
            },
        },
        ["Loc_City"] = new(Palette.Town, Floor.Paving, 2.6f, Sunny),
        ["Loc_Task_1_Stage1"] = new(Palette.D1, Floor.Planks, 0, Sunny) { light = LightCupboard },
        ["Loc_Task_1_Stage2"] = new(Palette.D1, Floor.Cellar, 0, Sunny) { light = LightCellar },
        ["Loc_Farm_2"] = new(Palette.D1, Floor.Meadow, 1.9f, Sunny) { gateway = Gateway.Buttons },
        ["Loc_Farm_2_Late"] = new(Palette.D1, Floor.Meadow, 1.9f, Sunny)
        {
            isLate = true, dyes = [0x7F6BB0, 0xC4527F, 0xE5A93A, 0x3F8FA8], light = LightEvening, gateway = Gateway.Lanterns,
        },
        ["Loc_Home"] = new(Palette.D1, Floor.Meadow, 1, Sunny) { clearing = new Rect(15, 15, 27, 27) },
        ["Loc_Clan"] = new(Palette.D1, Floor.Meadow, 1, Sunny) { clearing = new Rect(15, 15, 27, 27) },
        ["Loc_Arena"] = new(Palette.Town, Floor.Tiles, 0, Sunny) { tiles = new(0xDDE6E0, 0x9CC6C8, 0xE5B04A, 0x4F93A0), light = LightWashhouse },
        ["Loc_Arena_Tier_1"] = new(Palette.D1, Floor.Tiles, 0, Sunny)
        {
            tiles = new(0xEFE6E2, 0xE0BEC2, 0x9CC6C8, 0xA9788A), light = LightWashhouse,
        },
        ["Loc_Arena_Tier_2"] = new(Palette.D2, Floor.Tiles, 0, Sunny)
        {
            tiles = new(0xD8D4C0, 0x86ADA4, 0xD9805A, 0x3F7F78), light = LightWashhouse,
        },
        ["Loc_Arena_Tier_3"] = new(Palette.D3, Floor.Tiles, 0, Sunny) { tiles = new(0xA3A5A8, 0x767C85, 0xB8643C, 0x4A4F5A), light = LightFurnaces },
        ["Loc_Task_3"] = new(Palette.D1, Floor.Meadow, 1, [0x7F9E45, 0x6E9440, 0x8FA83E]) { fruit = 0xE4573D },
    };

    /// <summary>
    /// Only Of reads it, when called, so it may stand below Styles.
    /// </summary>
    private static readonly LocationStyle Farm = new(Palette.D1, Floor.Meadow, 1, Sunny);

    /// <summary>Everybody is gone, and the lanterns are lit.</summary>
    public bool isLate { get; init; }

    /// <summary>The hour makes no difference there.</summary>
    public bool isTimeless => isDim || isLate || floor == Floor.Tiles;

    /// <summary>There is no light but that of lamps.</summary>
    public bool isDim => floor is Floor.Planks or Floor.Cellar;

    /// <summary>How many flowers and bushes grow there; 1 is a meadow.</summary>
    public float wildness { get; init; } = 1;

    /// <summary>
    /// A factor on 0.62 tries per square metre, read on a meadow only: 0.5 would give 0.31.
    /// </summary>
    public float grass { get; init; } = 1;

    /// <summary>The colour of the iron that covers holes in the ground; 0 for none.</summary>
    public uint plates { get; init; }

    /// <summary>
    /// Needs one colour at least, as ThingModels.Dye picks from it by index.
    /// </summary>
    public uint[] dyes { get; init; } = [.. Palette.Dyes];

    /// <summary>
    /// These four stay 0 in a style that does not set them. ThingModels reads brick and roof for
    /// halls, water for streams, metal for pipes and posts.
    /// </summary>
    public uint brick { get; init; }
    public uint roof { get; init; }
    public uint water { get; init; }
    public uint metal { get; init; }

    /// <summary>Whether the water steams.</summary>
    public bool isHot { get; init; }

    /// <summary>Stands between the trees around the place.</summary>
    public Action<MeshBuilder, Vector3, Random>? build { get; init; }

    /// <summary>Grows all over the place, and one can walk through it.</summary>
    public Action<MeshBuilder, Vector3, Random>? grow { get; init; }

    /// <summary>Hangs between the posts where one comes in.</summary>
    public Action<PlaceBuilder, Vector3, Vector3> gateway { get; init; } = Gateway.Washing;

    /// <summary>
    /// Handed to PlaceBuilder.Finish. A light sets only the values it changes; the default leaves
    /// Lighting as it is.
    /// </summary>
    public Action<Lighting> light { get; init; } = _ => { };

    /// <summary>Of a floor of tiles.</summary>
    public TileColors tiles { get; init; } = new(0, 0, 0, 0);

    /// <summary>Where nothing may grow, since a house comes there.</summary>
    public Rect clearing { get; init; }

    /// <summary>The colour of the fruit in the trees; 0 for none.</summary>
    public uint fruit { get; init; }

    /// <summary>
    /// An unknown prefab gets Farm and no error, so a misspelt key in Styles shows up as a plain
    /// farm.
    /// </summary>
    public static LocationStyle Of(string prefab) => Styles.GetValueOrDefault(prefab, Farm);

    private static void LightWashhouse(Lighting light)
    {
        light.sunColor = new Vector3(1.2f, 1.1f, 1);
        light.skyColor = new Vector3(0.42f, 0.5f, 0.58f);
    }

    private static void LightFurnaces(Lighting light)
    {
        light.sunColor = new Vector3(1.2f, 0.92f, 0.7f);
        light.skyColor = new Vector3(0.36f, 0.38f, 0.5f);
        light.groundColor = new Vector3(0.36f, 0.2f, 0.12f);
    }

    /// <summary>
    /// The sun has far more red than blue, 1.4 against 0.56, and the sky the reverse, which sets
    /// warm light against cool shade.
    /// </summary>
    private static void LightEvening(Lighting light)
    {
        light.sunColor = new Vector3(1.4f, 0.84f, 0.56f);
        light.skyColor = new Vector3(0.34f, 0.32f, 0.58f);
        light.fogColor = new Vector3(0.26f, 0.17f, 0.27f);
    }

    /// <summary>
    /// Only this light and LightCupboard set where the fog starts and how long it is, both with 15
    /// and 17.
    /// </summary>
    private static void LightCellar(Lighting light)
    {
        light.sunColor = new Vector3(0.92f, 0.76f, 0.6f);
        light.skyColor = new Vector3(0.27f, 0.32f, 0.42f);
        light.groundColor = new Vector3(0.26f, 0.24f, 0.24f);
        light.fogColor = new Vector3(0.02f, 0.024f, 0.036f);
        light.fogStart = 15;
        light.fogLength = 17;
    }

    private static void LightCupboard(Lighting light)
    {
        light.sunColor = new Vector3(0.72f, 0.5f, 0.34f);
        light.skyColor = new Vector3(0.2f, 0.17f, 0.27f);
        light.groundColor = new Vector3(0.34f, 0.2f, 0.12f);
        light.fogColor = new Vector3(0.022f, 0.014f, 0.018f);
        light.fogStart = 15;
        light.fogLength = 17;
    }
}
