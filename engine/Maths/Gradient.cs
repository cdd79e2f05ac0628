using System.Numerics;

namespace Vessel.Maths;

/// <summary>Colours over a share from 0 to 1. Without stops it is white.</summary>
public sealed class Gradient(params (float at, Rgba color)[] stops)
{
    public IReadOnlyList<(float at, Rgba color)> stops { get; } = stops;

    /// <summary>Red, green, blue and alpha from 0 to 1.</summary>
    public Vector4 At(float share)
    {
        if (stops.Count == 0)
            return Vector4.One;

        var next = 0;
        while (next < stops.Count && stops[next].at <= share)
            next++;
        if (next == 0 || next == stops.Count)
            return stops[Math.Max(0, next - 1)].color.rgba;

        var (from, to) = (stops[next - 1], stops[next]);
        return Vector4.Lerp(from.color.rgba, to.color.rgba, (share - from.at) / (to.at - from.at));
    }
}
