using Ostrel;
using Tarvex.Core;

namespace Game;

public interface IChatContent
{
    ChatType type { get; }

    /// <summary>How many lines the player has not seen.</summary>
    int newMsgCount { get; }

    /// <summary>Also calls back when bound.</summary>
    IQzSignal contentChangedSignal { get; }

    /// <summary>For the open chat.</summary>
    QzRingBuffer<ChatMessage> openedBuffer { get; }

    /// <summary>For the corner of the HUD.</summary>
    QzRingBuffer<ChatMessage> closedBuffer { get; }
}

public sealed class ChatContent(ChatType type) : IChatContent
{
    private readonly QzSignalEmitter _contentChangedSignal = new(emitOnBind: true);

    public ChatType type { get; } = type;
    public int newMsgCount { get; set; }

    /// <summary>Of the newest line that the server has sent.</summary>
    public Tick lastTick { get; set; }

    public IQzSignal contentChangedSignal => _contentChangedSignal;
    public QzRingBuffer<ChatMessage> openedBuffer { get; } = new(ChatManager.OpenedChatMsgsCount);
    public QzRingBuffer<ChatMessage> closedBuffer { get; } = new(ChatManager.ClosedChatMsgsCount);

    public void PushMsg(ChatMessage message)
    {
        closedBuffer.Push(message);
        openedBuffer.Push(message);
    }

    public void ClearBuffer()
    {
        closedBuffer.Clear();
        openedBuffer.Clear();
        (newMsgCount, lastTick) = (0, Tick.Zero);
    }

    public void EmitChanged() => _contentChangedSignal.Emit();
}
