namespace Ostrel.Tests.Streams;

public sealed class StreamTests
{
    [TestCase(0ul, "00")]
    [TestCase(127ul, "7F")]
    [TestCase(128ul, "8001")]
    [TestCase(300ul, "AC02")]
    [TestCase(16384ul, "808001")]
    [TestCase((ulong)uint.MaxValue, "FFFFFFFF0F")]
    [TestCase(ulong.MaxValue, "FFFFFFFFFFFFFFFFFF01")]
    public void LebIsWrittenAndReadBack(ulong value, string bytes)
    {
        var stream = new VeskWriteStream(1);
        stream.WriteLEB(value);

        Assert.That(stream.span.ToString(), Is.EqualTo(bytes));
        Assert.That(new VeskReadStream(stream.span).ReadLEB64(), Is.EqualTo(value));
        if (value <= uint.MaxValue)
            Assert.That(new VeskReadStream(stream.span).ReadLEB(), Is.EqualTo(value));
    }

    [TestCase(0, "00")]
    [TestCase(-1, "7F")]
    [TestCase(63, "3F")]
    [TestCase(64, "C000")]
    [TestCase(-64, "40")]
    [TestCase(-65, "BF7F")]
    [TestCase(150, "9601")]
    [TestCase(-150, "EA7E")]
    [TestCase(int.MaxValue, "FFFFFFFF07")]
    [TestCase(-134217728, "80808040")]
    [TestCase(-134217729, "FFFFFFBF7F")]
    [TestCase(int.MinValue, "8080808078")]
    public void SignedLebIsWrittenAndReadBack(int value, string bytes)
    {
        var stream = new VeskWriteStream(1);
        stream.WriteILEB(value);

        Assert.That(stream.span.ToString(), Is.EqualTo(bytes));
        Assert.That(new VeskReadStream(stream.span).ReadILEB(), Is.EqualTo(value));
    }

    [TestCase("", "00")]
    [TestCase("abc", "03616263")]
    [TestCase("é", "02C3A9")]
    [TestCase("Вав 1", "08D092D0B0D0B22031")]
    public void TextIsCountedInBytes(string text, string bytes)
    {
        var stream = new VeskWriteStream(1);
        stream.WriteString(text);

        Assert.That(stream.span.ToString(), Is.EqualTo(bytes));
        Assert.That(new VeskReadStream(stream.span).ReadString(), Is.EqualTo(text));
    }

    [Test]
    public void ReadsEndAtTheSpanAndBelieveNoLengthBeyondIt()
    {
        byte[] bytes = [9, 0xFF, 0xFF, 0xFF, 0x7F, 1, 2, 3];
        Assert.Throws<IndexOutOfRangeException>(() => new VeskReadStream(new VeskSpan(bytes, 0, 2)).ReadU32());
        Assert.Throws<IndexOutOfRangeException>(() => new VeskReadStream(bytes).ReadString());
        Assert.Throws<IndexOutOfRangeException>(() => new VeskReadStream(new VeskSpan(bytes, 1, 7)).ReadLEBList(new List<uint>()));
        Assert.Throws<IndexOutOfRangeException>(() => new VeskReadStream(new VeskSpan(bytes, 1, 2)).ReadLEB());
    }

    [Test]
    public void LoneSurrogatesAreRefusedWhenWrittenAndBadBytesReplacedWhenRead()
    {
        Assert.That(() => new VeskWriteStream(8).WriteString("\uD800"), Throws.InstanceOf<ArgumentException>());
        Assert.That(new VeskReadStream(new byte[] { 2, (byte)'a', 0xC3 }).ReadString(), Is.EqualTo("a\uFFFD"));
    }

    [Test]
    public void PooledArraysComeInDoubles()
    {
        var pool = new VeskPool<int>();
        Assert.That((pool.Rent(1).array.Length, pool.Rent(256).array.Length, pool.Rent(257).array.Length), Is.EqualTo((256, 256, 512)));

        var odd = new int[300];
        pool.Return(odd);
        Assert.That(pool.Rent(256).array, Is.SameAs(odd));
    }

    [Test]
    public void GuidsAreReadOutAsTwentySixLetters()
    {
        var guid = Guid.NewGuid();
        Assert.That(VeskCrypto.GuidFromZ32(guid.ToZBase32()), Is.EqualTo(guid));
        Assert.That(Guid.Empty.ToZBase32(), Is.EqualTo(new string('y', 26)));
        Assert.That(VeskCrypto.ToZBase32(new byte[] { 0xF0 }), Has.Length.EqualTo(2));
        Assert.That(() => VeskCrypto.FromZBase32("Y"), Throws.ArgumentException);
        Assert.That(() => VeskCrypto.FromZBase32("é"), Throws.ArgumentException);
    }

    [Test]
    public void ChecksumNeedsTheKeyAndEveryByte()
    {
        byte[] key = [1, 2, 3, 4], other = [1, 2, 3, 5];
        var stream = new VeskWriteStream(8);
        stream.WriteString("Nell");
        stream.WriteChecksum(key);
        var content = stream.span.ToArray();

        Assert.That(VeskChecksum.Verify(content, key), Is.True);
        Assert.That(VeskChecksum.Verify(content, other), Is.False);
        Assert.That(VeskChecksum.Verify(new byte[3], key), Is.False);
        Assert.That(VeskChecksum.Compute(new byte[] { 7 }, key), Is.EqualTo(VeskChecksum.Compute(new byte[] { 7, 1, 2, 3, 4 })));
        content[2] ^= 1;
        Assert.That(VeskChecksum.Verify(content, key), Is.False);
    }

    /// <summary>Whatever bytes come, a reader ends with an error of its own kind, soon and without taking memory.</summary>
    [Test]
    public void DamagedDataEndsInACleanError()
    {
        var random = new Random(1);
        Action<VeskReadStream>[] readers =
        [
            stream => stream.ReadString(), stream => stream.ReadLEBList(new List<uint>()), stream => stream.ReadStringList(new List<string>()),
            stream => stream.ReadU8List(new List<byte>()), stream => stream.ReadVarBytes(), stream => stream.ReadGuid(),
            stream => VeskJson.Parse(stream.content),
        ];
        for (var i = 0; i < 20000; i++)
        {
            var bytes = new byte[random.Next(24)];
            random.NextBytes(bytes);
            try
            {
                readers[i % readers.Length](new VeskReadStream(bytes));
            }
            catch (Exception e) when (e is IndexOutOfRangeException or VeskJson.ParseException)
            {
            }
        }
    }
}
