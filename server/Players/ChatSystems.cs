namespace Tarvex.Server;

/// <summary>Says something to all who are in the same place.</summary>
public sealed class SendMessageSystem(ServerUser user) : UserTaskSystem<InputSendMessageComponent>(user)
{
    private static readonly uint Pause = TimeExtensions.InTicks(seconds: 1);
    private Tick _nextTick;

    protected override bool Execute(InputSendMessageComponent command)
    {
        if (command.chat != ChatType.Location || _user.entity.chatBanComp is not null || !TextValidation.ChatMessage.IsValid(command.text)
            || _user.entity.currentTick < _nextTick || _realm.GetCurrentFieldSpace(_user.entity).space is not { } field)
            return false;

        _nextTick = _user.entity.currentTick + Pause;
        var entry = field.location.EnsureChatComp().buffer.Next().SetMessage(_user.entity.nameComp?.nick ?? "", command.text);
        if (_user.entity.chatDecorationComp is { } decoration && decoration.expireTick > _user.entity.currentTick)
            entry.SetDecoration(decoration.itemId);
        return true;
    }
}

public sealed class ReadMessageSystem(ServerUser user) : UserCommandSystem<InputReadMessageComponent>(user)
{
    protected override void Execute(InputReadMessageComponent command)
    {
        if (command.chat == ChatType.Location)
            _user.entity.SetLocationChatAwareness(command.tick);
        else
            _user.entity.SetClanChatAwareness(command.tick);
    }
}
