/*
 * Converts between bytes and z-base-32 text, five bits to a letter, highest bits first. Both
 * directions shift input into a small bit buffer and take output from its upper end as soon as
 * enough bits are there; count says how many low bits are still unused.
 */
namespace Ostrel;

/// <summary>Bytes as text that people can read out: 32 letters and digits that are hard to confuse.</summary>
public static class VeskCrypto
{
    private const string Alphabet = "ybndrfg8ejkmcpqxot1uwisza345h769";
    private const int BitsPerLetter = 5;

    private static readonly sbyte[] Reverse = MakeReverse();

    public static string ToZBase32(VeskSpan span) => ToZBase32(span.AsSpan());

    public static VeskSpan FromZBase32(string text)
    {
        // Rounds down, so padding bits are dropped: 26 letters hold 130 bits and give 16 bytes.
        var bytes = new byte[text.Length * BitsPerLetter / 8];
        var (bits, count, position) = (0u, 0, 0);
        foreach (var letter in text)
        {
            // Capital letters and characters beyond ASCII give -1 as well.
            var value = letter < Reverse.Length ? Reverse[letter] : -1;
            if (value < 0)
                throw new ArgumentException("Invalid data provided");

            // Used bits stay above count until they fall off the top; the cast to byte below cuts
            // them away.
            bits = bits << BitsPerLetter | (uint)value;
            count += BitsPerLetter;
            if (count < 8)
                continue;

            count -= 8;
            bytes[position++] = (byte)(bits >> count);
        }

        return bytes;
    }

    /// <summary>
    /// The Guid constructor throws unless it gets 16 bytes, which takes 26 or 27 letters.
    /// </summary>
    public static Guid GuidFromZ32(string text) => new(FromZBase32(text).AsSpan());

    public static int GetHexVal(char c) => c < 'A' ? c - '0' : c < 'a' ? c - 'A' + 10 : c - 'a' + 10;

    internal static string ToZBase32(ReadOnlySpan<byte> bytes)
    {
        // Rounds up, so one byte takes two letters.
        Span<char> letters = new char[(bytes.Length * 8 + BitsPerLetter - 1) / BitsPerLetter];
        var (bits, count, position) = (0u, 0, 0);
        foreach (var b in bytes)
        {
            bits = bits << 8 | b;
            for (count += 8; count >= BitsPerLetter;)
            {
                count -= BitsPerLetter;
                letters[position++] = Alphabet[(int)(bits >> count & 31)];
            }
        }

        // Fills the last letter with zero bits on the right: byte 255 gives the values 31 and then
        // 28, from its three remaining bits.
        if (count > 0)
            letters[position] = Alphabet[(int)(bits << BitsPerLetter - count & 31)];

        return new string(letters);
    }

    private static sbyte[] MakeReverse()
    {
        var reverse = new sbyte[128];
        Array.Fill(reverse, (sbyte)-1);
        for (var i = 0; i < Alphabet.Length; i++)
            reverse[Alphabet[i]] = (sbyte)i;

        return reverse;
    }
}

public static class VeskCryptoExtensions
{
    public static string ToZBase32(this VeskSpan span) => VeskCrypto.ToZBase32(span);

    public static string ToZBase32(this Guid guid)
    {
        // The layout is the one that the Guid constructor reads, so GuidFromZ32 gives back the
        // same Guid.
        Span<byte> bytes = stackalloc byte[16];
        guid.TryWriteBytes(bytes);
        return VeskCrypto.ToZBase32(bytes);
    }
}
