namespace Tarvex.Core;

/// <summary>A component without fields: that an entity has it is the whole message.</summary>
public abstract class FlagComponent<TEntity> : TickingComponent<TEntity>, ITickSyncable where TEntity : class, ITickChangeableEntity
{
    public bool Validate(ITickSyncable comp) => true;
    public void CopyFrom(ITickSyncable comp) => MarkChanged();

    public void WriteTo(IVeskStructuredWriteStream stream)
    {
        stream.BeginDict();
        stream.End();
    }

    public void WriteTo(VeskWriteStream stream) { }
    public virtual void ReadFrom(VeskReadStream stream) => MarkChanged();
    protected override void Reset() { }
}

/// <summary>Something that the client has yet to show to the player. Reading it marks no change.</summary>
public abstract class NeedPresentComponent<TEntity> : FlagComponent<TEntity> where TEntity : class, ITickChangeableEntity
{
    public override void ReadFrom(VeskReadStream stream) { }
}
