/*
 * Feeds the lines of one chat to a list and builds the text of its rows. When the content changes,
 * the list gets the open or the closed buffer, and each row presenter makes its marked-up label
 * when it is validated. Visibility depends on the chosen chat and not on the content, so the list
 * listens to the manager too.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The newest lines of one chat.</summary>
public sealed class ChatListPresenter(
    IChatManager chatManager, ChatType type, bool isOpened, int maxCount, ILangManager lang, IReactiveNodeSystem queue)
    : ListStructPresenter<ChatMessage, ChatTextRowPresenter>(queue)
{
    private readonly IReactiveNodeSystem _queue = queue;

    public bool isVisible => chatManager.selectedChatType == type;

    private IChatContent content => type == ChatType.Clan ? chatManager.clanContent : chatManager.locContent;

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(chatManager.changedSignal, SetDirty);
        // The signal also fires on binding, so this fills the list at once.
        Bind(content.contentChangedSignal, () => SetItems(isOpened ? content.openedBuffer : content.closedBuffer, maxCount));
    }

    protected override ChatTextRowPresenter CreateItemPresenter(int index) => new(lang, _queue);
}

public sealed class ChatTextRowPresenter(ILangManager lang, IReactiveNodeSystem queue) : ListStructItemPresenter<ChatMessage>(queue)
{
    public string msgLabel { get; private set; } = "";

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(lang.langChangedSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        msgLabel = value is { } message ? Describe(message) : "";
    }

    private static string Describe(ChatMessage message)
    {
        // The first match wins: a decorated line has its decor's colour for name and text, even if
        // the player wrote it.
        var (nameColor, textColor) = message switch
        {
            { decor: not ChatDecor.Simple } => (Const.GetChatColorIdx(message.decor), Const.GetChatColorIdx(message.decor)),
            { sender: MessageSender.Me } => (Colors.Default.GreenLight, Colors.Default.White),
            { sender: MessageSender.Clan } => (Colors.Rare.Third, Colors.Rare.Third),
            { sender: MessageSender.System } => ("", Colors.Rare.Fifth),
            _ => (Colors.Default.GreyLight, Colors.Default.White),
        };
        // Name and text were escaped when the message was made, so the tags added here still
        // count.
        var name = message.sender == MessageSender.System ? "" : $"{message.name}: ".Paint(nameColor).Bold();
        return name + message.msg.Paint(textColor);
    }
}
