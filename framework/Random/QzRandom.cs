namespace Ostrel;

/// <summary>A source of chance. Every other draw is built on its samples.</summary>
public interface IQzRandom
{
    /// <summary>From 0 up to, not including, <see cref="int.MaxValue"/>.</summary>
    int Sample();
}

public interface IQzRandomProvider
{
    IQzRandom this[int id] { get; }
}

/// <summary>Random numbers that nobody has to repeat.</summary>
public sealed class QzRandom : IQzRandom
{
    public static readonly QzRandom global = new();

    private readonly System.Random _random = new();

    public int Sample() => _random.Next();
}

public sealed class QzRandomProvider : IQzRandomProvider
{
    private readonly Dictionary<int, IQzRandom> _randomMap = new() { [0] = new QzRandom() };

    public IQzRandom this[int id] => Get(id);

    public IQzRandom Get(int id)
    {
        if (!_randomMap.TryGetValue(id, out var random))
            _randomMap.Add(id, random = new QzRandom());

        return random;
    }
}

/// <summary>The step by which client and server draw the same numbers from the same seed.</summary>
public static class QzXorShiftRandom
{
    public static uint NextSample(uint prev)
    {
        prev ^= prev << 13;
        prev ^= prev >> 17;
        prev ^= prev << 5;
        return prev;
    }
}
