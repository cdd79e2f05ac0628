using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Stands at the top of something that an entity of the location looks like.</summary>
public class ArenaAssetView : TarvexAsset;

/// <summary>Shows more of an entity than its place, and listens to it as long as it belongs to it.</summary>
public class ArenaFieldEntityView : ArenaAssetView
{
    /// <summary>None while the view rests in its pool.</summary>
    public ITarvexFieldEntity fieldEntity { get; private set; } = null!;

    public void Attach(ITarvexFieldEntity entity, ITickChangingObserver observer)
    {
        fieldEntity = entity;
        OnAttached(observer);
    }

    public void Detach()
    {
        _binder.TearAll();
        OnDetached();
        fieldEntity = null!;
    }

    protected virtual void OnAttached(ITickChangingObserver observer)
    {
    }

    protected virtual void OnDetached()
    {
    }
}

public class ArenaChestView : ArenaAssetView
{
    public ArenaEntity? arenaEntity { get; private set; }

    public void Init(ArenaEntity entity) => arenaEntity = entity;
}

/// <summary>Belongs to the location and to no entity of the field, like the people who only walk about in town.</summary>
public abstract class ArenaOnlyAssetView : Component
{
    public abstract void Init(ArenaEntity entity);
}
