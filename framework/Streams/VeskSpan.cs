using System.Collections;

namespace Ostrel;

/// <summary>A view of a byte array that can be kept in fields. Copying it copies no bytes.</summary>
public readonly struct VeskSpan(byte[] bytes, int offset, int length) : IEnumerable<byte>
{
    public static readonly VeskSpan empty = new([], 0, 0);

    public readonly byte[] bytes = bytes;
    public readonly int offset = offset;
    public readonly int length = length;

    public VeskSpan(byte[] bytes) : this(bytes, 0, bytes.Length) { }

    public static implicit operator VeskSpan(byte[] bytes) => new(bytes);
    public static explicit operator VeskSpan(VeskBuffer buffer) => new(buffer.bytes, 0, buffer.length);

    public ReadOnlySpan<byte> AsSpan() => new(bytes, offset, length);

    /// <summary>The rest from a position on.</summary>
    public VeskSpan Slice(int start) => start <= length ? new(bytes, offset + start, length - start) : throw new ArgumentOutOfRangeException(nameof(start));

    public int CopyTo(byte[] destination, int destinationOffset)
    {
        if (destination.Length < destinationOffset + length)
            throw new ArgumentOutOfRangeException(nameof(destination));

        AsSpan().CopyTo(destination.AsSpan(destinationOffset));
        return length;
    }

    public VeskSpan CopyTo(byte[] destination) => new(destination, 0, CopyTo(destination, 0));
    public VeskSpan Clone() => length < 1 ? empty : new VeskSpan(ToArray());
    public byte[] ToArray() => AsSpan().ToArray();

    /// <summary>Hexadecimal digits.</summary>
    public override string ToString() => Convert.ToHexString(AsSpan());

    public ReadOnlySpan<byte>.Enumerator GetEnumerator() => AsSpan().GetEnumerator();
    IEnumerator<byte> IEnumerable<byte>.GetEnumerator() => ((IEnumerable<byte>)new ArraySegment<byte>(bytes, offset, length)).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<byte>)this).GetEnumerator();
}

/// <summary>Bytes written so far, in an array with room for more.</summary>
public sealed class VeskBuffer(int capacity)
{
    public readonly byte[] bytes = new byte[capacity];
    public int length;

    /// <summary>Makes room for so many elements after the first ones, which are kept.</summary>
    public static void Reserve<T>(ref T[] array, int offset, int count) => EnsureCapacity(ref array, offset, offset + count);

    public static void EnsureCapacity<T>(ref T[] array, int length, int capacity)
    {
        if (array.Length >= capacity)
            return;

        var size = Math.Max(1, array.Length);
        while (size < capacity)
            size *= 2;

        var larger = new T[size];
        Array.Copy(array, larger, length);
        array = larger;
    }
}
