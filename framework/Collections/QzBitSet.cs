/*
 * Stores each number as one bit in an array of 64-bit words: number v is bit v % 64 of word v /
 * 64. Add grows the array as needed, while Remove and Contains treat numbers beyond it as absent.
 * Each real change raises _version, which an enumerator compares with the version it started from.
 */
using System.Collections;
using System.Numerics;

namespace Ostrel;

/// <summary>A set of small numbers, enumerated in ascending order. Changing it ends an enumeration with an error.</summary>
public sealed class QzBitSet : ICollection<uint>
{
    private const int BitsPerWord = 64;

    private ulong[] _data = new ulong[4];
    private int _version;

    public int Count { get; private set; }
    public bool IsReadOnly => false;

    public void Add(uint v)
    {
        var word = v / BitsPerWord;
        // Adding 300 needs word 4, so four words grow to eight, the next power of two that holds
        // five.
        if (word >= _data.Length)
            Array.Resize(ref _data, (int)BitOperations.RoundUpToPowerOf2(word + 1));

        var bit = 1ul << (int)(v % BitsPerWord);
        // A duplicate changes neither Count nor _version, so running enumerations go on.
        if ((_data[word] & bit) != 0)
            return;

        _data[word] |= bit;
        Count++;
        _version++;
    }

    public bool Remove(uint v)
    {
        if (!Contains(v))
            return false;

        _data[v / BitsPerWord] &= ~(1ul << (int)(v % BitsPerWord));
        Count--;
        _version++;
        return true;
    }

    public bool Contains(uint v)
    {
        var word = v / BitsPerWord;
        return word < _data.Length && (_data[word] & 1ul << (int)(v % BitsPerWord)) != 0;
    }

    public void Clear()
    {
        if (Count == 0)
            return;

        Array.Clear(_data);
        Count = 0;
        _version++;
    }

    public void CopyTo(uint[] array, int arrayIndex)
    {
        foreach (var value in this)
            array[arrayIndex++] = value;
    }

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<uint> IEnumerable<uint>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(QzBitSet owner) : IEnumerator<uint>
    {
        private readonly int _version = owner._version;
        private int _word = -1;
        private ulong _rest;

        public uint Current { get; private set; }
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (owner._version != _version)
                throw new InvalidOperationException("The set changed while it was enumerated");

            while (_rest == 0)
            {
                if (++_word >= owner._data.Length)
                {
                    // Stays on the last word, so that further calls return false again instead of
                    // counting on.
                    _word--;
                    return false;
                }

                _rest = owner._data[_word];
            }

            // Bit 2 of word 1 gives 1 * 64 + 2 = 66.
            Current = (uint)(_word * BitsPerWord + BitOperations.TrailingZeroCount(_rest));
            // Clears the lowest set bit, the one just reported: binary 1100 becomes 1000.
            _rest &= _rest - 1;
            return true;
        }

        public void Reset() => (_word, _rest) = (-1, 0);
        public readonly void Dispose() { }
    }
}
