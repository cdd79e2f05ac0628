/*
 * Counts unread chat lines, for one chat or both, and recounts whenever the chat manager signals a
 * change.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Unread lines.</summary>
/// <param name="type">Of this chat only.</param>
public class ChatCounterPresenter(IChatManager chat, IReactiveNodeSystem queue, ChatType? type = null) : BaseCounterPresenter(queue)
{
    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(chat.changedSignal, SetDirty);
    }

    /// <summary>
    /// Without a type both chats are added, so 3 and 2 give 5. A type other than Location counts as
    /// clan.
    /// </summary>
    protected override int Count() => type switch
    {
        null => chat.locContent.newMsgCount + chat.clanContent.newMsgCount,
        ChatType.Location => chat.locContent.newMsgCount,
        _ => chat.clanContent.newMsgCount,
    };
}

public sealed class ChatContentCounterPresenter(IChatManager chat, ChatType type, IReactiveNodeSystem queue)
    : ChatCounterPresenter(chat, queue, type);
