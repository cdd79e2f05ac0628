/*
 * Writes the number of functions, then the name and body of each. WriteNode chooses by the form of
 * the JSON: null, list, number or object. Objects go on to WriteCall, which chooses by their first
 * key and comes back to WriteNode for the parts, so bodies can nest freely. A node starts with its
 * code, and its parts follow in fixed order without names. References are looked up in the tables,
 * which have to be filled before.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Tarvex.Core;

namespace Tarvex.Content;

/// <summary>Writes the functions of the script file as the game's node kinds.</summary>
public sealed class ScriptWriter(RefsTables tables, Mistakes mistakes)
{
    private readonly VeskWriteStream _stream = new(65536);

    /// <summary>Knows the functions that are set in code.</summary>
    private readonly Script.Registry _builtIn = new TarvexRefsWorld().scriptRegistry;

    public byte[] Write(JsonObject functions)
    {
        _stream.WriteLEB((uint)functions.Count);
        foreach (var (name, body) in functions)
        {
            _stream.WriteString(name);
            try
            {
                // A failure ends this function only, with its body half written, and the next one
                // is still tried, so that one run finds more mistakes.
                WriteNode(body, functions);
            }
            catch (Exception e) when (e is InvalidOperationException or FormatException or InvalidDataException)
            {
                mistakes.Add($"scripts.json {name}", e.Message);
            }
        }

        return _stream.span.AsSpan().ToArray();
    }

    private void WriteNode(JsonNode? node, JsonObject functions)
    {
        switch (node)
        {
            // Parts left out arrive here as null, and become a node of their own. That keeps the
            // parts after them in place.
            case null:
                _stream.WriteLEB(0);
                break;
            case JsonArray list:
                _stream.WriteLEB(5);
                _stream.WriteLEB((uint)list.Count);
                foreach (var entry in list)
                    Write(entry);
                break;
            case JsonObject { Count: > 0 } call:
                WriteCall(call, functions);
                break;
            case JsonValue value when value.GetValueKind() == JsonValueKind.Number:
                WriteConstant(value.GetValue<double>());
                break;
            default:
                // Strings, true, false and empty objects end up here: text has a meaning only
                // inside a call that expects it.
                throw new InvalidDataException($"{node.ToJsonString()} is no node");
        }

        void Write(JsonNode? child) => WriteNode(child, functions);
    }

    private void WriteConstant(double value)
    {
        // A whole number takes code 1 and the number itself: 3 is written as 1, 3.
        if (value == Math.Floor(value))
        {
            _stream.WriteLEB(1);
            _stream.WriteILEB(checked((int)value));
            return;
        }

        _stream.WriteLEB(2);
        // Other numbers are written as hundredths with the power of ten after them: 1.5 gives 2,
        // 150, -2. Finer digits are lost, and halves go to the even number: 0.125 gives 12
        // hundredths.
        _stream.WriteILEB(checked((int)Math.Round(value * 100)));
        _stream.WriteILEB(-2);
    }

    private void WriteCall(JsonObject call, JsonObject functions)
    {
        // The first key names the node, so "if" has to stand before "then" and "else" in the file.
        // The order of the other keys does not matter.
        var (name, argument) = call.First();
        switch (name)
        {
            case "call":
                var function = argument!.GetValue<string>();
                // Looks through the whole file, so a function may be called above the place where
                // it is written.
                if (!functions.ContainsKey(function) && !_builtIn.Contains(function))
                    throw new InvalidDataException($"there is no function {function}");
                _stream.WriteLEB(7);
                _stream.WriteString(function);
                break;
            case "if":
                // Without "else" the third part is null: the condition and the "then" part are
                // followed by a 0.
                Write(10, argument, call["then"], call["else"]);
                break;
            case "while":
                Write(11, argument, call["do"]);
                break;
            case "repeat":
                Write(12, argument, call["do"]);
                break;
            case "range":
                Write(21, argument![0], argument[1]);
                break;
            case "chance":
                Write(22, argument);
                break;
            case "choose":
                _stream.WriteLEB(23);
                // Counts the choices, not the nodes: each choice is a pair, so 3 is followed by
                // six nodes.
                _stream.WriteLEB((uint)argument!.AsArray().Count);
                foreach (var choice in argument.AsArray())
                {
                    WriteNode(choice![0], functions);
                    WriteNode(choice[1], functions);
                }

                break;
            case "item":
                WriteItem(call, functions);
                break;
            case "mob":
                WriteRow(51, "MobInfo", argument!);
                break;
            case "chest":
                WriteRow(53, "ChestInfo", argument!);
                break;
            case "graffiti":
                WriteRow(55, "GraffitiInfo", argument!);
                break;
            case "building":
                WriteRow(57, "BuildingInfo", argument!);
                break;
            case "teleport":
                _stream.WriteLEB(56);
                // Names have to match the enumeration letter for letter, upper and lower case
                // included.
                _stream.WriteU8((byte)Enum.Parse<TeleportGroup>(argument!.GetValue<string>()));
                break;
            case "money":
                // Either of the two sums may be left out, and is then written as 0, the empty
                // node.
                Write(54, argument!["chachings"], argument["bollars"]);
                break;
            case "diaryExp":
                Write(58, argument);
                break;
            default:
                throw new InvalidDataException($"there is no node {name}");
        }

        void Write(uint code, params ReadOnlySpan<JsonNode?> children)
        {
            // No count is written, so a code must come with the same number of parts wherever it
            // is used.
            _stream.WriteLEB(code);
            foreach (var child in children)
                WriteNode(child, functions);
        }
    }

    private void WriteRow(uint code, string table, JsonNode reference)
    {
        _stream.WriteLEB(code);
        // Functions belong to no row, so names are looked up in the main tables only, never in a
        // nested one.
        _stream.WriteLEB(tables.Resolve(table, reference.GetValue<string>(), nest: null));
    }

    private void WriteItem(JsonObject item, JsonObject functions)
    {
        // Both loops below go through this list, so the numbers come in the order of the list,
        // whatever the order in the file.
        ReadOnlySpan<(string key, InventoryStack.Flags flag)> numbers =
        [
            ("count", InventoryStack.Flags.Count), ("durability", InventoryStack.Flags.Durabillity), ("charge", InventoryStack.Flags.Charge),
        ];
        var flags = InventoryStack.Flags.None;
        // The flags must be complete before the first number is written, as they tell which
        // numbers follow. With "count": 3 and "charge": 2, two flags are set, then come 1, 3 and
        // 1, 2; nothing stands for durability.
        foreach (var (key, flag) in numbers)
            flags |= item.ContainsKey(key) ? flag : 0;

        _stream.WriteLEB(52);
        _stream.WriteILEB((int)tables.Resolve("ItemInfo", item["item"]!.GetValue<string>(), nest: null));
        _stream.WriteU8((byte)flags);
        foreach (var (key, flag) in numbers)
        {
            if (flags.Has(flag))
                WriteNode(item[key], functions);
        }
    }
}
