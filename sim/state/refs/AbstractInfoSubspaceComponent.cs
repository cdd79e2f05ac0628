namespace Tarvex.Core;

/// <summary>A table that belongs to a reference world.</summary>
public interface IRefsTable
{
    ITarvexRefsWorld refs { get; }
}

/// <summary>Holds a whole reference table of its row, such as the goals of a task. It is made on first use.</summary>
public abstract class AbstractInfoSubspaceComponent<TEntity, TSubspace> : EntityComponent<TEntity>, IVeskSerializable
    where TEntity : class, IEntity
    where TSubspace : class, ISpace
{
    private TSubspace? _space;

    public TSubspace space => EnsureSpace();

    public TSubspace EnsureSpace() => _space ??= CreateSubspace(((IRefsTable)entity!.space).refs);

    public void WriteTo(IVeskStructuredWriteStream stream) => stream.WriteSpace(space);
    public void WriteTo(VeskWriteStream stream) => stream.WriteSpace(space);

    public void ReadFrom(VeskReadStream stream)
    {
        space.Clear();
        space.ReadFrom(stream);
    }

    protected abstract TSubspace CreateSubspace(ITarvexRefsWorld refs);
}
