/*
 * Turns additional files of a project into C# source while the compiler runs. Initialize picks the
 * files that carry Constants metadata and packs what is needed from each into a CatalogueFile.
 * Generate then looks up the writer of that name in ConstantClasses, parses the text with
 * JsonReader and lets the writer fill a CodeWriter. A CatalogueException from any of these steps
 * becomes a compiler error at the place in the catalogue.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Tarvex.Generators.Catalogue;

/// <summary>Makes constant classes from catalogue files, so that a name that code and content share is written down once.</summary>
[Generator]
public sealed class CatalogueGenerator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor Mistake =
        new("TVX001", "Mistake in a catalogue file", "{0}: {1}", "Catalogue", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context.AdditionalTextsProvider
            .Combine(context.AnalyzerConfigOptionsProvider)
            .Select(static (pair, cancellation) =>
            {
                var (file, options) = pair;
                // The project has to make this metadata visible to the compiler; a file without it
                // gives null here and is dropped by the Where below.
                options.GetOptions(file).TryGetValue("build_metadata.AdditionalFiles.Constants", out var constants);
                options.GlobalOptions.TryGetValue("build_property.RootNamespace", out var space);
                return string.IsNullOrEmpty(constants)
                    ? null
                    : new CatalogueFile(file.Path, constants!, space ?? "", file.GetText(cancellation)?.ToString() ?? "");
            })
            .Where(static file => file is not null);

        // CatalogueFile is a record of strings and compares by value, so the compiler can skip
        // Generate for a file whose four values are unchanged.
        context.RegisterSourceOutput(files, static (output, file) => Generate(output, file!));
    }

    private static void Generate(SourceProductionContext output, CatalogueFile file)
    {
        try
        {
            // An unknown class name has no place in the catalogue text, so the error points at its
            // very start.
            if (!ConstantClasses.Writers.TryGetValue(file.constants, out var write))
                throw new CatalogueException($"no class {file.constants} is made from the catalogue", 0, 0);

            var code = new CodeWriter(file.space);
            write(code, JsonReader.Read(file.text));
            // Reached only when the writer has finished, so a file with a mistake adds no
            // half-written class. The name must be unique within the generator: two files cannot
            // ask for the same class.
            output.AddSource(file.constants + ".g.cs", code.ToString());
        }
        catch (CatalogueException mistake)
        {
            var span = TextSpan.FromBounds(mistake.start, mistake.end);
            // Line and column are counted in the same string that JsonReader read, so that its
            // character offsets fit.
            var place = Location.Create(file.path, span, SourceText.From(file.text).Lines.GetLinePositionSpan(span));
            output.ReportDiagnostic(Diagnostic.Create(Mistake, place, Path.GetFileName(file.path), mistake.Message));
        }
    }

    /// <param name="path">The file.</param>
    /// <param name="constants">The class to make of it.</param>
    /// <param name="space">The namespace of the project.</param>
    /// <param name="text">What the file holds.</param>
    private sealed record CatalogueFile(string path, string constants, string space, string text);
}
