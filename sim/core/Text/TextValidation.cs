/*
 * Holds the rule sets for typed text, one static instance for each kind of field. Each is built by
 * chaining Match, WithLimit and the optional switches, which change the instance and return it;
 * they are private, so other classes can't alter a rule set. Validate tests for empty text, mixed
 * scripts, length and characters, in that order, and returns the first failure. IsCharAllowed
 * applies just the character set, to a single letter.
 */
using System.Text.RegularExpressions;

namespace Tarvex.Core;

/// <summary>What players may type, for each kind of text.</summary>
public sealed class TextValidation
{
    public enum TextValidationResult
    {
        Ok = 0,
        Empty = 1,
        MultiLangs = 2,
        Limit = 3,
        NotMatchRegexp = 4,
    }

    private const string Letters = "0-9a-zA-Zа-яА-ЯáÁéÉíÍóÓúÚüÜñÑ";
    private const string Name = Letters + "_-";

    /// <summary>What the game's languages write beyond that.</summary>
    private const string MoreLetters = "äÄöÖßẞàÀâÂãÃæÆçÇèÈêÊëËìÌîÎïÏòÒôÔõÕœŒùÙûÛÿŸёЁ";
    /// <summary>
    /// These strings land inside a regex character class, so the hyphen has to stay last: between
    /// two characters it would mean a range.
    /// </summary>
    private const string Prose = Letters + MoreLetters + "¿¡.,!?:;()' _*+-";

    public static readonly TextValidation UserName = new TextValidation().Match(Name).WithLimit(15).DisallowMultiLangs();
    public static readonly TextValidation ClanName = new TextValidation().Match(Name).WithLimit(15);
    public static readonly TextValidation ClanDescription = new TextValidation().Match(Prose).WithLimit(150).AllowEmpty();
    public static readonly TextValidation ChatMessage = new TextValidation().Match(@"\p{IsThai}" + Prose).WithLimit(70);
    /// <summary>
    /// Nine digits give at most 999999999, which still fits an int.
    /// </summary>
    public static readonly TextValidation TradePrice = new TextValidation().Match("0-9").WithLimit(9);

    private Regex? _regex;
    private uint _limit;
    private bool _allowEmpty;
    private bool _disallowMultiLangs;

    public uint charLimit => _limit;

    public bool IsValid(string? text) => Validate(text) == TextValidationResult.Ok;
    public bool IsCharAllowed(char letter) => _regex?.IsMatch(letter.ToString()) ?? true;

    public TextValidationResult Validate(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return _allowEmpty ? TextValidationResult.Ok : TextValidationResult.Empty;
        // Any ASCII counts, digits, _ and - included, so Cyrillic letters followed by "1" give
        // MultiLangs.
        if (_disallowMultiLangs && text.Any(c => c is >= '\u0400' and <= '\u04FF') && text.Any(char.IsAscii))
            return TextValidationResult.MultiLangs;
        // Length counts UTF-16 units. Without WithLimit the limit stays 0, and any non-empty text
        // would fail here.
        if (text.Length > _limit)
            return TextValidationResult.Limit;

        return _regex?.IsMatch(text) ?? true ? TextValidationResult.Ok : TextValidationResult.NotMatchRegexp;
    }

    // Not "$" at the end: that would let a line feed through.
    private TextValidation Match(string letters)
    {
        _regex = new Regex($@"^[{letters}]+\z");
        return this;
    }

    private TextValidation WithLimit(uint limit)
    {
        _limit = limit;
        return this;
    }

    private TextValidation AllowEmpty()
    {
        _allowEmpty = true;
        return this;
    }

    private TextValidation DisallowMultiLangs()
    {
        _disallowMultiLangs = true;
        return this;
    }
}
