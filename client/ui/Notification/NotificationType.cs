namespace TarvexLib;

/// <summary>The kinds of short messages that float over the screen.</summary>
public enum NotificationType
{
    MeDamagePoints = 0,
    EnemyDamagePoints = 1,
    HealPoints = 2,
    CritPoints = 3,
    ExperiencePoints = 4,
    MatchPtsPoints = 5,
    Speech = 6,
    DiaryExperiencePoints = 7,
    Miss = 8,
    ArenaNotify = 9,
    NotifyError = 10,
    NotifyErrorStatic = 11,
    NotifyWarning = 12,
    NotifyWarningStatic = 13,
    NotifyGood = 14,
    NotifyGoodStatic = 15,
}
