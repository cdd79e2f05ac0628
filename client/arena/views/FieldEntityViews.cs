using Ostrel;
using Vessel.Scene;

namespace Game;

/// <summary>A wall that shows its picture once somebody has painted it.</summary>
public sealed class ArenaGraffityView : ArenaFieldEntityView
{
    public SceneObject graffityView = null!;

    protected override void OnAttached(ITickChangingObserver observer)
    {
        base.OnAttached(observer);
        With(observer).Bind(fieldEntity, () => graffityView.SetActive(fieldEntity.locked is null));
    }
}

/// <summary>A mine, with a ring around it as soon as it is about to go off.</summary>
public sealed class ArenaMineView : ArenaFieldEntityView
{
    public ZoneView zoneView = null!;

    protected override void OnAttached(ITickChangingObserver observer)
    {
        base.OnAttached(observer);
        zoneView.sceneObject.SetActive(false);
        With(observer).Bind(fieldEntity, OnChanged);
    }

    private void OnChanged()
    {
        if (fieldEntity.mineExplosion is null || fieldEntity.space.refs.itemInfo[fieldEntity.mine?.infoId ?? 0]?.mine is not { } info)
            return;

        zoneView.SetRadius((float)info.radius);
        zoneView.sceneObject.SetActive(true);
    }
}
