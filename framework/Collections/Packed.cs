namespace Ostrel;

/// <summary>An object that is reused, and gets a new number each time.</summary>
public interface IPackable
{
    uint gen { get; }
}

/// <summary>Refers to a reused object only while it is still the same one.</summary>
public readonly struct Packed<T>(T raw) where T : class, IPackable
{
    private readonly T? _packable = raw;
    private readonly uint _gen = raw.gen;

    public T? instance => _packable is not null && _packable.gen == _gen ? _packable : null;
}

public static class PackableExtensions
{
    public static Packed<T> Pack<T>(this T packable) where T : class, IPackable => new(packable);
}
