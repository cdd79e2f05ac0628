namespace Tarvex.Server;

/// <summary>
/// One player's connection. Commands wait here for their tick, state packets for room on the channel: one that got lost would leave the
/// client wrong for good.
/// </summary>
public sealed class PlayerSession(IVeskNetPeer peer, ServerUser user, LocationWriter locations)
{
    private const byte TickLead = 1;

    // Both kinds of channel carry as much.
    private const int MaxMessageLength = VeskNetTcpBuffer.MaxMessageLength;

    // Five seconds, as long as a client waits for news. Whoever has more on the way gets everything anew.
    private const int MaxWaitingPackets = 50;

    // Arrival is never even, so a few commands may wait. More than that would be a delay that stays as long as the player walks.
    private const int MaxDelayedInputs = 3;

    // With more than a second of delay nobody can fight. So from here on it is made up for even during an activity.
    private const int ManyDelayedInputs = 10;

    // Nobody walks more than the time allows, however late the commands come.
    private const int MaxMissedTicks = 50;

    // A client that comes back after a break has been silent for longer. After less, the player was playing on another device.
    private const long SilenceMs = 3000;

    private static readonly byte[] ReceiveBuffer = new byte[VeskProtocol.MaxMessageLength];
    private static readonly VeskWriteStream Writer = new(16384);
    private static readonly VeskReadStream Reader = new(VeskSpan.empty);

    private readonly InputEntity _nextInput = new InputSpace(user.realm.ticker).CreateEntity();
    private readonly SpanQueue _inputs = new();
    private readonly SpanQueue _unsent = new();
    private readonly InboxWriter _inbox = new(user.inboxSpace);
    private readonly bool _tookOver = Math.Abs(peer.lastRecvMs - user.lastHeardMs) < SilenceMs;
    private uint _knownLocation;
    private ServerClan? _knownClan;
    private Tick _acceptedInputTick;
    private int _missedTicks;
    private bool _isFarBehind;
    private bool _isSynced;
    private bool _hasRepeated;

    public ServerUser user { get; } = user;
    public bool isClosed => peer.IsClosed();

    /// <summary>
    /// An activity must take as long here as for the client, or the next command comes too early and is refused. So a small delay is only made up for
    /// between activities.
    /// </summary>
    private bool isBusy => user.realm.GetCurrentFieldSpace(user.entity).agent?.GetActivity().IsBusy() == true;

    public void Close(string reason)
    {
        if (!isClosed)
            user.Log($"Session of {user.id.ToZBase32()} ends: {reason}");

        peer.Close();
        _inputs.Clear();
        _unsent.Clear();
    }

    /// <param name="lastPassMs">When this was called before.</param>
    public void Receive(long lastPassMs)
    {
        // What has come may have waited since then. If the server hung, the client may have given up long ago, and come anew.
        if (!isClosed && peer.lastRecvMs > lastPassMs)
            user.lastHeardMs = lastPassMs;

        while (!isClosed && peer.TryRecv(ReceiveBuffer, out var length))
        {
            _inputs.Enqueue(new VeskSpan(ReceiveBuffer, 0, length));
            if (_inputs.count > MaxWaitingPackets)
                Close("too many commands");
        }
    }

    /// <summary>
    /// Takes the commands of one client tick. The next ones wait, even if they have arrived: two moves in one tick would count as one.
    /// </summary>
    public void ReadInput()
    {
        if (_isSynced && !_hasRepeated)
        {
            _hasRepeated = true;
            user.RepeatAnswers();
            if (_tookOver)
                user.eventSpace.CreateEntity().SetTookOver();
        }

        user.walkedTicks = 1;
        if (_inputs.isEmpty)
        {
            _missedTicks = Math.Min(_missedTicks + 1, MaxMissedTicks);
            return;
        }

        try
        {
            using (var packet = _inputs.Dequeue())
                _acceptedInputTick = Read(packet.span, user.input);
            _isFarBehind = _inputs.count > (_isFarBehind ? MaxDelayedInputs : ManyDelayedInputs);
            if (_inputs.count > MaxDelayedInputs && _missedTicks > 0 && (_isFarBehind || !isBusy))
                CatchUp();
        }
        catch (Exception e)
        {
            // Whoever sends this is no client of ours. The others go on.
            user.input.RemoveAllComponents();
            Close($"unreadable commands ({e.Message})");
        }
    }

    private static Tick Read(VeskSpan packet, InputEntity input)
    {
        Reader.Assign(packet);
        var tick = Reader.ReadTick();
        Reader.ReadU8();
        input.ReadFrom(Reader);
        return tick;
    }

    /// <summary>Makes one step of two, when there is nothing else in them.</summary>
    private void CatchUp()
    {
        _nextInput.RemoveAllComponents();
        var tick = Read(_inputs.Peek(), _nextInput);
        if (GetOnlyStep(user.input) is not { } first || GetOnlyStep(_nextInput) is not { } second)
            return;

        if ((user.input.moveComp ?? _nextInput.moveComp) is not null)
        {
            var both = first + second;
            var length = both.magnitude;
            var direction = length > Fixed.Zero ? both / length : both;
            user.input.SetMove(direction.x, direction.y, length);
        }

        user.walkedTicks = 2;
        _missedTicks--;
        user.input.SetMeta(_nextInput.metaComp?.serverTick ?? Tick.Zero);
        _acceptedInputTick = tick;
        _inputs.Dequeue().Dispose();
    }

    /// <summary>Null when the player does more than walk.</summary>
    private static FixedPoint? GetOnlyStep(InputEntity input)
    {
        if (!input.IsStep())
            return null;

        return input.moveComp is { } move ? new FixedPoint(move.dx, move.dy) * move.vel : FixedPoint.zero;
    }

    /// <summary>Tells the client what this tick has changed; the first time, everything.</summary>
    public void SendState(Tick tick)
    {
        if (isClosed)
            return;

        Writer.Reset();
        Writer.WriteU8(SyncSystem.StatePacket);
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

        ServerClan.Write(Writer, _knownClan, user.clan);
        _knownClan = user.clan;
        var room = MaxMessageLength - Writer.span.length - 1;
        _knownLocation = locations.Write(Writer, user.entity.locationComp?.locId ?? 0, _knownLocation, room);
        _inbox.Write(Writer, MaxMessageLength - Writer.span.length - 1, isFree: _unsent.isEmpty);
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
