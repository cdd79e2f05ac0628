namespace Tarvex.Server;

/// <summary>
/// One player's connection. Commands wait here for their tick, state packets for room on the channel: one that got lost would leave the
/// client wrong for good.
/// </summary>
public sealed class PlayerSession(IVeskNetPeer peer, ServerUser user, LocationWriter locations)
{
    private const byte StatePacket = 1;
    private const byte TickLead = 1;

    // The longest message that both kinds of channel carry.
    private const int MaxMessageLength = ushort.MaxValue;

    // Five seconds, as long as a client waits for news. Whoever has more on the way gets everything anew.
    private const int MaxWaitingPackets = 50;

    private static readonly byte[] ReceiveBuffer = new byte[VeskProtocol.MaxMessageLength];
    private static readonly VeskWriteStream Writer = new(16384);
    private static readonly VeskReadStream Reader = new(VeskSpan.empty);

    private readonly SpanQueue _inputs = new();
    private readonly SpanQueue _unsent = new();
    private uint _knownLocation;
    private Tick _acceptedInputTick;
    private bool _isSynced;

    public ServerUser user { get; } = user;
    public bool isClosed => peer.IsClosed();

    public void Close(string reason)
    {
        if (!isClosed)
            user.Log($"Session of {user.id.ToZBase32()} ends: {reason}");

        peer.Close();
        _inputs.Clear();
        _unsent.Clear();
    }

    public void Receive()
    {
        while (!isClosed && peer.TryRecv(ReceiveBuffer, out var length))
        {
            _inputs.Enqueue(new VeskSpan(ReceiveBuffer, 0, length));
            if (_inputs.count > MaxWaitingPackets)
                Close("too many commands");
        }
    }

    /// <summary>
    /// Takes the commands of one client tick. The next ones wait, even if they have arrived: two moves in one tick would be one too few.
    /// </summary>
    public void ReadInput()
    {
        if (_inputs.isEmpty)
            return;

        using var packet = _inputs.Dequeue();
        try
        {
            Reader.Assign(packet.span);
            var tick = Reader.ReadTick();
            Reader.ReadU8();
            user.input.ReadFrom(Reader);
            _acceptedInputTick = tick;
        }
        catch (Exception e)
        {
            // Whoever sends this is no client of ours. The others go on.
            user.input.RemoveAllComponents();
            Close($"unreadable commands ({e.Message})");
        }
    }

    /// <summary>Tells the client what this tick has changed; the first time, everything.</summary>
    public void SendState(Tick tick)
    {
        if (isClosed)
            return;

        Writer.Reset();
        Writer.WriteU8(StatePacket);
        Writer.WriteTick(tick);
        if (_isSynced)
        {
            Writer.WriteU8(TickLead);
            Writer.WriteTick(_acceptedInputTick);
            user.WriteChanges(Writer);
        }
        else
        {
            (_isSynced, _acceptedInputTick) = (true, tick);
            user.WriteState(Writer);
        }

        var room = MaxMessageLength - Writer.span.length - 1;
        _knownLocation = locations.Write(Writer, user.entity.locationComp?.locId ?? 0, _knownLocation, room);
        Writer.WriteLEB(0);

        if (Writer.span.length > MaxMessageLength)
        {
            Close($"a state packet of {Writer.span.length} bytes is too long");
            return;
        }

        _unsent.Enqueue(Writer.span);
        if (_unsent.count > MaxWaitingPackets)
            Close("too slow to take its state packets");
    }

    public void Send()
    {
        while (!isClosed && !_unsent.isEmpty && peer.TrySend(_unsent.Peek()))
            _unsent.Dequeue().Dispose();
    }
}
