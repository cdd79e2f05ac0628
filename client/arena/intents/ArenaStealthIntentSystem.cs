/*
 * Toggles stealth through a single operation, with a vibration. A refused entry shows its reason
 * instead, and the intent is dropped either way.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Hides the player where nobody sees it, and lets them out at any time.</summary>
public sealed class ArenaStealthIntentSystem(
    INotificationOwner owner, ArenaWorld world, ITarvexOps ops, IntentEntity intent, INotificationManager notify, IVibrator vibrator)
    : IntentSystem<IntentStealthComponent>(intent)
{
    protected override IntentAction Execute(IntentStealthComponent stealth)
    {
        // The check applies only to entering; someone already hidden skips it, so leaving cannot
        // be refused here.
        if (!world.myAgent.IsInStealth() && world.myAgent.CanEnterStealth() is var result and not AgentExtensions.CanEnterStealthResult.Ok)
        {
            world.ShowRefusal(notify, owner, result.GetLang());
            return Drop;
        }

        vibrator.TryVibrate(Vibrator.Type.PlayerStealth);
        ops.Stealth();
        return Drop;
    }
}
