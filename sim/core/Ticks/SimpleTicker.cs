namespace Tarvex.Core;

/// <summary>The clock that all spaces of one world read.</summary>
public sealed class SimpleTicker : ITicking
{
    public Tick currentTick { get; set; }
}
