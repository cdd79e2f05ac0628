namespace Tarvex.Core.Systems.User;

/// <summary>Puts one slot onto another: fills up the same item, else exchanges the two.</summary>
public sealed class UserDragItemCommandSystem(IUser user) : ItemCommandSystem<InputDragItemComponent>(user)
{
    protected override bool Apply(InputDragItemComponent command)
    {
        var (sourceCode, destinationCode) = DragUtils.UnpackDragMode(command.mode);
        if (DecodeSlot(sourceCode, command.srcSlot, command.target) is not { } source
            || DecodeSlot(destinationCode, command.dstSlot, command.target) is not { } destination)
        {
            _user.LogError("Drag item command rejected because incorect input");
            return false;
        }

        if (source.isEmpty || source == destination || !IsEditable(source) || !IsEditable(destination)
            || destination.CanAcceptFrom(source) != CanAcceptStackResult.Ok)
            return false;

        if (source.GetItemInfo()?.stackable is { } stackable && (destination.isEmpty || destination.itemId == source.itemId))
            return Merge(source, destination, stackable.limit);
        if (!destination.isEmpty && source.CanAcceptFrom(destination) != CanAcceptStackResult.Ok)
            return false;

        var stack = source.stack;
        source.Set(destination.stack);
        destination.Set(stack);
        return true;
    }

    private static bool Merge(InventorySlot source, InventorySlot destination, uint limit)
    {
        var held = destination.isEmpty ? 0 : destination.count;
        var moved = Math.Min(source.count, limit - Math.Min(limit, held));

        // A full stack takes in nothing, so it must not take on charge and durability either.
        if (moved == 0)
            return false;

        destination.Set(source.stack.WithCount(held + moved));
        source.Remove(moved);
        return true;
    }
}
