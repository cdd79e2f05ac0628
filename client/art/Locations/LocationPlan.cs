using System.Numerics;
using System.Text.Json;
using Vessel.Maths;

namespace Game.Art.Locations;

/// <summary>Scenery of one kind. Sizes are measured from its middle and belong to the obstacle that the rules know.</summary>
public sealed record Thing(string kind, Vector3 place, float yaw, float halfWidth, float halfDepth)
{
    /// <summary>What it covers if it lies along x or z, which large things do.</summary>
    public Rect area
    {
        get
        {
            var isTurned = MathF.Abs(MathF.Sin(float.DegreesToRadians(yaw))) > 0.5f;
            var (width, depth) = isTurned ? (halfDepth, halfWidth) : (halfWidth, halfDepth);
            return Rect.Around(new Vector2(place.X, place.Z), width * 2, depth * 2);
        }
    }
}

/// <summary>An entity whose look belongs to the location, by its ident.</summary>
public sealed record PlacedThing(string ident, Vector3 place, float yaw, bool isResource);

/// <summary>What the content says about a location's ground: where things stand and where people walk.</summary>
public sealed record LocationPlan(string prefab, Vector2 size, IReadOnlyList<Thing> things, IReadOnlyList<Vector3[]> paths,
    IReadOnlyList<PlacedThing> placed)
{
    /// <param name="row">A row of LocationInfo.</param>
    /// <param name="kinds">Obstacles by kind of thing; they tell the sizes that a thing does not name.</param>
    public static LocationPlan Read(JsonElement row, JsonElement kinds)
    {
        var size = row.GetProperty("size");
        var spawns = row.GetProperty("spawnInfoSubspace").EnumerateArray().ToArray();
        return new LocationPlan(
            row.GetProperty("prefab").GetString()!,
            new Vector2(size[0].GetSingle(), size[1].GetSingle()),
            [.. row.GetProperty("things").EnumerateArray().Select(thing => ReadThing(thing, kinds))],
            [
                .. spawns.Where(spawn => IdentOf(spawn).StartsWith("path_"))
                    .GroupBy(spawn => IdentOf(spawn)[..IdentOf(spawn).LastIndexOf('_')], PlaceOf)
                    .Select(path => path.ToArray()),
            ],
            [
                .. from spawn in spawns
                   where !spawn.TryGetProperty("enemy", out _)
                   select new PlacedThing(IdentOf(spawn), PlaceOf(spawn), -spawn.GetProperty("placement")[2].GetSingle(),
                       spawn.TryGetProperty("resource", out _)),
            ]);
    }

    private static Thing ReadThing(JsonElement thing, JsonElement kinds)
    {
        var kind = thing[0].GetString()!;
        var obstacle = kinds.TryGetProperty(kind, out var found) && found.ValueKind == JsonValueKind.Array ? found : default;
        return new Thing(kind, new Vector3(thing[1].GetSingle(), 0, thing[2].GetSingle()), -thing[3].GetSingle(), SizeAt(0), SizeAt(1));

        float SizeAt(int index) => thing.GetArrayLength() > 4 + index ? thing[4 + index].GetSingle()
            : obstacle.ValueKind == JsonValueKind.Array ? obstacle[index].GetSingle() : 0.5f;
    }

    private static string IdentOf(JsonElement spawn) => spawn.GetProperty("ident").GetString()!;

    private static Vector3 PlaceOf(JsonElement spawn)
    {
        var placement = spawn.GetProperty("placement");
        return new Vector3(placement[0].GetSingle(), 0, placement[1].GetSingle());
    }
}
