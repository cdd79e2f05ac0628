namespace Tarvex.Core;

/// <summary>Names for players whom the game plays itself. The server has its own, so there are none here.</summary>
public sealed class BotNameProvider
{
    private static readonly List<string> _maleNames = [];
    private static readonly List<string> _femaleNames = [];

    public IReadOnlyList<string> maleNames => _maleNames;
    public IReadOnlyList<string> femaleNames => _femaleNames;
}
