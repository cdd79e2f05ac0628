/*
 * Clears a whole slot, without placing its items anywhere else, once the tutorial, editing and bag
 * checks have passed.
 */
namespace Tarvex.Core.Systems.User;

/// <summary>Throws a stack away for good.</summary>
public sealed class UserDropItemCommandSystem(IUser user) : ItemCommandSystem<InputDropItemComponent>(user)
{
    private const uint TutorialTaskId = 2;

    protected override bool Apply(InputDropItemComponent command)
    {
        // Beginners cannot throw away what the tutorial needs.
        if (!_user.taskSpace.IsCompleted(TutorialTaskId)
            || DecodeSlot((InventoryCode)command.mode, command.slot, command.target) is not { isEmpty: false } slot
            || !IsEditable(slot) || !slot.CanLeaveBagSlot(to: null))
            return false;

        // The first slot of a charm bench decides which charm is merged, and cannot be emptied
        // this way. Its other slots can.
        if (slot is { index: 0, inventory: FieldEquipmentComponent { entity: { } bench } } && bench.GetBuildingInfo()?.charm is not null)
            return false;

        slot.Clear();
        return true;
    }
}
