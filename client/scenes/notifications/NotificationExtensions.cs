/*
 * Maps each kind of notification to the name its template is stored under. NotificationTemplates
 * registers under this name and NotificationSystemsFactory hands the same one to the view system,
 * so both sides meet here and neither spells a name itself.
 */
using TarvexLib;
using static TarvexLib.Const.FetchablesAssets;

namespace Game;

/// <summary>
/// A new NotificationType needs its own arm in the switch. Without one the call throws
/// ArgumentOutOfRangeException, both when its template is added and when its view system is made.
/// </summary>
public static class NotificationExtensions
{
    /// <summary>The name of its template.</summary>
    public static string GetFetchablePath(this NotificationType type) => type switch
    {
        NotificationType.MeDamagePoints => Notifications.MeDamageNotify,
        NotificationType.EnemyDamagePoints => Notifications.EnemyDamageNotify,
        NotificationType.HealPoints => Notifications.HealNotify,
        NotificationType.CritPoints => Notifications.CritNotify,
        NotificationType.ExperiencePoints => Notifications.ExpNotify,
        NotificationType.MatchPtsPoints => Notifications.MatchPtsNotify,
        NotificationType.Speech => Notifications.SpeechNotify,
        NotificationType.DiaryExperiencePoints => Notifications.DiaryExpNotify,
        NotificationType.Miss => Notifications.MissNotify,
        NotificationType.ArenaNotify => Notifications.ArenaNotify,
        NotificationType.NotifyError => Notifications.NotifyError,
        NotificationType.NotifyErrorStatic => Notifications.NotifyErrorStatic,
        NotificationType.NotifyWarning => Notifications.NotifyWarning,
        NotificationType.NotifyWarningStatic => Notifications.NotifyWarningStatic,
        NotificationType.NotifyGood => Notifications.NotifyGood,
        NotificationType.NotifyGoodStatic => Notifications.NotifyGoodStatic,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };
}
