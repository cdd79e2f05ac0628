/*
 * Dumps a space as a dictionary from entity id to entity, where an entity is itself a dictionary
 * from component name to what the component writes. WriteSpace hands each entity to WriteEntity
 * right after its key, and both methods close the dictionary they open.
 */
namespace Ostrel;

/// <summary>Spaces as dictionaries, for dumps.</summary>
public static class StructuredStreamExtensions
{
    public static void WriteSpace(this IVeskStructuredWriteStream stream, IReadOnlySpace space)
    {
        stream.BeginDict();
        foreach (var entity in space.entities)
        {
            stream.WriteKey(entity.id);
            stream.WriteEntity(entity);
        }

        stream.End();
    }

    public static void WriteEntity(this IVeskStructuredWriteStream stream, IReadOnlyEntity entity)
    {
        var space = entity.space;
        stream.BeginDict();
        for (uint compId = 1; compId <= space.maxComponentId; compId++)
        {
            // A missing component is null and fails this test too, so gaps leave no key.
            if (entity.GetComponent(compId) is not IVeskStructuredSerializable component)
                continue;

            stream.WriteKey(space.GetComponentName(compId));
            component.WriteTo(stream);
        }

        stream.End();
    }
}
