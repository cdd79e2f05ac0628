namespace Ostrel.Net;

/// <summary>Puts received chunks in order and hands out the messages that are complete.</summary>
public sealed class VeskRecvQueue(int chunkSize, int capacity)
{
    public enum PutResult
    {
        Ok,
        CapacityExceeded,
        AckLimitExceeded,

        /// <summary>No peer that follows the protocol sends such a chunk.</summary>
        Malformed,
    }

    private record struct Chunk(uint count, VeskSpan span);

    // The loss mask has 64 bits.
    private readonly int _ackLimit = Math.Min(capacity, 64);
    private readonly Chunk[] _data = new Chunk[capacity];
    private readonly byte[] _buffer = new byte[chunkSize * capacity];
    private readonly bool[] _acks = new bool[capacity];

    private uint _head;
    private uint _size;
    private uint _ackSize;

    public uint head => _head;
    public bool hasUnacked => _ackSize > 0;

    /// <summary>Bit k is set while the chunk k below the head is missing.</summary>
    public ulong mask
    {
        get
        {
            var mask = 0ul;
            for (var k = 0; k < _ackSize; k++)
            {
                if (!HasChunk(_head - (uint)k))
                    mask |= 1ul << k;
            }

            return mask;
        }
    }

    private uint oldest => _head - _size + 1;

    public PutResult Put(uint index, uint count, VeskSpan payload)
    {
        // An index in the upper half has wrapped around: its distance was larger than the send head. No connection lives long enough to get there.
        if (index is 0 or > int.MaxValue || count is 0 or > VeskProtocol.MaxMessageChunks)
            return PutResult.Malformed;
        if (payload.length < 1 || payload.length > chunkSize)
            return PutResult.Malformed;

        if (index > _head)
        {
            var step = index - _head;
            if ((ulong)step + _size > (ulong)capacity)
                return PutResult.CapacityExceeded;
            if (step + _ackSize > _ackLimit)
                return PutResult.AckLimitExceeded;

            for (var i = _head + 1; i <= index; i++)
                _acks[Slot(i)] = false;

            _head = index;
            _size += step;
            _ackSize += step;
        }

        if (index < oldest || HasChunk(index))
            return PutResult.Ok;

        var slot = Slot(index);
        var copy = new VeskSpan(_buffer, slot * chunkSize, payload.length);
        Array.Copy(payload.bytes, payload.offset, copy.bytes, copy.offset, payload.length);
        _data[slot] = new Chunk(count, copy);
        _acks[slot] = true;

        while (_ackSize > 0 && HasChunk(_head - _ackSize + 1))
            _ackSize--;

        return AreCountsEqual() ? PutResult.Ok : PutResult.Malformed;
    }

    /// <summary>Copies the next message to the start of the buffer.</summary>
    public bool TryRead(VeskSpan buffer, out int written)
    {
        written = 0;
        if (_size == 0 || !HasChunk(oldest))
            return false;

        var first = oldest;
        var count = _data[Slot(first)].count;
        if (_size - _ackSize < count)
            return false;

        for (var i = first; i < first + count; i++)
        {
            var span = _data[Slot(i)].span;
            written += span.CopyTo(buffer.bytes, buffer.offset + written);
        }

        _size -= count;
        return true;
    }

    public void Reset()
    {
        _head = 0;
        _size = 0;
        _ackSize = 0;
    }

    public override string ToString() => $"RecvQ {_head}@{mask:X}/{_size}({_ackSize})";

    private int Slot(uint index) => (int)(index % (uint)capacity);

    private bool HasChunk(uint index) => _acks[Slot(index)];

    /// <summary>All chunks of a message must name the same count. Where a message begins is known as far as the first chunks are there.</summary>
    private bool AreCountsEqual()
    {
        uint count;
        for (var first = oldest; first <= _head && HasChunk(first); first += count)
        {
            count = _data[Slot(first)].count;
            var end = Math.Min(first + count - 1, _head);
            for (var i = first + 1; i <= end; i++)
            {
                if (HasChunk(i) && _data[Slot(i)].count != count)
                    return false;
            }
        }

        return true;
    }
}
