namespace Tarvex.Core;

/// <summary>The tick clock as screens see it.</summary>
public interface ITarvexTime
{
    Tick serverTick { get; }
    Tick extrapTick { get; }

    /// <summary>The share of the current tick that is still to come.</summary>
    float clientRestFrac { get; }
}
