/*
 * Keeps idle views in a queue, so Take reuses the one released earliest and copies the template
 * only when none is left. CreatePool has to run first, since it fetches the template.
 */
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Views of one kind of message. The one that has rested longest comes first.</summary>
public sealed class NotificationPool(Transform root, IAssetProvider<SceneObject> assetProvider, string assetKey)
{
    private readonly Queue<BaseNotificationView> _pool = [];
    private SceneObject _original = null!;

    public void CreatePool(uint capacity)
    {
        _original = assetProvider.Get(assetKey) ?? throw new KeyNotFoundException($"There is no notification {assetKey}.");
        for (var i = 0; i < capacity; i++)
            Release(Create());
    }

    public BaseNotificationView Take() => _pool.TryDequeue(out var view) ? view : Create();

    public void Release(BaseNotificationView view)
    {
        // Fresh copies pass through here too, so they also start hidden and with gen 0.
        view.OnRelease();
        _pool.Enqueue(view);
    }

    /// <summary>
    /// Reaches only idle views; those in use must be released before.
    /// </summary>
    public void Dispose()
    {
        while (_pool.TryDequeue(out var view))
            view.sceneObject.Destroy();
    }

    private BaseNotificationView Create() => _original.Copy(root).Get<BaseNotificationView>()!;
}
