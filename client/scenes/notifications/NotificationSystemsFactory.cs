using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Makes what shows the short messages of a scene.</summary>
public sealed class NotificationSystemsFactory(
    IAssetProvider<SceneObject> assetProvider, INotificationRegistry registry, NotificationConfig cfg)
{
    public NotificationViewSystem CreateViewSystem(NotificationType type, uint poolCapacity) =>
        new(assetProvider, registry, cfg, type, type.GetFetchablePath(), poolCapacity);
}
