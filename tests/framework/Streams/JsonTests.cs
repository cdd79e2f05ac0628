/*
 * Pins down how JSON is written and parsed. The writer tests compare exact text, so spacing,
 * escapes and the form of numbers are all part of the contract. The reader tests check the types
 * of the values, the fallbacks for absent or unfitting ones, and that broken input ends in a
 * ParseException from Parse but in null from ParseSafe.
 */
namespace Ostrel.Tests.Streams;

public sealed class JsonTests
{
    [Test]
    public void WriterMakesCompactJson()
    {
        // A size of 1 forces the buffer to grow while writing.
        var stream = new VeskJsonWriteStream(1);
        stream.BeginDict();
        stream.WriteKey("a\t/");
        stream.WriteValue(1);
        stream.WriteKey(7);
        stream.BeginList();
        stream.WriteValue(true);
        stream.WriteValue("\u0001\"é\n");
        stream.BeginDict();
        stream.End();
        stream.End();
        stream.End();

        // Control characters and quotes are escaped, the slash and é are not, and the numeric key
        // 7 becomes a string. Once the outermost dict is closed, a further value or End is
        // refused.
        Assert.That(stream.ToString(), Is.EqualTo("""{"a\t/":1,"7":[true,"\u0001\"é\n",{}]}"""));
        Assert.Throws<VeskJson.UnexpectedTokenWriteException>(() => stream.WriteValue(1));
        Assert.Throws<VeskJson.UnexpectedTokenWriteException>(stream.End);
    }

    /// <summary>
    /// Digits past the sixth are cut, not rounded: 1.23456789 gives 1.234567, where rounding would
    /// give 1.234568. A whole number keeps one decimal, and a negative value cut to zero keeps its
    /// sign.
    /// </summary>
    [TestCase(0.5, "0.5")]
    [TestCase(5, "5.0")]
    [TestCase(0.000012, "0.000012")]
    [TestCase(1.23456789, "1.234567")]
    [TestCase(-2.5, "-2.5")]
    [TestCase(0.0000005, "0.0")]
    [TestCase(-0.0000005, "-0.0")]
    [TestCase(1000000, "1000000.0")]
    [TestCase(double.NaN, "0.000000")]
    public void DoublesHaveSixDecimalsAtMost(double value, string text)
    {
        var stream = new VeskJsonWriteStream(8);
        stream.WriteValue(value);
        Assert.That(stream.ToString(), Is.EqualTo(text));
    }

    [Test]
    public void ReaderGivesPlainValues()
    {
        // Parsing stops after the first complete value, so the trailing "rest" is no error.
        var node = (Dictionary<string, object?>)VeskJson.Parse(
            """{ "a" : [1 , 2.50, -3, 1e5], "b": null, "c": "x\u00e9\ud83e\uddf6\/", "d": {"e": true} } rest""")!;

        Assert.That(node["a"], Is.EqualTo(new object[] { 1L, 2.5, -3L, 100000.0 }));
        Assert.That(VeskJson.Parse("9007199254740993"), Is.TypeOf<long>().And.EqualTo(9007199254740993), "no double has as many digits");
        Assert.That(node["c"], Is.EqualTo("xé🧶/"));
        Assert.That(VeskJson.Parse("\"a\\ud83e\""), Is.EqualTo("a\uFFFD"), "half a pair could never be written again");
        Assert.That(node.GetNodeOrDefault("d")["e"], Is.True);
        // "b" is null and "a" is a list, so neither has the wanted type: the getters answer with
        // null, the given 4 and an empty node instead of throwing.
        Assert.That((node.GetStringOrNull("b"), node.GetIntOrDefault("b", 4), node.GetNodeOrDefault("a").Count), Is.EqualTo(((string?)null, 4, 0)));
    }

    [TestCase("[1,]")]
    [TestCase("[,1]")]
    [TestCase("""{"a":1,}""")]
    [TestCase("-a")]
    [TestCase("tru")]
    [TestCase("\"open")]
    [TestCase("\"\\x\"")]
    [TestCase("")]
    public void BrokenTextIsRefused(string text)
    {
        Assert.Throws<VeskJson.ParseException>(() => VeskJson.Parse(text));
        Assert.That(VeskJson.ParseSafe(text), Is.Null);
    }

    [Test]
    public void LongTextsAndDeepNestingAreNoDanger()
    {
        var text = new string('a', 100000);
        Assert.That(VeskJson.Parse($"\"{text}\""), Is.EqualTo(text));
        // The depth must be limited by the parser itself, because a stack overflow cannot be
        // caught and would end the whole test run.
        Assert.Throws<VeskJson.ParseException>(() => VeskJson.Parse(new string('[', 100000)));
    }
}
