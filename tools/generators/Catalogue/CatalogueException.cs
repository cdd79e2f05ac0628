namespace Tarvex.Generators.Catalogue;

/// <summary>A mistake in a catalogue file, from one character to another.</summary>
internal sealed class CatalogueException(string message, int start, int end) : Exception(message)
{
    public CatalogueException(string message, JsonNode node)
        : this(message, node.start, node.end)
    {
    }

    public int start { get; } = start;
    public int end { get; } = end;
}
