using Ostrel;

namespace Game;

/// <summary>Base of the components that only the client has. They are pooled with their entity's space.</summary>
public abstract class VesselComponent<TEntity> : EntityComponent<TEntity>, IPoolReleasable where TEntity : class, IEntity
{
    /// <summary>Runs while the component still belongs to its entity.</summary>
    public void OnRelease()
    {
        Dispose();
        Reset();
    }

    /// <summary>Gives back what the component owns in the scene.</summary>
    protected virtual void Dispose()
    {
    }

    /// <summary>Empties all fields for the next user.</summary>
    protected abstract void Reset();
}

/// <summary>
/// Has the rest of a component written: its reset, its place in the space's table, and <c>xComp</c>, <c>EnsureXComp</c>, <c>RemoveXComp</c> and
/// <c>SetX</c> of its entity. Components are released in the order of their ids.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SpaceComponentAttribute(uint id) : Attribute
{
    public uint id { get; } = id;
}
