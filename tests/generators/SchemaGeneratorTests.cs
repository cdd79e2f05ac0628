/*
 * Runs the schema generator inside Roslyn's generator driver on one schema held in memory, and
 * looks at what comes out. Driver wraps the generator and the schema, Rules makes the compilation,
 * and Run brings both together and returns the result. One test feeds faulty schemas and checks
 * the text and place of the error; the other changes only the compilation and checks that the
 * generated output is taken from the cache.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;
using Tarvex.Generators.Schema;

namespace Tarvex.Generators.Tests;

public sealed class SchemaGeneratorTests
{
    /// <summary>
    /// The closing quotes set how much indentation is cut, so 'space' and 'enum' start at the first
    /// column and the components keep two blanks.
    /// </summary>
    private const string Good = """
        space Box synced max=3 capacity=2
          1 lid   open:bool
          2 size  w:varint h:varint
        enum Colour u8  Red=0 Green=1
        """;

    [TestCase("spce Box synced max=3", 1, "A line starts with 'space', 'base', 'record', 'enum' or a component id, not with 'spce'")]
    [TestCase("1 lid open:bool", 1, "A component belongs to a space")]
    [TestCase("space Box solid max=3", 1, "Unknown kind of space 'solid'")]
    [TestCase("space Box synced max=3 ident=lid\n1 lid", 1, "'lid' is no component of space Box that holds an ident")]
    [TestCase("space Box synced max=3\n\n# a lid\n4 lid", 4, "Id 4 is not within 1 to 3, the maximum of space Box")]
    [TestCase("space Box synced max=3\n1 lid\n1 size", 3, "Id 1 is there twice in space Box")]
    [TestCase("space Box synced max=3\n1 lid\n2 lid", 3, "Key 'lid' is there twice in space Box")]
    [TestCase("space Box synced max=3\n1 lid open:boolean", 2, "Unknown encoding 'boolean'")]
    [TestCase("space Box synced max=3\n1 lid open:bool[]", 2, "Unknown encoding 'bool[]'")]
    [TestCase("space Box synced max=3\n1 lid open:bool !snyc", 2, "Unknown mark '!snyc'")]
    [TestCase("space Box synced max=3\n1 lid open:bool | opn", 2, "Unknown field 'opn'")]
    [TestCase("space Box synced max=3\n1 lid colour:Colour/u8", 2, "Unknown enumeration 'Colour'")]
    [TestCase("space Box synced max=3\n1 lid id:varint@Lid", 2, "'Lid' is neither a space nor an enumeration")]
    [TestCase("space Box synced max=3\n1 lid = LidComponent", 2, "Unknown base 'LidComponent'")]
    [TestCase("space Input ticking max=3\n1 open -> bol", 2, "The server cannot answer 'bol'")]
    [TestCase("space Input ticking max=3\n1 open -> Lid[]", 2, "The server cannot answer 'Lid[]'")]
    [TestCase("enum Colour u8  Red=0\nspace Input ticking max=3\n1 paint -> Colour=Blue", 3, "The server cannot answer 'Colour=Blue'")]
    [TestCase("enum Colour u8  Red=0\n  Green=1 Blue=256", 2, "'256' is no u8 number")]
    public void MistakeIsAnErrorWithFileAndLine(string schema, int line, string message)
    {
        // The faultless space Shelf comes last, so it shifts no line number. Its file must still
        // be generated in spite of the mistake before it.
        var result = Run(Driver(schema + "\nspace Shelf synced max=1\n1 wood"), Rules(""));
        // Fails too when one mistake brings a second error with it.
        var mistake = result.Diagnostics.Single();

        Assert.That(mistake.Severity, Is.EqualTo(DiagnosticSeverity.Error));
        Assert.That(mistake.GetMessage(), Is.EqualTo(message));
        Assert.That(mistake.Location.GetLineSpan().Path, Is.EqualTo("/state/box.schema"));
        // Roslyn counts lines from 0, the cases from 1.
        Assert.That(mistake.Location.GetLineSpan().StartLinePosition.Line, Is.EqualTo(line - 1));
        Assert.That(result.GeneratedTrees.Select(tree => Path.GetFileName(tree.FilePath)), Does.Contain("ShelfSpace.g.cs"), "or all its users have errors, too");
    }

    [Test]
    public void AChangedRuleFileMakesNothingAnew()
    {
        // A driver is immutable: the cache lives in the one that RunGenerators returns, so the
        // second run has to start from that one.
        var driver = Driver(Good).RunGenerators(Rules("class Rule;"));
        var steps = Run(driver, Rules("class Rule { int changed; }")).Results.Single().TrackedOutputSteps.Values.SelectMany(steps => steps);
        var outputs = steps.SelectMany(step => step.Outputs).ToArray();

        // The next check would pass on an empty list.
        Assert.That(outputs, Is.Not.Empty);
        // Cached means that the step did not run again. A step that ran and came to an equal
        // result would be Unchanged, and fail here.
        Assert.That(outputs.Select(output => output.Reason), Is.All.EqualTo(IncrementalStepRunReason.Cached));
    }

    /// <summary>
    /// Without the tracking of steps, the result would list no output steps to look at.
    /// </summary>
    private static GeneratorDriver Driver(string schema) => CSharpGeneratorDriver.Create(
        [new SchemaGenerator().AsSourceGenerator()],
        [new File(schema)],
        driverOptions: new GeneratorDriverOptions(IncrementalGeneratorOutputKind.None, trackIncrementalGeneratorSteps: true));

    private static GeneratorDriverRunResult Run(GeneratorDriver driver, Compilation compilation) => driver.RunGenerators(compilation).GetRunResult();

    private static CSharpCompilation Rules(string code) => CSharpCompilation.Create("Rules", [CSharpSyntaxTree.ParseText(code)]);

    private sealed class File(string text) : AdditionalText
    {
        /// <summary>
        /// Nothing is read from disk. The path only has to be the one that the test expects in the
        /// location of a mistake.
        /// </summary>
        public override string Path => "/state/box.schema";
        public override SourceText GetText(CancellationToken cancellation = default) => SourceText.From(text);
    }
}
