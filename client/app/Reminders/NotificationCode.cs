namespace Game;

/// <summary>The reminders that a device can show while the game is closed; also the number by which it knows them.</summary>
public enum NotificationCode
{
    DailyReward = 1,
    DailyTask = 2,
    BenchesWorksDone = 3,
    BackToGameNextDayMorning = 4,
    BackToGameNextDayNight = 5,
    BackToGameAfter1DayMorning = 6,
    BackToGameAfter1DayNight = 7,
    BackToGameAfter2DayMorning = 8,
    BackToGameAfter2DayNight = 9,
    BackToGameAfter5DayMorning = 10,
    BackToGameArenaDaily = 11,
    ArenaStartSign = 12,
    ArenaDaily = 13,
    LbEnd = 14,
    LbStart = 15,
    BankAccountFull = 16,
}
