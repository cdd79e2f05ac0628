namespace Ostrel;

public interface IReadOnlySpace
{
    IEnumerable<IEntity> entities { get; }
    uint maxComponentId { get; }
    string GetComponentName(uint compId);
}

public interface ISpace : IReadOnlySpace
{
    IEntity EnsureEntity(uint entityId);
    bool RemoveEntity(uint entityId);
    void Clear();

    /// <summary>Whether there are components of this id, and they can be written to a binary stream.</summary>
    bool HasBinaryBody(uint compId);
    IFilter<T> GetFilter<T>(bool formPool) where T : class;
}

public interface ISpaceProvider
{
    ISpace? GetSpace(uint spaceId);
}

public interface IBaseFilter;

/// <summary>The components of one type of all entities that hold one, in no particular order.</summary>
public interface IFilter<out T> : IBaseFilter, IEnumerable<T> where T : class;
