using System.Text.Json.Nodes;
using Tarvex.Generators.Schema;

namespace Tarvex.Content;

/// <param name="place">Where it stands, for those who have to mend it.</param>
public sealed record RefsRow(uint id, string? ident, JsonObject json, string place);

public sealed class RefsTable(SchemaSpace space)
{
    private readonly Dictionary<string, uint> _idsByIdent = [];

    public SchemaSpace space { get; } = space;
    public SortedDictionary<uint, RefsRow> rows { get; } = [];

    public bool TryAdd(RefsRow row) => rows.TryAdd(row.id, row) && (row.ident is null || _idsByIdent.TryAdd(row.ident, row.id));
    public uint? Find(string ident) => _idsByIdent.TryGetValue(ident, out var id) ? id : null;
}

/// <summary>All rows of the reference data, so that they can name each other.</summary>
public sealed class RefsTables(SchemaModel schema, Mistakes mistakes)
{
    private readonly Dictionary<string, RefsTable> _tables = [];

    public SchemaModel schema { get; } = schema;
    public IEnumerable<RefsTable> all => _tables.Values.OrderBy(table => table.space.wires[0]);

    public void Add(string file, JsonObject json, JsonObject things)
    {
        foreach (var (name, rows) in json)
        {
            if (schema.FindSpace(name) is not { kind: SpaceKind.Info, wires.Length: > 0 } space || rows is not JsonArray list)
            {
                mistakes.Add(file, $"there is no table {name}");
                continue;
            }

            if (!_tables.TryGetValue(name, out var table))
                _tables.Add(name, table = new RefsTable(space));
            AddRows(table, list, file);
            if (name == "LocationInfo")
                PlaceThings(list, things, file);
        }
    }

    /// <summary>The row that "@ident" names. The rows of a nested table name each other.</summary>
    public uint Resolve(string table, string reference, RefsTable? nest)
    {
        var ident = reference.StartsWith('@') ? reference[1..] : throw new InvalidDataException($"{reference} names no row: write @ident");
        var rows = nest?.space.name == table ? nest : _tables.GetValueOrDefault(table);
        return rows?.Find(ident) ?? throw new InvalidDataException($"{table} has no {ident}");
    }

    /// <summary>The rows of a nested table are numbered by their order where they do not say otherwise.</summary>
    public RefsTable ReadNested(SchemaSpace space, JsonArray list, string place)
    {
        var table = new RefsTable(space);
        AddRows(table, list, place);
        return table;
    }

    private void AddRows(RefsTable table, JsonArray list, string file)
    {
        foreach (var (i, node) in list.SelectMany(Repeat).Index())
        {
            if (node is not JsonObject json)
            {
                mistakes.Add(file, $"row {i + 1} of {table.space.name} is no object");
                continue;
            }

            // In the statistics of what players own, an item is worth what shops value it at, unless its row says otherwise.
            if (table.space.name == "ItemInfo" && !json.ContainsKey("economy") && (json["antique"] ?? json["price"]?[0]) is { } worth)
                json["economy"] = worth.DeepClone();

            var ident = (json["ident"] ?? json["identInfo"])?.GetValue<string>();
            var id = json["id"]?.GetValue<uint>() ?? (uint)(i + 1);
            var place = $"{file} {table.space.name} {ident ?? id.ToString()}";
            if (id == 0 || !table.TryAdd(new RefsRow(id, ident, json, place)))
                mistakes.Add(place, $"id {id} or the ident is taken already");
        }
    }

    /// <summary>A calendar needs one row only: each repetition has the next id, and begins where the one before ends.</summary>
    private static IEnumerable<JsonNode?> Repeat(JsonNode? row)
    {
        if (row is not JsonObject json || !json.Remove("repeat", out var count))
            return [row];

        var (id, begin, end) = (json["id"]!.GetValue<uint>(), json["schedule"]![0]!.GetValue<long>(), json["schedule"]![1]!.GetValue<long>());
        return Enumerable.Range(0, count!.GetValue<int>()).Select(i =>
        {
            var next = json.DeepClone();
            (next["id"], next["schedule"]) = (id + (uint)i, new JsonArray(begin + i * (end - begin), end + i * (end - begin)));
            return next;
        });
    }

    /// <summary>Walls, trees and the like are listed by kind and place only: the kind says how much stands in the way.</summary>
    private void PlaceThings(JsonArray locations, JsonObject things, string file)
    {
        foreach (var location in locations.OfType<JsonObject>())
        {
            if (location["things"] is not JsonArray list)
                continue;

            location.Remove("things");
            var spawns = location["spawnInfoSubspace"] as JsonArray;
            if (spawns is null)
                location["spawnInfoSubspace"] = spawns = [];

            var counts = new Dictionary<string, int>();
            foreach (var thing in list.OfType<JsonArray>())
            {
                var kind = thing[0]!.GetValue<string>();
                if (!things.ContainsKey(kind))
                {
                    mistakes.Add(file, $"there is no thing {kind}");
                    continue;
                }

                counts[kind] = counts.GetValueOrDefault(kind) + 1;
                var row = new JsonObject
                {
                    ["ident"] = $"{kind}_{counts[kind]}",
                    ["placement"] = new JsonArray(thing[1]!.DeepClone(), thing[2]!.DeepClone(), thing.Count > 3 ? thing[3]!.DeepClone() : 0),
                };
                if (things[kind] is JsonArray shape)
                    row["obstacle"] = new JsonArray(
                        (thing.Count > 4 ? thing[4] : shape[0])!.DeepClone(), (thing.Count > 5 ? thing[5] : shape[1])!.DeepClone(),
                        shape[2]!.DeepClone(), shape[3]!.DeepClone());
                spawns.Add(row);
            }
        }
    }
}
