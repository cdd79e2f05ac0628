/*
 * Lines children up along one axis and aligns or stretches them on the other. Measuring adds the
 * wishes up along the stack and takes the largest across it; arranging uses the same lengths, then
 * hands out the room left over.
 */
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>One child after the other, from the left or from the top.</summary>
public sealed class StackLayout : LayoutGroup
{
    private bool _isHorizontal;
    private bool _stretches;

    public bool isHorizontal
    {
        get => _isHorizontal;
        set => Change(ref _isHorizontal, value);
    }

    /// <summary>Makes all children of a vertical stack equally wide, or those of a horizontal one equally high.</summary>
    public bool stretches
    {
        get => _stretches;
        set => Change(ref _stretches, value);
    }

    private int direction => isHorizontal ? LayoutPass.Across : LayoutPass.Down;

    internal override float Measure(int axis)
    {
        var (sum, largest, count) = (0f, 0f, 0);
        foreach (var child in sceneObject.children)
        {
            if (!IsArranged(child))
                continue;

            var length = Length(child, axis);
            sum += length;
            largest = MathF.Max(largest, length);
            count++;
        }

        return padding.Both(axis) + (axis == direction ? sum + spacing * Math.Max(0, count - 1) : largest);
    }

    internal override void Arrange(int axis)
    {
        var room = sceneObject.rect.size[axis] - padding.Both(axis);
        if (axis != direction)
        {
            foreach (var child in sceneObject.children)
            {
                if (!IsArranged(child))
                    continue;

                // Without stretching, a child gets its wish, but no more than the room.
                var length = stretches ? room : MathF.Min(room, LayoutPass.Measure(child, axis));
                child.rect.SetSpan(axis, padding.Before(axis) + (room - length) * Lead(axis), length);
            }

            return;
        }

        var growth = 0f;
        foreach (var child in sceneObject.children)
        {
            if (IsArranged(child))
                growth += GrowthOf(child);
        }

        // Measure includes the padding, so it is added back to the room first. The result is
        // negative when the children do not fit.
        var free = room + padding.Both(axis) - Measure(axis);
        var place = padding.Before(axis) + (growth > 0 ? 0 : free * Lead(axis));
        foreach (var child in sceneObject.children)
        {
            if (!IsArranged(child))
                continue;

            var length = Length(child, axis);
            // With 90 free and growths of 1 and 2, the children gain 30 and 60. If room is lacking
            // nothing shrinks, and the children run over the edge.
            if (growth > 0)
                length += MathF.Max(0, free) * GrowthOf(child) / growth;
            child.rect.SetSpan(axis, place, length);
            place += length + spacing;
        }
    }

    private static float GrowthOf(SceneObject child) => child.Get<LayoutElement>()?.growth ?? 0;

    /// <summary>
    /// A growing child's present length already holds its share from an earlier pass. Counting it
    /// as a wish would leave less free room each time, so it is measured as growing.
    /// </summary>
    private float Length(SceneObject child, int axis) => LayoutPass.Measure(child, axis, axis == direction && GrowthOf(child) > 0);
}
