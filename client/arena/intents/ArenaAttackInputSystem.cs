using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>
/// Attacks as long as the button is held, but does not go on into the air when the target is gone. Who lets go still walks up to the one whom he
/// has pressed for, but not to those who came next.
/// </summary>
public sealed class ArenaAttackInputSystem(ArenaWorld world, IHudButton button, ArenaHands hands, IntentEntity intent) : IExecuteSystem
{
    private bool _lockOnTarget;
    private uint _firstTarget;

    public void Execute()
    {
        var (status, target) = (button.GetStatus(), world.currentAttackTarget);
        if (!status.IsPressed())
        {
            if (_lockOnTarget && intent.actionComp is { type: ActionIntentType.Attack } attack && attack.target != _firstTarget)
                intent.RemoveActionComp();
            _lockOnTarget = false;
            return;
        }

        intent.EnsureEnterBattleModeComp();
        if (status == ButtonStatus.Push)
            _firstTarget = target;
        if (target == 0 && _lockOnTarget || button.MustWait(hands, intent))
            return;

        // A tap is over before he has eaten.
        if (status == ButtonStatus.Push && !hands.CanStart(ActivityType.Attack) && IsWorthWaiting())
            hands.Ask(this, () => Attack(_firstTarget), ActivityType.Attack);
        else
            Attack(target);
    }

    /// <summary>
    /// In a blow it begins no other, nor one behind the window of a hamper that he is opening. Whoever cannot fight is told so at once, or loads his
    /// weapon instead.
    /// </summary>
    private bool IsWorthWaiting()
    {
        var activity = world.myAgent.GetActivity();
        return activity != ActivityType.Attack && !activity.IsUnlock()
            && !world.field.IsPeaceful() && world.myAgent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).IsUseable();
    }

    private void Attack(uint target)
    {
        _lockOnTarget = target != 0;
        intent.SetAction(ActionIntentType.Attack, target);
    }
}
