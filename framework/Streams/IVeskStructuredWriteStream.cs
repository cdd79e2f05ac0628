/*
 * Describes nested data without fixing a format: in a dictionary WriteKey goes before each value
 * or nested Begin, and End closes the innermost dictionary or list.
 */
namespace Ostrel;

/// <summary>Takes nested dictionaries and lists of simple values.</summary>
public interface IVeskStructuredWriteStream
{
    void BeginDict();
    void BeginList();
    void End();
    void WriteValue(long value);
    void WriteValue(string value);
    void WriteValue(double value);
    void WriteValue(bool value);
    void WriteKey(long key);
    void WriteKey(string key);
}

public static class VeskStructuredWriteStreamExtensions
{
    /// <summary>
    /// Gives 26 letters, as 128 bits need 25.6 of five bits.
    /// </summary>
    public static void WriteValue(this IVeskStructuredWriteStream stream, Guid value) => stream.WriteValue(value.ToZBase32());
}
