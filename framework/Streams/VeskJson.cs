/*
 * Turns UTF-8 bytes into plain objects by recursive descent. Read looks at the first byte after
 * white space and picks the method for that kind of value; lists and dictionaries call Read again
 * for their entries. These methods share _offset, which each leaves just behind what it took, so
 * their order of calls is the grammar. Input that doesn't fit raises ParseException, which
 * ParseSafe turns into null.
 */
using System.Globalization;
using System.Text;

namespace Ostrel;

/// <summary>
/// Parses JSON into plain values: text, long, double, bool, null, lists and dictionaries.
/// </summary>
public static class VeskJson
{
    public static object? Parse(VeskSpan span) => new VeskJsonReader(span).Read();
    public static object? Parse(string text) => Parse(VeskEncoding.UTF8.GetBytes(text));

    /// <summary>Null for text that is no JSON.</summary>
    public static object? ParseSafe(string text)
    {
        // The valid text "null" gives null too, so callers can't tell it from a failure.
        try
        {
            return Parse(text);
        }
        catch (ParseException)
        {
            return null;
        }
    }

    public sealed class ParseException : Exception;
    public class WriteException : Exception;
    public sealed class UnexpectedTokenWriteException : WriteException;
}

/// <summary>
/// A mutable struct: a copy reads on from its own position and doesn't move the first one.
/// </summary>
public struct VeskJsonReader(VeskSpan span)
{
    // Deeper data is malice, and would end the process.
    private const int MaxDepth = 200;

    private readonly byte[] _bytes = span.bytes;
    /// <summary>
    /// The end as an index into the whole array, not a length, so that it compares directly with
    /// _offset.
    /// </summary>
    private readonly int _len = span.offset + span.length;
    private int _offset = span.offset;
    private int _depth;

    /// <summary>Reads one value. What follows it is ignored.</summary>
    public object? Read()
    {
        SkipSpace();
        // SkipSpace throws at the end of the input, so there is a byte to look at here.
        switch (_bytes[_offset])
        {
            case (byte)'"':
                return ReadString();
            case (byte)'[':
                // The reader goes in by reference, because a lambda in a struct can't capture this
                // and a copy would lose the progress made.
                return Nest(ref this, static (ref VeskJsonReader reader) => reader.ReadList());
            case (byte)'{':
                return Nest(ref this, static (ref VeskJsonReader reader) => reader.ReadDict());
            case (byte)'t':
                Expect("true");
                return true;
            case (byte)'f':
                Expect("false");
                return false;
            case (byte)'n':
                Expect("null");
                return null;
            default:
                return ReadNumber();
        }
    }

    private delegate object ReadNested(ref VeskJsonReader reader);

    private static object Nest(ref VeskJsonReader reader, ReadNested read)
    {
        // 200 levels pass and the 201st throws, before it uses more of the stack.
        if (++reader._depth > MaxDepth)
            throw new VeskJson.ParseException();

        var value = read(ref reader);
        reader._depth--;
        return value;
    }

    private List<object?> ReadList()
    {
        var list = new List<object?>();
        _offset++;
        // The count tells TakeEnd whether a comma is due before the next entry.
        while (!TakeEnd(']', list.Count))
            list.Add(Read());

        return list;
    }

    private Dictionary<string, object?> ReadDict()
    {
        var dict = new Dictionary<string, object?>();
        _offset++;
        for (var count = 0; !TakeEnd('}', count); count++)
        {
            SkipSpace();
            var key = ReadString();
            SkipSpace();
            Expect(":");
            // A key that comes twice keeps its last value.
            dict[key] = Read();
        }

        return dict;
    }

    /// <summary>Takes the closing bracket, or the comma before the next entry.</summary>
    private bool TakeEnd(char bracket, int count)
    {
        SkipSpace();
        if (_bytes[_offset] == bracket)
        {
            _offset++;
            return true;
        }

        // After a comma the caller reads an entry at once, so "[1,]" fails: the bracket is taken
        // for a number without digits.
        if (count > 0)
            Expect(",");
        return false;
    }

    private object ReadNumber()
    {
        var start = _offset;
        if (_bytes[_offset] == '-')
            _offset++;
        // Catches a lone minus, and any byte that starts no JSON value, since Read sends all of
        // those here.
        TakeDigits(isNeeded: true);

        var isInteger = true;
        if (_offset < _len && _bytes[_offset] == '.')
        {
            isInteger = false;
            _offset++;
            // Digits after the point may be missing: "1." is read as the double 1.
            TakeDigits(isNeeded: false);
        }

        if (_offset < _len && _bytes[_offset] is (byte)'e' or (byte)'E')
        {
            isInteger = false;
            _offset++;
            if (_offset < _len && _bytes[_offset] is (byte)'+' or (byte)'-')
                _offset++;
            TakeDigits(isNeeded: true);
        }

        var text = _bytes.AsSpan(start, _offset - start);
        // Whole numbers beyond long become doubles, such as 9223372036854775808. The cast to
        // object matters: without it both branches would be of type double, and no long would ever
        // come out.
        return isInteger && long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var integer)
            ? (object)integer
            : double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
    }

    private void TakeDigits(bool isNeeded)
    {
        var start = _offset;
        while (_offset < _len && _bytes[_offset] is >= (byte)'0' and <= (byte)'9')
            _offset++;
        if (isNeeded && _offset == start)
            throw new VeskJson.ParseException();
    }

    private string ReadString()
    {
        Expect("\"");
        // Made at the first escape only; text without one is decoded in a single step.
        StringBuilder? text = null;
        for (var start = _offset; ;)
        {
            var rest = _bytes.AsSpan(_offset, _len - _offset);
            // Searching bytes is enough, as all bytes of a longer UTF-8 character are 128 or more
            // and can't look like a quote or backslash.
            var run = rest.IndexOfAny((byte)'"', (byte)'\\');
            if (run < 0)
                throw new VeskJson.ParseException();

            _offset += run;
            var plain = VeskEncoding.UTF8.GetString(_bytes, start, _offset - start);
            // Only escapes can bring in half a pair, since decoding bytes never yields one; so
            // plain text skips the repair.
            if (_bytes[_offset++] == '"')
                return text is null ? plain : WithoutHalfPairs(text.Append(plain).ToString());

            text ??= new StringBuilder();
            text.Append(plain).Append(ReadEscape());
            // The next plain run starts behind the escape. For a\nb the runs are "a" and "b", with
            // the line feed added between them.
            start = _offset;
        }
    }

    // Half a surrogate pair is no text: no stream could write it again.
    private static string WithoutHalfPairs(string text) => VeskEncoding.UTF8.GetString(VeskEncoding.UTF8.GetBytes(text));

    // A surrogate pair comes as two escapes, which simply follow each other in the text.
    private char ReadEscape()
    {
        if (_offset >= _len)
            throw new VeskJson.ParseException();

        switch (_bytes[_offset++])
        {
            case (byte)'"': return '"';
            case (byte)'/': return '/';
            case (byte)'\\': return '\\';
            case (byte)'b': return '\b';
            case (byte)'f': return '\f';
            case (byte)'n': return '\n';
            case (byte)'r': return '\r';
            case (byte)'t': return '\t';
            // The length is checked before the slice is taken. Too few bytes or a wrong digit fail
            // the condition and end in the default case; 0041 gives 'A'.
            case (byte)'u' when _offset + 4 <= _len
                && ushort.TryParse(_bytes.AsSpan(_offset, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code):
                _offset += 4;
                return (char)code;
            default:
                throw new VeskJson.ParseException();
        }
    }

    private void Expect(string token)
    {
        foreach (var c in token)
        {
            // Compares a byte with a char, so tokens must be ASCII. The offset moves even on a
            // mismatch, which then throws.
            if (_offset >= _len || _bytes[_offset++] != c)
                throw new VeskJson.ParseException();
        }
    }

    private void SkipSpace()
    {
        while (_offset < _len && _bytes[_offset] is (byte)' ' or (byte)'\t' or (byte)'\r' or (byte)'\n')
            _offset++;
        // Callers rely on this to index the next byte unchecked. It also means that space can't be
        // skipped after the last value, where the input may end.
        if (_offset >= _len)
            throw new VeskJson.ParseException();
    }
}
