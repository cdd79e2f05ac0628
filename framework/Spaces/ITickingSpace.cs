namespace Ostrel;

/// <summary>A space that remembers what changed in the current tick.</summary>
public interface ITickingSpace : ISpace, ITickChanging
{
    uint count { get; }
    uint maxEntityId { get; }

    /// <summary>The entities that came, went or changed in this tick.</summary>
    ReadOnlyHashSet changedEntityIds { get; }

    /// <summary>The ids under which an entity was destroyed in this tick. A new one may have taken its place.</summary>
    ReadOnlyHashSet removedEntityIds { get; }

    ITickingEntity? GetEntity(uint entityId);
}

public interface ITickChangeableEntity : ITickChangeable, IEntity
{
    /// <summary>Records a change of one component.</summary>
    void MarkChanged(uint compId);
}

public interface ITickingEntity : ITickChanging, IReadOnlyEntity
{
    /// <summary>The components that came, went or changed in this tick.</summary>
    ReadOnlyHashSet changedComponentIds { get; }

    /// <summary>The components that were removed in this tick. They may have been added again.</summary>
    ReadOnlyHashSet removedComponentIds { get; }
}
