/*
 * Routes each message by its kind to the one system registered for it, which joins in its Startup
 * and leaves in its Cleanup. Show throws for a kind that has no system, while a doubled or missing
 * registration is only logged.
 */
using Ostrel;

namespace TarvexLib;

/// <summary>Passes each message on to the scene that shows its kind.</summary>
public sealed class NotificationManager(IQzLogger logger) : INotificationManager, INotificationRegistry, INotificationOwner
{
    private readonly Dictionary<NotificationType, NotificationViewSystem> _registered = [];

    /// <summary>
    /// A view finishes at its next Animate if its owner is null or inactive, so ownerless messages
    /// get this manager and run their full duration.
    /// </summary>
    public bool isActive => true;

    public Packed<BaseNotificationView> Show(INotificationOwner? owner, NotificationType typeId, NotifyInfo info) =>
        _registered.TryGetValue(typeId, out var system)
            ? system.Show(owner, info)
            : throw new InvalidOperationException($"System with <b>{typeId:D}</b> notification typeId didn't registered");

    public Packed<BaseNotificationView> Show(NotificationType typeId, NotifyInfo info) => Show(this, typeId, info);

    public void RegisterSystem(NotificationViewSystem system, NotificationType typeId)
    {
        if (!_registered.TryAdd(typeId, system))
            logger.LogError($"<b>{typeId:D}</b> notification typeId already used");
    }

    public void UnregisterSystem(NotificationType typeId)
    {
        if (!_registered.Remove(typeId))
            logger.LogError($"<b>{typeId:D}</b> don't exist");
    }
}
