namespace Tarvex.Core;

/// <summary>A row of a reference table as rules and screens read it.</summary>
public interface ITarvexInfoEntity : IReadOnlyEntity;

/// <summary>A reference table as rules and screens read it.</summary>
public interface ITarvexInfoSpace<out T> : IEnumerable<T> where T : class
{
    T? this[uint id] { get; }

    /// <summary>Finds nothing in tables whose rows have no ident, nor before the reference data is complete.</summary>
    T? FindByIdent(string name);
}

public interface ISearchableByIdentInfo
{
    /// <summary>Indexes the rows by their ident. Runs once, when all of them are there.</summary>
    void Init();
}

/// <summary>Base of all reference tables: filled at start-up, only read from then on.</summary>
public abstract class TarvexInfoSpace<TSpace, TEntity, TInterface>(ITarvexRefsWorld refs, uint size, uint capacity)
    : Space<TSpace, TEntity>(size, capacity), ITarvexInfoSpace<TInterface>, IRefsTable
    where TSpace : Space<TSpace, TEntity>
    where TEntity : Space<TSpace, TEntity>.Entity, TInterface
    where TInterface : class
{
    public ITarvexRefsWorld refs { get; } = refs;

    TInterface? ITarvexInfoSpace<TInterface>.this[uint id] => GetEntity(id);
    TInterface? ITarvexInfoSpace<TInterface>.FindByIdent(string name) => FindByIdent(name);
    IEnumerator<TInterface> IEnumerable<TInterface>.GetEnumerator() => entities.GetEnumerator();

    public virtual TEntity? FindByIdent(string name) => null;
}

/// <summary>A reference table whose rows have idents.</summary>
public abstract class SearchableInfoSpace<TSpace, TEntity, TInterface>(ITarvexRefsWorld refs, uint size, uint capacity)
    : TarvexInfoSpace<TSpace, TEntity, TInterface>(refs, size, capacity), ISearchableByIdentInfo
    where TSpace : Space<TSpace, TEntity>
    where TEntity : Space<TSpace, TEntity>.Entity, TInterface
    where TInterface : class
{
    private readonly Dictionary<string, TEntity> _rowsByIdent = [];

    public void Init()
    {
        foreach (var row in this)
        {
            if (GetIdent(row) is { } ident && !_rowsByIdent.TryAdd(ident, row))
                throw new ArgumentException($"{GetType().Name} has the ident '{ident}' in rows {_rowsByIdent[ident].id} and {row.id}");
        }
    }

    public override TEntity? FindByIdent(string name) => _rowsByIdent.GetValueOrDefault(name);

    protected abstract string? GetIdent(TEntity row);
}
