using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;
using System.Text;

namespace Tarvex.Generators.Schema;

/// <summary>Makes the state classes from the .schema files. Runs again only when one of those changes.</summary>
[Generator]
public sealed class SchemaGenerator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor SchemaMistake = new(
        "TVX002", "Mistake in a schema", "{0}", "Schema", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Compared by value: another build hands in the same files as new objects.
        var files = context.AdditionalTextsProvider
            .Where(static file => file.Path.EndsWith(".schema"))
            .Select(static (file, cancellation) => (file.Path, text: file.GetText(cancellation)?.ToString() ?? ""))
            .Collect();

        context.RegisterSourceOutput(files, static (output, files) =>
        {
            if (files.IsEmpty)
                return;

            var model = SchemaReader.Read(files.OrderBy(static file => file.Path, StringComparer.Ordinal));
            foreach (var (place, text) in model.mistakes)
            {
                var start = new LinePosition(place.line - 1, 0);
                var location = Location.Create(place.path, default, new LinePositionSpan(start, start));
                output.ReportDiagnostic(Diagnostic.Create(SchemaMistake, location, text));
            }

            // What is right is generated all the same: otherwise errors in all code that uses the classes would hide the one mistake.
            try
            {
                foreach (var (name, code) in new SchemaEmitter(model).Emit())
                    output.AddSource(name + ".g.cs", SourceText.From(code, Encoding.UTF8));
            }
            catch (Exception) when (model.mistakes.Count > 0)
            {
                // It has been reported already.
            }
        });
    }
}
