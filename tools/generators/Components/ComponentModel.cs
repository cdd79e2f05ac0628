/*
 * Turns a marked class into a value that can be compared. Read takes the names and the id from the
 * symbols and flattens the fields into one string, since a record would compare an array by
 * reference and not by content. Describe writes that string and Field.Parse reads it back, so the
 * order of its four parts must change in both together.
 */
using Microsoft.CodeAnalysis;

namespace Tarvex.Generators.Components;

/// <summary>What the code of one component depends on, compared by value so that nothing is written anew without need.</summary>
internal sealed record ComponentModel(string space, string entity, uint id, string name, string key, string fieldsText)
{
    private static readonly SymbolDisplayFormat TypeFormat =
        SymbolDisplayFormat.FullyQualifiedFormat.AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    /// <summary>
    /// Parsed anew on each access. Empty text has its own case because Split would return one empty
    /// part, on which Parse would fail.
    /// </summary>
    public Field[] fields => fieldsText.Length == 0 ? [] : [.. fieldsText.Split('\n').Select(Field.Parse)];

    public static ComponentModel Read(GeneratorAttributeSyntaxContext found)
    {
        var type = (INamedTypeSymbol)found.TargetSymbol;
        var entity = type.BaseType!.TypeArguments[0];
        // Names carry the structure: MenuEntity has a prefix of 4 letters, so MenuSoundComponent
        // belongs to MenuSpace and has the key sound. The class must therefore begin with its
        // entity's prefix and end in Component.
        var prefix = entity.Name.Length - "Entity".Length;
        var key = type.Name.Substring(prefix, type.Name.Length - prefix - "Component".Length);
        return new ComponentModel(
            entity.Name.Substring(0, prefix) + "Space",
            entity.Name,
            (uint)found.Attributes[0].ConstructorArguments[0].Value!,
            type.Name,
            char.ToLowerInvariant(key[0]) + key.Substring(1),
            string.Join("\n", type.GetMembers().OfType<IFieldSymbol>().Where(static field => !field.IsImplicitlyDeclared && !field.IsStatic).Select(Describe)));
    }

    private static string Describe(IFieldSymbol field)
    {
        // Other read-only types get an empty item, which Parse turns into null and which keeps the
        // setter from being written.
        var list = field is { IsReadOnly: true, Type: INamedTypeSymbol { Name: "List" } type } ? type : null;
        var item = list?.TypeArguments[0].ToDisplayString(TypeFormat) ?? "";
        return string.Join("\t", field.Name, field.Type.ToDisplayString(TypeFormat), field.IsReadOnly, item);
    }

    /// <param name="isOwned">A collection that lives as long as the component.</param>
    /// <param name="item">Of what it is a list, if it is one.</param>
    internal sealed record Field(string name, string type, bool isOwned, string? item)
    {
        /// <summary>
        /// A setter copies the items of a list, so it can take any sequence of them.
        /// </summary>
        public string argumentType => item is null ? type : $"global::System.Collections.Generic.IEnumerable<{item}>";
        public string empty => type == "string" ? "\"\"" : "default!";

        public static Field Parse(string text)
        {
            var parts = text.Split('\t');
            return new Field(parts[0], parts[1], isOwned: parts[2] == bool.TrueString, parts[3].Length > 0 ? parts[3] : null);
        }
    }
}
