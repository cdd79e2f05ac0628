/*
 * Checks the bytes in which a space travels, as a whole or as the changes of one tick, and how
 * another space takes them in. SetUp gives each test a source, a copy and a stream, with both
 * spaces on one clock. Usually the source is changed and written, the copy reads the bytes, and
 * the dumps of both are compared. Other tests feed handwritten or damaged bytes to the copy.
 * Scribble makes the random changes for the larger tests.
 */
namespace Ostrel.Tests;

public class SpaceStreamTests
{
    private TestClock _clock = null!;
    private TestSpace _source = null!;
    private TestSpace _copy = null!;
    private VeskWriteStream _stream = null!;

    [SetUp]
    public void SetUp()
    {
        _clock = new TestClock();
        _source = new TestSpace(_clock);
        _copy = new TestSpace(_clock);
        _stream = new VeskWriteStream(64);
    }

    [Test]
    public void AWholeSpaceIsWrittenAndReadBack()
    {
        _source.EnsureEntity(1).SetPlace(1, -1).SetTitle("é");
        _source.EnsureEntity(4).EnsureComponent<InnerComponent>().space.EnsureEntity(2).SetPlace(5, 6);
        _source.EnsureEntity(4).EnsureComponent<LocalComponent>();
        _source.EnsureEntity(4).EnsureComponent<StatsComponent>();

        _stream.WriteSpace(_source);
        // An entity is its id, its components and a closing 00; a component is its id and fields;
        // another 00 closes the space. Entity 4 holds component 3, whose nested space has the same
        // form: 02010506 is entity 2 with place 5, 6. Components 5 and 6 leave no bytes.
        Assert.That(_stream.span.ToString(), Is.EqualTo("01" + "01017F" + "0202C3A9" + "00" + "04" + "03" + "02010506" + "0000" + "00" + "00"));
        Assert.That(_source.Dump(), Is.EqualTo("""{"1":{"place":{"x":1,"y":-1},"title":"é"},"4":{"inner":{"2":{"place":{"x":5,"y":6}}},"stats":true}}"""));

        _copy.ReadFrom(new VeskReadStream(_stream.span));
        // Component 6 appears in the dump but is not written, so it has to go before the dumps can
        // match. Component 5 does not show in the dump and is checked separately.
        _source[4]!.RemoveComponent(6);
        Assert.That(_copy.Dump(), Is.EqualTo(_source.Dump()));
        Assert.That(_copy[4]!.HasComponent(5), Is.False);
    }

    /// <summary>
    /// A positive id adds or updates, a negative one removes, and 00 ends a level. 7E is -2, so it
    /// removes entity 2 or, within an entity, component 2. Removing an absent id does nothing. At
    /// the top, 77 is -9: space 9, emptied before reading.
    /// </summary>
    [TestCase("00", "1.place 1.title 2.place", Description = "nothing")]
    [TestCase("09" + "00" + "00", "1.place 1.title 2.place")]
    [TestCase("77" + "00" + "00", "", Description = "cleared first")]
    [TestCase("09" + "7E" + "79" + "00" + "00", "1.place 1.title", Description = "entity 2 gone; there is no 7")]
    [TestCase("09" + "01" + "7E" + "7D" + "00" + "00" + "00", "1.place 2.place", Description = "title gone; there is no 3")]
    [TestCase("09" + "03" + "01" + "0203" + "00" + "00" + "00", "1.place 1.title 2.place 3.place")]
    public void IdsAddAndRemove(string bytes, string result)
    {
        _copy.EnsureEntity(1).SetPlace(1, 1).SetTitle("one");
        _copy.EnsureEntity(2).SetPlace(2, 2);

        new Provider(9, _copy).ReadFrom(new VeskReadStream(Convert.FromHexString(bytes)));

        // Components 1 to 7 are asked for one by one, so an unexpected one would show up in the
        // result.
        var names = from entity in _copy
                    from compId in Enumerable.Range(1, 7)
                    where entity.HasComponent((uint)compId)
                    select $"{entity.id}.{_copy.GetComponentName((uint)compId)}";
        Assert.That(string.Join(' ', names), Is.EqualTo(result));
    }

    [Test]
    public void AnUnknownSpaceIsRefused() => Assert.That(
        () => new Provider(8, _copy).ReadFrom(new VeskReadStream(new byte[] { 9, 0, 0 })),
        Throws.ArgumentException.With.Message.EqualTo("Space 9 not found"));

    [Test]
    public void ADeltaSaysWhatIsGoneAndNothingOfLocalComponents()
    {
        var inner = _source.EnsureEntity(1).SetPlace(1, 1).EnsureComponent<InnerComponent>().space;
        inner.EnsureEntity(1).SetPlace(1, 1);
        inner.EnsureEntity(2).SetPlace(2, 2);
        _source.EnsureEntity(2);
        _source.EnsureEntity(3).SetTitle("three");
        // What was made so far now belongs to an earlier tick; the delta may contain only what
        // follows.
        _clock.NextTick();

        inner.RemoveEntity(2);
        _source[1]!.EnsureComponent<LocalComponent>();
        _source[1]!.EnsureComponent<StatsComponent>();
        _source[1]!.RemoveComponent(1);
        // Component 5 is not sent, so neither its arrival nor its removal may leave a byte.
        _source[1]!.RemoveComponent(5);
        _source.RemoveEntity(2);
        _source.RemoveEntity(3);
        _source.EnsureEntity(3).SetPlace(3, 3);

        _stream.WriteDelta(_source);
        // 7F removes component 1, and 7E inside component 3 removes the nested entity 2. Entity 3
        // came back in the same tick: it is removed by 7D and then written anew, or the reader
        // would keep its old title.
        Assert.That(_stream.span.ToString(), Is.EqualTo("01" + "7F" + "03" + "7E00" + "00" + "7E" + "7D" + "03" + "010303" + "00" + "00"));
    }

    /// <summary>Hundreds of entities that come, change and go, also in nested spaces.</summary>
    [Test]
    public void AnotherSpaceFollowsByDeltas()
    {
        // The fixed seed repeats the same changes in each run, so a failing tick can be
        // reproduced.
        var random = new Random(1);
        for (var tick = 0; tick < 300; tick++)
        {
            Scribble(_source, random, depth: 0);

            _stream.Reset();
            // The delta must be written before the clock moves on, because changes count only in
            // their own tick. A change missed once would stay missing in the copy.
            _stream.WriteDelta(_source);
            _copy.ReadFrom(new VeskReadStream(_stream.span));

            Assert.That(_copy.Dump(), Is.EqualTo(_source.Dump()), $"after tick {_clock.currentTick}");
            _clock.NextTick();
        }

        // Makes sure the loop has really built up many entities and nested spaces; matching dumps
        // of nearly empty spaces would prove little.
        Assert.That(_source.count, Is.GreaterThan(200));
        Assert.That(_source.Count(e => e.HasComponent(3)), Is.GreaterThan(50));
    }

    [Test]
    public void AKeptSpaceIsReadBack()
    {
        // 100 times é is 200 bytes in UTF-8, so the length no longer fits into one byte of
        // variable length.
        _source.EnsureEntity(1).SetPlace(1, -1).SetTitle(new string('é', 100));
        _source.EnsureEntity(4).EnsureComponent<InnerComponent>().space.EnsureEntity(2).SetPlace(5, 6);

        // Writer and reader must agree on hasLengths, as nothing else tells the reader that
        // lengths are there.
        var stream = new VeskWriteStream(64) { hasLengths = true };
        stream.WriteSpace(_source);
        _copy.ReadFrom(new VeskReadStream(stream.span) { hasLengths = true });
        Assert.That(_copy.Dump(), Is.EqualTo(_source.Dump()));
    }

    /// <summary>
    /// With lengths, the size of a component follows its id, so a reader can skip what it does not
    /// know. 010105 is component 1 with one byte: x is 5 and the missing y becomes 0. With size 3
    /// the surplus 07 is passed over, and the unknown ids 8 and 200 are skipped whole. A length of
    /// 0 still creates the component.
    /// </summary>
    [TestCase("01" + "010105" + "0000", """{"1":{"place":{"x":5,"y":0}}}""", Description = "y came later")]
    [TestCase("01" + "0103050607" + "0000", """{"1":{"place":{"x":5,"y":6}}}""", Description = "there was a third number")]
    [TestCase("01" + "0802AABB" + "C80102AABB" + "01020506" + "0000", """{"1":{"place":{"x":5,"y":6}}}""", Description = "two that are gone")]
    [TestCase("01" + "0200" + "0300" + "0000", """{"1":{"title":"","inner":{}}}""", Description = "nothing was in them")]
    [TestCase("01" + "0306020101050000" + "0000", """{"1":{"inner":{"2":{"place":{"x":5,"y":0}}}}}""", Description = "inside another space")]
    public void AKeptSpaceIsReadByBuildsWithOtherFields(string bytes, string result)
    {
        _copy.ReadFrom(new VeskReadStream(Convert.FromHexString(bytes)) { hasLengths = true });
        Assert.That(_copy.Dump(), Is.EqualTo(result));
    }

    [Test]
    public void DamagedBytesEndInAnError()
    {
        var random = new Random(1);
        Scribble(_source, random, depth: 0);
        _stream.WriteSpace(_source);
        var good = _stream.span.ToArray();

        for (var run = 0; run < 2000; run++)
        {
            // Cuts the data at a random place and overwrites up to three bytes. The range makes a
            // new array, so good stays intact for the next run.
            var bytes = good[..random.Next(1, good.Length)];
            for (var i = random.Next(4); i > 0; i--)
                bytes[random.Next(bytes.Length)] = (byte)random.Next(256);

            try
            {
                // Reading may succeed, as some damage still makes valid data. If it fails, it must
                // be with one of the two exceptions below; another kind fails the test.
                new TestSpace(_clock).ReadFrom(new VeskReadStream(bytes));
            }
            catch (Exception e) when (e is IndexOutOfRangeException or KeyNotFoundException)
            {
            }
        }

        // These five bytes are entity id 2147483647, which must be refused as out of range.
        Assert.That(() => _copy.ReadFrom(new VeskReadStream(Convert.FromHexString("FFFFFFFF07"))), Throws.TypeOf<IndexOutOfRangeException>());
    }

    /// <summary>
    /// Makes random changes, 40 rounds at the top and 3 in a nested space. An entity or component
    /// may be removed and made again within one call, which the delta has to express.
    /// </summary>
    private static void Scribble(TestSpace space, Random random, int depth)
    {
        for (var i = depth == 0 ? 40 : 3; i > 0; i--)
        {
            // The small range of ids makes rounds hit the same entities again and again.
            var id = (uint)random.Next(1, depth == 0 ? 400 : 10);
            if (random.Next(4) == 0)
                space.RemoveEntity(id);
            if (random.Next(4) == 0)
                continue;

            var entity = space.EnsureEntity(id);
            // The upper bound is exclusive, so ids run from 1 to 5. Component 6 must stay out: it
            // is dumped but not sent, and the comparison would fail.
            var compId = (uint)random.Next(1, 6);
            if (random.Next(4) == 0)
                entity.RemoveComponent(compId);
            if (random.Next(4) == 0)
                continue;

            switch (entity.EnsureComponent(compId))
            {
                case PlaceComponent place:
                    place.Set(random.Next(-100, 100), random.Next());
                    break;
                case TitleComponent title:
                    title.container.text = $"title {random.Next(100)}";
                    break;
                // The limit ends the recursion: spaces are filled down to depth 2, and those
                // nested deeper stay as they are.
                case NestedSpaceComponent<TestEntity, TestSpace, TestEntity> nested when depth < 2:
                    Scribble(nested.space, random, depth + 1);
                    break;
            }
        }
    }

    /// <summary>
    /// Knows a single space. For other ids it returns null, which the reader turns into the error
    /// that AnUnknownSpaceIsRefused expects.
    /// </summary>
    private sealed class Provider(uint id, ISpace space) : ISpaceProvider
    {
        public ISpace? GetSpace(uint spaceId) => spaceId == id ? space : null;
    }
}
