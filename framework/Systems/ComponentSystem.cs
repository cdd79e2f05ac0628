namespace Ostrel;

/// <summary>Base of the systems that visit every entity with certain components.</summary>
public abstract class ComponentSystem
{
    /// <summary>What happens to a visited entity after the pass.</summary>
    public enum EntityAction
    {
        Keep = 0,
        DropEntity = 1,

        /// <summary>Removes the components that the system asked for.</summary>
        DropComponents = 2,
    }
}

/// <summary>Drops wait for the end of the walk, because a group must not shrink while it is walked.</summary>
public abstract class GroupSystem<TSpace, TEntity>(TSpace space, Space<TSpace, TEntity>.Group group) : ComponentSystem, IExecuteSystem
    where TSpace : Space<TSpace, TEntity>
    where TEntity : Space<TSpace, TEntity>.Entity
{
    protected readonly TSpace _space = space;
    protected readonly Space<TSpace, TEntity>.Group _group = group;
    private readonly List<(Packed<TEntity> entity, EntityAction action)> _actions = new(4);

    public virtual void Execute()
    {
        // Most groups of most places are empty.
        if (_group.count == 0)
            return;

        // What an earlier pass left when it failed is out of date.
        _actions.Clear();

        foreach (var entity in _group)
        {
            var action = Visit(entity);
            if (action != EntityAction.Keep)
                _actions.Add((entity.Pack(), action));
        }

        foreach (var (packed, action) in _actions)
        {
            // An earlier drop can have taken this one along.
            if (packed.instance is not { } entity)
                continue;

            if (action == EntityAction.DropEntity)
                entity.Destroy();
            else
                _group.DropComponents(entity);
        }

        _actions.Clear();
    }

    private protected abstract EntityAction Visit(TEntity entity);
}

public abstract class ComponentSystem<TSpace, TEntity, TComp>(TSpace space) : GroupSystem<TSpace, TEntity>(space, space.GetGroup<TComp>())
    where TSpace : Space<TSpace, TEntity>
    where TEntity : Space<TSpace, TEntity>.Entity
    where TComp : class
{
    protected abstract EntityAction Execute(TEntity entity, TComp comp);

    private protected sealed override EntityAction Visit(TEntity entity) => Execute(entity, entity.At<TComp>(_group.comp1Id)!);
}

public abstract class ComponentSystem<TSpace, TEntity, TComp1, TComp2>(TSpace space)
    : GroupSystem<TSpace, TEntity>(space, space.GetGroup<TComp1, TComp2>())
    where TSpace : Space<TSpace, TEntity>
    where TEntity : Space<TSpace, TEntity>.Entity
    where TComp1 : class
    where TComp2 : class
{
    protected abstract EntityAction Execute(TComp1 comp1, TComp2 comp2);

    private protected sealed override EntityAction Visit(TEntity entity) =>
        Execute(entity.At<TComp1>(_group.comp1Id)!, entity.At<TComp2>(_group.comp2Id)!);
}

public abstract class ComponentSystem<TSpace, TEntity, TComp1, TComp2, TComp3>(TSpace space)
    : GroupSystem<TSpace, TEntity>(space, space.GetGroup<TComp1, TComp2, TComp3>())
    where TSpace : Space<TSpace, TEntity>
    where TEntity : Space<TSpace, TEntity>.Entity
    where TComp1 : class
    where TComp2 : class
    where TComp3 : class
{
    protected abstract EntityAction Execute(TComp1 comp1, TComp2 comp2, TComp3 comp3);

    private protected sealed override EntityAction Visit(TEntity entity) => Execute(
        entity.At<TComp1>(_group.comp1Id)!,
        entity.At<TComp2>(_group.comp2Id)!,
        entity.At<TComp3>(_group.comp3Id)!);
}
