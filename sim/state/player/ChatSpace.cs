namespace Tarvex.Core;

public interface ITarvexChat
{
    ITarvexChatSpace space { get; }
}

/// <summary>The entries of one chat, which belongs to a location or a clan.</summary>
public sealed class ChatSpace(ITickChangeableEntity entity, uint compId)
    : ChatSpaceBase(entity, ((IRealmSpace)((IEntity)entity).space).realm), ITarvexChatSpace
{
    public ITickChangeableEntity entity { get; } = entity;

    /// <summary>The component of the owner that holds this chat.</summary>
    public uint compId { get; } = compId;

    protected override void OnSpaceMarkChanged() => (entity.GetComponent(compId) as IChangeable)?.MarkChanged();
}

/// <summary>Hands out entries for new messages: after the last one it starts again with the oldest.</summary>
public sealed class ChatBuffer
{
    public const uint Length = 50;

    /// <summary>How many ticks must lie between two messages of one player.</summary>
    public const uint Pause = TimeExtensions.TicksPerSecond;

    private readonly ChatSpace _space;
    private uint _tailId;

    public ChatBuffer(ChatSpace space)
    {
        _space = space;

        // A chat that was saved and loaded goes on where it was.
        _tailId = space.entities.MinBy(entry => entry.timeComp?.tick ?? Tick.Zero)?.id ?? 1;
    }

    /// <summary>An entry of the current tick, for the caller to set its message.</summary>
    public ChatEntity Next()
    {
        if (_space.count < Length)
            return _space.CreateEntity().SetTime(_space.currentTick);

        var entry = _space.EnsureEntity(_tailId);
        entry.RemoveAllComponents();
        _tailId = _tailId % Length + 1;
        return entry.SetTime(_space.currentTick);
    }
}

public abstract class ChatComponent<TEntity> : NestedSpaceComponent<TEntity, ChatSpace, ChatEntity>, ITarvexChat
    where TEntity : class, ITickChangeableEntity
{
    private ChatBuffer? _buffer;

    public ChatBuffer buffer => _buffer ??= new ChatBuffer(space);
    ITarvexChatSpace ITarvexChat.space => space;

    // An entry that is used again must not keep its old message beside the new one.
    protected override bool isSentWhole => true;

    protected override ChatSpace CreateSpace() => new(entity!, compId);

    protected override void Reset()
    {
        base.Reset();
        _buffer = null;
    }
}
