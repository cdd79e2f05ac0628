/*
 * Measures activities that take time and shows them as bars that move evenly between ticks.
 * ArenaProgressSystem stores the last two measurements on the arena entity,
 * ArenaView_ProgressSystem moves the bar from one to the other, and ArenaProgressRemoveSystem
 * clears up. Recording and removal both ask GetProgress, so it alone decides who has a bar, and a
 * new kind of progress belongs there.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Records how far players have come with what takes time.</summary>
public sealed class ArenaProgressSystem(ArenaWorld world) : IExecuteSystem
{
    /// <param name="val">In ticks, as the end is.</param>
    public readonly record struct Progress(uint val, uint max);

    public void Execute()
    {
        foreach (var entity in world.field)
        {
            // Reads as: neither player nor chest, or no arena entity, or nothing under way.
            if (entity.player is null && entity.chest is null || world.GetArenaEntity(entity) is not { } arenaEntity
                || GetProgress(world, entity) is not { } progress)
                continue;

            var next = new ArenaProgress(entity.currentTick, progress.val);
            // The former next becomes prev. The first time both are the same, which the view takes
            // as a sign to set the bar at once.
            arenaEntity.SetProgress(arenaEntity.progressComp?.next ?? next, next, progress.max);
        }
    }

    /// <summary>
    /// Null means no bar, either because the activity has none or because it must not be seen.
    /// </summary>
    public static Progress? GetProgress(ArenaWorld world, ITarvexFieldEntity entity)
    {
        if (entity.activity is not { } activity)
            return null;

        // The limit is applied before the cast, since a start that lies ahead of the current tick
        // would otherwise turn into a huge unsigned number.
        var elapsed = (uint)Math.Max(0, entity.currentTick - activity.startedTick);
        if (activity.type.IsUnlock())
        {
            // No bar in two cases: an agent who unlocks out of sight, or a target that is gone or
            // no longer locked. The first applies to agents only, so a chest is not asked whether
            // its mesh is visible.
            return world.GetArenaEntity(entity) is { agentComp: not null } shown && !shown.IsMeshVisible()
                || world.field[entity.reference?.target ?? 0] is not { locked: not null } target
                ? null
                : new Progress(elapsed, entity.GetLockedDuration(target));
        }

        // Mines fill the bar only up to their finish tick. A trade promotion is shown to the
        // player who runs it and to nobody else.
        return activity.type switch
        {
            ActivityType.Teleport => new Progress(elapsed, activity.type.GetDuration()),
            ActivityType.ConsumeMine => new Progress(elapsed, activity.type.GetConsumeTicks().finish),
            ActivityType.TradePromote when entity.player?.user == world.myAgent.player?.user => new Progress(elapsed, activity.type.GetDuration()),
            _ => null,
        };
    }
}

/// <summary>Takes the bars of those away who have finished or given up.</summary>
public sealed class ArenaProgressRemoveSystem(ArenaWorld world) : AbstractArenaSystem<ArenaProgressComponent>(world.arenaSpace)
{
    protected override EntityAction Execute(ArenaEntity entity, ArenaProgressComponent progress)
    {
        // A field entity that no longer exists ends the bar as well.
        if (world.GetFieldEntityFor(entity) is { } fieldEntity && ArenaProgressSystem.GetProgress(world, fieldEntity) is not null)
            return EntityAction.Keep;

        // The bar sits in a component apart from the progress, so it has to be taken off
        // separately.
        entity.RemoveProgressViewComp();
        return EntityAction.DropComponents;
    }
}

/// <summary>Fills the bars evenly between two ticks and keeps them in their places.</summary>
public sealed class ArenaView_ProgressSystem(ArenaWorld world, Camera gameCamera, Canvas underHudCanvas)
    : AbstractArenaSystem<ArenaProgressComponent>(world.arenaSpace)
{
    /// <summary>
    /// Both shifts are added after the projection, so they are measured on the canvas and do not
    /// depend on the camera's distance.
    /// </summary>
    private static readonly Vector3 BelowName = new(0, -12, 0);
    private static readonly Vector3 AboveThing = new(0, 60, 0);

    protected override EntityAction Execute(ArenaEntity entity, ArenaProgressComponent progress)
    {
        var bar = entity.progressViewComp?.view ?? Add(entity);
        if (entity.instanceComp?.sceneObject is { } thing)
        {
            var (anchor, shift) = entity.agentComp is { view: var agent } ? (agent.anchor, BelowName) : (thing.transform.position, AboveThing);
            bar.transform.position = underHudCanvas.PositionFromTransfToRectTransf(anchor, gameCamera) + shift;
        }

        var (prev, next) = (progress.prev, progress.next);
        // From value 40 at tick 10 to 46 at tick 12 makes 2 ticks, so the bar gains 6 in the time
        // of two ticks, spread over the frames by deltaTime. The values are unsigned, so the
        // difference may only be taken when next is not below prev.
        var ticks = next.tick - prev.tick;
        // A bar that begins anew jumps back, instead of running backwards.
        var shown = ticks > 0 && next.val >= prev.val
            ? Smoothing.MoveTowards(bar.progress, next.val, (next.val - prev.val) * (float)TimeExtensions.TicksPerSecond / ticks * Time.deltaTime)
            : next.val;
        bar.SetProgress(shown, progress.max);
        return EntityAction.Keep;
    }

    private ArenaProgressView Add(ArenaEntity entity)
    {
        var bar = world.arenaPool.Take<ArenaProgressView>(Const.FetchablesAssets.Templates.ProgressBar);
        bar.transform.SetParent(underHudCanvas.transform, keepsWorldPlace: false);
        // Bars come from a pool and may still show somebody else's progress, from which
        // MoveTowards would go on.
        bar.SetProgress(0, 1);
        entity.SetProgressView(bar);
        return bar;
    }
}
