/*
 * Two components that each hold a nested space of a location, one for the field and one for its
 * events. Both build it in CreateSpace from the owning entity and show it through an interface.
 */
namespace Tarvex.Core;

public interface ITarvexField
{
    ITarvexFieldSpace space { get; }
}

/// <summary>Holds the field of its location, built from the location's reference row.</summary>
public abstract class FieldComponent<TEntity> : NestedSpaceComponent<TEntity, FieldSpace, FieldEntity>, ITarvexField
    where TEntity : class, ITickChangeableEntity
{
    ITarvexFieldSpace ITarvexField.space => space;

    protected override FieldSpace CreateSpace()
    {
        // The owner has to be a LocationEntity, or the cast throws. It goes by way of IEntity
        // because TEntity cannot be cast to that class directly.
        var location = (LocationEntity)(IEntity)entity!;
        // A location without infoComp looks up id 0; if no row is found, building fails here
        // rather than later in the field.
        var infoId = location.infoComp?.id ?? 0;
        var info = location.space.refs.locationInfoSpace.GetEntity(infoId)
            ?? throw new InvalidOperationException($"There is no location info {infoId} to build a field from");
        return new FieldSpace(location, info);
    }
}

public interface ITarvexFieldEventBus
{
    ITarvexFieldEventSpace space { get; }
}

/// <summary>Holds the events of the current tick, so each body replaces the last.</summary>
public abstract class FieldEventBusComponent<TEntity>
    : NestedSpaceComponent<TEntity, FieldEventSpace, FieldEventEntity>, ITarvexFieldEventBus
    where TEntity : class, ITickChangeableEntity
{
    ITarvexFieldEventSpace ITarvexFieldEventBus.space => space;

    protected override bool isSentWhole => true;
    protected override FieldEventSpace CreateSpace() => new((LocationEntity)(IEntity)entity!);
}
