/*
 * Builds one JSON document as UTF-8 in a growing byte array. Each key or value first passes a
 * state check, which adds a comma if needed or throws when the call is out of turn, then appends
 * its text. Afterwards the state is set to what may follow, found from a stack of the containers
 * still open. Callers open a dict or list, fill it and close it with End; in a dict, a key goes
 * before each value.
 */
using System.Buffers.Text;
using System.Text;

namespace Ostrel;

/// <summary>Writes compact JSON. Doubles have at most six decimals and no exponent.</summary>
public sealed class VeskJsonWriteStream(int capacity) : IVeskStructuredWriteStream
{
    private enum State : byte
    {
        /// <summary>
        /// Set once the outermost value is complete. Neither check accepts it, so a second root
        /// value throws.
        /// </summary>
        End = 0,
        Value = 1,
        Key = 2,
        NextKey = 3,
        NextValue = 4,
    }

    private enum Context : byte
    {
        Dict = 0,
        List = 1,
    }

    private const double Decimals = 1000000;

    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    private readonly Stack<Context> _stack = new(32);
    private byte[] _bytes = new byte[Math.Max(1, capacity)];
    private int _offset;
    private State _state = State.Value;

    public void BeginDict() => Begin('{', Context.Dict, State.Key);
    public void BeginList() => Begin('[', Context.List, State.Value);

    public void End()
    {
        if (!_stack.TryPop(out var context))
            throw new VeskJson.UnexpectedTokenWriteException();

        Write(context == Context.Dict ? '}' : ']');
        // The closed container is off the stack by now, so this sets the state for the one around
        // it.
        Settle();
    }

    public void WriteKey(string key)
    {
        BeforeKey();
        WriteEscaped(key);
        Write(':');
    }

    public void WriteKey(long key)
    {
        BeforeKey();
        Write('"');
        WriteInteger(key);
        Write('"');
        Write(':');
    }

    public void WriteValue(long value)
    {
        BeforeValue();
        WriteInteger(value);
        Settle();
    }

    public void WriteValue(string value)
    {
        BeforeValue();
        WriteEscaped(value);
        Settle();
    }

    public void WriteValue(bool value)
    {
        BeforeValue();
        WriteAscii(value ? "true" : "false");
        Settle();
    }

    public void WriteValue(double value)
    {
        BeforeValue();
        WriteDouble(value);
        Settle();
    }

    /// <summary>
    /// A view of the live array, not a copy. Later writes only append, and growth leaves the old
    /// array to the view, so its bytes stay as they are.
    /// </summary>
    public VeskSpan ToSpan() => new(_bytes, 0, _offset);
    public override string ToString() => VeskEncoding.GetUtfString(ToSpan());

    private void Begin(char bracket, Context context, State state)
    {
        BeforeValue();
        Write(bracket);
        _stack.Push(context);
        _state = state;
    }

    private void BeforeValue() => Before(State.Value, State.NextValue);

    private void BeforeKey()
    {
        Before(State.Key, State.NextKey);
        // The value after a key counts as a first one, so no comma goes between them.
        _state = State.Value;
    }

    private void Before(State first, State next)
    {
        if (_state == next)
            Write(',');
        else if (_state != first)
            throw new VeskJson.UnexpectedTokenWriteException();
    }

    private void Settle() => _state = !_stack.TryPeek(out var context) ? State.End : context == Context.Dict ? State.NextKey : State.NextValue;

    private void WriteEscaped(string text)
    {
        Write('"');
        var start = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] is not (< ' ' or '"' or '\\'))
                continue;

            // Flushes the plain run before the escape. Runs break only at ASCII characters, so a
            // surrogate pair is not split; a lone surrogate makes the encoder throw.
            WriteUtf(text.AsSpan(start, i - start));
            start = i + 1;
            Write('\\');
            switch (text[i])
            {
                case '\b': Write('b'); break;
                case '\t': Write('t'); break;
                case '\n': Write('n'); break;
                case '\f': Write('f'); break;
                case '\r': Write('r'); break;
                case '"' or '\\': Write(text[i]); break;
                default:
                    WriteAscii("u00");
                    // Only characters below 32 get here, so the high digit is 0 or 1: 31 ends as
                    // 001f.
                    Write((char)('0' + (text[i] >> 4)));
                    Write("0123456789abcdef"[text[i] & 15]);
                    break;
            }
        }

        WriteUtf(text.AsSpan(start));
        Write('"');
    }

    private void WriteDouble(double value)
    {
        if (value < 0)
        {
            Write('-');
            value = -value;
        }

        if (value < 1 / Decimals)
        {
            WriteAscii("0.0");
            return;
        }

        // Out of range, infinite or not a number.
        var scaled = value * Decimals;
        // Negated so that NaN, for which the comparison is false, enters too.
        if (!(scaled < long.MaxValue))
        {
            WriteAscii("0.000000");
            return;
        }

        // The cast cuts further decimals off without rounding. 2.0625 gives 2062500, which is 2
        // before the point and a rest of 62500.
        var digits = (long)scaled;
        WriteInteger(digits / (long)Decimals);
        Write('.');

        var rest = digits % (long)Decimals;
        // Writes at least one digit, so 3 becomes 3.0, and stops once only zeros remain: a rest of
        // 62500 gives 0625. At unit 1 the rest becomes 0, which ends the loop before a division by
        // zero.
        for (var unit = (long)Decimals / 10; ;)
        {
            Write((char)('0' + rest / unit));
            rest %= unit;
            unit /= 10;
            if (rest == 0)
                return;
        }
    }

    private void WriteInteger(long value)
    {
        // The longest value, long.MinValue, has 19 digits and a sign, so the formatter has enough
        // room.
        VeskBuffer.Reserve(ref _bytes, _offset, 20);
        Utf8Formatter.TryFormat(value, _bytes.AsSpan(_offset), out var written);
        _offset += written;
    }

    private void WriteAscii(string text)
    {
        foreach (var c in text)
            Write(c);
    }

    private void WriteUtf(ReadOnlySpan<char> text)
    {
        VeskBuffer.Reserve(ref _bytes, _offset, Utf8.GetMaxByteCount(text.Length));
        _offset += Utf8.GetBytes(text, _bytes.AsSpan(_offset));
    }

    private void Write(char ascii)
    {
        VeskBuffer.Reserve(ref _bytes, _offset, 1);
        _bytes[_offset++] = (byte)ascii;
    }
}
