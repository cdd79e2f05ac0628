namespace Ostrel;

/// <summary>Base of every component that knows its entity.</summary>
public abstract class EntityComponent<TEntity> : IComponent<TEntity>, IEntityComponent<TEntity> where TEntity : class, IEntity
{
    public uint compId { get; private set; }
    public TEntity? entity { get; private set; }

    IEntity? IComponent.entity => entity;

    public virtual void Attach(TEntity newEntity, uint newCompId)
    {
        entity = newEntity;
        compId = newCompId;
    }

    public virtual void Detach() => entity = null;
}

/// <summary>A component that fits the entities of any space.</summary>
public abstract class EntityComponent : EntityComponent<IEntity>;
