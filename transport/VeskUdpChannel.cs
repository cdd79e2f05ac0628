namespace Ostrel.Net;

/// <summary>
/// What both ends of a UDP connection do alike once they share a channel id: parcels around the message protocol, each closed by the
/// keyed checksum, and a beat when there is nothing else to send. The context of the protocol is the current time.
/// </summary>
internal abstract class VeskUdpChannel(ITimer timer, IQzLogger logger) : IVeskNetChannel, VeskProtocol<long>.ISender
{
    private const int HeaderSize = 5;
    private const int TrailerSize = 4;

    /// <summary>Guards the protocol and the login: the client reads its socket on a thread of its own.</summary>
    protected readonly Lock _mutex = new();

    protected readonly VeskProtocol<long> _proto = new(timer, logger);
    protected uint _chan;
    protected VeskSpan _secret;
    protected long _lastSendMs;
    protected volatile VeskNetChannelStatus _status;

    public VeskNetChannelStatus status => _status;
    public long holdTs => 0;
    public abstract long lastRecvMs { get; }
    public float roundTripTimeMs => _proto.rtt.avg;
    public float jitter => _proto.jitter;

    public virtual bool TrySend(VeskSpan message)
    {
        if (!CheckOnline())
            return false;

        lock (_mutex)
            return _proto.TrySend(message);
    }

    public bool TryRecv(VeskSpan buffer, out int written)
    {
        written = 0;
        if (!CheckOnline())
            return false;

        lock (_mutex)
            return _proto.TryReceive(buffer, out written);
    }

    public void Close()
    {
        lock (_mutex)
        {
            _status = VeskNetChannelStatus.Closed;
            _chan = 0;
            _proto.Reset();
        }
    }

    protected abstract void SendDatagram(VeskSpan datagram);

    /// <summary>
    /// Sends what is due. If that is nothing, a beat follows: soon when the peer must repeat something, otherwise just to stay alive.
    /// </summary>
    protected void SendParcels(long nowMs)
    {
        lock (_mutex)
        {
            _proto.Write(this, nowMs);

            if (VeskNetTimes.IsOver(_proto.hasUnacked ? VeskNetTimes.AckIntervalMs : VeskNetTimes.BeatIntervalMs, _lastSendMs, nowMs))
                _proto.WriteBeat(this, nowMs);
        }
    }

    /// <summary>Takes in a parcel if the checksum proves that the peer made it for this channel.</summary>
    protected bool TryReadParcel(VeskSpan datagram, uint chan)
    {
        lock (_mutex)
        {
            if (_status != VeskNetChannelStatus.Online || chan != _chan || !VeskChecksum.Verify(datagram, _secret))
                return false;

            var body = new VeskSpan(datagram.bytes, datagram.offset + HeaderSize, datagram.length - HeaderSize - TrailerSize);
            if (!_proto.TryRead(body))
                Close();
            return true;
        }
    }

    void VeskProtocol<long>.ISender.OpenDgram(VeskWriteStream stream, long nowMs)
    {
        stream.WriteU8((byte)DatagramKind.Parcel);
        stream.WriteU32(_chan);
    }

    void VeskProtocol<long>.ISender.SendDgram(VeskWriteStream stream, long nowMs)
    {
        stream.WriteChecksum(_secret);
        SendDatagram(stream.span);
        _lastSendMs = nowMs;
    }

    private bool CheckOnline()
    {
        if (_status == VeskNetChannelStatus.Online)
            return true;

        logger.LogError("Channel is closed");
        return false;
    }
}
