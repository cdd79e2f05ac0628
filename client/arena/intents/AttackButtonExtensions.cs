namespace Game;

internal static class AttackButtonExtensions
{
    /// <summary>Whoever only goes on holding the button has asked for something else since, or is at it. A new press takes precedence.</summary>
    public static bool MustWait(this IHudButton attackButton, ArenaHands hands, IntentEntity intent) =>
        attackButton.GetStatus() == ButtonStatus.Hold && (!hands.areFree || intent.emoteComp is not null);
}
