/*
 * Collects helpers that turn small integers into shared strings, compare lists and read loosely
 * typed JSON dictionaries. Conversions use the invariant culture, so texts and numbers don't
 * depend on the machine's settings. Among the JSON getters, those for nodes, lists and Guids treat
 * a value of another type like an absent key, while the numeric ones throw on what they can't
 * convert.
 */
using System.Globalization;

namespace Ostrel;

/// <summary>Texts of small numbers, made once: counters are redrawn each frame.</summary>
public static class QzIntExtensions
{
    private const int Count = 4096;

    private static readonly string[] PositiveNumbers = Tabulate(1);
    /// <summary>
    /// Indexed by magnitude: entry 5 holds "-5".
    /// </summary>
    private static readonly string[] NegativeNumbers = Tabulate(-1);

    /// <summary>
    /// The tables cover -4095 to 4095; beyond them each call formats the number anew. The lower
    /// bound also keeps int.MinValue, which has no positive counterpart, away from the negation.
    /// </summary>
    public static string ToPooledString(this int value) => value switch
    {
        >= 0 and < Count => PositiveNumbers[value],
        < 0 and > -Count => NegativeNumbers[-value],
        _ => value.ToString(CultureInfo.InvariantCulture),
    };

    public static string ToPooledString(this uint value) => value < Count ? PositiveNumbers[value] : value.ToString(CultureInfo.InvariantCulture);
    public static string ToPooledString(this ushort value) => ((uint)value).ToPooledString();
    public static string ToPooledString(this byte value) => PositiveNumbers[value];

    private static string[] Tabulate(int sign)
    {
        var numbers = new string[Count];
        for (var i = 0; i < Count; i++)
            numbers[i] = (sign * i).ToString(CultureInfo.InvariantCulture);

        return numbers;
    }
}

public static class QzStringExtensions
{
    public static bool IsNullOrEmpty(this string? s) => string.IsNullOrEmpty(s);
    /// <summary>
    /// Capitalises each word but leaves words wholly in capitals as they are: "big USA map" becomes
    /// "Big USA Map".
    /// </summary>
    public static string ToCapital(this string s) => CultureInfo.InvariantCulture.TextInfo.ToTitleCase(s);
}

public static class QzEnumerableExtensions
{
    public static bool IsEqualTo(this IReadOnlyList<uint> src, IReadOnlyList<uint> dst) => AreEqual(src, dst);
    public static bool IsEqualTo(this IReadOnlyList<string> src, IReadOnlyList<string> dst) => AreEqual(src, dst);

    /// <summary>
    /// Compares position by position, so the same items in another order are unequal. Two empty
    /// lists are equal.
    /// </summary>
    private static bool AreEqual<T>(IReadOnlyList<T> src, IReadOnlyList<T> dst) where T : IEquatable<T>
    {
        if (src.Count != dst.Count)
            return false;

        for (var i = 0; i < src.Count; i++)
        {
            if (!EqualityComparer<T>.Default.Equals(src[i], dst[i]))
                return false;
        }

        return true;
    }
}

/// <summary>Reads the nodes of parsed JSON. A key whose value is null counts as absent.</summary>
public static class QzDictStringObjectExtensions
{
    public static string GetStringOrDefault(this IReadOnlyDictionary<string, object?> node, string key, string defaultValue) =>
        node.GetStringOrNull(key) ?? defaultValue;

    public static string? GetStringOrNull(this IReadOnlyDictionary<string, object?> node, string key) =>
        node.GetValueOrDefault(key) is { } value ? Convert.ToString(value, CultureInfo.InvariantCulture) : null;

    /// <summary>
    /// The default stands in for an absent key, not for a bad value: the text "12" gives 12, "abc"
    /// throws, and 2.5 rounds to the even 2.
    /// </summary>
    public static int GetIntOrDefault(this IReadOnlyDictionary<string, object?> node, string key, int defaultValue) =>
        node.GetValueOrDefault(key) is { } value ? Convert.ToInt32(value, CultureInfo.InvariantCulture) : defaultValue;

    public static uint GetUIntOrDefault(this IReadOnlyDictionary<string, object?> node, string key, uint defaultValue) =>
        node.GetValueOrDefault(key) is { } value ? Convert.ToUInt32(value, CultureInfo.InvariantCulture) : defaultValue;

    /// <summary>
    /// The fallback is a new dictionary that isn't stored in the node, so additions to it don't
    /// reach the parent.
    /// </summary>
    public static Dictionary<string, object?> GetNodeOrDefault(this IReadOnlyDictionary<string, object?> node, string key) =>
        node.GetNodeOrNull(key) ?? [];

    public static Dictionary<string, object?>? GetNodeOrNull(this IReadOnlyDictionary<string, object?> node, string key) =>
        node.GetValueOrDefault(key) as Dictionary<string, object?>;

    public static List<object?>? GetNodeListOrNull(this IReadOnlyDictionary<string, object?> node, string key) =>
        node.GetValueOrDefault(key) as List<object?>;

    /// <summary>A text that holds JSON itself.</summary>
    public static Dictionary<string, object?> GetJsonOrDefault(this IReadOnlyDictionary<string, object?> node, string key) =>
        node.GetStringOrNull(key) is { } text && VeskJson.ParseSafe(text) is { } value ? (Dictionary<string, object?>)value : [];

    /// <summary>
    /// Decodes nonempty strings; a number, an empty text or an absent key gives Guid.Empty.
    /// </summary>
    public static Guid GetGuidOrDefault(this IReadOnlyDictionary<string, object?> node, string key) =>
        node.GetValueOrDefault(key) is string { Length: > 0 } text ? VeskCrypto.GuidFromZ32(text) : Guid.Empty;
}
