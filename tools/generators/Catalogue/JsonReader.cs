/*
 * Parses JSON text into a tree of JsonNode by recursive descent in a single pass. Read starts
 * ReadValue, which tells the kind of a value by its first character and calls the method for it;
 * ReadFields and ReadItems call ReadValue again for what they contain. All methods share the
 * cursor _pos: each starts at the first character of its part and leaves the cursor just behind
 * the last. The first mistake throws a CatalogueException with its place, and no tree is returned.
 */
using System.Globalization;
using System.Text;

namespace Tarvex.Generators.Catalogue;

/// <summary>
/// Reads JSON with the place of each value. The compiler's process offers generators no JSON library that they could count on.
/// </summary>
internal sealed class JsonReader
{
    private readonly string _text;
    private int _pos;

    private JsonReader(string text) => _text = text;

    public static JsonNode Read(string text)
    {
        var reader = new JsonReader(text);
        var root = reader.ReadValue();
        // Peek skips white space, so blank lines at the end are allowed.
        if (reader.Peek() != '\0')
            throw reader.Mistake("Nothing may follow the first value");
        return root;
    }

    private JsonNode ReadValue()
    {
        // Has to come before the node is made: Peek moves _pos over white space, and the node's
        // start is taken from there.
        var first = Peek();
        var kind = first switch
        {
            '{' => JsonKind.Object,
            '[' => JsonKind.List,
            '"' => JsonKind.Text,
            '-' or >= '0' and <= '9' => JsonKind.Number,
            >= 'a' and <= 'z' => JsonKind.Word,
            _ => throw Mistake("Value expected"),
        };
        var node = new JsonNode(kind, _pos);
        switch (kind)
        {
            case JsonKind.Object:
                ReadFields(node);
                break;
            case JsonKind.List:
                ReadItems(node);
                break;
            case JsonKind.Text:
                node.value = ReadText();
                break;
            default:
                node.value = ReadWord();
                break;
        }

        // Set before the check below, so that an error marks the whole value and not just its
        // start.
        node.end = _pos;
        // ReadWord takes numbers and words alike without judging them; here "1.2.3" and "truth"
        // are refused.
        if (kind == JsonKind.Number && !double.TryParse(node.value, NumberStyles.Float, CultureInfo.InvariantCulture, out _)
            || kind == JsonKind.Word && node.value is not ("true" or "false" or "null"))
            throw new CatalogueException($"{node.value} is no value", node);
        return node;
    }

    private void ReadFields(JsonNode node)
    {
        for (var more = Open('}'); more; more = Next('}'))
        {
            // Also refuses a comma before the closing brace, since Next has then promised another
            // field.
            if (Peek() != '"')
                throw Mistake("Name in quotes expected");

            // The place of the name is kept because the value is read before TryAdd can refuse a
            // double; the error then marks the second name.
            var start = _pos;
            var name = ReadText();
            var end = _pos;
            if (Peek() != ':')
                throw Mistake("':' expected");

            _pos++;
            if (!node.TryAdd(name, ReadValue()))
                throw new CatalogueException($"\"{name}\" is there twice", start, end);
        }
    }

    private void ReadItems(JsonNode node)
    {
        // For [1, 2], Open sees a first item, Next takes the comma and goes on, then takes the
        // bracket and ends the loop.
        for (var more = Open(']'); more; more = Next(']'))
            node.Add(ReadValue());
    }

    /// <summary>
    /// Steps over the opening character and tells whether an entry follows. For {} or [] it takes
    /// the closing one too.
    /// </summary>
    private bool Open(char close)
    {
        _pos++;
        if (Peek() != close)
            return true;

        _pos++;
        return false;
    }

    private bool Next(char close)
    {
        var next = Peek();
        if (next != ',' && next != close)
            throw Mistake($"',' or '{close}' expected");

        _pos++;
        return next == ',';
    }

    private string ReadText()
    {
        var text = new StringBuilder();
        // A line break ends the loop as well, so a missing quote is reported on its own line and
        // does not swallow the following ones. ReadEscape stops on the last character of the
        // escape, and the loop's step moves past it.
        for (_pos++; _pos < _text.Length && _text[_pos] is not ('"' or '\n'); _pos++)
            text.Append(_text[_pos] == '\\' ? ReadEscape() : _text[_pos]);

        if (_pos >= _text.Length || _text[_pos] == '\n')
            throw Mistake("'\"' expected");

        _pos++;
        return text.ToString();
    }

    private char ReadEscape()
    {
        _pos++;
        switch (_pos < _text.Length ? _text[_pos] : '\0')
        {
            case 'n':
                return '\n';
            case 't':
                return '\t';
            case '"' or '\\' or '/':
                return _text[_pos];
            case 'u' when _pos + 4 < _text.Length && _text.Substring(_pos + 1, 4) is var hex
                && ushort.TryParse(hex, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code):
                _pos += 4;
                return (char)code;
            default:
                throw Mistake("Unknown escape");
        }
    }

    private string ReadWord()
    {
        var start = _pos;
        // Takes more than a valid value could hold, so that "12abc" is refused as one piece.
        while (_pos < _text.Length && (char.IsLetterOrDigit(_text[_pos]) || _text[_pos] is '-' or '+' or '.'))
            _pos++;
        return _text.Substring(start, _pos - start);
    }

    /// <summary>The next character that is no space; a zero at the end.</summary>
    private char Peek()
    {
        // Moves the cursor for good, so after Peek _pos is at the character returned.
        while (_pos < _text.Length && char.IsWhiteSpace(_text[_pos]))
            _pos++;
        return _pos < _text.Length ? _text[_pos] : '\0';
    }

    /// <summary>
    /// Marks the character at the cursor. At the end of the text both bounds are its length, which
    /// gives an empty span that still lies within the text.
    /// </summary>
    private CatalogueException Mistake(string message) => new(message, Math.Min(_pos, _text.Length), Math.Min(_pos + 1, _text.Length));
}
