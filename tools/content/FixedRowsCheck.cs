using System.Text.Json.Nodes;
using Tarvex.Core;

namespace Tarvex.Content;

/// <summary>Code and tables count on certain rows. Those still to come are listed, so that none is forgotten.</summary>
public sealed class FixedRowsCheck(TarvexRefsWorld refs, Func<string, IReadOnlySpace> tables, Mistakes mistakes)
{
    private const string Prefix = "row ";

    public void Run(JsonArray fixedRows, IEnumerable<string> toCome)
    {
        var missing = new HashSet<string>();
        foreach (var row in fixedRows)
        {
            var (table, id, ident) = (row!["table"]!.GetValue<string>(), row["id"]?.GetValue<uint>(), row["ident"]?.GetValue<string>());
            if (!IsThere(table, id, ident))
                missing.Add($"{Prefix}{table} {ident ?? id.ToString()}");
        }

        var listed = toCome.Where(line => line.StartsWith(Prefix, StringComparison.Ordinal)).ToHashSet();
        foreach (var name in missing.Except(listed))
            mistakes.Add("fixed-rows.json", $"{name} is not there, nor on the list of what is to come");
        foreach (var name in listed.Except(missing))
            mistakes.Add("to-come.txt", $"{name} has come: take it off the list");
    }

    private bool IsThere(string table, uint? id, string? ident) => table switch
    {
        // Set in code.
        "GlobalInfo" => true,
        "SpawnInfo" => refs.locationInfoSpace.entities.Any(location => location.spawnInfoSubspaceComp?.space.FindByIdent(ident!) is not null),
        _ => Find(table, id, ident),
    };

    private bool Find(string table, uint? id, string? ident)
    {
        var space = tables(table);
        return space.entities.Any(row => (id is null || row.id == id) && (ident is null || IdentOf(row) == ident));
    }

    /// <summary>The ident is the first component of its row that is one.</summary>
    private static string? IdentOf(IEntity row)
    {
        for (uint compId = 1; compId <= row.space.maxComponentId; compId++)
        {
            if (row.GetComponent(compId) is ITarvexIdentInfo ident)
                return ident.name;
        }

        return null;
    }
}
