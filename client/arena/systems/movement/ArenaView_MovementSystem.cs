using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;

namespace Game;

/// <summary>Puts everything where it is in this frame. What walks is shown one tick late, on its way between two known places.</summary>
public sealed class ArenaView_MovementSystem(ArenaSpace space, ITarvexTime time) : IExecuteSystem
{
    // Whoever is faster has been put somewhere else.
    private const float MaxSpeed = 10;

    private readonly Space<ArenaSpace, ArenaEntity>.Group _standing = space.GetGroup<ArenaStaticPlacementComponent, ArenaInstanceComponent>();
    private readonly Space<ArenaSpace, ArenaEntity>.Group _walking = space.GetGroup<ArenaDynamicPlacementComponent, ArenaInstanceComponent>();

    public void Execute()
    {
        foreach (var entity in _standing)
        {
            var placement = entity.staticPlacementComp!.curr;
            Place(entity.instanceComp!, placement.position.XYToXZ(), RotationOf(placement));
        }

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
        var (next, prev, speed) = entity.extraPlacementComp is { } guess ? (guess.next, guess.prev, guess.speed) : (known.next, known.prev, known.speed);
        var (position, rotation) = (next.position, RotationOf(next));
        if (speed is > 0 and <= MaxSpeed)
        {
            position = Vector2.Lerp(next.position, prev.position, rest);
            rotation = Quaternion.Lerp(rotation, RotationOf(prev), rest);
        }

        var height = entity.agentComp is { view: { meshRenderer.isEnabled: true } view } ? view.yAdjustment : 0;
        Place(entity.instanceComp!, position.XYToXZ() with { Y = height }, rotation);
    }

    private static void Place(ArenaInstanceComponent instance, Vector3 position, Quaternion rotation)
    {
        if (instance is not { positionRoot: { } positionRoot, rotationRoot: { } rotationRoot })
            return;

        positionRoot.position = position;
        rotationRoot.rotation = rotation;
    }

    private static Quaternion RotationOf(ArenaPlacement placement) => Projection.Euler(0, -placement.rotation);
}
