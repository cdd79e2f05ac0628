using Ostrel;
using Tarvex.Core;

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
        var target = world.currentInteractionTarget;
        if (button.GetStatus() != ButtonStatus.Push || target == 0)
            return;

        hands.Ask(this, () => intent.SetAction(ActionIntentType.Interact, target), ActivityType.Gather);
        vibrator.TryVibrate(Vibrator.Type.PlayerUseInteract);
    }
}
