/*
 * Moves as much of one stack as fits into a range of the destination's slots, and leaves the rest
 * in the source.
 */
namespace Tarvex.Core.Systems.User;

/// <summary>Puts a stack into whichever slots of another inventory take it.</summary>
public sealed class UserMoveItemCommandSystem(IUser user) : ItemCommandSystem<InputMoveItemComponent>(user)
{
    protected override bool Apply(InputMoveItemComponent command)
    {
        var (sourceCode, destinationCode) = DragUtils.UnpackDragMode(command.mode);
        if (DecodeSlot(sourceCode, command.srcSlot, command.target) is not { } source
            || DecodeInventory(destinationCode, command.target) is not { } destination)
        {
            _user.LogError("Move item command rejected because incorect input");
            return false;
        }

        // The first slot stands for the whole destination when editing is checked, so an inventory
        // without slots is refused too.
        if (destination.GetSlot(0) is not { } first || source.isEmpty || source.GetItemInfo() is not { } item
            || !IsEditable(source) || !IsEditable(first)
            || destination.owner.CanAcceptItemMove(item) != InventoryExtensions.CanAcceptItemMoveResult.Ok)
            return false;

        // The range lists occupied slots first, so started stacks fill up before free slots. It is
        // pooled and must not be used after this block.
        using (destination.slots.GetPooledRange(command.start, command.count, out var range))
        {
            // What one may not drag, one may not move either.
            range.RemoveAll(slot => slot.CanAcceptFrom(source) != CanAcceptStackResult.Ok);
            // Moving a single piece is enough for success.
            return range.TakeFrom(_user.realm.refs, source) > 0;
        }
    }
}
