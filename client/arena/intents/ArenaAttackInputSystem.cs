using Ostrel;

namespace Game;

/// <summary>Attacks as long as the button is held, but does not go on into the air when the target is gone.</summary>
public sealed class ArenaAttackInputSystem(ArenaWorld world, IHudButton button, IntentEntity intent) : IExecuteSystem
{
    private bool _lockOnTarget;

    public void Execute()
    {
        if (!button.GetStatus().IsPressed())
        {
            _lockOnTarget = false;
            return;
        }

        intent.EnsureEnterBattleModeComp();
        var target = world.currentAttackTarget;
        if (target == 0 && _lockOnTarget)
            return;

        _lockOnTarget = target != 0;
        intent.SetAction(ActionIntentType.Attack, target);
    }
}
