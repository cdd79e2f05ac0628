/*
 * Turns events of the field into numbers, effects and sounds in the scene. Listeners built on
 * FieldTargetEventListener get an event only after its target has been found in the field, then
 * look up the target's view or scene instance and do nothing if there is none. The explosion
 * listener works from coordinates in the event instead. ArenaSteppedInPooSystem waits for no
 * event: it scans the whole field at each Execute.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;
using Ids = Tarvex.Core.TarvexMeta.FieldEventSpaceComponentIds;

namespace Game;

/// <summary>Shows what has happened to somebody or something of the field.</summary>
public abstract class FieldTargetEventListener<T>(uint compId, ArenaWorld arenaWorld) : EventListener<T>(compId)
    where T : class, IComponent<ITarvexFieldEventEntity>
{
    protected readonly ArenaWorld _arenaWorld = arenaWorld;

    /// <summary>
    /// Sealed so that no subclass can go round the target check. Subclasses fill in the overload
    /// that gets the resolved entity.
    /// </summary>
    protected sealed override void Process(T happened)
    {
        // An event can name no target, or one that is not in the field. Either way it is dropped
        // silently.
        if (happened.entity?.target is { } target && _arenaWorld.field[target.id] is { } fieldEntity)
            Process(fieldEntity, happened);
    }

    protected abstract void Process(ITarvexFieldEntity target, T happened);

    /// <summary>
    /// Null when the entity has no counterpart in the arena or that counterpart is not an agent, so
    /// callers must check.
    /// </summary>
    protected ArenaAgentView? FindView(ITarvexFieldEntity target) => _arenaWorld.GetArenaEntity(target)?.agentComp?.view;
}

internal static class EventEffects
{
    private const float Spread = 50;

    /// <summary>Plays an effect that goes back to its pool by itself.</summary>
    public static FXPoolable PlayEffect(this ArenaWorld world, string name, Transform? parent)
    {
        var effect = world.arenaPool.Take<FXPoolable>(name);
        // An effect from the pool may have played elsewhere before, so it takes its place from the
        // new parent and does not keep the old one.
        effect.transform.SetParent(parent, keepsWorldPlace: false);
        effect.Play();
        return effect;
    }

    /// <summary>Numbers of one moment must not cover each other.</summary>
    public static Vector2 Scatter(this ArenaWorld world, float height = 0, float spread = Spread) => new(world.random.Range(-spread, spread), height);
}

/// <summary>Says how much health somebody has lost or won back.</summary>
public sealed class ArenaHealthEventListener(ArenaWorld arenaWorld, INotificationManager notify)
    : FieldTargetEventListener<ITarvexFieldEventPropChanged>(Ids.PropChanged, arenaWorld)
{
    protected override void Process(ITarvexFieldEntity target, ITarvexFieldEventPropChanged happened)
    {
        if (FindView(target) is not { } view || !_arenaWorld.IsNear(target))
            return;

        // The order decides: a gain is healing, then a double hit is critical whoever took it, and
        // only then does the victim matter. For -12 with doubleHit on the player the type is
        // CritPoints, not MeDamagePoints. A change of 0 counts as a hit, not as healing. The
        // entity cannot be null here, since the base class found the target through it.
        var type = happened.amount > 0 ? NotificationType.HealPoints
            : happened.entity!.doubleHit is not null ? NotificationType.CritPoints
            : target == _arenaWorld.myAgent ? NotificationType.MeDamagePoints
            : NotificationType.EnemyDamagePoints;
        // The sign is dropped because the type already tells loss from gain: -12 is shown as 12.
        notify.Show(view, type, new NotifyInfo(Math.Abs(happened.amount).ToPooledString(), view.anchor, _arenaWorld.Scatter()));
    }
}

public sealed class ArenaMissEventListener(ArenaWorld arenaWorld, ISoundManager sound, INotificationManager notify)
    : FieldTargetEventListener<ITarvexFieldEventMiss>(Ids.Miss, arenaWorld)
{
    protected override void Process(ITarvexFieldEntity target, ITarvexFieldEventMiss happened)
    {
        // There is no IsNear test as for health numbers: a miss is shown and heard wherever the
        // target has a view.
        if (FindView(target) is not { } view)
            return;

        notify.Show(view, NotificationType.Miss, new NotifyInfo("", view.anchor, _arenaWorld.Scatter()));
        sound.Play(SoundName.WeaponWhoosh, view.transform);
    }
}

public sealed class ArenaImmortalEventListener(ArenaWorld arenaWorld)
    : FieldTargetEventListener<ITarvexFieldEventMadeImmortal>(Ids.MadeImmortal, arenaWorld)
{
    protected override void Process(ITarvexFieldEntity target, ITarvexFieldEventMadeImmortal happened)
    {
        if (FindView(target) is { } view)
            _arenaWorld.PlayEffect(Const.FetchablesAssets.Templates.FXImmortal, view.transform);
    }
}

public sealed class ArenaResurrectionEventListener(ArenaWorld arenaWorld, ISoundManager sound)
    : FieldTargetEventListener<ITarvexFieldEventResurrected>(Ids.Resurrected, arenaWorld)
{
    protected override void Process(ITarvexFieldEntity target, ITarvexFieldEventResurrected happened)
    {
        if (FindView(target) is not { } view)
            return;

        _arenaWorld.PlayEffect(Const.FetchablesAssets.Templates.FXResurrectionStart, view.transform);
        // The wings hang on the view's spineTransform, the other two effects on the view's own
        // transform.
        _arenaWorld.PlayEffect(Const.FetchablesAssets.Templates.FXResurrectionWings, view.spineTransform);
        _arenaWorld.PlayEffect(Const.FetchablesAssets.Templates.FXInvinsible, view.transform);
        sound.Play(SoundName.Resurrection);
    }
}

public sealed class ArenaMineActivateEventListener(ArenaWorld arenaWorld, ISoundManager sound)
    : FieldTargetEventListener<ITarvexFieldEventMineActivated>(Ids.MineActivated, arenaWorld)
{
    protected override void Process(ITarvexFieldEntity target, ITarvexFieldEventMineActivated happened)
    {
        // The place comes from the scene instance, so the mine needs no agent view to be heard.
        if (_arenaWorld.GetArenaEntity(target)?.instanceComp is { positionRoot: var place })
            sound.Play(SoundName.LandmineActivate, place);
    }
}

/// <summary>Shows a mine's explosion at the place that the event names, since the mine itself is gone by then.</summary>
public sealed class ArenaMineExplodeEventListener(ArenaWorld arenaWorld, ISoundManager sound)
    : EventListener<ITarvexFieldEventMineExploded>(Ids.MineExploded)
{
    protected override void Process(ITarvexFieldEventMineExploded happened)
    {
        var effect = arenaWorld.PlayEffect(Const.FetchablesAssets.Templates.FXExplosion, arenaWorld.parent);
        // The event's x and y lie on the ground, so y goes to the scene's Z: (2, 5) becomes (2, 0,
        // 5).
        effect.transform.position = new Vector3((float)happened.x, 0, (float)happened.y);
        sound.Play(SoundName.GrenadeImpactExplode, effect.transform);
    }
}

/// <summary>Plays a sound at each agent that has just stepped into poo.</summary>
public sealed class ArenaSteppedInPooSystem(ArenaWorld world, ISoundManager sound) : IExecuteSystem
{
    public void Execute()
    {
        foreach (var entity in world.field)
        {
            // An agent whose steppedInPoo is there but unchanged stays silent, so one step is not
            // heard over and over.
            if (entity.steppedInPoo?.IsChanged() == true && world.GetArenaEntity(entity)?.agentComp is { view: var view })
                sound.Play(SoundName.GetSound(SoundName.PoopMineTriggered_Rnd), view.transform);
        }
    }
}
