/*
 * Levels two slots that hold the same stackable item, or fills an empty one with half of the
 * other.
 */
namespace Tarvex.Core.Systems.User;

/// <summary>Shares the items of two slots evenly between them.</summary>
public sealed class UserSplitItemSystem(IUser user) : ItemCommandSystem<InputSplitItemComponent>(user)
{
    protected override bool Apply(InputSplitItemComponent command)
    {
        var (sourceCode, destinationCode) = DragUtils.UnpackDragMode(command.mode);
        if (DecodeSlot(sourceCode, command.srcSlot, command.target) is not { isEmpty: false } source
            || DecodeSlot(destinationCode, command.dstSlot, command.target) is not { } destination || source == destination
            || !IsEditable(source) || !IsEditable(destination)
            || source.GetItemInfo()?.stackable is null || !destination.isEmpty && destination.itemId != source.itemId
            || destination.CanAcceptFrom(source) != CanAcceptStackResult.Ok)
            return false;

        var stack = source.stack;
        // Added in 64 bits, since two uint counts could overflow.
        var total = (ulong)stack.count + (destination.isEmpty ? 0 : destination.count);
        // The odd piece stays in the source: 7 and 2 become 5 and 4, and a single item does not
        // move. Both stacks are made from the source's, so the destination takes on its charge and
        // durability.
        destination.Set(stack.WithCount((uint)(total / 2)));
        source.Set(stack.WithCount((uint)(total - total / 2)));
        return true;
    }
}
