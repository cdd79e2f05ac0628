/*
 * Looks up each row listed in fixed-rows.json in the loaded tables and reports those that are
 * absent, with the reason given in the list. A row is named by its id, its ident or both, and Find
 * ignores whichever is null.
 */
using System.Text.Json.Nodes;
using Tarvex.Core;

namespace Tarvex.Content;

/// <summary>Code and tables count on certain rows.</summary>
public sealed class FixedRowsCheck(TarvexRefsWorld refs, Func<string, IReadOnlySpace> tables, Mistakes mistakes)
{
    public void Run(JsonArray fixedRows)
    {
        foreach (var row in fixedRows)
        {
            var (table, id, ident) = (row!["table"]!.GetValue<string>(), row["id"]?.GetValue<uint>(), row["ident"]?.GetValue<string>());
            if (!IsThere(table, id, ident))
                mistakes.Add("fixed-rows.json", $"{table} has no {ident ?? id.ToString()}: {row["must"]}");
        }
    }

    /// <summary>
    /// Spawns have no table of their own here but lie within locations, so one location with that
    /// ident is enough. The id is not used for them.
    /// </summary>
    private bool IsThere(string table, uint? id, string? ident) => table switch
    {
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
        // Component ids begin at 1, and the greatest is included.
        for (uint compId = 1; compId <= row.space.maxComponentId; compId++)
        {
            if (row.GetComponent(compId) is ITarvexIdentInfo ident)
                return ident.name;
        }

        return null;
    }
}
