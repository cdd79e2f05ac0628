namespace Tarvex.Core;

/// <summary>For each component the client tick in which it was last changed ahead of the server, else tick 0.</summary>
public interface IPrediction
{
    Tick[] comps { get; }
}

public abstract class Prediction<TEntity> : TickingComponent<TEntity>, IPrediction where TEntity : class, ITickChangeableEntity
{
    private const int MaxComponents = 200;

    public Tick[] comps { get; } = new Tick[MaxComponents];

    protected override void Reset() => Array.Clear(comps);
}
