/*
 * Turns presses of the charm and interact buttons into requests for other systems. Both react only
 * to Push, so holding a button down asks once.
 */
using Ostrel;

namespace Game;

public sealed class ArenaCharmInputSystem(IHudButton button, IntentEntity intent) : IExecuteSystem
{
    public void Execute()
    {
        if (button.GetStatus() == ButtonStatus.Push)
            intent.SetAction(ActionIntentType.Charm, target: 0);
    }
}

public sealed class ArenaInteractInputSystem(ArenaWorld world, IHudButton button, ArenaHands hands, IntentEntity intent, IVibrator vibrator)
    : IExecuteSystem
{
    public void Execute()
    {
        if (button.GetStatus() != ButtonStatus.Push || world.currentInteractionTarget == 0)
            return;

        // Drops the action still pending, so that it does not compete with the new target, which
        // is left to ArenaHands.
        intent.RemoveActionComp();
        hands.reached = world.currentInteractionTarget;
        vibrator.TryVibrate(Vibrator.Type.PlayerUseInteract);
    }
}
