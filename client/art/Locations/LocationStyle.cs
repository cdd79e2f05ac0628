using System.Numerics;
using Vessel.Maths;
using Vessel.Render;

namespace Game.Art.Locations;

public enum Floor { Meadow, Paving, Planks, Tiles }

/// <summary>How a location looks as a whole.</summary>
/// <param name="leaves">Trees take turns with these.</param>
public sealed record LocationStyle(District district, Floor floor, float pathWidth, uint[] leaves)
{
    private static readonly uint[] Sunny = [0x8FA83E, 0xD9A23A, 0x7F9E45];

    private static readonly Dictionary<string, LocationStyle> Styles = new()
    {
        ["Loc_City"] = new(Palette.Town, Floor.Paving, 2.6f, Sunny),
        ["Loc_Task_1_Stage1"] = new(Palette.D1, Floor.Planks, 0, Sunny) { light = LightCupboard },
        ["Loc_Task_1_Stage2"] = new(Palette.D1, Floor.Planks, 0, Sunny) { light = LightCupboard },
        ["Loc_Farm_2"] = new(Palette.D1, Floor.Meadow, 1.9f, Sunny),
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

    private static readonly LocationStyle Farm = new(Palette.D1, Floor.Meadow, 1, Sunny);

    /// <summary>The hour makes no difference there.</summary>
    public bool isIndoors => floor is Floor.Planks or Floor.Tiles;

    public Action<Lighting> light { get; init; } = _ => { };

    /// <summary>Of a floor of tiles.</summary>
    public TileColors tiles { get; init; } = new(0, 0, 0, 0);

    /// <summary>Where nothing may grow, since a house comes there.</summary>
    public Rect clearing { get; init; }

    /// <summary>What hangs in the trees; 0 is nothing.</summary>
    public uint fruit { get; init; }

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
