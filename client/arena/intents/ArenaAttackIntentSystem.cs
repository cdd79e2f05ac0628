/*
 * Carries out attack and reload intents; other types are kept, since ArenaActionIntentSystem
 * handles them on the same component. An attack on a target takes as many runs as the walk needs:
 * each sends one step and keeps the intent, until range and line of fire are right and the blow is
 * sent.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Attacks and reloads. A target that is too far or behind something is walked up to first.</summary>
public sealed class ArenaAttackIntentSystem(
    INotificationOwner owner, IHudButton attackButton, ArenaWorld world, INotificationManager notify, IntentEntity intent, ITarvexOps ops)
    : ApproachIntentSystem<IntentActionComponent>(intent, world, ops)
{
    protected override IntentAction Execute(IntentActionComponent action)
    {
        switch (action.type)
        {
            // Waits until the agent may begin to reload. The guard must stand before the plain
            // Reload case, which would otherwise take each request at once.
            case ActionIntentType.Reload when MustWaitFor(ActivityType.Reload):
                return Keep;
            case ActionIntentType.Reload:
                _ops.Reload();
                return Drop;
            case ActionIntentType.Attack:
                return Attack(_world.field[action.target]);
            default:
                return Keep;
        }
    }

    private IntentAction Attack(ITarvexFieldEntity? target)
    {
        var me = _world.myAgent;
        if (_world.field.IsPeaceful())
        {
            // A held button sets the intent again and again, so the refusal is shown only on the
            // run in which the button goes down.
            if (attackButton.GetStatus() == ButtonStatus.Push)
                _world.ShowRefusal(notify, owner, Lang.Tr(Terms.NotifyPerksNotBattleLoc));
            return Drop;
        }

        if (me.GetActivity().IsKindOfDeath())
            return Drop;

        // Without a target there is nothing to reach, so weapon, range and line of fire are not
        // checked and the attack goes out with id 0.
        if (target is not null)
        {
            if (me.GetWeaponInfo(WeaponExtensions.WeaponGetContext.Battle)?.weapon is not { } weapon)
                return Drop;

            var canShoot = me.CanShotByNavGrid(target);
            // Both must hold: at a range of 5, a target 3 away behind a wall is still walked up
            // to.
            if (!canShoot || me.DistanceTo(target, FieldExtensions.GetDistanceContext.Default) > weapon.range)
            {
                // An obstacle that stops the shot is walked around, however near the target is behind it.
                MoveTowards(target, canShoot ? weapon.range : Fixed.Epsilon);
                return Keep;
            }
        }

        _ops.Attack(target?.id ?? 0);
        return Drop;
    }
}
