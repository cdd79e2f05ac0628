namespace Tarvex.Content;

/// <summary>Collects all that is wrong, so that one run shows it.</summary>
public sealed class Mistakes
{
    private readonly List<string> _texts = [];

    public IReadOnlyList<string> texts => _texts;

    public void Add(string place, string text) => _texts.Add($"{place}: {text}");
}
