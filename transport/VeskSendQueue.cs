namespace Ostrel.Net;

/// <summary>Keeps the chunks of sent messages until the peer has acknowledged them.</summary>
public sealed class VeskSendQueue
{
    public enum Policy : byte
    {
        Once,
        AwaitAck,
        RepeatUntilAck,
    }

    public enum AddResult
    {
        Ok,
        BufferTooLarge,
        CapacityExceeded,
    }

    public enum AckResult
    {
        Ok,
        IndexExceedsCurrent,
    }

    private enum Status : byte
    {
        Unsent,
        Sent,
        Acked,
    }

    /// <summary>A part of a message; count is the number of chunks of the whole message.</summary>
    public readonly record struct Chunk(uint index, byte count, VeskSpan buffer, Policy policy);

    private readonly ITimer _timer;
    private readonly int _chunkSize;
    private readonly int _capacity;
    private readonly Chunk[] _chunks;
    private readonly byte[] _buffer;
    private readonly Status[] _statuses;
    private readonly long[] _sendTimes;
    private readonly Measure _rtt = new();
    private readonly JitterMeasure _jitter = new();

    private uint _size;
    private uint _head;
    private uint _ackHead;

    public VeskSendQueue(ITimer timer, int chunkSize, int capacity)
    {
        // The loss mask that acknowledges chunks has 64 bits.
        if (capacity > 64)
            throw new ArgumentException("Maximum capacity is 64");

        _timer = timer;
        _chunkSize = chunkSize;
        _capacity = capacity;
        _chunks = new Chunk[capacity];
        _buffer = new byte[chunkSize * capacity];
        _statuses = new Status[capacity];
        _sendTimes = new long[capacity];
    }

    public uint head => _head;
    public IMeasure rtt => _rtt;
    public float jitter => _jitter.jitter;

    private uint oldest => _head - _size + 1;

    /// <summary>Whether a message of this length fits beside what is not acknowledged yet.</summary>
    public bool HasRoom(int length) => _size + CountChunks(length) <= _capacity;

    public AddResult Add(VeskSpan message, Policy policy)
    {
        if (!HasRoom(message.length))
            return AddResult.CapacityExceeded;

        var count = CountChunks(message.length);
        if (count > VeskProtocol.MaxMessageChunks)
            return AddResult.BufferTooLarge;

        for (var start = 0; start < message.length; start += _chunkSize)
        {
            _head++;
            _size++;

            var slot = Slot(_head);
            var length = Math.Min(_chunkSize, message.length - start);
            var copy = new VeskSpan(_buffer, slot * _chunkSize, length);
            Array.Copy(message.bytes, message.offset + start, copy.bytes, copy.offset, length);

            _chunks[slot] = new Chunk(_head, (byte)count, copy, policy);
            _statuses[slot] = Status.Unsent;
            _sendTimes[slot] = _timer.realtimeMs;
        }

        return AddResult.Ok;
    }

    /// <summary>Takes the peer's word: it has every chunk up to the index but those whose bit, counted down from the index, is set.</summary>
    public AckResult Ack(uint index, ulong lossMask)
    {
        if (index > _head)
            return AckResult.IndexExceedsCurrent;

        _ackHead = Math.Max(_ackHead, index);
        for (var i = Math.Max(_ackHead + 1, oldest); i <= _head; i++)
            MarkMissing(Slot(i));

        for (var i = index; i >= oldest && i > 0; i--, lossMask >>= 1)
        {
            var slot = Slot(i);
            if ((lossMask & 1) != 0)
            {
                MarkMissing(slot);
                continue;
            }

            _statuses[slot] = Status.Acked;

            // Also of chunks that were acknowledged before: behind a gap, the peer cannot use them yet, and the player feels that delay.
            var sample = (float)(_timer.realtimeMs - _sendTimes[slot]);
            _rtt.Add(sample);
            _jitter.AddRtt(sample);
        }

        Trim();
        return AckResult.Ok;
    }

    /// <summary>Lists the chunks that are due now.</summary>
    public void Write(List<Chunk> due)
    {
        due.Clear();
        for (var i = oldest; i <= _head; i++)
        {
            var slot = Slot(i);
            var chunk = _chunks[slot];
            var status = _statuses[slot];
            if (status == Status.Acked || (status == Status.Sent && chunk.policy == Policy.AwaitAck))
                continue;

            due.Add(chunk);
            _statuses[slot] = chunk.policy == Policy.Once ? Status.Acked : Status.Sent;
        }

        Trim();
    }

    public void Reset()
    {
        _head = 0;
        _ackHead = 0;
        _size = 0;
    }

    public override string ToString() => $"SendQ {_head}({_ackHead})/{_size}";

    private int CountChunks(int length) => (length + _chunkSize - 1) / _chunkSize;

    private int Slot(uint index) => (int)(index % (uint)_capacity);

    private void MarkMissing(int slot)
    {
        if (_statuses[slot] == Status.Sent)
            _statuses[slot] = Status.Unsent;
    }

    private void Trim()
    {
        while (_size > 0 && _statuses[Slot(oldest)] == Status.Acked)
            _size--;
    }
}
