namespace TarvexLib.Kit;

/// <summary>Radii of corners: the larger the thing, the rounder.</summary>
public static class Round
{
    public const int Small = 8;
    public const int Slot = 14;
    public const int Card = 20;
    public const int Panel = 32;
}
