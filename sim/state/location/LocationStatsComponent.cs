/*
 * Keeps one record per user, with entries, kills and deaths, in a dictionary. GetPlayerStats only
 * reads, while EnsurePlayerStats, and through it the kill and death counters, adds a missing
 * record. CountEntry puts a new record in place of the old one, so a reference held from before no
 * longer follows the counts.
 */
namespace Tarvex.Core;

public interface IPlayerStats
{
    int userLocId { get; }
    int entryCount { get; }
    int entryTime { get; }
    int killCount { get; }
    int deathCount { get; }
}

/// <summary>
/// The entry values are fixed once built, because CountEntry makes a new record for them; kills and
/// deaths are counted in place.
/// </summary>
public sealed class PlayerStats : IPlayerStats
{
    public int userLocId { get; init; }
    public int entryCount { get; init; }
    public int entryTime { get; init; }
    public int killCount { get; set; }
    public int deathCount { get; set; }
}

/// <summary>What each user did in the location. The server's own record: dumps show it, streams and copies leave it out.</summary>
public abstract class LocationStatsComponent<TEntity>
    : EntityComponent<TEntity>, ITickChanging, IPoolReleasable, IVeskStructuredSerializable
    where TEntity : class, ITickChangeableEntity
{
    /// <summary>
    /// Shared by all users without a record, and recognised by reference in CountEntry, so nothing
    /// may count on it.
    /// </summary>
    private static readonly PlayerStats Nothing = new();

    private readonly Dictionary<Guid, PlayerStats> _playersStats = [];

    public IReadOnlyDictionary<Guid, PlayerStats> playersStats => _playersStats;
    public Tick currentTick => entity?.currentTick ?? Tick.MaxValue;
    public Tick changedTick => entity?.changedTick ?? Tick.Zero;

    /// <summary>All zero for a user without a record.</summary>
    public PlayerStats GetPlayerStats(Guid user) => _playersStats.GetValueOrDefault(user, Nothing);

    /// <summary>
    /// Returns the stored record itself, so changes to it count at once.
    /// </summary>
    public PlayerStats EnsurePlayerStats(Guid user)
    {
        if (!_playersStats.TryGetValue(user, out var stats))
            _playersStats.Add(user, stats = new PlayerStats());

        return stats;
    }

    /// <summary>Users are numbered in the order in which they came first, and their time is in seconds since the location began.</summary>
    public void CountEntry(Guid user, int seconds)
    {
        var before = GetPlayerStats(user);
        // The count is read before the new record goes in: with two records present, a user
        // without one gets number 3. Later entries keep the number and the kills and deaths, but
        // overwrite the time, which is thus that of the latest entry.
        _playersStats[user] = new PlayerStats
        {
            userLocId = before == Nothing ? _playersStats.Count + 1 : before.userLocId,
            entryCount = before.entryCount + 1,
            entryTime = seconds,
            killCount = before.killCount,
            deathCount = before.deathCount,
        };
    }

    public void CountKill(Guid user) => EnsurePlayerStats(user).killCount++;
    public void CountDeath(Guid user) => EnsurePlayerStats(user).deathCount++;

    /// <summary>
    /// Writes a dictionary within a dictionary, keyed by the user's id as text; each BeginDict
    /// needs its own End.
    /// </summary>
    public void WriteTo(IVeskStructuredWriteStream stream)
    {
        stream.BeginDict();
        stream.WriteKey("playersStats");
        stream.BeginDict();
        foreach (var (user, stats) in _playersStats)
        {
            stream.WriteKey(user.ToZBase32());
            stream.BeginDict();
            stream.WriteField("userLocId", stats.userLocId);
            stream.WriteField("entryCount", stats.entryCount);
            stream.WriteField("entryTime", stats.entryTime);
            stream.WriteField("killCount", stats.killCount);
            stream.WriteField("deathCount", stats.deathCount);
            stream.End();
        }

        stream.End();
        stream.End();
    }

    /// <summary>
    /// With the records gone, numbering starts again at 1.
    /// </summary>
    public void OnRelease() => _playersStats.Clear();
}
