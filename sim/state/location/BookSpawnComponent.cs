namespace Tarvex.Core;

/// <summary>
/// Gives each player, bot or clan an entrance point of its own, to which it comes back. Bookings last as long as the location.
/// </summary>
public abstract class BookSpawnComponent<TEntity> : EntityComponent<TEntity>, IPoolReleasable where TEntity : class, IEntity
{
    private readonly Dictionary<Guid, uint> _mobSpawns = [];
    private readonly Dictionary<Guid, uint> _clanSpawns = [];

    /// <summary>Null when nothing is free, or the agent is neither player nor bot.</summary>
    public SpawnInfoEntity? FindAndBookSpawnPoint(FieldEntity agent)
    {
        if (agent.space.info.spawnInfoSubspaceComp?.space is not { } spawns)
            return null;

        var key = agent.playerComp?.user ?? agent.botComp?.guid ?? Guid.Empty;
        if (key == Guid.Empty)
            return null;

        switch (agent.space.location.GetKind())
        {
            // Players who come back into a match appear somewhere else.
            case PinKind.Match when _mobSpawns.ContainsKey(key):
                return Book(_mobSpawns, key, Pick(GetEntrances(spawns), isRandom: true));
            case PinKind.FarmPVECoop or PinKind.FarmPVPCoop when agent.clanComp is { } clan:
                return FindAndBookSpawnPoint(spawns, _clanSpawns, clan.id, isRandom: true);
            case PinKind.Task or PinKind.SoloTask:
                return FindAndBookSpawnPoint(spawns, _mobSpawns, key, isRandom: false);
            default:
                return FindAndBookSpawnPoint(spawns, _mobSpawns, key, isRandom: true);
        }
    }

    public void OnRelease()
    {
        _mobSpawns.Clear();
        _clanSpawns.Clear();
    }

    private static SpawnInfoEntity? FindAndBookSpawnPoint(SpawnInfoSpace spawns, Dictionary<Guid, uint> booked, Guid key, bool isRandom) =>
        booked.TryGetValue(key, out var id)
            ? spawns.GetEntity(id)
            : Book(booked, key, Pick(GetEntrances(spawns).Where(point => !booked.ContainsValue(point.id)), isRandom));

    private static SpawnInfoEntity? Book(Dictionary<Guid, uint> booked, Guid key, SpawnInfoEntity? point)
    {
        if (point is not null)
            booked[key] = point.id;

        return point;
    }

    private static SpawnInfoEntity? Pick(IEnumerable<SpawnInfoEntity> points, bool isRandom) =>
        isRandom ? QzRandom.global.ElementOrDefault(points.ToArray()) : points.FirstOrDefault();

    private static IEnumerable<SpawnInfoEntity> GetEntrances(SpawnInfoSpace spawns) =>
        spawns.entities.Where(point => point is { placementComp: not null, entranceComp: not null });
}
