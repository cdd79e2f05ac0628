namespace Tarvex.Core;

public static class SpawnExtensions
{
    public static IEnumerable<SpawnInfoEntity> GetEntrancePoints(this SpawnInfoSpace spawns) =>
        spawns.entities.Where(point => point is { placementComp: not null, entranceComp: not null });

    public static SpawnInfoEntity? GetRandom(this IEnumerable<SpawnInfoEntity> points) => QzRandom.global.ElementOrDefault(points.ToArray());
}

public static partial class FieldExtensions
{
    /// <summary>Where a player comes in, or comes back.</summary>
    public static SpawnInfoEntity? FindAndBookSpawnPoint(this FieldSpace space, FieldEntity agent)
    {
        if (space.info.spawnInfoSubspaceComp?.space is not { } spawns)
            return null;

        if (space.location.bookSpawnComp is { } bookSpawn)
        {
            if (bookSpawn.FindAndBookSpawnPoint(agent) is { } point)
                return point;
            space.realm.LogError($"failed to book a spawn point on pin {space.location.pinComp?.id ?? 0}");
        }

        return spawns.GetEntrancePoints().GetRandom();
    }
}
