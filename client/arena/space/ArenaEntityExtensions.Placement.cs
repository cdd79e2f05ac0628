using System.Numerics;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public static class FieldPlacementExtensions
{
    public static Vector2 GetPosition(this ITarvexPlacement placement) => new((float)placement.x, (float)placement.y);

    public static float GetRotation(this ITarvexPlacement placement) => (float)placement.r;
}

public static partial class ArenaEntityExtensions
{
    private const float FullTurn = 360;

    /// <summary>In metres a tick. Nobody walks faster: an agent that is farther on was put there. It is shown there at once, and takes no steps.</summary>
    private const float LongestStep = 1;

    /// <summary>For what stands still.</summary>
    public static void PlaceStatic(this ArenaEntity entity, ITarvexPlacement placement)
    {
        entity.RemoveDynamicPlacementComp();
        entity.SetStaticPlacement(new ArenaPlacement(placement.GetPosition(), placement.GetRotation()));
    }

    /// <summary>For an agent: it walks there from where it was.</summary>
    public static void PlaceDynamic(this ArenaEntity entity, ArenaAgentComponent agent, ITarvexPlacement placement, ITarvexTime time)
    {
        entity.RemoveStaticPlacementComp();
        var isNew = entity.dynamicPlacementComp is null;
        var dynamic = entity.EnsureDynamicPlacementComp();
        var fieldEntity = entity.space.world.GetFieldEntityFor(entity);

        var next = new ArenaPlacement(placement.GetPosition(), fieldEntity is null ? placement.GetRotation() : entity.DeduceRotation(fieldEntity, placement));
        // A new agent has no earlier placement: it would seem to come from the corner of the field, and go on beyond its place.
        dynamic.prev = isNew || Vector2.Distance(next.position, dynamic.next.position) > LongestStep ? next : dynamic.next;
        // Placed at once, since an agent that lies flat is not moved any more.
        if (isNew)
            entity.instanceComp?.Place(next, agent.view.yAdjustment);
        dynamic.next = next;
        dynamic.dir = next.position - dynamic.prev.position;
        dynamic.speed = dynamic.dir.Length() * TimeExtensions.TicksPerSecond;

        // No way leads anywhere from a standing agent: its feet point where it looks.
        var isSidestepping = fieldEntity?.battleMode is not null && dynamic.speed > 0;
        agent.view.util.SetLegsAngle(isSidestepping ? NormalizeAngle(next.rotation + dynamic.dir.Angle()) : 0);
        agent.view.SetSpeed(dynamic.speed);

        // The server has caught up with what was guessed: go on from where the agent is seen.
        if (entity.extraPlacementComp is { } extra && extra.tick <= time.serverTick)
        {
            dynamic.prev = extra.next;
            entity.RemoveExtraPlacementComp();
        }
    }

    public static void Place(this ArenaInstanceComponent instance, ArenaPlacement placement, float height = 0) =>
        instance.Place(placement.position.XYToXZ() with { Y = height }, placement.sceneRotation);

    public static void Place(this ArenaInstanceComponent instance, Vector3 position, Quaternion rotation)
    {
        if (instance is not { positionRoot: { } positionRoot, rotationRoot: { } rotationRoot })
            return;

        positionRoot.position = position;
        rotationRoot.rotation = rotation;
    }

    /// <summary>A mob that is after the player looks at where the player is seen, which is ahead of what the server knows.</summary>
    public static float DeduceRotation(this ArenaEntity entity, ITarvexFieldEntity fieldEntity, ITarvexPlacement placement)
    {
        var world = entity.space.world;
        var target = fieldEntity.attackTarget?.id ?? fieldEntity.agro?.target ?? 0;
        return fieldEntity is { battleMode: not null, mob: not null, player: null } && target == world.myAgent.id
            && entity.instanceComp?.sceneObject is { } self && world.meArena?.instanceComp?.sceneObject is { } me
            ? -(me.transform.position - self.transform.position).XZ().Angle()
            : placement.GetRotation();
    }

    /// <summary>Lifts an angle to 0 at least.</summary>
    public static float NormalizeAngle(float angle)
    {
        while (angle < 0)
            angle += FullTurn;
        return angle;
    }
}
