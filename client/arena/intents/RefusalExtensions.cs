/*
 * Shows a refusal text as an arena notification at the world's notifyPoint, so that callers need
 * only supply the text.
 */
using System.Numerics;
using TarvexLib;

namespace Game;

internal static class RefusalExtensions
{
    /// <summary>Says why something cannot be done.</summary>
    public static void ShowRefusal(this ArenaWorld world, INotificationManager notify, INotificationOwner owner, string text) =>
        notify.Show(owner, NotificationType.ArenaNotify, new NotifyInfo(text, world.notifyPoint.position, Vector2.Zero));
}
