/*
 * Gathers ids in two flat lists and two dictionaries of lists that script nodes append to during a
 * run, all emptied on disposal.
 */
namespace Tarvex.Core;

/// <summary>Collects the ids of what a script puts into a part of a location.</summary>
public sealed class ChunkPool : QzSimplePoolable<ChunkPool>, Script.IEntity
{
    public List<uint> mobs { get; } = [];
    public List<uint> graffiti { get; } = [];
    public Dictionary<ChestKind, List<uint>> chests { get; } = [];
    public Dictionary<TeleportGroup, List<uint>> teleports { get; } = [];

    public List<uint> GetChestList(ChestKind kind) => GetList(chests, kind);
    public List<uint> GetTeleportList(TeleportGroup group) => GetList(teleports, group);

    protected override void OnDisposed()
    {
        base.OnDisposed();
        mobs.Clear();
        graffiti.Clear();
        // Drops the inner lists, so a list got from GetChestList before is no longer the pool's.
        chests.Clear();
        teleports.Clear();
    }

    private static List<uint> GetList<TKey>(Dictionary<TKey, List<uint>> lists, TKey key) where TKey : notnull
    {
        // A missing key gets its list at the first request, so callers can add at once, and a mere
        // look leaves an empty list behind.
        if (!lists.TryGetValue(key, out var list))
            lists.Add(key, list = []);

        return list;
    }
}
