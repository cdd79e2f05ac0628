namespace Tarvex.Core;

/// <summary>Marks what the rules changed in this client tick as predicted.</summary>
public sealed class MarkPredictionSystem<TSpace, TEntity>(TSpace space) : IExecuteSystem
    where TSpace : TickingSpace<TSpace, TEntity>
    where TEntity : TickingSpace<TSpace, TEntity>.Entity
{
    // Marking adds a component, which is a change itself: so the ids are copied before.
    private readonly List<uint> _cache = [];
    private readonly List<uint> _compsCache = [];

    public void Execute()
    {
        foreach (var id in space.changedEntityIds)
            _cache.Add(id);

        foreach (var id in _cache)
        {
            if (space.GetEntity(id) is not { } entity)
                continue;

            foreach (var compId in entity.changedComponentIds)
                _compsCache.Add(compId);
            foreach (var compId in _compsCache)
                entity.EnsurePredictionComp().comps[compId] = space.currentTick;
            _compsCache.Clear();
        }

        _cache.Clear();
    }
}
