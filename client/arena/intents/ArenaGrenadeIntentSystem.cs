/*
 * Turns a grenade intent into one operation: throw, aim or drop the aim. On a peaceful field none
 * of them is sent. Each path ends with Drop, so an intent is handled once and not retried.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public sealed class ArenaGrenadeIntentSystem(
    INotificationOwner owner, ArenaWorld world, ITarvexOps ops, IHudButton grenadeButton, INotificationManager notify, IntentEntity intent)
    : IntentSystem<IntentGrenadeComponent>(intent)
{
    protected override IntentAction Execute(IntentGrenadeComponent grenade)
    {
        _intentEntity.RemoveActionComp();
        var (x, y) = ((Fixed)grenade.point.X, (Fixed)grenade.point.Y);
        if (world.field.IsPeaceful())
        {
            // Only the status Push brings the message, so a button in Hold does not repeat it.
            if (grenadeButton.GetStatus() == ButtonStatus.Push)
                world.ShowRefusal(notify, owner, Lang.Tr(Terms.NotifyPerksNotBattleLoc));
        }
        else if (grenade.type == GrenadeIntentType.Throw)
        {
            ops.ThrowGrenade(x, y);
        }
        else if (grenade.type == GrenadeIntentType.Aim)
        {
            ops.Aim(x, y);
        }
        else
        {
            ops.DropAim();
        }

        return Drop;
    }
}
