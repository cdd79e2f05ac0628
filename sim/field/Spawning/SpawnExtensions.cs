/*
 * Finds where an agent enters a field. FindArrival asks for a spawn point, booked if the location
 * keeps bookings and otherwise a random entrance, and then looks for free ground around it. Only
 * players and bots count as standing in the way.
 */
namespace Tarvex.Core;

public static class SpawnExtensions
{
    public static IEnumerable<SpawnInfoEntity> GetEntrancePoints(this SpawnInfoSpace spawns) =>
        spawns.entities.Where(point => point is { placementComp: not null, entranceComp: not null });

    /// <summary>
    /// Yields null for an empty sequence, which callers use to fall back.
    /// </summary>
    public static SpawnInfoEntity? GetRandom(this IEnumerable<SpawnInfoEntity> points) => QzRandom.global.ElementOrDefault(points.ToArray());
}

public static partial class FieldExtensions
{
    /// <summary>Two who stand nearer than this stand in each other.</summary>
    private static readonly Fixed PersonalSpace = (Fixed)0.8;

    // In steps from the entrance, seen from there: first beside it, then behind, then in front.
    private static readonly int[] ArrivalReaches = [1, 2];
    /// <summary>
    /// All eight directions are tried at one step before any at two, so at most sixteen places are
    /// checked.
    /// </summary>
    private static readonly int[] ArrivalAngles = [90, 270, 135, 225, 180, 45, 315, 0];

    /// <summary>Finds a place at an entrance for whoever comes in or comes back, and beside it if somebody stands there.</summary>
    public static FixedPlacement? FindArrival(this FieldSpace space, FieldEntity agent)
    {
        if (space.FindAndBookSpawnPoint(agent)?.placementComp?.GetPlacement() is not { } entrance)
            return null;
        if (space.IsVacant(entrance.pos, agent))
            return entrance;

        foreach (var reach in ArrivalReaches)
        {
            foreach (var angle in ArrivalAngles)
            {
                // The added rotation is 0, so whoever arrives beside the entrance faces the same
                // way as the entrance does.
                var place = entrance.Transform(new FixedPlacement(FixedPoint.Rotation(angle) * reach, 0));
                // The ray keeps the place on the same side of a wall as the entrance; being vacant
                // isn't enough for that.
                if (space.IsVacant(place.pos, agent) && !space.IsOnBorders(place.pos)
                    && space.grid.Raycast(entrance.pos, place.pos, NavGridLayer.Walk).isOk)
                    return place;
            }
        }

        // With no free place around, the entrance is used although somebody stands there: a crowd
        // must not keep anyone out.
        return entrance;
    }

    /// <summary>Where a player comes in, or comes back.</summary>
    public static SpawnInfoEntity? FindAndBookSpawnPoint(this FieldSpace space, FieldEntity agent)
    {
        if (space.info.spawnInfoSubspaceComp?.space is not { } spawns)
            return null;

        // A failed booking is logged but not final, as the search goes on among the entrances
        // below.
        if (space.location.bookSpawnComp is { } bookSpawn)
        {
            if (bookSpawn.FindAndBookSpawnPoint(agent) is { } point)
                return point;
            space.realm.LogError($"failed to book a spawn point on pin {space.location.pinComp?.id ?? 0}");
        }

        var entrances = spawns.GetEntrancePoints().ToList();
        // A free entrance is preferred, then any at all. The result is null only if the field has
        // no entrance.
        return entrances.Where(point => space.IsVacant(point.placementComp!.GetPlacement().pos, agent)).GetRandom() ?? entrances.GetRandom();
    }

    private static bool IsVacant(this FieldSpace space, FixedPoint place, FieldEntity agent)
    {
        return !IsTaken(space.players) && !IsTaken(space.bots);

        bool IsTaken(FieldSpace.Group others)
        {
            foreach (var other in others)
            {
                // The agent itself is skipped, or one who comes back could be blocked by its own
                // old position.
                if (other != agent && other.placementComp is { } placement && placement.GetPosition().DistanceTo(place) < PersonalSpace)
                    return true;
            }

            return false;
        }
    }
}
