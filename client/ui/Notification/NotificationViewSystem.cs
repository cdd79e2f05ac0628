/*
 * Runs one kind of message from start to end. Startup fills the pool and only then registers, so
 * no message arrives before there is a template. Show moves a view from the pool to the active
 * list, and Execute animates the active ones and gives back those that finish.
 */
using Ostrel;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

/// <param name="root">What the messages hang below.</param>
/// <param name="camera">Sees the places in the world; none for messages on the screen.</param>
public readonly record struct NotificationConfig(Canvas canvas, Transform root, Camera? camera);

/// <summary>Shows one kind of message while its scene runs.</summary>
public sealed class NotificationViewSystem(
    IAssetProvider<SceneObject> assetProvider, INotificationRegistry registry, NotificationConfig config,
    NotificationType typeId, string assetKey, uint poolCapacity) : IFullSystem
{
    private readonly List<BaseNotificationView> _activeNotifications = [];
    private readonly NotificationPool _pool = new(config.root, assetProvider, assetKey);
    private uint _generation;

    public void Startup()
    {
        _pool.CreatePool(poolCapacity);
        registry.RegisterSystem(this, typeId);
    }

    public Packed<BaseNotificationView> Show(INotificationOwner? owner, NotifyInfo info)
    {
        var view = _pool.Take();
        _activeNotifications.Add(view);
        view.Show(config.canvas, config.camera, owner, info);
        // Set before Pack, so the answer belongs to this showing. The count starts at 1, because 0
        // marks an idle view.
        view.SetGen(++_generation);
        return view.Pack();
    }

    public void Execute()
    {
        // Backwards, because RemoveAt shifts what follows: of three views, removing index 1 moves
        // only the last, which has had its turn.
        for (var i = _activeNotifications.Count - 1; i >= 0; i--)
        {
            if (_activeNotifications[i].Animate() == AnimationResult.Keep)
                continue;

            _pool.Release(_activeNotifications[i]);
            _activeNotifications.RemoveAt(i);
        }
    }

    public void Cleanup()
    {
        // Dispose destroys only what lies in the pool, so active views go back first.
        _activeNotifications.ForEach(_pool.Release);
        _activeNotifications.Clear();
        _pool.Dispose();
        registry.UnregisterSystem(typeId);
    }
}
