/*
 * Runs the online phase of a TCP connection on top of VeskNetTcpBuffer. A derived class supplies
 * the clock, the socket and the status, then calls ReadFrames and SendFrames regularly while the
 * socket is set. Any failure ends in Close, which leaves the buffer alone.
 */
namespace Ostrel.Net;

/// <summary>What both ends of a TCP connection do alike: messages as frames, beats in the pauses. It is used on one thread.</summary>
internal abstract class VeskTcpChannel : IVeskNetChannel
{
    protected readonly VeskNetTcpBuffer _netTcpBuffer = new();
    protected IVeskNetSocket? _socket;
    protected long _lastSendMs;

    public VeskNetChannelStatus status { get; protected set; } = VeskNetChannelStatus.Closed;
    public long lastRecvMs { get; protected set; }
    public long holdTs => 0;
    public float roundTripTimeMs => 0;
    public float jitter => 0;

    protected abstract long nowMs { get; }

    public virtual bool TrySend(VeskSpan message)
    {
        if (status != VeskNetChannelStatus.Online || message.length > VeskNetTcpBuffer.MaxMessageLength)
            return false;

        // False means no room or a socket error; either way the channel closes.
        if (!_netTcpBuffer.TrySend(_socket!, message))
        {
            Close();
            return false;
        }

        _lastSendMs = nowMs;
        return true;
    }

    /// <summary>Also hands out what arrived before the channel was closed.</summary>
    public virtual bool TryRecv(VeskSpan buffer, out int written)
    {
        written = _netTcpBuffer.Write(buffer);
        return written > 0;
    }

    public virtual void Close()
    {
        _socket?.Close();
        _socket = null;
        status = VeskNetChannelStatus.Closed;
    }

    protected void ReadFrames()
    {
        var isOpen = _netTcpBuffer.TryRead(_socket!, out var received);
        // Beats count too, so a silent but living peer keeps this fresh.
        if (received > 0)
            lastRecvMs = nowMs;
        if (!isOpen)
            Close();
    }

    protected void SendFrames()
    {
        // Last sent at 1000, a beat goes out from 1501 on; TrySend then restarts the interval.
        if (!_netTcpBuffer.TryFlush(_socket!))
            Close();
        else if (VeskNetTimes.IsOver(VeskNetTimes.BeatIntervalMs, _lastSendMs, nowMs))
            TrySend(VeskSpan.empty);
    }
}
