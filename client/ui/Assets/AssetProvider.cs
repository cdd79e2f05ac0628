namespace TarvexLib;

/// <summary>
/// Keeps loaded assets in a dictionary by name, behind one interface for those who fill it and
/// another for those who only read.
/// </summary>
public interface IAssetRegistry<in T> where T : class
{
    void Add(string id, T asset);
    void Remove(string id);
}

public interface IAssetProvider<out T> where T : class
{
    T? Get(string name);
}

/// <summary>Loaded assets by name. The first one of a name stays.</summary>
public sealed class AssetProvider<T> : IAssetRegistry<T>, IAssetProvider<T> where T : class
{
    private readonly Dictionary<string, T> _loaded = [];

    /// <summary>
    /// A live view, not a copy: it changes with Add and Remove.
    /// </summary>
    public IReadOnlyCollection<T> loadedObjects => _loaded.Values;

    public T? Get(string name) => _loaded.GetValueOrDefault(name);
    public void Add(string id, T asset) => _loaded.TryAdd(id, asset);
    public void Remove(string id) => _loaded.Remove(id);
}
