/*
 * Both ways to show a notification end in one list, which takes the text in call order. The handle
 * returned is empty, as no view is made.
 */
using Ostrel;
using TarvexLib;

namespace Game.Tests.arena;

/// <summary>Remembers what would have been shown.</summary>
public sealed class TestNotifications : INotificationManager
{
    public readonly List<string> shown = [];

    public Packed<BaseNotificationView> Show(NotificationType typeId, NotifyInfo info) => Show(null, typeId, info);

    public Packed<BaseNotificationView> Show(INotificationOwner? owner, NotificationType typeId, NotifyInfo info)
    {
        shown.Add(info.text);
        return default;
    }
}
