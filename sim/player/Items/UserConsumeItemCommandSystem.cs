/*
 * Checks a consume command, then either uses the item up at once or starts an activity of the
 * agent that is told which slot it concerns. The base class finds the agent before Apply runs, and
 * compresses the bag only after Apply returns true. Both ways end in the same consume block, while
 * a refused command sets none.
 */
namespace Tarvex.Core.Systems.User;

/// <summary>Uses up an item, at once or by an activity of the player's agent.</summary>
public sealed class UserConsumeItemCommandSystem(IUser user) : ItemCommandSystem<InputConsumeItemComponent>(user)
{
    protected override bool Apply(InputConsumeItemComponent command)
    {
        if (DecodeSlot(command.mode, command.slot, command.target) is not { } slot)
        {
            _user.LogError("Consume item command rejected because incorect input");
            return false;
        }

        if (!IsEditable(slot) || _user.entity.CanConsume(slot, _agent) != UserExtensions.CanConsumeResult.Ok || slot.GetItemInfo() is not { } item)
            return false;

        var activity = item.GetConsumeActivity();
        // Without an agent there is nobody to carry out an activity, so the item is used at once
        // whatever its method.
        if (((ItemInfoEntity)item).consumableComp!.method == ConsumeMethod.Immediate || _agent is null)
            _user.UncheckedConsume(item, slot);
        else if (!TryStartConsuming(_agent, activity, slot, command))
            return false;

        // The block ends at a tick, not after a duration: at tick 100 with 30 block ticks it is
        // set to 130.
        _user.entity.SetConsumeBlock(_user.entity.currentTick + activity.GetConsumeTicks().block);
        return true;
    }

    private static bool TryStartConsuming(FieldEntity agent, ActivityType activity, InventorySlot slot, InputConsumeItemComponent command)
    {
        // The activity knows the player's slots only as those of the agent.
        var (target, mode) = (command.target, command.mode);
        // A field inventory keeps the command's own target and mode. Any other kind is refused
        // here, before the activity has started.
        if (slot.inventory is ITarvexUserInventory)
            (target, mode) = (agent.id, InventoryCode.TargetInventory);
        else if (slot.inventory is ITarvexUserEquipment)
            (target, mode) = (agent.id, InventoryCode.TargetEquipment);
        else if (slot.inventory is not ITarvexFieldInventory)
            return false;

        agent.UncheckedStartActivity(activity);
        agent.SetActivitySlot(target, mode, (byte)slot.index, slot.itemId);
        if (activity.IsConsumeMispredictable())
            agent.SetActivityDuration(0);
        return true;
    }
}
