namespace Ostrel;

/// <summary>
/// Spaces as bytes: lists of spaces, entities and components, each ended by id 0. A negative id removes the entity or component,
/// or clears the space first. Reading goes through the ordinary operations, so listeners and change records see all of it.
/// </summary>
public static class StreamExtensions
{
    /// <summary>Ids index tables: a larger one is damage or malice, and would only take memory.</summary>
    public const uint MaxEntityId = ushort.MaxValue;

    public static void WriteTick(this VeskWriteStream stream, Tick tick) => stream.WriteU32((uint)tick);
    public static Tick ReadTick(this VeskReadStream stream) => (Tick)stream.ReadU32();

    /// <summary>Writes the whole space.</summary>
    public static void WriteSpace(this VeskWriteStream stream, IReadOnlySpace space)
    {
        foreach (var entity in space.entities)
        {
            stream.WriteILEB((int)entity.id);
            stream.WriteEntity(entity);
        }

        stream.WriteLEB(0);
    }

    /// <summary>Writes the whole entity, without components that have no binary body.</summary>
    public static void WriteEntity(this VeskWriteStream stream, IReadOnlyEntity entity)
    {
        for (uint compId = 1; compId <= entity.space.maxComponentId; compId++)
        {
            if (entity.GetComponent(compId) is not IVeskSerializable component)
                continue;

            stream.WriteILEB((int)compId);
            if (stream.hasLengths)
                stream.WritePart(component);
            else
                component.WriteTo(stream);
        }

        stream.WriteLEB(0);
    }

    /// <summary>Applies a list of spaces.</summary>
    public static void ReadFrom(this ISpaceProvider spaceProvider, VeskReadStream stream)
    {
        while (stream.ReadId(int.MaxValue, out var isNegative) is var id and not 0)
        {
            var space = spaceProvider.GetSpace(id) ?? throw new ArgumentException($"Space {id} not found");
            if (isNegative)
                space.Clear();

            space.ReadFrom(stream);
        }
    }

    public static void ReadSpace(this VeskReadStream stream, ISpace space) => space.ReadFrom(stream);

    /// <summary>Applies a whole space or a delta; what it does not mention stays as it is.</summary>
    public static void ReadFrom(this ISpace space, VeskReadStream stream)
    {
        while (stream.ReadId(MaxEntityId, out var isNegative) is var id and not 0)
        {
            if (isNegative)
                space.RemoveEntity(id);
            else
                space.EnsureEntity(id).ReadFrom(stream);
        }
    }

    public static void ReadFrom(this IEntity entity, VeskReadStream stream)
    {
        if (stream.hasLengths)
        {
            entity.ReadKept(stream);
            return;
        }

        while (stream.ReadId(entity.space.maxComponentId, out var isNegative) is var id and not 0)
        {
            if (isNegative)
                entity.RemoveComponent(id);
            else if (entity.EnsureComponent(id) is IVeskSerializable component)
                component.ReadFrom(stream);
        }
    }

    /// <summary>Components that this build doesn't know any more are left out.</summary>
    private static void ReadKept(this IEntity entity, VeskReadStream stream)
    {
        while (stream.ReadId(int.MaxValue, out _) is var id and not 0)
        {
            if (entity.space.HasBinaryBody(id))
                stream.ReadPart((IVeskSerializable)entity.EnsureComponent(id));
            else
                stream.ReadVarBytes();
        }
    }

    private static uint ReadId(this VeskReadStream stream, uint max, out bool isNegative)
    {
        var value = stream.ReadILEB();
        isNegative = value < 0;
        var id = isNegative ? unchecked((uint)-value) : (uint)value;
        return id <= max ? id : throw new IndexOutOfRangeException($"Id {value} is out of range");
    }
}
