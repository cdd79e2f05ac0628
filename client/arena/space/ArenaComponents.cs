using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>The thing in the scene, which this component alone gives back or destroys.</summary>
[SpaceComponent(1)]
public sealed partial class ArenaInstanceComponent : VesselComponent<ArenaEntity>
{
    public SceneObject? sceneObject;

    /// <summary>Moves with the entity.</summary>
    public Transform? positionRoot;

    /// <summary>Turns with the entity.</summary>
    public Transform? rotationRoot;

    /// <summary>None if the object does not come from a pool.</summary>
    public TarvexPoolable? poolable;

    protected override void Dispose()
    {
        if (sceneObject is not { isAlive: true })
            return;

        sceneObject.Get<ArenaFieldEntityView>()?.Detach();
        if (poolable is not null)
            poolable.Release();
        else
            sceneObject.Destroy();
    }
}

/// <summary>An agent walks from one placement to the next.</summary>
[SpaceComponent(2)]
public sealed partial class ArenaDynamicPlacementComponent : VesselComponent<ArenaEntity>
{
    public ArenaPlacement next;
    public ArenaPlacement prev;

    /// <summary>The last step.</summary>
    public Vector2 dir;

    /// <summary>In metres a second.</summary>
    public float speed;
}

/// <summary>Where an agent probably is while news of it is late.</summary>
[SpaceComponent(3)]
public sealed partial class ArenaExtraPlacementComponent : VesselComponent<ArenaEntity>
{
    public ArenaPlacement next;
    public ArenaPlacement prev;
    public float speed;
    public Tick tick;

    /// <summary>One more than the steps guessed so far.</summary>
    public int deep;
}

[SpaceComponent(4)]
public sealed partial class ArenaStaticPlacementComponent : VesselComponent<ArenaEntity>
{
    public ArenaPlacement curr;
}

/// <summary>The activity that the agent's view shows.</summary>
[SpaceComponent(5)]
public sealed partial class ArenaActivityComponent : VesselComponent<ArenaEntity>
{
    public ActivityType type;
    public Tick startedTick;
}

/// <summary>The entity of the field that this one shows.</summary>
[SpaceComponent(6)]
public sealed partial class ArenaFieldRefComponent : VesselComponent<ArenaEntity>
{
    public uint id;

    protected override void Dispose() => entity!.space.world.RemoveFieldEntity(id);
}

[SpaceComponent(7)]
public sealed partial class ArenaAgentComponent : VesselComponent<ArenaEntity>
{
    public ArenaAgentView view = null!;
}

/// <summary>Two samples of something that takes its time, and where it ends.</summary>
[SpaceComponent(8)]
public sealed partial class ArenaProgressComponent : VesselComponent<ArenaEntity>
{
    public ArenaProgress prev;
    public ArenaProgress next;
    public uint max;
}

/// <summary>A grenade that was thrown.</summary>
[SpaceComponent(9)]
public sealed partial class ArenaGrenadeShellComponent : VesselComponent<ArenaEntity>
{
    public ArenaGrenadeView? view;

    /// <summary>Who threw it, by the id in the field.</summary>
    public uint sourceId;

    protected override void Dispose() => view?.Release();
}

/// <summary>Where a grenade lies.</summary>
[SpaceComponent(10)]
public sealed partial class ArenaGrenadeZoneComponent : VesselComponent<ArenaEntity>
{
    public uint sourceId;
}

[SpaceComponent(11)]
public sealed partial class ArenaDamageZoneComponent : VesselComponent<ArenaEntity>;

/// <summary>The mark on the minimap.</summary>
[SpaceComponent(12)]
public sealed partial class ArenaMinimapComponent : VesselComponent<ArenaEntity>
{
    public MinimapView view = null!;

    /// <summary>The sprite; without one there is no mark.</summary>
    public string name = "";
    public string colorId = "";

    /// <summary>Stays at the rim when the entity is out of range.</summary>
    public bool isFollowing;
}

/// <summary>What a builder's preview was asked to show.</summary>
[SpaceComponent(13)]
public sealed partial class ArenaPrefabComponent : VesselComponent<ArenaEntity>
{
    public string name = "";
}

[SpaceComponent(14)]
public sealed partial class ArenaNickBadgeComponent : VesselComponent<ArenaEntity>
{
    public ArenaNickBadgeView? view;

    protected override void Dispose() => view?.Release();
}

/// <summary>The looks that the agent's meshes were built for.</summary>
[SpaceComponent(15)]
public sealed partial class ArenaDressComponent : VesselComponent<ArenaEntity>
{
    public MeshInfo meshInfo;
}

[SpaceComponent(16)]
public sealed partial class ArenaChestComponent : VesselComponent<ArenaEntity>
{
    public ArenaChestView? view;
}

[SpaceComponent(17)]
public sealed partial class ArenaChestGlowComponent : VesselComponent<ArenaEntity>
{
    /// <summary>The entity of this space that carries the ray of light. It goes with the chest.</summary>
    public uint entityId;

    protected override void Dispose() => entity!.space[entityId]?.Destroy();
}

/// <summary>The grenade that landed in a zone. It goes with the zone, unless it is one that stays.</summary>
[SpaceComponent(18)]
public sealed partial class ArenaGrenadeShellLinkComponent : VesselComponent<ArenaEntity>
{
    public Packed<ArenaEntity> shellEntity;

    protected override void Dispose()
    {
        if (shellEntity.instance is not { } shell)
            return;

        if (shell.grenadeShellComp is null)
            QzInject.Resolve<IQzLogger>()!.LogError("Something wrong with shell destroing");
        if (shell.grenadeShellComp is not { view.shouldStayAfterExplosion: true })
            shell.Destroy();
    }
}

[SpaceComponent(19)]
public sealed partial class ArenaIdleCooldownComponent : VesselComponent<ArenaEntity>
{
    public Tick nextTick;
}

/// <summary>The way to the task's target.</summary>
[SpaceComponent(20)]
public sealed partial class ArenaTaskTargetPointerComponent : VesselComponent<ArenaEntity>
{
    public readonly List<Vector3> points = [];
}

[SpaceComponent(21)]
public sealed partial class ArenaProgressViewComponent : VesselComponent<ArenaEntity>
{
    public ArenaProgressView? view;

    protected override void Dispose() => view?.Release();
}

/// <summary>The bubble over somebody who speaks. It belongs to the notifications, and answers no more once it is gone.</summary>
[SpaceComponent(22)]
public sealed partial class ArenaSpeechComponent : VesselComponent<ArenaEntity>
{
    public Packed<BaseNotificationView> view;
}

/// <summary>Whom it is after, by the id in the field.</summary>
[SpaceComponent(23)]
public sealed partial class ArenaAgroComponent : VesselComponent<ArenaEntity>
{
    public uint id;
}

[SpaceComponent(24)]
public sealed partial class ArenaExplodeTimerComponent : VesselComponent<ArenaEntity>
{
    public ArenaExplodeTimerView? view;

    protected override void Dispose() => view?.Release();
}

[SpaceComponent(25)]
public sealed partial class ArenaWorkbenchBadgeComponent : VesselComponent<ArenaEntity>
{
    public ArenaWorkbenchBadgeView? view;

    protected override void Dispose() => view?.Release();
}

/// <summary>Where the tutorial would put its mark.</summary>
[SpaceComponent(26)]
public sealed partial class ArenaTutorMarkLinkComponent : VesselComponent<ArenaEntity>
{
    public Transform? anchor;
}

[SpaceComponent(27)]
public sealed partial class ArenaTutorMarkComponent : VesselComponent<ArenaEntity>
{
    public ArenaTutorMarkView? view;
}

/// <summary>The closed roofs above it, each with the parts of the house that it touches.</summary>
[SpaceComponent(28)]
public sealed partial class ArenaUnderRoofComponent : VesselComponent<ArenaEntity>
{
    public readonly Dictionary<RoofTriggerArea, HashSet<SceneObject>> map = [];
}

[SpaceComponent(29)]
public sealed partial class ArenaStunnedComponent : VesselComponent<ArenaEntity>
{
    public FXPoolable? fx;

    protected override void Dispose() => fx?.Release();
}

/// <summary>What a citizen says now and then. Delays are in ticks.</summary>
[SpaceComponent(30)]
public sealed partial class ArenaNpcSpeechComponent : VesselComponent<ArenaEntity>
{
    public Tick nextSpeechTick;
    public readonly List<string> pool = [];
    public int minDelay;
    public int maxDelay;
}
