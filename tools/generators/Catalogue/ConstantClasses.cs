/*
 * Holds one writer for each kind of constant class, found through Writers by the name that
 * CatalogueGenerator passes in. A writer gets the parsed root of its catalogue, opens classes with
 * CodeWriter.Class and adds members inside the callback, because indentation and the check for
 * double names follow the open classes. The JsonNode given with a member is the place that an
 * error will point at. Wrong data throws a CatalogueException, which ends the work on that
 * catalogue. Several writers add to the class Const, which works because the classes are written
 * as partial.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tarvex.Generators.Catalogue;

/// <summary>What is made of which catalogue file, by the name that a project asks for.</summary>
internal static class ConstantClasses
{
    /// <summary>
    /// The key is also the start of the generated file's name. A new writer can be asked for only
    /// once it is listed here.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Action<CodeWriter, JsonNode>> Writers =
        new Dictionary<string, Action<CodeWriter, JsonNode>>
        {
            ["Terms"] = WriteTerms,
            ["SoundName"] = WriteSounds,
            ["Colors"] = WritePalette,
            ["Const.Sprites"] = WriteSprites,
            ["Const.FetchablesAssets"] = WriteAssets,
            ["PreferenceKey"] = WritePreferenceKeys,
            ["LocalSettings"] = WriteSettings,
            ["TutorElementName"] = WriteTutorNodes,
            ["TarvexRefs.BankId"] = WriteBankIds,
        };

    private static void WriteTerms(CodeWriter code, JsonNode root) => code.Class("Terms", () =>
    {
        // Speeches and tips are numbered: code draws one from their pool.
        var texts = root.fields.ToLookup(text => Regex.Match(text.Key, @"^((speech|tip)\..+)\.\d+$").Groups[1].Value);
        // A key that does not match the pattern has an empty first group, so the empty key holds
        // the ordinary texts. "tip.fishing.2" goes under "tip.fishing" instead and gets no
        // constant of its own.
        foreach (var text in texts[""])
            code.Text(text.Value, CodeWriter.Name(text.Key), text.Key, text.Value.text);

        foreach (var pool in texts.Where(pool => pool.Key != ""))
        {
            // Sorts by the number behind the pool's name and its dot. Sorted as text,
            // "tip.fishing.10" would come before "tip.fishing.2".
            var terms = pool.Select(text => text.Key).OrderBy(term => int.Parse(term.Substring(pool.Key.Length + 1), CultureInfo.InvariantCulture));
            code.Member(pool.First().Value, "static readonly string[]", CodeWriter.Name(pool.Key) + "Pool", CodeWriter.List(terms));
        }
    });

    private static void WriteSounds(CodeWriter code, JsonNode root) => code.Class("SoundName", () =>
    {
        const string Silence = "-";

        var recordings = root["recordings"].fields;
        var groups = root["groups"].fields;
        var known = new HashSet<string>(recordings.Select(recording => recording.Key));
        // Throws at the first variant without a recording, before anything is written; with none,
        // the body never runs.
        foreach (var variant in groups.SelectMany(group => group.Value.items).Where(variant => !known.Contains(variant.text)))
            throw new CatalogueException($"there is no recording {variant.text}", variant);

        // Collects names in the order in which their constants are written, for soundNames below.
        // Music is kept out and gets its own list, which also begins with Silence.
        var names = new List<string> { Silence };
        code.Text(root, "None", Silence, "no sound");
        foreach (var recording in recordings)
        {
            names.Add(recording.Key);
            code.Text(recording.Value, CodeWriter.Name(recording.Key), recording.Key);

            // A group follows the last of its recordings.
            foreach (var group in groups.Where(group => group.Value.texts.Last() == recording.Key))
            {
                // The group's full key is stored, ending included, and the same key leads to its
                // variants in _pools.
                names.Add(group.Key);
                code.Text(group.Value, GroupName(group.Key) + "_Rnd", group.Key, $"one of {group.Value.items.Count}, drawn at each use");
            }
        }

        var music = root["music"];
        foreach (var track in music.items)
            code.Text(track, CodeWriter.Name(track.text), track.text);

        const string Texts = "static readonly string[]";
        code.Member(root, Texts, "soundNames", CodeWriter.List(names));
        code.Member(music, Texts, "musicNames", CodeWriter.List(music.texts.Prepend(Silence)));
        foreach (var group in groups)
            code.Member(group.Value, Texts, GroupName(group.Key) + "_Pool", CodeWriter.List(group.Value.texts));

        // Must be written after the _Pool fields. Its values are those fields, not quoted names,
        // and static fields are initialised in the order of the text: written earlier, the
        // dictionary would hold nulls.
        Map(code, "string[]", "_pools", groups.Select(group => (group.Key, GroupName(group.Key) + "_Pool")));
        // A recording "door" with the text "world" gets the path "world/door".
        Map(code, "string", "_paths", recordings.Select(recording =>
            (recording.Key, CodeWriter.Quote($"{recording.Value.text}/{recording.Key}"))));

        // The ending is cut because the callers add their own: "step_rnd" becomes Step_Rnd and
        // Step_Pool, where the uncut key would give StepRnd_Rnd.
        static string GroupName(string key) => CodeWriter.Name(Regex.Replace(key, "_rnd$", ""));
    });

    private static void WritePalette(CodeWriter code, JsonNode root)
    {
        var colours = root["colours"].fields.Select(colour => (parts: colour.Key.Split('.'), colour.Key, colour.Value)).ToArray();
        // If every name has two parts, FirstOrDefault gives a default tuple whose Value is null,
        // and the pattern does not match. "red" and "ui.red.dark" are both refused.
        if (colours.FirstOrDefault(colour => colour.parts.Length != 2) is { Value: { } wrong })
            throw new CatalogueException("the name of a colour has two parts", wrong);

        code.Class("Colors", () =>
        {
            foreach (var family in colours.GroupBy(colour => colour.parts[0]))
            {
                code.Class(family.Key, () =>
                {
                    // The constant holds the full key, such as "ui.red", not the colour; the hex
                    // value only goes into its summary.
                    foreach (var (parts, key, value) in family)
                        code.Text(value, parts[1], key, value.text);
                });
            }
        });

        // The Select is lazy, so the colours are checked while Map writes them. A bad one still
        // leaves no output, since the exception ends the whole file.
        code.Class("ColorProvider", () => Map(code, "(Vessel.Maths.Rgba color, string hex)", "_palette", colours.Select(colour =>
        {
            var hex = colour.Value.text;
            if (!Regex.IsMatch(hex, "^#([0-9A-F]{6}|[0-9A-F]{8})$"))
                throw new CatalogueException("a colour is #RRGGBB or #RRGGBBAA", colour.Value);

            // "#1A2B3C" has 7 characters, and 7 / 2 gives 3 channels: 0x1A, 0x2B and 0x3C. With
            // alpha there are 9 characters and so 4 channels.
            var channels = Enumerable.Range(0, hex.Length / 2).Select(i => "0x" + hex.Substring(1 + i * 2, 2));
            // The text keeps only the first 7 characters, so alpha is in the Rgba value but not in
            // the string.
            return (colour.Key, $"(new({string.Join(", ", channels)}), {CodeWriter.Quote(hex.Substring(0, 7))})");
        })));

        code.Class("Const", () =>
        {
            WriteCanvases("CanvasDistance", "distance", "PlaneDistance");
            WriteCanvases("OrderInLayer", "order", "Order");
            code.Class("Layers", () =>
            {
                foreach (var layer in root["renderLayers"].items)
                    code.Text(layer, CodeWriter.Name(layer.text), layer.text);
            });
        });

        // Runs once for each number of a canvas. The key is used as it stands, so "Hud" gives
        // HudPlaneDistance in one class and HudOrder in the other.
        void WriteCanvases(string name, string field, string ending) => code.Class(name, () =>
        {
            foreach (var canvas in root["canvases"].fields)
            {
                var number = Integer(canvas.Value[field]).ToString(CultureInfo.InvariantCulture);
                code.Member(canvas.Value, "const int", canvas.Key + ending, number, canvas.Value["canvas"].text);
            }
        });
    }

    private static void WriteSprites(CodeWriter code, JsonNode root) => code.Class("Const", () => WriteDescribed(code, "Sprites", root));

    private static void WriteAssets(CodeWriter code, JsonNode root) => code.Class("Const", () =>
    {
        WriteNames("FetchablesLabels", root["labels"]);
        code.Class("FetchablesAssets", () =>
        {
            WriteNames("Scenes", root["scenes"]);
            WriteDescribed(code, "Templates", root["templates"]);
            WriteNames("Notifications", root["notifications"]);
            WriteNames("Locations", root["locations"]);
            WriteNames("Configs", root["weathers"]);
        });

        // For plain lists, where the text is both name and value. WriteDescribed takes objects
        // instead, whose values become the summaries.
        void WriteNames(string name, JsonNode keys) => code.Class(name, () =>
        {
            foreach (var key in keys.items)
                code.Text(key, CodeWriter.Name(key.text), key.text);
        });
    });

    private static void WriteDescribed(CodeWriter code, string name, JsonNode keys) => code.Class(name, () =>
    {
        foreach (var key in keys.fields)
            code.Text(key.Value, CodeWriter.Name(key.Key), key.Key, key.Value.text);
    });

    private static void WritePreferenceKeys(CodeWriter code, JsonNode root) => code.Class("PreferenceKey", () =>
    {
        // Find lets "about" be absent; the indexer would throw.
        foreach (var preference in root.fields)
            code.Text(preference.Value, CodeWriter.Name(preference.Key), preference.Key, preference.Value.Find("about")?.text);
    });

    private static void WriteSettings(CodeWriter code, JsonNode root) => code.Class("LocalSettings", () =>
    {
        foreach (var preference in root.fields)
        {
            // Only preferences that name a setting get a field here.
            if (preference.Value.Find("setting") is not { } setting)
                continue;

            var type = preference.Value["type"].text switch
            {
                "bool" => "CachedPrefBoolValue",
                "int" => "CachedPrefIntValue",
                _ => throw new CatalogueException("a setting is a bool or an int", preference.Value["type"]),
            };
            // Takes value rather than text or number, because the default may be a word such as
            // true or a number such as 3, and either of those would refuse the other.
            code.Member(setting, "static readonly " + type, setting.text,
                $"new({CodeWriter.Quote(preference.Key)}, {preference.Value["default"].value})");
        }
    });

    private static void WriteTutorNodes(CodeWriter code, JsonNode root) => code.Class("TutorElementName", () =>
    {
        foreach (var node in root["nodes"].items)
            code.Text(node, node["constant"].text, node["id"].text, node.Find("on")?.text);

        // A pattern becomes a method that fills in the id, where a node above becomes a constant.
        foreach (var pattern in root["nodePatterns"].items)
        {
            var id = pattern["id"].text;
            var place = Regex.Match(id, "{(.+?)}");
            if (!place.Success)
                throw new CatalogueException("the id has no place for its argument", pattern["id"]);

            // Indices and ids are signed here and unsigned there: a long takes both.
            var name = CodeWriter.Name(place.Groups[1].Value);
            // "{quest id}" gives the name QuestId and the argument questId, so the words in the
            // braces need not be a C# identifier.
            var argument = char.ToLowerInvariant(name[0]) + name.Substring(1);
            var type = argument == "ident" ? "string" : "long";
            code.Line($"/// <summary>{pattern["on"].text}</summary>");
            // The tripled braces put the argument in single ones: "row_{quest id}" becomes
            // "row_{questId}", which the generated method interpolates.
            id = id.Replace(place.Value, $"{{{argument}}}");
            code.Line($"public static string {pattern["builder"].text}({type} {argument}) => $\"{id}\";");
        }
    });

    /// <summary>
    /// Number hands over the digits as text, so they reach the code as the catalogue has them.
    /// </summary>
    private static void WriteBankIds(CodeWriter code, JsonNode root) => code.Class("TarvexRefs", () => code.Class("BankId", () =>
        Map(code, "uint", "poses", root.fields.Select(field => (field.Key, field.Value.number)), "public")));

    /// <summary>
    /// Writes a dictionary field with its entries. Keys are quoted here but values go in as C#
    /// expressions, so a caller with a string value must quote it first, as for _paths.
    /// </summary>
    private static void Map(
        CodeWriter code, string type, string name, IEnumerable<(string key, string value)> entries, string access = "private")
    {
        code.Line($"{access} static readonly Dictionary<string, {type}> {name} = new()");
        code.Line("{");
        foreach (var (key, value) in entries)
            code.Line($"    [{CodeWriter.Quote(key)}] = {value},");
        code.Line("};");
    }

    /// <summary>
    /// JsonReader lets any number through that parses as a double. Here 1.5, 1e3 and whatever does
    /// not fit an int are refused, while -5 is fine.
    /// </summary>
    private static int Integer(JsonNode node) =>
        int.TryParse(node.number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new CatalogueException("a whole number belongs here", node);
}
