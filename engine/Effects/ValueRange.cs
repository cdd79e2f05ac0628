namespace Vessel.Effects;

/// <summary>Each particle draws its own value from it.</summary>
public readonly record struct ValueRange(float from, float to)
{
    public static implicit operator ValueRange(float value) => new(value, value);

    public static implicit operator ValueRange((float from, float to) ends) => new(ends.from, ends.to);

    public float Pick(Random random) => from + (to - from) * random.NextSingle();
}
