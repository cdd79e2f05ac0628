using System.Globalization;

namespace TarvexLib;

/// <summary>Marks up texts for labels, and writes numbers.</summary>
public static class StringExtensions
{
    private static readonly NumberFormatInfo CurrencyNumberFormatInfo = new() { NumberGroupSeparator = " " };

    /// <param name="colorName">One of <see cref="Colors"/>.</param>
    public static string Paint(this string text, string colorName) => $"<color={ColorProvider.GetHex(colorName)}>{text}</color>";

    public static string Bold(this string text) => $"<b>{text}</b>";

    /// <summary>The picture as a part of a text.</summary>
    public static string ToRichSprite(this string spriteName) => $"<sprite name=\"{spriteName}\">";

    public static string ToStringWithSeparatedThousandths(this int value) => value.ToString("N0", CurrencyNumberFormatInfo);

    public static string ToStringWithSeparatedThousandths(this uint value) => value.ToString("N0", CurrencyNumberFormatInfo);
}
