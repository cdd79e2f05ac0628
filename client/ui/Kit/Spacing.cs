namespace TarvexLib.Kit;

/// <summary>All gaps and paddings, in units of a screen 1080 units high.</summary>
public static class Spacing
{
    public const float Xs = 4;
    public const float S = 8;
    public const float M = 16;
    public const float L = 24;
    public const float Xl = 32;
    public const float Xxl = 48;

    /// <summary>Between the HUD and the edge of the screen.</summary>
    public const float Screen = 32;

    /// <summary>The least that a finger hits without looking.</summary>
    public const float Touch = 64;

    public const float Slot = 96;
}
