/*
 * Reads the plans embedded in this assembly once, when the class is first used, and hands them out
 * by prefab; Get throws KeyNotFoundException for an unknown one.
 */
using System.Text.Json;

namespace Game.Art.Locations;

/// <summary>The plans of all locations that the game has, by the name of their prefab.</summary>
public static class LocationPlans
{
    private static readonly Dictionary<string, LocationPlan> Plans = ReadAll();

    public static IReadOnlyCollection<string> Names => Plans.Keys;

    public static LocationPlan Get(string prefab) => Plans[prefab];

    private static Dictionary<string, LocationPlan> ReadAll()
    {
        var kinds = Open("things.json");
        // ToDictionary throws if two rows share a prefab, which fails the whole class and not just
        // that plan.
        return (
            from file in typeof(LocationPlans).Assembly.GetManifestResourceNames()
            where file.StartsWith("locations/")
            from row in Open(file).GetProperty("LocationInfo").EnumerateArray()
            select LocationPlan.Read(row, kinds)).ToDictionary(plan => plan.prefab);
    }

    private static JsonElement Open(string file)
    {
        using var stream = typeof(LocationPlans).Assembly.GetManifestResourceStream(file)!;
        // The element keeps its own data, so it may outlive the stream.
        return JsonSerializer.Deserialize<JsonElement>(stream);
    }
}
