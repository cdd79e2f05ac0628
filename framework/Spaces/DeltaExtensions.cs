namespace Ostrel;

/// <summary>
/// A component that a delta does not write whole, because its reader keeps what is already there: it holds a space of its own and
/// writes that space's changes.
/// </summary>
public interface IDeltaSerializable : IVeskSerializable
{
    void WriteDeltaTo(VeskWriteStream stream);
}

/// <summary>Writes what changed in the current tick, in the form that <see cref="StreamExtensions"/> reads.</summary>
public static class DeltaExtensions
{
    public static void WriteDelta(this VeskWriteStream stream, ITickingSpace space)
    {
        var removed = space.removedEntityIds;
        foreach (var id in space.changedEntityIds)
        {
            // Also when the id is in use again: the reader must not keep components of its former owner.
            if (removed.Contains(id))
                stream.WriteILEB(-(int)id);

            if (space.GetEntity(id) is { } entity)
            {
                stream.WriteILEB((int)id);
                stream.WriteDelta(space, entity);
            }
        }

        stream.WriteLEB(0);
    }

    /// <summary>Writes the changes of one entity, after its id.</summary>
    public static void WriteDelta(this VeskWriteStream stream, ITickingSpace space, ITickingEntity entity)
    {
        var removed = entity.removedComponentIds;
        foreach (var compId in entity.changedComponentIds)
        {
            // Not a word about components without a binary body: a reader would add an empty one and take it for ours.
            if (!space.HasBinaryBody(compId))
                continue;

            var component = (IVeskSerializable?)entity.GetComponent(compId);
            var nested = component as IDeltaSerializable;
            if (component is null || nested is not null && removed.Contains(compId))
                stream.WriteILEB(-(int)compId);

            if (component is null)
                continue;

            stream.WriteILEB((int)compId);
            if (nested is not null)
                nested.WriteDeltaTo(stream);
            else
                component.WriteTo(stream);
        }

        stream.WriteLEB(0);
    }
}
