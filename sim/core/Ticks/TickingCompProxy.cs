namespace Tarvex.Core;

/// <summary>Watches one component of an entity, also while the entity has none.</summary>
public sealed class TickingCompProxy(ITickingEntity entity, uint compId) : ITickChanging
{
    public Tick currentTick => entity.currentTick;
    public Tick changedTick => entity.changedComponentIds.Contains(compId) ? entity.currentTick : Tick.Zero;
}

public static class TickingEntityExtensions
{
    public static TickingCompProxy GetCompProxy(this ITickingEntity entity, uint compId) => new(entity, compId);
}
