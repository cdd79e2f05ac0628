using Tarvex.Core;

namespace Game;

/// <summary>
/// Eats, drinks or lays something, or draws the other weapon, as soon as the hands are free, unless the slot holds something else by then or the
/// player is flat.
/// </summary>
public sealed class ArenaConsumeIntentSystem(ITarvexWorld world, ArenaWorld arenaWorld, IntentEntity intent, ITarvexOps ops, IVibrator vibrator)
    : IntentSystem<IntentConsumeComponent>(intent)
{
    protected override IntentAction Execute(IntentConsumeComponent consume)
    {
        if (consume.slot.stack.itemId != consume.itemId || arenaWorld.myAgent.GetActivity().IsKindOfDeath())
            return Drop;
        if (consume.slot.GetItemInfo()?.weapon is not null)
            return Draw(consume.slot);

        // What is refused for another reason would happen much later: a mine is laid when the one beside it has gone off.
        var result = world.me.CanConsume(consume.slot, arenaWorld.myAgent);
        if (result != UserExtensions.CanConsumeResult.Ok)
            return result == UserExtensions.CanConsumeResult.NotOk ? Keep : Drop;

        _intentEntity.RemoveActionComp().RemoveEmoteComp();
        vibrator.TryVibrate(Vibrator.Type.PlayerUseQuickSlot);
        ops.ConsumeItem(consume.slot);
        return Drop;
    }

    private IntentAction Draw(ITarvexInventorySlot slot)
    {
        if (DragUtils.IsWeaponBusy(arenaWorld.myAgent))
            return Keep;

        vibrator.TryVibrate(Vibrator.Type.PlayerUseQuickSlot);
        ops.DragItem(slot, world.me.equipment!.slots[EquipmentSlot.Weapon]);
        return Drop;
    }
}
