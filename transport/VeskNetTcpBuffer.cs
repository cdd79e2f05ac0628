using System.Buffers.Binary;
using System.Net.Sockets;

namespace Ostrel.Net;

/// <summary>
/// Cuts the bytes of a TCP connection into messages: two bytes of length, then the message. A frame of length 0 is a beat.
/// Neither reading nor sending waits for the peer.
/// </summary>
public sealed class VeskNetTcpBuffer : IDisposable
{
    public const int MaxMessageLength = ushort.MaxValue;

    private const int PrefixSize = 2;
    private const int Capacity = 131072;

    private readonly VeskPool<byte>.Holder _in = VeskPool<byte>.Shared.Rent(Capacity);
    private readonly VeskPool<byte>.Holder _out = VeskPool<byte>.Shared.Rent(Capacity);
    private int _pos;
    private int _outPos;
    private bool _isCleaned;

    /// <summary>Whether a message of this length can be sent although the peer has not taken all earlier ones.</summary>
    public bool HasRoom(int length) => _outPos + PrefixSize + length <= Capacity;

    /// <summary>Sends one message. What the socket does not take at once follows with <see cref="TryFlush"/>.</summary>
    public bool TrySend(IVeskNetSocket socket, VeskSpan message)
    {
        ObjectDisposedException.ThrowIf(_isCleaned, this);
        if (!HasRoom(message.length))
            return false;

        BinaryPrimitives.WriteUInt16LittleEndian(_out.array.AsSpan(_outPos), (ushort)message.length);
        message.CopyTo(_out.array, _outPos + PrefixSize);
        _outPos += PrefixSize + message.length;
        return TryFlush(socket);
    }

    public bool TryFlush(IVeskNetSocket socket)
    {
        if (_outPos == 0)
            return true;

        try
        {
            var sent = socket.Send(_out.array.AsSpan(0, _outPos));
            Remove(_out.array, ref _outPos, sent);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>Takes in what the socket holds, as far as there is room; the rest waits in the socket. False when the connection has ended.</summary>
    public bool TryRead(IVeskNetSocket socket, out int received)
    {
        ObjectDisposedException.ThrowIf(_isCleaned, this);

        received = 0;
        try
        {
            while (_pos < Capacity)
            {
                var count = socket.Receive(_in.array.AsSpan(_pos, Capacity - _pos));
                if (count <= 0)
                    return count < 0;

                _pos += count;
                received += count;
            }

            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>Moves the next message to the destination. Returns its length, or 0 when none is complete or it does not fit.</summary>
    public int Write(VeskSpan destination)
    {
        ObjectDisposedException.ThrowIf(_isCleaned, this);

        var start = 0;
        while (start + PrefixSize <= _pos && ReadLength(start) == 0)
            start += PrefixSize;

        var length = start + PrefixSize <= _pos ? ReadLength(start) : 0;
        var isComplete = length > 0 && start + PrefixSize + length <= _pos;
        if (isComplete && length > destination.length)
            return 0;

        if (!isComplete)
        {
            Remove(_in.array, ref _pos, start);
            return 0;
        }

        Array.Copy(_in.array, start + PrefixSize, destination.bytes, destination.offset, length);
        Remove(_in.array, ref _pos, start + PrefixSize + length);
        return length;
    }

    public void Reset()
    {
        _pos = 0;
        _outPos = 0;
    }

    public void Dispose()
    {
        if (_isCleaned)
            return;

        _isCleaned = true;
        _in.Dispose();
        _out.Dispose();
    }

    private int ReadLength(int start) => BinaryPrimitives.ReadUInt16LittleEndian(_in.array.AsSpan(start));

    private static void Remove(byte[] bytes, ref int length, int count)
    {
        if (count == 0)
            return;

        length -= count;
        Array.Copy(bytes, count, bytes, 0, length);
    }
}
