namespace Tarvex.Core;

/// <summary>Where things stand, how far apart they are, and how they move.</summary>
public static partial class FieldExtensions
{
    private const int PathBudget = 200;
    private static readonly Fixed SnapDistance = Fixed.Half;

    // Shared by all fields, since they tick one after the other.
    private static readonly List<FixedPoint> NavPath = new(16);

    public readonly record struct LocateResult(Fixed distance, Fixed angle);

    public static FixedPoint GetPosition(this ITarvexPlacement placement) => new(placement.x, placement.y);
    public static FixedPlacement GetPlacement(this ITarvexPlacement placement) => new(placement.x, placement.y, placement.r);
    public static FixedPlacement GetPlacement(this ITarvexPlacementInfo placement) => new(placement.x, placement.y, placement.r);
    public static FixedPoint GetPosition(this ITarvexFieldEntity entity) => entity.placement?.GetPosition() ?? FixedPoint.zero;

    /// <summary>Where it stood then, as far as it is remembered.</summary>
    public static FixedPoint GetPosition(this ITarvexFieldEntity entity, Tick tick) =>
        tick != entity.currentTick && entity.placementHistory is FieldPlacementHistoryComponent history
            ? history.Get(tick, entity.GetPosition())
            : entity.GetPosition();

    public static FieldEntity SetPlacement(this FieldEntity entity, FixedPlacement placement) =>
        entity.SetPlacement(placement.pos.x, placement.pos.y, placement.rot);

    public static Fixed GetThickness(this ITarvexFieldEntity entity, GetDistanceContext context) =>
        entity.thickness?.radius ?? (context == GetDistanceContext.Interact ? TarvexRefsWorld.DefaultThickness : Fixed.Zero);

    /// <summary>From the middle of the source to the edge of the target.</summary>
    public static Fixed DistanceTo(this ITarvexFieldEntity source, ITarvexFieldEntity target, GetDistanceContext context) =>
        source.DistanceTo(target, target.currentTick, context);

    public static Fixed DistanceTo(this ITarvexFieldEntity source, ITarvexFieldEntity target, Tick tick, GetDistanceContext context) =>
        source.placement is null || target.placement is null
            ? Fixed.MaxValue
            : source.GetPosition().DistanceTo(target.GetPosition(tick)) - target.GetThickness(context);

    public static LocateResult Locate(this ITarvexFieldEntity source, ITarvexFieldEntity target) =>
        source.Locate(target.placement?.GetPosition(), target.thickness?.radius);

    /// <summary>How far off it is, and by how much one must turn to face it.</summary>
    public static LocateResult Locate(this ITarvexFieldEntity source, FixedPoint? target, Fixed? thickness)
    {
        if (source.placement is not { } placement || target is not { } position)
            return new LocateResult(Fixed.MaxValue, 0);

        var way = position - placement.GetPosition();
        var length = way.magnitude;
        return length == Fixed.Zero ? default : new LocateResult(length - (thickness ?? 0), Fixed.NormalizeAngle(way.forwardAngle - placement.r));
    }

    public static bool IsPositionChanged(this ITarvexFieldEntity entity) => entity.GetPosition() != entity.GetPosition(entity.currentTick - 1);

    public static void OrientTowards(this FieldEntity entity, Fixed x, Fixed y)
    {
        if (entity.placementComp is { } placement)
            placement.Set(placement.x, placement.y, (new FixedPoint(x, y) - placement.GetPosition()).forwardAngle);
    }

    public static void OrientTowards(this FieldEntity entity, FieldEntity target)
    {
        if (target.placementComp is { } placement)
            entity.OrientTowards(placement.x, placement.y);
    }

    /// <summary>Takes a step, sliding along walls, and turns that way. A step of no length turns nobody.</summary>
    public static void MoveAlong(this FieldEntity entity, FixedPoint step, NavGrid grid)
    {
        if (step == FixedPoint.zero)
            return;

        var placement = entity.EnsurePlacementComp();
        var position = grid.MoveAlong(placement.GetPosition(), step);
        placement.Set(position.x, position.y, step.forwardAngle);
    }

    /// <summary>Goes one tick's way along a path.</summary>
    public static void StepAlong(this FieldEntity entity, IReadOnlyList<FixedPoint> path, Fixed velocity)
    {
        var rest = velocity / TimeExtensions.TicksPerSecond;
        var (position, last) = (entity.GetPosition(), FixedPoint.zero);
        for (var i = 1; i < path.Count; i++)
        {
            var leg = path[i] - position;
            var length = leg.magnitude;
            last = leg;
            if (rest <= length)
            {
                position += leg / length * rest;
                break;
            }

            rest -= length;
            position = path[i];
        }

        if (last != FixedPoint.zero)
            entity.SetPlacement(position.x, position.y, last.forwardAngle);
    }

    /// <summary>Returns whether the entity may move at all, not whether a way was found.</summary>
    public static bool TryNavigateTo(this FieldEntity entity, FixedPoint destination, Fixed velocity, NavGridLayer layer)
    {
        if (entity.activityComp is { } activity && !activity.type.IsMovable())
            return false;

        NavPath.Clear();
        entity.space.grid.Navigate(entity.GetPosition(), destination, layer, NavPath, PathBudget);
        entity.StepAlong(NavPath, velocity);
        return true;
    }

    public static bool TryNavigateTo(this FieldEntity entity, FixedPoint destination, NavGridLayer layer) =>
        entity.velocityComp is { } velocity && entity.TryNavigateTo(destination, velocity.velocity, layer);

    public static bool TryMoveOrNavigateTo(this FieldEntity entity, FixedPoint destination)
    {
        if (entity.activityComp is not { } activity || !activity.type.IsMovable())
            return false;

        var position = entity.GetPosition();
        var way = destination - position;
        var length = way.magnitude;
        if (length < SnapDistance)
        {
            entity.SetPlacement(destination.x, destination.y, entity.placementComp?.r ?? 0);
            return true;
        }

        if (!entity.space.grid.Raycast(position, destination, NavGridLayer.Walk).isOk)
            return entity.TryNavigateTo(destination, NavGridLayer.Walk);

        entity.StepStraight(way, Fixed.Min(length, (entity.velocityComp?.velocity ?? 0) / TimeExtensions.TicksPerSecond));
        return true;
    }

    /// <summary>Goes straight on, where the way is known to be free.</summary>
    public static void StepStraight(this FieldEntity entity, FixedPoint way, Fixed length)
    {
        if (length <= Fixed.Zero || way == FixedPoint.zero)
            return;

        // Along a diagonal, this rounds the shortest step to none: a mob 0.01 out of reach would stand there for ever.
        var step = way * length / way.magnitude;
        if (step == FixedPoint.zero)
            step = way.normalized * length;

        var position = entity.GetPosition() + step;
        entity.SetPlacement(position.x, position.y, way.forwardAngle);
    }

    /// <summary>Paths may cut corners of obstacles, but whoever stops in one can hit others and cannot be hit.</summary>
    public static void LeaveCorner(this FieldEntity entity)
    {
        var position = entity.GetPosition();
        var free = entity.space.grid.FindClosestUnblocked(position, NavGridLayer.Walk);
        if (free != position)
            entity.SetPlacement(free.x, free.y, entity.placementComp!.r);
    }

    public static FixedPlacement RollPlacement(this SpawnInfoEntity spawn, IQzRandom random)
    {
        var placement = spawn.placementComp?.GetPlacement() ?? FixedPlacement.zero;
        if (spawn.spreadComp is not { } spread)
            return placement;

        var direction = FixedPoint.Rotation(random.Range(Fixed.Zero, 360));
        return new FixedPlacement(placement.pos + direction * spread.radius, placement.rot + random.Range(-spread.angle, spread.angle));
    }
}
