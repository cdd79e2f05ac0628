/*
 * Moves instances to their placements, once for each Execute. Standing things go straight to their
 * current place, while walkers pass through Walk, which blends two placements by the part of the
 * tick that remains. The clamp keeps them between the two.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Puts everything where it is in this frame. What walks is shown one tick late, on its way between two known places.</summary>
public sealed class ArenaView_MovementSystem(ArenaSpace space, ITarvexTime time) : IExecuteSystem
{
    private readonly Space<ArenaSpace, ArenaEntity>.Group _standing = space.GetGroup<ArenaStaticPlacementComponent, ArenaInstanceComponent>();
    private readonly Space<ArenaSpace, ArenaEntity>.Group _walking = space.GetGroup<ArenaDynamicPlacementComponent, ArenaInstanceComponent>();

    public void Execute()
    {
        foreach (var entity in _standing)
            entity.instanceComp!.Place(entity.staticPlacementComp!.curr);

        var rest = Math.Clamp(time.clientRestFrac, 0, 1);
        foreach (var entity in _walking)
        {
            // Bodies stay where they fell.
            if (entity.activityComp?.type.IsKindOfDeath() != true)
                Walk(entity, rest);
        }
    }

    private static void Walk(ArenaEntity entity, float rest)
    {
        var known = entity.dynamicPlacementComp!;
        // A guess replaces all three known values together, so places and speed from different
        // sources never mix.
        var (next, prev, speed) = entity.extraPlacementComp is { } guess ? (guess.next, guess.prev, guess.speed) : (known.next, known.prev, known.speed);
        var (position, rotation) = (next.position, next.sceneRotation);
        if (speed > 0)
        {
            // The rest counts down: 1 shows prev, 0 shows next. From x 2 to x 4, a rest of 0.25
            // gives 3.5. Without speed, next holds at once.
            position = Vector2.Lerp(next.position, prev.position, rest);
            rotation = Quaternion.Lerp(rotation, prev.sceneRotation, rest);
        }

        var height = entity.agentComp is { view: { meshRenderer.isEnabled: true } view } ? view.yAdjustment : 0;
        entity.instanceComp!.Place(position.XYToXZ() with { Y = height }, rotation);
    }
}
