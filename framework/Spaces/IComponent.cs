namespace Ostrel;

public interface IComponent
{
    /// <summary>The owner, null while the component is in its pool.</summary>
    IEntity? entity { get; }
}

public interface IComponent<out TEntity> : IComponent where TEntity : class
{
    new TEntity? entity { get; }
}

/// <summary>A component that keeps its owner. The entity calls both.</summary>
public interface IEntityComponent<in TEntity> where TEntity : class
{
    void Attach(TEntity newEntity, uint newCompId);
    void Detach();
}
