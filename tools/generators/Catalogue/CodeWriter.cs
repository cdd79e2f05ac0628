using System.Text;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis.CSharp;

namespace Tarvex.Generators.Catalogue;

/// <summary>Writes nested classes of constants and sees to it that no name comes twice in a class.</summary>
internal sealed class CodeWriter
{
    private readonly StringBuilder _code = new();
    private readonly Stack<HashSet<string>> _names = new();

    public CodeWriter(string space)
    {
        Line("// Made from the catalogue by tools/generators.");
        Line("#nullable enable");
        Line($"namespace {space};");
    }

    /// <summary>
    /// A key in upper camel case, cut at everything that is neither letter nor digit. Of a piece that begins with digits, the letter after
    /// them is capital.
    /// </summary>
    public static string Name(string key)
    {
        var name = new StringBuilder();
        var begins = true;
        foreach (var letter in key)
        {
            if (!char.IsLetterOrDigit(letter))
            {
                begins = true;
                continue;
            }

            name.Append(begins ? char.ToUpperInvariant(letter) : letter);
            begins &= char.IsDigit(letter);
        }

        return name.ToString();
    }

    public static string Quote(string text) => SymbolDisplay.FormatLiteral(text, quote: true);

    public static string List(IEnumerable<string> texts) => $"[{string.Join(", ", texts.Select(Quote))}]";

    public void Class(string name, Action content)
    {
        Line("");
        Line($"public static partial class {name}");
        Line("{");
        _names.Push([]);
        content();
        _names.Pop();
        Line("}");
    }

    public void Text(JsonNode at, string name, string value, string? about = null) => Member(at, "const string", name, Quote(value), about);

    /// <summary>A public constant or static field.</summary>
    public void Member(JsonNode at, string type, string name, string value, string? about = null)
    {
        if (!SyntaxFacts.IsValidIdentifier(name))
            throw new CatalogueException($"\"{name}\" cannot name a constant", at);
        if (!_names.Peek().Add(name))
            throw new CatalogueException($"a second constant would be called {name}", at);

        if (!string.IsNullOrEmpty(about))
            Line($"/// <summary>{Regex.Replace(about!, @"\s+", " ").Replace("&", "&amp;").Replace("<", "&lt;")}</summary>");
        Line($"public {type} {name} = {value};");
    }

    public void Line(string line) => _code.Append(' ', line == "" ? 0 : _names.Count * 4).Append(line).Append('\n');

    public override string ToString() => _code.ToString();
}
