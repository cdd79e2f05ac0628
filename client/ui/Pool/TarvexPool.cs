/*
 * Finds the entry for a template's name and hands out its copies as the type asked for. The
 * extensions below fill it from loaded templates, singly or a whole registry at once. Copies
 * return through their own Release, which goes straight to their entry.
 */
using Ostrel;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Pools by the name of their template.</summary>
public sealed class TarvexPool
{
    private readonly Dictionary<string, TarvexPoolEntry> _entries = [];

    public bool Contains(string key) => _entries.ContainsKey(key);

    /// <summary>
    /// Throws if the key is taken already, so LoadManager asks Contains before it loads.
    /// </summary>
    public void Add(string key, TarvexPoolEntry entry) => _entries.Add(key, entry);

    public T Take<T>(string key) where T : TarvexPoolable
    {
        if (!_entries.TryGetValue(key, out var entry))
            throw new ArgumentException($"Pool[{key}] for not found");

        var instance = entry.Take();
        return instance as T ?? throw new ArgumentException($"[{key}] has type {instance.GetType()}, requested type {typeof(T)}");
    }

    public PackedPoolable<T> TakePacked<T>(string key) where T : TarvexPoolable => new(Take<T>(key));

    /// <summary>Answers with the instance until it is released.</summary>
    public readonly struct PackedPoolable<T>(T instance) where T : TarvexPoolable
    {
        /// <summary>
        /// Packed at the moment of taking: Release raises the copy's gen, so this stays ended even
        /// when the same copy is taken again.
        /// </summary>
        private readonly Packed<T> _packed = instance.Pack();

        public T? poolable => _packed.instance;
    }
}

public static class TarvexPoolExtensions
{
    /// <summary>Makes a pool for a loaded template if its copies can go back to one.</summary>
    public static void AddPoolableFrom(this TarvexPool pool, IAssetProvider<SceneObject> registry, string name, Transform? root) =>
        pool.AddPoolable(registry.Get(name) ?? throw new ArgumentException($"There is no template {name}."), root);

    public static void AddAllPoolablesFrom(this TarvexPool pool, AssetProvider<SceneObject> registry, Transform? root)
    {
        foreach (var template in registry.loadedObjects)
            pool.AddPoolable(template, root);
    }

    private static void AddPoolable(this TarvexPool pool, SceneObject template, Transform? root)
    {
        // Templates without the component are skipped silently, and Take throws for their names.
        if (template.Get<TarvexPoolable>() is not null)
            pool.Add(template.name, new TarvexPoolEntry(template, root, capacity: 1));
    }
}
