/*
 * Puts a player's message into the chat buffer of the current location or of the clan, and notes
 * how far the player has read in each. A banned sender, invalid or blank text, a message within
 * the pause or a missing chat is refused before anything is written to a buffer.
 */
namespace Tarvex.Server;

/// <summary>Says something to all who are in the same place or clan.</summary>
public sealed class SendMessageSystem(ServerUser user) : UserTaskSystem<InputSendMessageComponent>(user)
{
    private Tick _nextTick;

    protected override bool Execute(InputSendMessageComponent command)
    {
        // FindChat stands last because it can create the location's chat component, which a
        // message refused by the earlier checks must not do.
        if (_user.entity.chatBanComp is not null || !TextValidation.ChatMessage.IsValid(command.text) || string.IsNullOrWhiteSpace(command.text)
            || _user.entity.currentTick < _nextTick || FindChat(command.chat) is not { } chat)
            return false;

        // Only an accepted message moves the pause, so refused attempts do not lengthen the wait.
        _nextTick = _user.entity.currentTick + ChatBuffer.Pause;
        var entry = chat.Next().SetMessage(_user.entity.nameComp?.nick ?? "", command.text);
        if (_user.entity.chatDecorationComp is { } decoration && decoration.expireTick > _user.entity.currentTick)
            entry.SetDecoration(decoration.itemId);
        return true;
    }

    private ChatBuffer? FindChat(ChatType type) => type switch
    {
        ChatType.Location => _realm.GetCurrentFieldSpace(_user.entity).space?.location.EnsureChatComp().buffer,
        ChatType.Clan => _user.clan?.chat,
        _ => null,
    };
}

public sealed class ReadMessageSystem(ServerUser user) : ServerCommandSystem<InputReadMessageComponent>(user)
{
    protected override void Execute(InputReadMessageComponent command)
    {
        if (command.chat == ChatType.Location)
            _user.entity.SetLocationChatAwareness(command.tick);
        else
            _user.entity.SetClanChatAwareness(command.tick);
    }
}
