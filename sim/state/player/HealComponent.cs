namespace Tarvex.Core;

/// <summary>What medicine still has to heal. It is neither sent nor saved.</summary>
public abstract class HealComponent<TEntity> : TickingComponent<TEntity> where TEntity : class, ITickChangeableEntity
{
    private const int Length = 5;

    public Tick[] ticks { get; } = new Tick[Length];
    public Tick[] startedTicks { get; } = new Tick[Length];
    public uint[] amounts { get; } = new uint[Length];

    /// <summary>0 in a free slot.</summary>
    public uint[] steps { get; } = new uint[Length];

    /// <summary>Does nothing when all slots are busy.</summary>
    public void Add(uint amount, uint newSteps)
    {
        var slot = Array.LastIndexOf(steps, 0u);
        if (slot < 0)
            return;

        ticks[slot] = startedTicks[slot] = currentTick;
        (amounts[slot], steps[slot]) = (amount, newSteps);
    }

    protected override void Reset()
    {
        Array.Clear(ticks);
        Array.Clear(startedTicks);
        Array.Clear(amounts);
        Array.Clear(steps);
    }
}
