using Vessel.Assets;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>An object of the scene, and the template that stays loaded for it.</summary>
public struct TarvexFetchableAsset(SceneObject go, AssetHandle<SceneObject> handle)
{
    /// <summary>None once it is destroyed.</summary>
    public SceneObject? go { get; private set; } = go;

    public void Destroy()
    {
        go?.Destroy();
        handle?.Release();
        go = null;
    }
}

public static class FetchablesHelpers
{
    public static Task<TarvexFetchableAsset> SafeInstantiateAsync(AssetReference asset, Transform? parent) =>
        SafeInstantiateAsync(asset.key, parent);

    /// <summary>Loads a template and makes one of it.</summary>
    public static async Task<TarvexFetchableAsset> SafeInstantiateAsync(string assetName, Transform? parent)
    {
        var handle = await AssetCatalogue.Load<SceneObject>(assetName);
        return new TarvexFetchableAsset(handle.asset.Copy(parent), handle);
    }
}
