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
        if (button.GetStatus() == ButtonStatus.Push && world.currentInteractionTarget != 0)
            Reach(world.currentInteractionTarget);
    }

    private void Reach(uint target)
    {
        // In places with lessons, nothing interrupts the hand: the wish would wait, and open once more what it opens.
        if (world.myAgent.GetActivity().IsUnlock())
            Begin();
        else
            hands.Ask(this, Begin, ActivityType.Gather);
        vibrator.TryVibrate(Vibrator.Type.PlayerUseInteract);

        void Begin() => intent.SetAction(ActionIntentType.Interact, target);
    }
}
