using Vessel.Maths;

namespace TarvexLib.Kit;

/// <summary>How a text is written. Only numbers in the game's picture have other sizes.</summary>
public readonly record struct Ink(float size, Rgba color, bool isBold = false, bool hasShadow = false)
{
    public static readonly Ink Display = new(64, KitColors.White, isBold: true);
    public static readonly Ink Title = new(40, KitColors.White, isBold: true);
    public static readonly Ink Heading = new(30, KitColors.White, isBold: true);
    public static readonly Ink Body = new(26, ColorProvider.Get(Colors.Default.GreyLight));
    public static readonly Ink Strong = new(26, KitColors.White, isBold: true);
    public static readonly Ink Small = new(22, ColorProvider.Get(Colors.Default.GreyLight));
    public static readonly Ink SmallStrong = new(22, KitColors.White, isBold: true);

    /// <summary>For text that lies on the game's picture.</summary>
    public Ink onPicture => this with { hasShadow = true };
}
