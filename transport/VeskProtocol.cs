namespace Ostrel.Net;

/// <summary>Sizes that both ends must share.</summary>
public static class VeskProtocol
{
    public const int ChunkSize = 1152;
    public const int Capacity = 64;
    public const int MaxMessageChunks = 63;
    public const int MaxMessageLength = ChunkSize * MaxMessageChunks;
}

/// <summary>
/// Delivers whole messages in order over datagrams that may be lost, doubled or reordered. Both ends run the same protocol: each
/// datagram tells what arrived, and what was not acknowledged goes out again with every <see cref="Write"/>.
/// </summary>
public sealed class VeskProtocol<TContext>(ITimer timer, IQzLogger? logger)
{
    /// <summary>Wraps the protocol's bytes into a datagram and puts it on the wire.</summary>
    public interface ISender
    {
        void OpenDgram(VeskWriteStream stream, TContext context);
        void SendDgram(VeskWriteStream stream, TContext context);
    }

    private const int MaxDatagramLength = 1200;

    private readonly VeskRecvQueue _recvQueue = new(VeskProtocol.ChunkSize, VeskProtocol.Capacity);
    private readonly VeskSendQueue _sendQueue = new(timer, VeskProtocol.ChunkSize, VeskProtocol.Capacity);
    private readonly VeskWriteStream _writer = new(1536);
    private readonly VeskReadStream _reader = new(VeskSpan.empty);
    private readonly List<VeskSendQueue.Chunk> _chunks = new(16);

    /// <summary>Whether a chunk is missing, so that the peer should hear of it soon.</summary>
    public bool hasUnacked => _recvQueue.hasUnacked;

    public IMeasure rtt => _sendQueue.rtt;
    public float jitter => _sendQueue.jitter;

    /// <summary>Whether a message of this length can be sent now.</summary>
    public bool HasRoom(int length) => _sendQueue.HasRoom(length);

    public bool TrySend(VeskSpan message)
    {
        var result = _sendQueue.Add(message, VeskSendQueue.Policy.RepeatUntilAck);
        if (result == VeskSendQueue.AddResult.Ok)
            return true;

        logger?.LogError($"Send failed {result} span={message.length} {_sendQueue}");
        return false;
    }

    public bool TryReceive(VeskSpan buffer, out int written) => _recvQueue.TryRead(buffer, out written);

    /// <summary>Takes in the protocol's part of a datagram. After false the connection is of no more use.</summary>
    public bool TryRead(VeskSpan datagram)
    {
        _reader.Assign(datagram);

        var recvHead = _reader.ReadLEB();
        var lossMask = _reader.ReadLEB64();
        var ack = _sendQueue.Ack(recvHead, lossMask);
        if (ack != VeskSendQueue.AckResult.Ok)
        {
            logger?.LogError($"Ack failed {ack} head={recvHead} mask={lossMask} {_sendQueue}");
            return false;
        }

        var sendHead = _reader.ReadLEB();
        while (_reader.ReadLEB() is var count and not 0)
        {
            var index = sendHead - _reader.ReadLEB();
            var payload = _reader.ReadBytes(_reader.ReadLEB());
            var put = _recvQueue.Put(index, count, payload);

            // A lost chunk or a slow reader holds up what follows. It is sent again until there is room.
            if (put is VeskRecvQueue.PutResult.Ok or VeskRecvQueue.PutResult.CapacityExceeded)
                continue;

            logger?.LogError($"Put failed {put} index={index} mask={count}, span={payload.length} {_recvQueue}");
            return false;
        }

        return true;
    }

    /// <summary>Sends every chunk that is due, several to a datagram where they fit.</summary>
    public void Write(ISender sender, TContext context)
    {
        _sendQueue.Write(_chunks);
        _writer.Reset();

        foreach (var chunk in _chunks)
        {
            if (_writer.span.length > 0 && _writer.span.length + chunk.buffer.length > MaxDatagramLength)
                Send(sender, context);
            if (_writer.span.length == 0)
                Open(sender, context);

            _writer.WriteLEB(chunk.count);
            _writer.WriteLEB(_sendQueue.head - chunk.index);
            _writer.WriteVarBytes(chunk.buffer);
        }

        if (_writer.span.length > 0)
            Send(sender, context);
    }

    /// <summary>Sends a datagram without chunks: it only tells what arrived.</summary>
    public void WriteBeat(ISender sender, TContext context)
    {
        _writer.Reset();
        Open(sender, context);
        Send(sender, context);
    }

    public void Reset()
    {
        _recvQueue.Reset();
        _sendQueue.Reset();
    }

    public override string ToString() => $"Proto [{_recvQueue}, {_sendQueue}]";

    private void Open(ISender sender, TContext context)
    {
        sender.OpenDgram(_writer, context);
        _writer.WriteLEB(_recvQueue.head);
        _writer.WriteLEB(_recvQueue.mask);
        _writer.WriteLEB(_sendQueue.head);
    }

    private void Send(ISender sender, TContext context)
    {
        _writer.WriteU8(0);
        sender.SendDgram(_writer, context);
        _writer.Reset();
    }
}
