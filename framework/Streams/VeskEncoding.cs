/*
 * Holds one UTF-8 encoding for the helpers here and the JSON reader, so that both treat damaged
 * text alike.
 */
using System.Text;

namespace Ostrel;

public static class VeskEncoding
{
    /// <summary>Without a byte-order mark; bad bytes become U+FFFD.</summary>
    public static readonly UTF8Encoding UTF8 = new(encoderShouldEmitUTF8Identifier: false);

    public static string GetUtfString(byte[] bytes, int offset, int length) => UTF8.GetString(bytes, offset, length);
    public static string GetUtfString(VeskSpan span) => UTF8.GetString(span.AsSpan());
}
