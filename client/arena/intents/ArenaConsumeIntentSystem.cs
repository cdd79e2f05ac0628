using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Eats, drinks or lays something as soon as the hands are free, unless the slot holds something else by then or the player is flat.</summary>
public sealed class ArenaConsumeIntentSystem(
    ITarvexWorld world, ArenaWorld arenaWorld, IntentEntity intent, ITarvexOps ops, ISoundManager sound, IVibrator vibrator)
    : IntentSystem<IntentConsumeComponent>(intent)
{
    protected override IntentAction Execute(IntentConsumeComponent consume)
    {
        if (consume.slot.stack.itemId != consume.itemId || arenaWorld.myAgent.GetActivity().IsKindOfDeath())
            return Drop;

        // Other refusals end the intent. Otherwise a mine that is refused beside another one would be laid much later, when that has gone off.
        var result = world.me.CanConsume(consume.slot, arenaWorld.myAgent);
        if (result != UserExtensions.CanConsumeResult.Ok)
            return result == UserExtensions.CanConsumeResult.NotOk ? Keep : Drop;

        _intentEntity.RemoveActionComp();
        sound.PlayConsumeSound(consume.slot.GetItemInfo()!.consumable!.type);
        vibrator.TryVibrate(Vibrator.Type.PlayerUseQuickSlot);
        ops.ConsumeItem(consume.slot);
        return Drop;
    }
}
