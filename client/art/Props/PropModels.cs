/*
 * Finds a prop by the name of its prefab and builds it on the first request, after which callers
 * share the one cached instance.
 */
using System.Collections.Concurrent;

namespace Game.Art.Props;

/// <summary>Objects of the world by the name of their prefab.</summary>
public static class PropModels
{
    /// <summary>
    /// A name that two of these tables share throws here, when the class is first used.
    /// </summary>
    private static readonly Dictionary<string, Func<Prop>> Builders = new([.. Containers.Builders, .. Oddities.Builders,
        .. Benches.Builders, .. Furniture.Builders, .. Counters.Builders]);
    private static readonly ConcurrentDictionary<string, Prop> Props = [];

    public static IReadOnlyCollection<string> Names => Builders.Keys;

    /// <summary>
    /// An unknown name throws and leaves nothing in the cache.
    /// </summary>
    public static Prop Get(string name) => Props.GetOrAdd(name, static name => Builders[name]());
}
