using Vessel.Assets;

namespace TarvexLib;

public interface IFetchableAsset
{
    bool isLoaded { get; }

    Task Load();
    void Unload();
}

/// <summary>Brings assets into a registry by name, and takes them out again.</summary>
public abstract class TarvexFetchable<T>(IAssetRegistry<T> registry) : IFetchableAsset where T : class
{
    private readonly List<string> _ids = [];
    private Action? _release;

    /// <summary>True from the first asset on.</summary>
    public bool isLoaded { get; private set; }

    public abstract Task Load();

    /// <summary>In the background.</summary>
    public void LoadNonAwaitable() => Load().Forget();

    public void Unload()
    {
        foreach (var id in _ids)
            registry.Remove(id);

        _ids.Clear();
        _release?.Invoke();
        (_release, isLoaded) = (null, false);
    }

    protected void Register(string id, T asset)
    {
        _ids.Add(id);
        registry.Add(id, asset);
        isLoaded = true;
    }

    /// <summary>Keeps the assets loaded until <see cref="Unload"/>.</summary>
    protected void Hold<TAsset>(AssetHandle<TAsset> handle) where TAsset : class => _release += handle.Release;
}

/// <summary>One asset, registered under its key.</summary>
public sealed class TarvexFetchableAsset<T>(string key, IAssetRegistry<T> registry) : TarvexFetchable<T>(registry) where T : class
{
    public string key { get; } = key;

    public override async Task Load()
    {
        var handle = await AssetCatalogue.Load<T>(key);
        Hold(handle);
        Register(key, handle.asset);
    }
}

/// <summary>All assets that carry a label.</summary>
public sealed class TarvexFetchableGroup<T>(string label, IAssetRegistry<T> registry) : TarvexFetchable<T>(registry) where T : class
{
    public override async Task Load() => Hold(await AssetCatalogue.LoadLabel<T>(label, Register));
}

/// <summary>The named parts of one asset.</summary>
public sealed class TarvexFetchableMultipleAsset<T>(string key, IAssetRegistry<T> registry) : TarvexFetchable<T>(registry) where T : class
{
    public override async Task Load()
    {
        var handle = await AssetCatalogue.Load<IReadOnlyDictionary<string, T>>(key);
        Hold(handle);
        foreach (var (name, part) in handle.asset)
            Register(name, part);
    }
}
