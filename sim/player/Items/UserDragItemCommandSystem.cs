/*
 * Decodes both slots and leaves permission, acceptance and the new contents to FindExchange, so
 * that nothing is written unless the whole exchange is allowed.
 */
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

        if (source.FindExchange(destination, _agent) is not { } both)
            return false;

        // Both results were worked out from copies beforehand, so writing the source first does
        // not alter what the destination receives.
        source.Set(both.source);
        destination.Set(both.destination);
        return true;
    }
}
