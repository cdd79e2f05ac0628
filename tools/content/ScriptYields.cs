/*
 * Walks through the JSON of script functions and collects the ids of the rows that one kind of
 * node names. The public methods differ in the key they look for and the table they look in, and
 * share Find, which takes all branches and follows calls. FindGoods goes by the start of the name,
 * so "a" also brings what "a2" does.
 */
using System.Text.Json.Nodes;
using Tarvex.Core;

namespace Tarvex.Content;

/// <summary>What the functions of the script file can bring, whatever chance decides.</summary>
public sealed class ScriptYields(TarvexRefsWorld refs, JsonObject functions)
{
    public HashSet<uint> FindItems(string? function) => Find(function, "item", refs.itemInfo.FindByIdent);
    public HashSet<uint> FindMobs(string? function) => Find(function, "mob", refs.mobInfo.FindByIdent);
    public HashSet<uint> FindChests(string? function) => Find(function, "chest", refs.chestInfo.FindByIdent);
    public HashSet<uint> FindBuildings(string? function) => Find(function, "building", refs.buildingInfo.FindByIdent);

    /// <summary>Also what the function brings to players of later tiers.</summary>
    public IEnumerable<uint> FindGoods(string shopScript) =>
        functions.Select(it => it.Key).Where(name => name.StartsWith(shopScript, StringComparison.Ordinal)).SelectMany(FindItems);

    private HashSet<uint> Find(string? function, string node, Func<string, ITarvexInfoEntity?> findRow)
    {
        var found = new HashSet<uint>();
        // No function gives an empty set, and so does a name that the script file does not have.
        if (function is not null)
            Collect(functions[function]);
        return found;

        void Collect(JsonNode? body)
        {
            if (body is JsonArray list)
            {
                foreach (var entry in list)
                    Collect(entry);
            }

            foreach (var (name, value) in body as JsonObject ?? [])
            {
                // The first character, the @, is cut off, and the row has to exist. Calls are
                // followed into the called function, so functions must not call each other in a
                // circle.
                if (name == node)
                    found.Add(findRow(value!.GetValue<string>()[1..])!.id);
                else
                    Collect(name == "call" ? functions[value!.GetValue<string>()] : value);
            }
        }
    }
}
