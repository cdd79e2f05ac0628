namespace Ostrel;

/// <summary>A component whose value other components may hold too.</summary>
public interface ISharedComponent : IComponent, ITickChanging
{
    /// <summary>The container tells that its data changed.</summary>
    void InternalMarkChanged();
}

/// <summary>
/// A value that several components hold together, also in different spaces: one change marks all owners, once per tick. The clock is
/// that of the first owner.
/// </summary>
public abstract class SharedComponentContainer : ITickChangeable, IPoolReleasable
{
    private readonly List<ISharedComponent> _owners = [];

    public IReadOnlyList<ISharedComponent> owners => _owners;
    public virtual Tick currentTick => _owners.Count > 0 ? _owners[0].currentTick : Tick.Zero;
    public virtual Tick changedTick { get; protected set; }

    public void AddOwner(ISharedComponent owner) => _owners.Add(owner);
    public void RemoveOwner(ISharedComponent owner) => _owners.Remove(owner);

    public virtual void MarkChanged()
    {
        if (changedTick == currentTick)
            return;

        changedTick = currentTick;
        for (var i = 0; i < _owners.Count; i++)
            _owners[i].InternalMarkChanged();
    }

    public virtual void OnRelease() => changedTick = Tick.Zero;
}
