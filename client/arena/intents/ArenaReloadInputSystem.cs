/*
 * Two buttons lead to the same reload intent. The reload button goes through the queue of
 * ArenaHands, which calls Reload when its turn comes, while an attack with zero charge calls it at
 * once unless MustWait objects.
 */
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Reloads when the player says so, or attacks with an empty weapon.</summary>
public sealed class ArenaReloadInputSystem(
    IHudButton reloadButton, IHudButton attackButton, ArenaWorld world, ArenaHands hands, IntentEntity intent, IVibrator vibrator) : IExecuteSystem
{
    public void Execute()
    {
        var weapon = world.myAgent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle);
        if (weapon is not { info.charge: { } charge, slot.stack: { } stack })
            return;

        // With a capacity of 30, a charge of 29 can be reloaded and 30 cannot.
        if (stack.charge >= charge.capacity || world.myAgent.activity is null or { type: ActivityType.Reload })
            return;

        if (reloadButton.GetStatus().IsPressed())
            hands.Ask(this, Reload, ActivityType.Reload);
        else if (attackButton.GetStatus().IsPressed() && stack.charge == 0 && !attackButton.MustWait(hands, intent))
            Reload();
    }

    private void Reload()
    {
        intent.SetAction(ActionIntentType.Reload, target: 0);
        vibrator.TryVibrate(Vibrator.Type.PlayerReloadWeapon);
    }
}
