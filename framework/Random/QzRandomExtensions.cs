namespace Ostrel;

/// <summary>Each of these draws exactly one sample unless it says otherwise: the simulation counts on it.</summary>
public static class QzRandomExtensions
{
    private const double Nothing = 1e-20;

    /// <summary>From 0 up to, not including, 1.</summary>
    public static double NextValue(this IQzRandom random) => random.Sample() / (double)int.MaxValue;

    public static int Index(this IQzRandom random, int length) => random.Sample() % length;
    public static int Index<T>(this IQzRandom random, T[] array) => random.Index(array.Length);
    public static int Range(this IQzRandom random, int min, int max) => min + random.Index(max - min + 1);
    public static Fixed Range(this IQzRandom random, Fixed min, Fixed max) =>
        Fixed.FromRaw(min.raw + random.Sample() % (max.raw - min.raw + 1));
    public static float Range(this IQzRandom random, float min, float max) => (float)(random.NextValue() * (max - min) + min);

    public static Fixed NextFixed(this IQzRandom random) => Fixed.FromRaw(random.Sample() % 100);
    public static bool Chance(this IQzRandom random, double chance) => random.NextValue() < chance;
    public static bool Chance(this IQzRandom random, Fixed chance) => random.NextFixed() < chance;

    /// <summary>A percentage with two decimals.</summary>
    public static bool PercentChance(this IQzRandom random, Fixed percentChance) => random.Sample() % 10000 < percentChance.raw;

    public static T Element<T>(this IQzRandom random, IReadOnlyList<T> list) =>
        list.Count > 0 ? list[random.Index(list.Count)] : throw new ArgumentOutOfRangeException(nameof(list));

    /// <summary>Draws nothing when the list is empty.</summary>
    public static T? ElementOrDefault<T>(this IQzRandom random, IReadOnlyList<T> list) => list.Count > 0 ? random.Element(list) : default;

    /// <summary>A weighted pick; the first element when all weights are 0.</summary>
    public static T? Element<T>(this IQzRandom random, IEnumerable<T> collection, Func<T, double> weightFunc)
    {
        var total = 0.0;
        foreach (var item in collection)
            total += weightFunc(item);

        var rest = total * random.NextValue();
        foreach (var item in collection)
        {
            var weight = weightFunc(item);
            if (weight <= Nothing)
                continue;

            rest -= weight;
            if (rest < Nothing)
                return item;
        }

        return collection.FirstOrDefault();
    }

    /// <summary>Draws one sample less than there are elements.</summary>
    public static void Shuffle<T>(this IQzRandom random, IList<T> list)
    {
        for (var n = list.Count; n > 1; n--)
        {
            var i = random.Index(n);
            (list[i], list[n - 1]) = (list[n - 1], list[i]);
        }
    }
}
