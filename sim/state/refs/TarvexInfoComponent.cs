namespace Tarvex.Core;

/// <summary>Base of the components of reference rows: they are read once, so nothing tracks their changes.</summary>
public abstract class TarvexInfoComponent<TEntity> : EntityComponent<TEntity> where TEntity : class, IEntity;

/// <summary>A component without fields: that a row has it is the whole message.</summary>
public abstract class InfoFlagComponent<TEntity> : TarvexInfoComponent<TEntity>, IVeskSerializable where TEntity : class, IEntity
{
    public void WriteTo(IVeskStructuredWriteStream stream)
    {
        stream.BeginDict();
        stream.End();
    }

    public void WriteTo(VeskWriteStream stream) { }
    public void ReadFrom(VeskReadStream stream) { }
}
