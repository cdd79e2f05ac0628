namespace Tarvex.Core;

/// <summary>What happened in a location's field in the current tick. One entity is one event.</summary>
public sealed class FieldEventSpace(LocationEntity location) : FieldEventSpaceBase(location, location.space.realm), ITarvexFieldEventSpace
{
    public LocationEntity location { get; } = location;

    protected override void OnSpaceMarkChanged() => location.eventBusComp?.MarkChanged();
}
