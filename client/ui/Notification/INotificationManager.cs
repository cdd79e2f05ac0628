using System.Numerics;
using Ostrel;

namespace TarvexLib;

/// <param name="pos">Where it appears in the world.</param>
/// <param name="shift">How far beside it.</param>
public readonly record struct NotifyInfo(string text, Vector3 pos, Vector2 shift = default);

/// <summary>Whose message it is: it ends early when the owner goes.</summary>
public interface INotificationOwner
{
    bool isActive { get; }
}

/// <summary>Shows messages at once, however many there are. Each answer refers to the view as long as it shows this message.</summary>
public interface INotificationManager
{
    Packed<BaseNotificationView> Show(INotificationOwner? owner, NotificationType typeId, NotifyInfo info);
    Packed<BaseNotificationView> Show(NotificationType typeId, NotifyInfo info);
}

public interface INotificationRegistry
{
    void RegisterSystem(NotificationViewSystem system, NotificationType typeId);
    void UnregisterSystem(NotificationType typeId);
}
