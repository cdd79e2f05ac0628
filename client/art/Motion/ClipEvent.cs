namespace Game.Art.Motion;

/// <summary>What clips tell the game.</summary>
public static class ClipEvent
{
    /// <summary>The shot or blow.</summary>
    public const string Fire = "Animator_Fire";

    /// <summary>The grenade leaves the hand.</summary>
    public const string Throw = "Animator_Throw";
    public const string Step = "Animator_Step";
    public const string Fall = "Animator_Fall";
}
