namespace Ostrel;

/// <summary>Removes a component in the first pass whose tick has reached the component's finish tick.</summary>
public class RemoveTimedComponentSystem<TSpace, TEntity, TComp>(TSpace space, Func<TComp, Tick> getFinishTick)
    : ComponentSystem<TSpace, TEntity, TComp>(space)
    where TSpace : Space<TSpace, TEntity>
    where TEntity : Space<TSpace, TEntity>.Entity
    where TComp : class, ITicking
{
    protected override EntityAction Execute(TEntity entity, TComp comp) =>
        comp.currentTick < getFinishTick(comp) ? EntityAction.Keep : EntityAction.DropComponents;
}
