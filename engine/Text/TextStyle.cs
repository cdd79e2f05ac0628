using Vessel.Maths;

namespace Vessel.Text;

public enum TextAlign : byte { Left, Center, Right }

/// <param name="width">Lines are wrapped and aligned within it.</param>
/// <param name="hasTags">Never for text that a player typed: it could then imitate ours.</param>
/// <param name="isOneLine">Instead of wrapping, a text that is too long shrinks a little and then ends in dots.</param>
public readonly record struct TextStyle(
    float size, Rgba color, float width = float.PositiveInfinity, bool hasTags = false, TextAlign align = TextAlign.Left,
    bool isBold = false, bool isOneLine = false);
