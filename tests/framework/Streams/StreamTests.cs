/*
 * Pins down the binary format of the streams, and with it the array pool, the z-base-32 text of
 * guids and the checksum. Format tests compare hex text of the written bytes and then read the
 * same bytes back, so a matching mistake in writer and reader still shows. The remaining stream
 * tests feed short, wrong or randomly damaged bytes and demand that a reader stays within its span
 * and fails with an expected exception.
 */
namespace Ostrel.Tests.Streams;

public sealed class StreamTests
{
    /// <summary>
    /// Seven bits go into a byte, lowest first, and the high bit says that more follow. 300 is 2 *
    /// 128 + 44: 44 with the high bit gives AC, then comes 02.
    /// </summary>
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
        // The 32-bit reader is tried only with values that fit into it.
        if (value <= uint.MaxValue)
            Assert.That(new VeskReadStream(stream.span).ReadLEB(), Is.EqualTo(value));
    }

    /// <summary>
    /// Bit 0x40 of the last byte is the sign. 64 alone would be 40, which means -64, so it takes a
    /// second byte: C0 00. Likewise four bytes hold 28 bits and reach down to -134217728, and one
    /// less needs a fifth.
    /// </summary>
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

    /// <summary>
    /// The prefix counts UTF-8 bytes, not characters: three Cyrillic letters of two bytes, a space
    /// and a digit make 8 for a text of 5 characters.
    /// </summary>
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
        // The array goes on behind most of the spans, so a reader that checked the array's length
        // instead of the span's would pass unnoticed. The 9 is a string length with 7 bytes left.
        // FF FF FF 7F is a list count of 268435455 with 3 bytes left, which must fail before room
        // is made for it.
        byte[] bytes = [9, 0xFF, 0xFF, 0xFF, 0x7F, 1, 2, 3];
        Assert.Throws<IndexOutOfRangeException>(() => new VeskReadStream(new VeskSpan(bytes, 0, 2)).ReadU32());
        Assert.Throws<IndexOutOfRangeException>(() => new VeskReadStream(bytes).ReadString());
        Assert.Throws<IndexOutOfRangeException>(() => new VeskReadStream(new VeskSpan(bytes, 1, 7)).ReadLEBList(new List<uint>()));
        // Both bytes announce another one, and the span ends before it comes.
        Assert.Throws<IndexOutOfRangeException>(() => new VeskReadStream(new VeskSpan(bytes, 1, 2)).ReadLEB());
        Assert.Throws<IndexOutOfRangeException>(() => new VeskReadStream(new VeskSpan(bytes, 1, 3)).GetRestContentWithoutChecksum());
    }

    [Test]
    public void LoneSurrogatesAreRefusedWhenWrittenAndBadBytesReplacedWhenRead()
    {
        Assert.That(() => new VeskWriteStream(8).WriteString("\uD800"), Throws.InstanceOf<ArgumentException>());
        // C3 opens a two-byte character that the length of 2 cuts off, so it is replaced and not
        // thrown on.
        Assert.That(new VeskReadStream(new byte[] { 2, (byte)'a', 0xC3 }).ReadString(), Is.EqualTo("a\uFFFD"));
    }

    [Test]
    public void PooledArraysComeInDoubles()
    {
        var pool = new VeskPool<int>();
        Assert.That((pool.Rent(1).array.Length, pool.Rent(256).array.Length, pool.Rent(257).array.Length), Is.EqualTo((256, 256, 512)));

        // 300 elements can serve a request for 256 but not one for 512, so the array is filed
        // under the smaller size. The one with 10 is below the smallest size and must not be
        // handed out for 256.
        var odd = new int[300];
        pool.Return(odd);
        pool.Return(new int[10]);
        Assert.That(pool.Rent(256).array, Is.SameAs(odd));
    }

    [Test]
    public void GuidsAreReadOutAsTwentySixLetters()
    {
        // A letter carries 5 bits, so 128 bits need 26 letters and a single byte needs 2. Capitals
        // and letters outside the alphabet are refused.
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
        // Content too short to hold a checksum is answered with false, not with an exception.
        Assert.That(VeskChecksum.Verify(new byte[3], key), Is.False);
        var all = Enumerable.Range(0, 21).Select(i => (byte)i).ToArray();
        // Splits the same 21 bytes at each point, both ends included. The sum must not depend on
        // where content stops and key starts, even in the middle of a block.
        for (var i = 0; i <= all.Length; i++)
            Assert.That(VeskChecksum.Compute(all[..i], all[i..]), Is.EqualTo(VeskChecksum.Compute(all)), "the key goes on where the content ends");
        // Byte 0 is the length 4, so byte 2 is the "e" of "Nell", which turns into "d". The string
        // stays readable and only the checksum can tell.
        content[2] ^= 1;
        Assert.That(VeskChecksum.Verify(content, key), Is.False);
    }

    /// <summary>Whatever bytes come, a reader ends with an error of its own kind, soon, within its span and without taking memory.</summary>
    [Test]
    public void DamagedDataEndsInACleanError()
    {
        // ReadAll below reads these values in the same order, so a change here needs its
        // counterpart there.
        var writer = new VeskWriteStream(64);
        writer.WriteString("Вав");
        writer.WriteLEBList([1, 300, uint.MaxValue]);
        writer.WriteStringList(["a", "", "ccc"]);
        writer.WriteU8List([1, 2, 3]);
        writer.WriteVarBytes(new byte[] { 4, 5 });
        writer.WriteGuid(Guid.Empty);
        writer.WriteFixed(-5);
        writer.WriteLEB(ulong.MaxValue);
        writer.WriteChecksum(VeskSpan.empty);

        (byte[] sample, Action<VeskReadStream> read)[] readers =
        [
            (writer.span.ToArray(), ReadAll),
            ("""{"a":[1,-2.5e3,true,null],"b\n\u00e9":{"c":"text"}}"""u8.ToArray(), stream => VeskJson.Parse(stream.content)),
        ];
        // The fixed seed makes a failing round come again on the next run.
        var random = new Random(1);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 20000; i++)
        {
            var (sample, read) = readers[i % readers.Length];
            var bytes = (byte[])sample.Clone();
            // Zero to three bytes are overwritten, so some samples stay whole. The span then takes
            // a random length from nothing to the full sample, while the array behind it keeps its
            // size.
            for (var damages = random.Next(4); damages > 0; damages--)
                bytes[random.Next(bytes.Length)] = (byte)random.Next(256);

            var stream = new VeskReadStream(new VeskSpan(bytes, 0, random.Next(bytes.Length + 1)));
            try
            {
                read(stream);
            }
            catch (Exception e) when (e is IndexOutOfRangeException or VeskJson.ParseException)
            {
            }

            // A negative rest would mean that the reader had moved past the end of its span.
            Assert.That(stream.bytesLeft, Is.Not.Negative);
        }

        // Allows 4096 bytes a round on average, copies and exceptions included. One damaged length
        // taken at its word could use up far more.
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - allocated, Is.LessThan(20000 * 4096));

        static void ReadAll(VeskReadStream stream)
        {
            stream.ReadString();
            stream.ReadLEBList(new List<uint>());
            stream.ReadStringList(new List<string>());
            stream.ReadU8List(new List<byte>());
            stream.ReadVarBytes();
            stream.ReadGuid();
            stream.ReadFixed();
            stream.ReadLEB64();
            stream.GetRestContentWithoutChecksum();
        }
    }
}
