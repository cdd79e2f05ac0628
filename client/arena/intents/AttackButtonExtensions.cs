namespace Game;

internal static class AttackButtonExtensions
{
    /// <summary>Whether an attack must wait. Merely holding the button does not interrupt what the player has asked for since; a new press does.</summary>
    public static bool MustWait(this IHudButton attackButton, ArenaHands hands, IntentEntity intent) =>
        attackButton.GetStatus() == ButtonStatus.Hold && (!hands.areFree || intent.emoteComp is not null);
}
