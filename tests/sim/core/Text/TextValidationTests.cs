/*
 * Checks the rules for each kind of text twice: as a verdict on a whole text, and as a filter for
 * single characters.
 */
using static Tarvex.Core.TextValidation;
using static Tarvex.Core.TextValidation.TextValidationResult;

namespace Tarvex.Core.Tests;

public sealed class TextValidationTests
{
    /// <summary>
    /// Each row holds the kind, the text and the verdict. The row of 200 mixed letters also breaks
    /// the length limit, so it fixes that the mix is reported first. The name with a line break at
    /// its end matters because $ in a .NET pattern also matches before a final line break.
    /// </summary>
    private static readonly object[] Texts =
    [
        new object[] { UserName, "", Empty },
        new object[] { UserName, "Nell_2", Ok },
        new object[] { UserName, "Вав2", MultiLangs },
        new object[] { UserName, new string('a', 16), Limit },
        new object[] { UserName, new string('a', 100) + new string('я', 100), MultiLangs },
        new object[] { UserName, "Nell Wool", NotMatchRegexp },
        new object[] { UserName, "Nell\n", NotMatchRegexp },
        new object[] { ClanName, "Вав2", Ok },
        new object[] { ClanName, "Ёж", NotMatchRegexp },
        new object[] { ClanDescription, "", Ok },
        new object[] { ClanDescription, new string('a', 151), Limit },
        new object[] { ClanDescription, "Süße Größe, ça là, coração, così, cœur", Ok },
        new object[] { ChatMessage, "Ёжик, noël!", Ok },
        new object[] { ChatMessage, "¿Qué? (สวัสดี)", Ok },
        new object[] { ChatMessage, "<b>ส</b>", NotMatchRegexp },
        new object[] { TradePrice, "123456789", Ok },
        new object[] { TradePrice, "1234567890", Limit },
        new object[] { TradePrice, "12a", NotMatchRegexp },
    ];

    [TestCaseSource(nameof(Texts))]
    public void TextsAreJudgedByTheirKind(TextValidation validation, string text, TextValidationResult result) =>
        Assert.That(validation.Validate(text), Is.EqualTo(result));

    [Test]
    public void LettersAreFilteredWhileTyping()
    {
        // The filter sees one character at a time, so it knows nothing of length or mixed
        // alphabets.
        Assert.That("a ส#<\n".Where(ChatMessage.IsCharAllowed), Is.EqualTo("a ส"));
        Assert.That("1a-".Where(TradePrice.IsCharAllowed), Is.EqualTo("1"));
    }
}
