using Tarvex.Core;

namespace Game;

internal static class AttackButtonExtensions
{
    /// <summary>Whoever only goes on holding the button has asked for something else since, or is at it. A new press takes precedence.</summary>
    public static bool MustWait(this IHudButton attackButton, ArenaWorld world, IntentEntity intent) => attackButton.GetStatus() == ButtonStatus.Hold
        && (intent is not { consumeComp: null, emoteComp: null, grenadeComp: null, actionComp: null or { type: ActionIntentType.Attack } }
            || world.myAgent.GetActivity() is not (ActivityType.Move or ActivityType.Attack));
}
