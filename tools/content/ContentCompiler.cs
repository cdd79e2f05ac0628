/*
 * Turns the content folder into the files that the game loads, and adds to a shared list of
 * mistakes instead of stopping at the first. Run goes in stages: tables, then scripts and
 * languages, then a check, and it returns early when a stage leaves mistakes behind. Check loads
 * the written tables and scripts back from the output folder and runs the other checks on them, so
 * what is tested is the output and not the source. Languages and the closing list of files are
 * written after that.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tarvex.Core;
using Tarvex.Generators.Schema;

namespace Tarvex.Content;

/// <summary>Writes the reference files, the scripts and the languages, then loads them as the game will.</summary>
public sealed class ContentCompiler(string contentFolder, string schemaFolder, string outputFolder, Mistakes mistakes)
{
    // Of two texts for one term, one would be lost without a word.
    private static readonly JsonDocumentOptions Strict = new() { AllowDuplicateProperties = false };

    /// <summary>
    /// The default encoder would escape letters beyond ASCII, which makes most languages unreadable
    /// in the file.
    /// </summary>
    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public void Run()
    {
        // GetFiles promises no order, so the paths are sorted, here and below.
        var schema = SchemaReader.Read(Directory.GetFiles(schemaFolder, "*.schema").Order().Select(path => (path, File.ReadAllText(path))));
        var tables = new RefsTables(schema, mistakes);
        // This is read before the tables, because each of them is added together with it.
        var things = ReadObject("refs/things.json");
        foreach (var path in Directory.GetFiles(Path.Combine(contentFolder, "refs"), "*.json", SearchOption.AllDirectories).Order())
        {
            if (Path.GetFileName(path) != "things.json")
                tables.Add(Path.GetRelativePath(contentFolder, path), ReadObject(path), things);
        }

        // Mistakes in languages and scripts that only follow from broken tables would confuse.
        if (mistakes.texts.Count > 0)
            return;

        var files = new List<string>();
        foreach (var table in tables.all)
        {
            var name = $"refs/{table.space.name}.bin";
            Write(name, new RefsWriter(tables, mistakes).Write(table));
            files.Add(name);
        }

        var scripts = ReadObject("scripts/scripts.json");
        Write("scripts.bin", new ScriptWriter(tables, mistakes).Write(scripts));
        var languages = Directory.GetFiles(Path.Combine(contentFolder, "langs"), "*.json")
            .Select(Path.GetFileName).Order().ToDictionary(name => name!, name => ReadObject($"langs/{name}"));
        // Check reads the files written above, so it makes sense only if they were written without
        // mistakes. It can add mistakes itself, hence the second test.
        if (mistakes.texts.Count == 0)
            Check(tables, files, scripts, languages);
        if (mistakes.texts.Count > 0)
            return;

        foreach (var (name, texts) in languages)
            Write($"langs/{name}", VeskEncoding.UTF8.GetBytes(texts.ToJsonString(Readable)));

        // In a language without texts, the game shows their names, which developers look for.
        Write("langs/LangDebug.json", "{}"u8);

        // The last file: an output without it is not complete.
        Write("refs.txt", VeskEncoding.UTF8.GetBytes(string.Join('\n', files)));
    }

    private void Check(RefsTables tables, List<string> files, JsonObject scripts, Dictionary<string, JsonObject> languages)
    {
        try
        {
            var refs = new TarvexRefsWorld();
            foreach (var file in files)
                refs.Load(File.ReadAllBytes(Path.Combine(outputFolder, file)), new StrictLogger());
            refs.Init();
            refs.scriptRegistry.Load(File.ReadAllBytes(Path.Combine(outputFolder, "scripts.bin")));
            new WorldCheck(refs, mistakes).Run();
            new SourceCheck(refs, new ScriptYields(refs, scripts), mistakes).Run();
            // Places are checked only when the checks before have found nothing.
            if (mistakes.texts.Count == 0)
                new PlaceCheck(refs, mistakes).Run();
            // The checker knows tables by name. The schema gives the first wire of that table, and
            // by it the loaded space is found.
            new FixedRowsCheck(refs, table => refs.GetSpace(tables.schema.FindSpace(table)!.wires[0])!, mistakes).Run(
                ReadObject("catalogue/fixed-rows.json")["rows"]!.AsArray());

            // Without LangEn.json this lookup throws, which the catch below records as a mistake.
            var check = new LanguageCheck(refs, languages["LangEn.json"], ReadObject("catalogue/terms.json"), mistakes);
            foreach (var (name, texts) in languages)
                check.Run(name, texts);
        }
        catch (Exception e)
        {
            // An exception ends the remaining checks, but becomes a mistake with its stack, so Run
            // returns before the languages are written.
            mistakes.Add("loading", e.ToString());
        }
    }

    private JsonObject ReadObject(string path)
    {
        try
        {
            // AsObject throws InvalidOperationException when the root is an array or a plain
            // value. A file that can't be opened is not caught here.
            return JsonNode.Parse(File.ReadAllText(Path.Combine(contentFolder, path)), null, Strict)!.AsObject();
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            mistakes.Add(path, e.Message);
            // An empty object lets the caller go on and find more mistakes; the one just added
            // stops the run later.
            return [];
        }
    }

    private void Write(string name, ReadOnlySpan<byte> bytes)
    {
        var path = Path.Combine(outputFolder, name);
        // Names may contain a folder, as refs/ and langs/ do, which need not exist yet.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }
}

/// <summary>What the game only logs is a mistake here.</summary>
public sealed class StrictLogger : IQzLogger
{
    public void Log(string message) { }
    /// <summary>
    /// The exception leaves the load or script that logged the error and arrives at the catch in
    /// Check.
    /// </summary>
    public void LogError(string message) => throw new InvalidDataException(message);
}
