/*
 * Shows a countdown badge over grenades and mines that are due to go off. ExplodeTimerSystem walks
 * the field, asks its subclass for the tick of the explosion, and gives or removes the badge by
 * nearness. ArenaView_DrawExplodeTimerSystem moves the badges on the canvas. The two sides meet
 * only in explodeTimerComp on the arena entity.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Render;
using Vessel.Ui;

namespace Game;

/// <summary>Counts down over what will go off near the player.</summary>
public abstract class ExplodeTimerSystem(ArenaWorld world, ITarvexTime time) : IStartupSystem, IExecuteSystem
{
    protected readonly ArenaWorld _world = world;

    public void Startup() => Execute();

    public void Execute()
    {
        foreach (var entity in _world.field)
        {
            if (FindExplosion(entity) is not { } tick || _world.GetArenaEntity(entity) is not { } arenaEntity)
                continue;

            if (!_world.IsNear(entity))
            {
                arenaEntity.RemoveExplodeTimerComp();
                continue;
            }

            // The badge is taken once and then only gets new text; walking away removes it, and
            // coming back takes another.
            if (arenaEntity.explodeTimerComp is null)
                arenaEntity.SetExplodeTimer(_world.TakeBadge<ArenaExplodeTimerView>(Const.FetchablesAssets.Templates.GrenadeTimer));
            // A tick that has passed counts as 0. Halves round up, so 2.5 shows 3 where the
            // default rounding would show 2, and 0.4 shows 0.
            var seconds = (tick - time.serverTick + time.clientRestFrac) / TimeExtensions.TicksPerSecond;
            arenaEntity.explodeTimerComp!.view!.SetTimerLabel(((int)MathF.Round(MathF.Max(seconds, 0), MidpointRounding.AwayFromZero)).ToPooledString());
        }
    }

    /// <summary>None if it is nothing that goes off.</summary>
    protected abstract Tick? FindExplosion(ITarvexFieldEntity entity);
}

public sealed class ArenaGrenadeTimerSystem(ArenaWorld world, ITarvexTime time) : ExplodeTimerSystem(world, time)
{
    protected override Tick? FindExplosion(ITarvexFieldEntity entity) =>
        entity.grenade is { } grenade && _world.refs.itemInfo[grenade.infoId]?.grenade is not null ? grenade.explodedTick : null;
}

public sealed class ArenaMineTimerSystem(ArenaWorld world, ITarvexTime time) : ExplodeTimerSystem(world, time)
{
    /// <summary>
    /// A mine has no countdown until its mineExplosion is set.
    /// </summary>
    protected override Tick? FindExplosion(ITarvexFieldEntity entity) =>
        entity is { mine: { } mine, mineExplosion: { } explosion } && _world.refs.itemInfo[mine.infoId]?.mine is not null ? explosion.tick : null;
}

/// <summary>Keeps the countdowns over their places.</summary>
public sealed class ArenaView_DrawExplodeTimerSystem(ArenaWorld world, Canvas nickCanvas, Camera arenaCam) : IStartupSystem, IExecuteSystem
{
    private static readonly Vector3 AboveGround = new(0, 0.5f, 0);

    /// <summary>
    /// Membership needs both components, which is why Execute can read them without a null check;
    /// only positionRoot may be missing, and then the badge stays where it was.
    /// </summary>
    private readonly Space<ArenaSpace, ArenaEntity>.Group _timers = world.arenaSpace.GetGroup<ArenaExplodeTimerComponent, ArenaInstanceComponent>();

    public void Startup() => Execute();

    public void Execute()
    {
        foreach (var entity in _timers)
        {
            if (entity.instanceComp!.positionRoot is { } place)
                entity.explodeTimerComp!.view!.SetPosition(nickCanvas.PositionFromTransfToRectTransf(place.position + AboveGround, arenaCam));
        }
    }
}
