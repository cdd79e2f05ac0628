/*
 * Runs small scripts written as hex bytes and compares their results as text. Eval wraps a body
 * into a file with one function named f, loads it into a new Script.Registry and invokes it. In a
 * body, one byte selects a node and its operands follow, which may be nodes themselves. Other
 * tests load whole files, to check calls by name and the refusal of damaged input.
 */
namespace Ostrel.Tests;

public class ScriptTests
{
    private const string Int1 = "0101";
    private const string Int2 = "0102";
    private const string Count = "3C";
    private const string IsCountBelowThree = "3D";

    /// <summary>
    /// Numbers are signed and of variable length: 7D is -3, while 125 needs two bytes, FD00. Node
    /// 02 takes a value and a power of ten, so 125 and -3 make 0.125, rounded to 0.13. A sequence
    /// returns its last value; after a loop has counted to 3, the final Count therefore gives 4.
    /// </summary>
    [TestCase("00", "0.00", Description = "nothing")]
    [TestCase("017D", "-3.00")]
    [TestCase("020F7F", "1.50")]
    [TestCase("02FD007D", "0.13")]
    [TestCase("020700", "7.00")]
    [TestCase("0500", "0.00", Description = "an empty sequence")]
    [TestCase("0502" + Int1 + Int2, "2.00")]
    [TestCase("0A" + "02017E" + Int1 + Int2, "1.00", Description = "a hundredth is true")]
    [TestCase("0A" + "00" + Int1 + Int2, "2.00")]
    [TestCase("0502" + "0C" + "0103" + Count + Count, "4.00", Description = "three times, then once more")]
    [TestCase("0502" + "0C" + "02E3007E" + Count + Count, "1.00", Description = "0.99 times is not at all")]
    [TestCase("0502" + "0B" + IsCountBelowThree + Count + Count, "4.00", Description = "while")]
    public void NodesEvaluate(string body, string result) => Assert.That(Eval(body), Is.EqualTo(result));

    // From 1.9 to 3.9.
    [TestCase("15" + "02137F" + "02277F", 0, "1.00")]
    [TestCase("15" + "02137F" + "02277F", 2, "3.00")]
    [TestCase("15" + "02137F" + "02277F", 3, "1.00")]
    // 25 percent.
    [TestCase("16" + "0119", 2499, "1.00")]
    [TestCase("16" + "0119", 2500, "0.00")]
    // Weights 0 and 1, then 1 and 1.
    [TestCase("1702" + "00" + Int1 + Int1 + Int2, 100, "1.00")]
    [TestCase("1702" + "00" + Int1 + Int1 + Int2, 101, "2.00")]
    [TestCase("1702" + Int1 + Int1 + Int1 + Int2, 100, "1.00")]
    [TestCase("1702" + Int1 + Int1 + Int1 + Int2, 101, "2.00")]
    public void ChanceDecides(string body, int sample, string result) => Assert.That(Eval(body, sample), Is.EqualTo(result));

    /// <summary>
    /// Without a sample the context offers no random source, so a draw could not succeed. The
    /// weights add up to 0, and the result must be 0 without one.
    /// </summary>
    [Test]
    public void WithoutWeightsNoSampleIsDrawn() => Assert.That(Eval("1701" + "00" + Int1, sample: null), Is.EqualTo("0.00"));

    [Test]
    public void FunctionsCallEachOtherByName()
    {
        var registry = new Script.Registry();
        // Two functions, a and b. a calls b, which comes later in the file, so loading a must not
        // require b to be known yet.
        registry.Load(Convert.FromHexString("02" + "0161" + "070162" + "0162" + Int2));

        Assert.That(registry.InvokeScript("a", Context(null)).ToString(), Is.EqualTo("2.00"));
        Assert.That(registry.TryInvokeScript("c", Context(null), out var result), Is.False);
        Assert.That(result.isTrue, Is.False);
        Assert.That(() => registry.InvokeScript("c", Context(null)), Throws.TypeOf<KeyNotFoundException>());
    }

    /// <summary>
    /// The second case announces 4294967295 children and holds one byte for them; loading has to
    /// fail instead of trusting the count.
    /// </summary>
    [TestCase("01" + "0161" + "04", Description = "an unknown node")]
    [TestCase("01" + "0161" + "05FFFFFFFF0F" + "00", Description = "a list longer than the file")]
    [TestCase("02" + "0161" + "00", Description = "a missing function")]
    public void DamagedFilesAreRefused(string bytes) =>
        Assert.That(() => new Script.Registry().Load(Convert.FromHexString(bytes)), Throws.Exception);

    [Test]
    public void EndlessNestingIsRefused()
    {
        var bytes = new byte[1 << 20];
        // After the count and the length of the name, the bytes are one condition inside another,
        // about a million deep. A stack overflow can't be caught in .NET and would end the test
        // run, so the loader must stop at a depth of its own.
        Array.Fill(bytes, (byte)10);
        bytes[0] = bytes[1] = 1;
        Assert.That(() => new Script.Registry().Load(bytes), Throws.TypeOf<InvalidDataException>());
    }

    private static string Eval(string body, int? sample = 0)
    {
        var registry = new Script.Registry();
        // Shared by both test nodes, new for each Eval: Count raises it and returns it, and
        // IsCountBelowThree only reads it.
        var count = 0;
        // The nodes are added before Load, which refuses bytes it has no node for. 60 and 61 are
        // 3C and 3D in the scripts.
        registry.AddNode(60, (_, _) => new Node(() => ++count));
        registry.AddNode(61, (_, _) => new Node(() => count < 3));
        registry.Load(Convert.FromHexString("01" + "0166" + body));
        return registry.InvokeScript("f", Context(sample)).ToString();
    }

    private static Script.Context Context(int? sample) => new(new Random(sample), null, null);

    private sealed class Node(Func<Script.Result> eval) : Script.INode
    {
        public Script.Result Eval(Script.Context context) => eval();
    }

    /// <summary>
    /// Serves as resolver and random source at once. For node 15, bounds of 1.9 and 3.9 count as 1
    /// and 3, both included, so sample 3 starts again at 1. For node 17, a roll equal to the
    /// weights so far still picks that entry: with weights 1 and 1, 100 takes the first and 101 the
    /// second.
    /// </summary>
    private sealed class Random(int? sample) : Script.IResolver, IQzRandom
    {
        /// <summary>
        /// Hands itself out only for types it implements, and nothing at all when there is no
        /// sample.
        /// </summary>
        public T? Get<T>(Script.Context context) where T : class => sample is null ? null : this as T;
        public int Sample() => sample!.Value;
    }
}
