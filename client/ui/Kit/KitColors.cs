using Vessel.Maths;

namespace TarvexLib.Kit;

/// <summary>Colours of the palette that depend on a number, and the two that nearly every part needs.</summary>
public static class KitColors
{
    private static readonly string[] Steps = ["First", "Second", "Third", "Fourth", "Fifth"];

    public static readonly Rgba Black = ColorProvider.Get(Colors.Default.Black);
    public static readonly Rgba White = ColorProvider.Get(Colors.Default.White);

    /// <summary>Names and marks; by rarity from 1 to 5.</summary>
    public static Rgba Rare(int rarity) => ColorProvider.Get($"Rare.{StepOf(rarity)}");

    /// <summary>Upper and lower end of a slot's frame.</summary>
    public static (Rgba up, Rgba down) SlotRare(int rarity) =>
        (ColorProvider.Get($"SlotRare.{StepOf(rarity)}Up"), ColorProvider.Get($"SlotRare.{StepOf(rarity)}Down"));

    /// <summary>How well somebody or something is, from 0 to 1.</summary>
    public static Rgba Condition(float share) => share switch
    {
        < 0.2f => ColorProvider.Get(Colors.Default.Red),
        < 0.5f => ColorProvider.Get(Colors.Default.Orange),
        _ => Rare(2),
    };

    /// <summary>The same colour, more transparent.</summary>
    public static Rgba Fade(this Rgba color, float alpha) => color with { a = (byte)(color.a * alpha + 0.5f) };

    private static string StepOf(int rarity) => Steps[Math.Clamp(rarity, 1, Steps.Length) - 1];
}
