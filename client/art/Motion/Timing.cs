namespace Game.Art.Motion;

/// <summary>Gives time its shape: slow wind-up, quick blow, slow return.</summary>
internal static class Timing
{
    /// <summary>0 before, 1 after, soft in between.</summary>
    public static float Ease(float t, float from, float to)
    {
        var share = Math.Clamp((t - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    public static float Peak(float t, float from, float top, float to) => t < top ? Ease(t, from, top) : 1 - Ease(t, top, to);

    /// <summary>Up, held, and down again.</summary>
    public static float Hold(float t, float from, float full, float until, float to) => Ease(t, from, full) * (1 - Ease(t, until, to));

    /// <summary>A wave that runs through whole cycles, so a loop has no seam.</summary>
    public static float Cycle(float t, int cycles, float shift = 0) => MathF.Sin((t * cycles + shift) * MathF.Tau);
}
