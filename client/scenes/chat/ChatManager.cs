/*
 * Copies the chats of the place and the clan from the world into ring buffers, counts unread lines
 * and sends what the player types. Startup empties everything and runs Execute, which then has to
 * be called again and again: it checks which chats exist, reads those that have changed, and sends
 * the next waiting line. A sent line is not put into the buffers here; it shows up once it arrives
 * with the chat itself. Changes of either content are passed on through changedSignal.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IChatManager
{
    /// <summary>Something was said or read. Also calls back when bound.</summary>
    IQzSignal changedSignal { get; }

    IChatContent locContent { get; }
    IChatContent clanContent { get; }

    /// <summary>New players have no chat yet.</summary>
    bool isVisible { get; }

    ChatType selectedChatType { get; }
    /// <summary>
    /// Closing must be reported too: while the chat counts as open, new lines of the chosen chat
    /// are not counted as unread.
    /// </summary>
    void OnChatChanged(bool isOpen);
    void SendMessage(string text);
    void SetChatType(ChatType type);
}

/// <summary>Keeps the last lines of the chats of the player's place and clan, and knows what the player has read.</summary>
public sealed class ChatManager : IChatManager, IStartupSystem, IExecuteSystem
{
    public const int OpenedChatMsgsCount = (int)ChatBuffer.Length;
    public const int ClosedChatMsgsCount = 2;

    private readonly QzSignalEmitter _changedSignal = new(emitOnBind: true);
    private readonly ChatContent _locChatContent = new(ChatType.Location);
    private readonly ChatContent _clanChatContent = new(ChatType.Clan);
    private readonly List<ChatMessage> _newMsgs = [];
    /// <summary>
    /// Each line keeps the chat it was typed for, so changing the tab does not redirect it.
    /// </summary>
    private readonly Queue<(ChatType chat, string text)> _unsent = [];
    private readonly ITarvexCore _core;
    private bool _isLocChatEnabled;
    private bool _isClanChatEnabled;
    private uint _currentLocHash;
    private bool _isChatOpened;
    private bool _isSending;
    private Tick _nextSendTick;

    public ChatManager(ITarvexCore core)
    {
        _core = core;
        _locChatContent.contentChangedSignal.Bind(_changedSignal.Emit);
        _clanChatContent.contentChangedSignal.Bind(_changedSignal.Emit);
    }

    public IQzSignal changedSignal => _changedSignal;
    public IChatContent locContent => _locChatContent;
    public IChatContent clanContent => _clanChatContent;
    public bool isVisible => _core.world.IsAdvancedUIVisible();
    public ChatType selectedChatType { get; private set; }

    private ITarvexUserEntity me => _core.world.me;
    private ITarvexChat? clanChat => _core.world.clan.entity.chatComp;

    public void Startup()
    {
        selectedChatType = ChatType.Location;
        // Claims that both chats exist, so that Execute notices a missing one as a change and
        // writes the reason into the open chat.
        _isLocChatEnabled = _isClanChatEnabled = true;
        _locChatContent.ClearBuffer();
        _clanChatContent.ClearBuffer();
        Execute();
    }

    public void Execute()
    {
        // Has to come before the reading: a restart empties the buffer and would throw away lines
        // just added.
        CheckChatsEnabled();
        if (_core.world.locationChat is { } place && place.IsChanged())
            AddMessages(place, _locChatContent);
        if (_core.world.clan.entity.chatComp is { } clan && clan.IsChanged())
            AddMessages(clan, _clanChatContent);
        SendNext();
    }

    public void OnChatChanged(bool isOpen)
    {
        // What came while it was open has been read too.
        _isChatOpened |= isOpen;
        // If the chat was closed and stays closed, this marks nothing as read and merely signals.
        ClearCounter();
        _isChatOpened = isOpen;
    }

    public void SetChatType(ChatType type)
    {
        if (type == selectedChatType)
            return;

        // Must be set first, because ClearCounter marks the chosen chat as read.
        selectedChatType = type;
        ClearCounter();
    }

    public void SendMessage(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return;

        // A refused text is dropped, and a system line takes its place. Lines queued earlier can
        // still go out below.
        if (me.chatBan is not null)
            ShowSystemMessage(Terms.UiChatSendBan, selectedChatType);
        else if (selectedChatType == ChatType.Clan && clanChat is null)
            ShowSystemMessage(Terms.UiChatSendNoClan, ChatType.Clan);
        else
            _unsent.Enqueue((selectedChatType, text));
        SendNext();
    }

    /// <summary>The server takes a line a second. What was typed faster waits.</summary>
    private void SendNext()
    {
        // TryDequeue stays last because it removes the line: tested earlier, it would lose one
        // whenever the other conditions fail.
        if (!_isSending && me.currentTick >= _nextSendTick && _unsent.TryDequeue(out var line))
            Send(line.chat, line.text).Forget();
    }

    private async Task Send(ChatType chat, string text)
    {
        // Set before the first await, so that a call of SendNext in the meantime does not start a
        // second sending. The finally block frees the queue even after an exception, and the pause
        // counts from the answer, not from the sending.
        _isSending = true;
        try
        {
            if (!await _core.ops.SendMessage(chat, text))
                ShowSystemMessage(Terms.UiChatSendError, chat);
        }
        finally
        {
            (_isSending, _nextSendTick) = (false, me.currentTick + ChatBuffer.Pause);
        }
    }

    private void CheckChatsEnabled()
    {
        var hash = _core.GetCurrentLocationHash();
        var (hasLocChat, hasClanChat) = (_core.world.locationChat is not null, clanChat is not null);
        // The hash matters when both the old and the new place have a chat: the lines of the old
        // one must still go.
        if (_isLocChatEnabled != hasLocChat || hash != _currentLocHash)
        {
            (_currentLocHash, _isLocChatEnabled) = (hash, hasLocChat);
            Restart(_locChatContent, hasLocChat, Terms.UiChatNoLoc);
        }

        if (_isClanChatEnabled != hasClanChat)
        {
            _isClanChatEnabled = hasClanChat;
            Restart(_clanChatContent, hasClanChat, Terms.UiChatNoClan);
        }
    }

    private void Restart(ChatContent content, bool hasChat, string reason)
    {
        // This also sets lastTick back to zero, so lines of the new chat are not measured against
        // ticks of the old one.
        content.ClearBuffer();

        // Only for the open chat: in the corner of the HUD, this line would lie over the map all the time.
        if (!hasChat)
            content.openedBuffer.Push(CreateSystemMessage(reason));
        content.EmitChanged();
    }

    private void AddMessages(ITarvexChat chat, ChatContent content)
    {
        // With each new line the old ones arrive again.
        _newMsgs.Clear();
        foreach (var entry in chat.space)
        {
            // lastTick moves only in the loop below, so lines of the same tick survive together:
            // with lastTick 40 and entries of 38, 40, 45 and 45, both of 45 are kept.
            if (Read(entry, content.type) is { } message && message.tick > content.lastTick)
                _newMsgs.Add(message);
        }

        // The entries are not taken to be in order. Sorting puts the newest line last and leaves
        // lastTick at the highest tick.
        foreach (var message in _newMsgs.OrderBy(message => (uint)message.tick))
        {
            content.PushMsg(message);
            content.lastTick = message.tick;
            if (IsUnread(message, content.type))
                content.newMsgCount++;
        }

        content.EmitChanged();
    }

    private bool IsUnread(ChatMessage message, ChatType type)
    {
        // Without a stored read tick, zero applies, and every line with a later tick can count as
        // unread.
        var readTick = type == ChatType.Location ? me.locationChatAwareness?.readTick : me.clanChatAwareness?.readTick;
        return message.tick > (readTick ?? Tick.Zero) && message is { sender: not MessageSender.Me, isOwnArrival: false }
            && !(_isChatOpened && type == selectedChatType);
    }

    private ChatMessage? Read(ITarvexChatEntity entry, ChatType type)
    {
        var tick = entry.time?.tick ?? entry.currentTick;
        var nick = me.name?.nick ?? "";
        if (entry.DescribeEvent() is { } text)
        {
            return new ChatMessage(tick, "", text, ChatDecor.Simple, MessageSender.System)
            {
                isOwnArrival = (entry.enteredLocationMessage?.user ?? entry.joinedClanMessage?.user) == nick,
            };
        }

        // Entries with neither a describable event nor a text are skipped, such as a death at an
        // unknown pin.
        if (entry.message is not { } message)
            return null;

        // The own name is tested first, so the player's lines in the clan chat count as Me and not
        // as Clan. It is compared before escaping.
        var sender = message.user == nick ? MessageSender.Me
            : type == ChatType.Clan ? MessageSender.Clan
            : MessageSender.Default;
        return new ChatMessage(tick, message.user.EscapeMessage(), message.text.EscapeMessage(), entry.GetChatDecor(), sender);
    }

    /// <summary>
    /// Unlike the reason in Restart, this line goes into both buffers and so reaches the corner of
    /// the HUD too.
    /// </summary>
    private void ShowSystemMessage(string term, ChatType type)
    {
        var content = type == ChatType.Clan ? _clanChatContent : _locChatContent;
        content.PushMsg(CreateSystemMessage(term));
        content.EmitChanged();
    }

    private static ChatMessage CreateSystemMessage(string term) => new(Tick.Zero, "", Lang.Tr(term), ChatDecor.Simple, MessageSender.System);

    /// <summary>If the chat is open, marks the chosen one as read, here and on the server.</summary>
    private void ClearCounter()
    {
        if (_isChatOpened)
        {
            (selectedChatType == ChatType.Clan ? _clanChatContent : _locChatContent).newMsgCount = 0;
            _core.ops.ReadMessage(selectedChatType, me.currentTick);
        }

        // Signals even if the chat is closed: a changed tab has to reach the lists there too.
        _changedSignal.Emit();
    }
}
