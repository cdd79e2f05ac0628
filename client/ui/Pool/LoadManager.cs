using Vessel.Scene;

namespace TarvexLib;

/// <summary>Loads templates when they are first needed. Requests for one that is on its way wait for the same load.</summary>
public sealed class LoadManager
{
    private readonly Dictionary<string, Task> _loadingsInProgress = [];

    public Task LoadAndAddToPool(string key, AssetProvider<SceneObject> registry, TarvexPool pool)
    {
        if (pool.Contains(key))
            return Task.CompletedTask;
        if (_loadingsInProgress.TryGetValue(key, out var running))
            return running;

        var loading = Load(key, registry, pool);
        if (!loading.IsCompleted)
            _loadingsInProgress.Add(key, loading);
        return loading;
    }

    private async Task Load(string key, AssetProvider<SceneObject> registry, TarvexPool pool)
    {
        try
        {
            await new TarvexFetchableAsset<SceneObject>(key, registry).Load();
            pool.AddPoolableFrom(registry, key, root: null);
        }
        finally
        {
            _loadingsInProgress.Remove(key);
        }
    }
}
