using Tarvex.Core;

namespace Game;

/// <summary>Eats, drinks or lays something as soon as the hands are free, unless the slot holds something else by then or the player is flat.</summary>
public sealed class ArenaConsumeIntentSystem(ITarvexWorld world, ArenaWorld arenaWorld, IntentEntity intent, ITarvexOps ops, IVibrator vibrator)
    : IntentSystem<IntentConsumeComponent>(intent)
{
    protected override IntentAction Execute(IntentConsumeComponent consume)
    {
        if (consume.slot.stack.itemId != consume.itemId || arenaWorld.myAgent.GetActivity().IsKindOfDeath())
            return Drop;
        if (world.me.CanConsume(consume.slot, arenaWorld.myAgent) != UserExtensions.CanConsumeResult.Ok)
            return Keep;

        _intentEntity.RemoveActionComp().RemoveEmoteComp();
        vibrator.TryVibrate(Vibrator.Type.PlayerUseQuickSlot);
        ops.ConsumeItem(consume.slot);
        return Drop;
    }
}
