namespace Game.Art;

/// <summary>Left and right, for everything that comes in pairs.</summary>
public static class Sides
{
    public static ReadOnlySpan<int> Both => [-1, 1];
}
