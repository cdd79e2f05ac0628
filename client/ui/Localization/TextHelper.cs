/*
 * Filters typed text by what the font can draw and by a list of separators. CorrectChar judges a
 * single character, while CorrectString rebuilds a whole string and also tidies its gaps and
 * limits its length.
 */
using System.Text;
using Vessel.Text;

namespace TarvexLib;

/// <summary>Cleans what a player typed, so that it can be shown and holds no tags.</summary>
public static class TextHelper
{
    private const int MaxLength = 256;
    private const string Separators = " \t\n\f\r\b<>\\";

    /// <summary>The character 0 stands for a refused one.</summary>
    public static char CorrectChar(FontFace font, char character) =>
        character is not ('<' or '>') && font.Has(character) ? character : '\0';

    public static string CorrectString(FontFace font, string? text)
    {
        var output = new StringBuilder();
        // Starts as true so that separators at the front add no space.
        var isSeparated = true;
        foreach (var character in text ?? "")
        {
            // Counts what was kept, not what was typed.
            if (output.Length == MaxLength)
                break;

            // A run of separators becomes one space: "<b>Hi" turns into "b Hi". A character that
            // the font lacks vanishes without leaving a gap.
            if (Separators.Contains(character))
            {
                if (!isSeparated)
                    output.Append(' ');
                isSeparated = true;
            }
            else if (font.Has(character))
            {
                output.Append(character);
                isSeparated = false;
            }
        }

        // At most one space can stand at the end, so cutting one character is enough.
        if (isSeparated && output.Length > 0)
            output.Length--;
        return output.ToString();
    }
}
