/*
 * Pins the exact numbers of the xorshift step and how many samples each kind of draw takes from an
 * IQzRandom. The draws run against CountedRandom, which returns one constant and counts its calls,
 * so a row fails if either its result or its number of samples changes.
 */
namespace Ostrel.Tests;

public sealed class RandomTests
{
    [Test]
    public void StepsAreTheSameEverywhere()
    {
        Assert.That(QzXorShiftRandom.NextSample(1), Is.EqualTo(270369));
        Assert.That(QzXorShiftRandom.NextSample(270369), Is.EqualTo(67634689));
        Assert.That(QzXorShiftRandom.NextSample(0), Is.Zero, "a stream must never be seeded with 0");
    }

    /// <summary>Client and server stay in step only while both draw the same number of samples.</summary>
    [Test]
    public void EachDrawTakesItsSamples()
    {
        (string name, int samples, object result, Func<IQzRandom, object?> draw)[] draws =
        [
            ("index", 1, 1, random => random.Index(3)),
            ("range", 1, 6, random => random.Range(5, 7)),
            ("fixed range", 1, Fixed.FromRaw(11), random => random.Range(Fixed.FromRaw(10), Fixed.FromRaw(12))),
            ("no chance", 1, false, random => random.Chance(Fixed.Zero)),
            ("even chance", 1, false, random => random.Chance(Fixed.Half)),
            ("certain", 1, true, random => random.Chance(Fixed.One)),
            ("percent", 1, true, random => random.PercentChance(Fixed.FromRaw(3998))),
            ("nothing to pick", 0, 0, random => random.ElementOrDefault(new List<int>())),
            ("weighted", 1, 3, random => random.Element([1, 2, 3], item => item == 3 ? 5.0 : 0.0)),
            ("weightless", 1, 1, random => random.Element([1, 2, 3], _ => 0.0)),
            ("shuffle", 3, "ACDB", random =>
            {
                // The sample leaves 1 when divided by 4, 3 and 2. Swapping from the last place
                // down gives ADCB, then ACDB, and the third swap changes nothing: three samples
                // for four letters.
                var letters = "ABCD".ToCharArray();
                random.Shuffle(letters);
                return new string(letters);
            }),
        ];

        Assert.Multiple(() =>
        {
            foreach (var (name, samples, result, draw) in draws)
            {
                // A new source for each row starts the count at 0, so rows don't depend on their
                // order.
                var random = new CountedRandom();
                Assert.That((draw(random), random.count), Is.EqualTo((result, samples)), name);
            }
        });
    }

    private sealed class CountedRandom : IQzRandom
    {
        public int count { get; private set; }

        /// <summary>
        /// With 123997 the index of 3 is 1. An even chance compares 97 with 50 and fails, while
        /// 39.98 percent compares 3997 with 3998 and just succeeds.
        /// </summary>
        public int Sample()
        {
            count++;
            return 123997;
        }
    }
}
