namespace Tarvex.Core;

/// <summary>Reads what the server sends: the first full state, then one state packet for each of its ticks.</summary>
public sealed class SyncSystem : IExecuteSystem
{
    public const byte StatePacket = 1;

    // A server that cannot load a player lets go of the channel without a word.
    private const long MaxSilenceMs = 10000;

    private const int SyncHeaderSize = 5;
    private const int StateHeaderSize = 10;

    private readonly SystemSpace _systemSpace;
    private readonly TarvexWorld _world;
    private readonly IQzLogger _logger;
    private readonly SessionComponent _session;
    private readonly SpanQueue _queue;
    private readonly VeskReadStream _reader = new(VeskSpan.empty);

    // Kept, since passing a method by its name makes a new delegate each time.
    private readonly Action<VeskSpan> _readFirstSync;
    private readonly Action<VeskSpan> _readState;

    // Larger than any message that a channel can bring.
    private readonly byte[] _buffer = new byte[73728];

    public SyncSystem(SystemSpace systemSpace, TarvexWorld world, IQzLogger logger)
    {
        (_systemSpace, _world, _logger) = (systemSpace, world, logger);
        (_session, _queue) = (systemSpace.session, systemSpace.live.queue);
        (_readFirstSync, _readState) = (ReadFirstSync, ReadState);
    }

    public void Execute()
    {
        if (_session is { status: SessionStatus.Syncing, channel: { } syncing })
        {
            Receive(syncing, _readFirstSync);
            if (_session.status == SessionStatus.Syncing && Math.Abs(_systemSpace.timer.realTimeMs - syncing.lastRecvMs) > MaxSilenceMs)
                _session.Disconnect("no state");
        }

        while (_session is { status: SessionStatus.Online, channel: { } online } && Receive(online, _readState))
        {
        }
    }

    /// <summary>False when the channel has no message left.</summary>
    private bool Receive(IVeskNetChannel channel, Action<VeskSpan> read)
    {
        try
        {
            if (!channel.TryRecv(_buffer, out var length))
                return false;

            if (length > 0 && _buffer[0] == StatePacket)
                read(new VeskSpan(_buffer, 0, length));
        }
        catch (Exception e)
        {
            _logger.Log($"SyncSystem.Receive failed: {e}");
            _session.Disconnect(SystemExtensions.ReadError);
        }

        return true;
    }

    private void ReadFirstSync(VeskSpan message)
    {
        var tick = ReadTick(message, SyncHeaderSize);
        _session.firstRecvdTick = _session.availableServerTick = _session.lastAcceptedInputTick = tick;
        _logger.Log($"First read tick {tick}");

        _world.Reset();
        _queue.Clear();
        _queue.Enqueue(message.Slice(SyncHeaderSize));
        _session.Online();
    }

    private void ReadState(VeskSpan message)
    {
        _session.availableServerTick = ReadTick(message, StateHeaderSize);
        _session.suggestedTickAhead = _reader.ReadU8();

        // The accepted input tick stays in the body: it is true only once the body is applied.
        _queue.Enqueue(message.Slice(StateHeaderSize - sizeof(uint)));
    }

    private Tick ReadTick(VeskSpan message, int headerSize)
    {
        if (message.length < headerSize)
            throw new InvalidDataException("State packet is too short");

        _reader.Assign(message);
        _reader.ReadU8();
        return _reader.ReadTick();
    }
}
