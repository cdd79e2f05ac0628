using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>
/// Attacks as long as the button is held, but stops when the target is gone. After the release, the player still walks up to the target that was there when the
/// button was pressed, but not to later ones.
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

        // Remembered, since a tap is over before the player has finished eating, for example.
        if (status == ButtonStatus.Push && !hands.CanStart(ActivityType.Attack) && IsWorthWaiting())
            hands.Ask(this, () => Attack(_firstTarget), ActivityType.Attack);
        else
            Attack(target);
    }

    /// <summary>
    /// Whether a tap is remembered until the hands are free. Not during a blow, nor while a hamper is being opened, since its window would cover the fight. Nor
    /// for players who cannot fight: they are told so at once, or reload.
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
