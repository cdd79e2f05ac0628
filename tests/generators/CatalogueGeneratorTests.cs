/*
 * Runs CatalogueGenerator in memory on one JSON text and checks the constants or the errors that
 * come out. Generate wraps the text as an additional file, names the wanted class in that file's
 * build metadata and runs a Roslyn driver over an empty compilation. Good input is judged by
 * fragments of the generated source, bad input by its single diagnostic: severity, message, path
 * and line.
 */
using System.Diagnostics.CodeAnalysis;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;
using Tarvex.Generators.Catalogue;

namespace Tarvex.Generators.Tests;

public sealed class CatalogueGeneratorTests
{
    /// <summary>
    /// Dots and underscores both divide words, and each word gets a capital. The trailing space of
    /// the third key is missing from the name but kept in the constant's value, since that has to
    /// equal the key.
    /// </summary>
    [TestCase("ui.ok_button", "UiOkButton")]
    [TestCase("push.7days.text_1", "Push7DaysText1")]
    [TestCase("item.book.desc ", "ItemBookDesc")]
    public void TermIsNamedAfterItsKey(string key, string name)
    {
        var result = Generate("Terms", $$"""{ "{{key}}": "All right" }""");

        Assert.That(result.Diagnostics, Is.Empty);
        Assert.That(result.GeneratedTrees.Single().ToString(), Does.Contain($"public const string {name} = \"{key}\";"));
    }

    [Test]
    public void NumberedSpeechesAreAPoolInTheirOrder()
    {
        var result = Generate("Terms", """{ "speech.seller.10": "c", "speech.seller.2": "b", "speech.empty": "First line,\nsecond <b>line</b>" }""");

        var code = result.GeneratedTrees.Single().ToString();
        // Ordered by number: as text, "speech.seller.10" would come before "speech.seller.2".
        Assert.That(code, Does.Contain("string[] SpeechSellerPool = [\"speech.seller.2\", \"speech.seller.10\"];"));
        // The summary must stay on one line and be valid XML, so the line break becomes a space
        // and "<" is escaped; ">" may stand as it is.
        Assert.That(code, Does.Contain("/// <summary>First line, second &lt;b>line&lt;/b></summary>\n    public const string SpeechEmpty "));
    }

    [TestCase("PreferenceKey", "{\n  \"keys\": [\"a\" \"b\"]\n}", 1, "',' or ']' expected")]
    [TestCase("Terms", "{\n  \"ui.a\": \"a", 1, "'\"' expected")]
    [TestCase("Const.FetchablesAssets", "{\n  \"keys\": 3\n}", 0, "\"labels\" is missing")]
    [TestCase("Terms", "{\n  \"ui.a_b\": \"a\",\n  \"ui.a.b\": \"b\"\n}", 2, "a second constant would be called UiAB")]
    [TestCase("TarvexRefs.BankId", "{\n  \"best\": 1,\n  \"best\": 2\n}", 2, "\"best\" is there twice")]
    [TestCase("TarvexRefs.BankId", "{\n  \"best\": \"1\"\n}", 1, "Number expected, not Text")]
    [TestCase("SoundName", "{ \"recordings\": {},\n  \"groups\": { \"a_rnd\": [\"a_1\"] } }", 1, "there is no recording a_1")]
    [TestCase("Colors", "{ \"colours\": {\n  \"Text.Red\": \"red\" }, \"canvases\": {}, \"renderLayers\": [] }", 1, "a colour is #RRGGBB or #RRGGBBAA")]
    [TestCase("Nonsense", "{}", 0, "no class Nonsense is made from the catalogue")]
    public void MistakeIsAnErrorWithFileAndLine(string constants, string json, int line, string message)
    {
        // Single also demands that one mistake does not draw further errors after it.
        var mistake = Generate(constants, json).Diagnostics.Single();

        Assert.That(mistake.Severity, Is.EqualTo(DiagnosticSeverity.Error));
        // The message carries just the file name, the location the full path.
        Assert.That(mistake.GetMessage(), Is.EqualTo("some.json: " + message));
        Assert.That(mistake.Location.GetLineSpan().Path, Is.EqualTo("/content/some.json"));
        Assert.That(mistake.Location.GetLineSpan().StartLinePosition.Line, Is.EqualTo(line));
    }

    private static GeneratorDriverRunResult Generate(string constants, string json)
    {
        var options = new Options(new()
        {
            ["build_metadata.AdditionalFiles.Constants"] = constants,
            ["build_property.RootNamespace"] = "Some",
        });
        // A driver is immutable and RunGenerators returns a new one, so the result has to be taken
        // from the end of this chain.
        return CSharpGeneratorDriver
            .Create([new CatalogueGenerator().AsSourceGenerator()], [new File(json)], optionsProvider: new OptionsProvider(options))
            .RunGenerators(CSharpCompilation.Create("Some"))
            .GetRunResult();
    }

    private sealed class File(string json) : AdditionalText
    {
        /// <summary>
        /// Nothing is read from disk; the path only has to come back in the diagnostics.
        /// </summary>
        public override string Path => "/content/some.json";
        public override SourceText GetText(CancellationToken cancellation = default) => SourceText.From(json);
    }

    private sealed class Options(Dictionary<string, string> values) : AnalyzerConfigOptions
    {
        public override bool TryGetValue(string key, [NotNullWhen(true)] out string? value) => values.TryGetValue(key, out value);
    }

    private sealed class OptionsProvider(AnalyzerConfigOptions options) : AnalyzerConfigOptionsProvider
    {
        public override AnalyzerConfigOptions GlobalOptions => options;
        public override AnalyzerConfigOptions GetOptions(SyntaxTree tree) => options;
        /// <summary>
        /// Global and per-file options are the same object, which is why one dictionary holds both
        /// the build_property and the build_metadata key.
        /// </summary>
        public override AnalyzerConfigOptions GetOptions(AdditionalText file) => options;
    }
}
