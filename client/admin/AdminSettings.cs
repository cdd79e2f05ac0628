namespace Game;

/// <summary>What developers have set in their panel. It lasts until the game ends, also while the panel is closed.</summary>
public static class AdminSettings
{
    public static float speedModificator { get; set; } = 1;
    public static float leaderboardId { get; set; } = 1;
    public static float chatTier { get; set; } = 2;
    public static float winsCount { get; set; } = 1;
    public static float hour { get; set; } = 12;

    /// <summary>The hour stays as it is, instead of following the server.</summary>
    public static bool isTimeOverriden { get; set; }

    public static bool overrideCamHeight { get; set; }
    public static float debugCamHeight { get; set; } = 15;

    public static AdminChoice tutorialTasks { get; } = AdminChoice.Numbers(99);
    public static AdminChoice tutorialSteps { get; } = AdminChoice.Numbers(10, selectedIdx: 1);

    /// <summary>None before the panel is opened for the first time.</summary>
    public static AdminChoice? matches { get; set; }
}
