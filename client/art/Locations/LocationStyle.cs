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
        ["Loc_Task_1_Stage1"] = new(Palette.D1, Floor.Planks, 0, Sunny) { light = LightOneLamp },
        ["Loc_Task_1_Stage2"] = new(Palette.D1, Floor.Planks, 0, Sunny) { light = LightOneLamp },
        ["Loc_Farm_2"] = new(Palette.D1, Floor.Meadow, 1.9f, Sunny),
        ["Loc_Home"] = new(Palette.D1, Floor.Meadow, 1, Sunny) { clearing = new Rect(15, 15, 27, 27) },
        ["Loc_Task_3"] = new(Palette.D1, Floor.Meadow, 1, [0x7F9E45, 0x6E9440, 0x8FA83E]) { fruit = 0xE4573D },
    };

    private static readonly LocationStyle Farm = new(Palette.D1, Floor.Meadow, 1, Sunny);

    /// <summary>The hour makes no difference there.</summary>
    public bool isIndoors => floor == Floor.Planks;

    public Action<Lighting> light { get; init; } = _ => { };

    /// <summary>Where nothing may grow, since a house comes there.</summary>
    public Rect clearing { get; init; }

    /// <summary>What hangs in the trees; 0 is nothing.</summary>
    public uint fruit { get; init; }

    public static LocationStyle Of(string prefab) => Styles.GetValueOrDefault(prefab, Farm);

    private static void LightOneLamp(Lighting light)
    {
        light.sunColor = new Vector3(1.05f, 0.72f, 0.42f);
        light.skyColor = new Vector3(0.3f, 0.25f, 0.32f);
        light.groundColor = new Vector3(0.34f, 0.2f, 0.12f);
        light.fogColor = new Vector3(0.1f, 0.06f, 0.05f);
        light.fogStart = 15;
        light.fogLength = 15;
    }
}
