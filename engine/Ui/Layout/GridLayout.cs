/*
 * Sizes and places equal cells in rows, once per axis. Heights depend on the number of columns,
 * which may come from the object's width, so the horizontal pass has to run first.
 */
using System.Numerics;

namespace Vessel.Ui;

/// <summary>Cells of one size, row by row.</summary>
public sealed class GridLayout : LayoutGroup
{
    private Vector2 _cellSize = new(96);
    private int _columns;

    public Vector2 cellSize
    {
        get => _cellSize;
        set => Change(ref _cellSize, value);
    }

    /// <summary>0 for as many as fit into the width.</summary>
    public int columns
    {
        get => _columns;
        set => Change(ref _columns, value);
    }

    /// <summary>
    /// With 5 children in 2 columns it measures 2 cells across and, rounded up, 3 down.
    /// </summary>
    internal override float Measure(int axis)
    {
        var count = sceneObject.children.Count(IsArranged);
        // The width that it wants cannot depend on the width that it gets.
        var perRow = axis == LayoutPass.Across && columns == 0 ? Math.Max(1, count) : PerRow();
        return padding.Both(axis) + Length(axis, axis == LayoutPass.Across ? Math.Min(count, perRow) : (count + perRow - 1) / perRow);
    }

    internal override void Arrange(int axis)
    {
        var perRow = PerRow();
        var count = sceneObject.children.Count(IsArranged);
        var lines = axis == LayoutPass.Across ? Math.Min(count, perRow) : (count + perRow - 1) / perRow;
        var start = padding.Before(axis) + (sceneObject.rect.size[axis] - padding.Both(axis) - Length(axis, lines)) * Lead(axis);
        var index = 0;
        foreach (var child in sceneObject.children)
        {
            if (!IsArranged(child))
                continue;

            // Only arranged children advance the index, so ignored or inactive ones leave no gap.
            var line = axis == LayoutPass.Across ? index % perRow : index / perRow;
            child.rect.SetSpan(axis, start + line * (cellSize[axis] + spacing), cellSize[axis]);
            index++;
        }
    }

    /// <summary>
    /// One spacing is added because n cells have only n - 1 gaps: a width of 296 with cells of 96
    /// and spacing 4 gives 300 / 100 = 3. The 0.01 absorbs rounding errors.
    /// </summary>
    private int PerRow() => columns > 0
        ? columns
        : Math.Max(1, (int)((sceneObject.rect.size.X - padding.Both(LayoutPass.Across) + spacing + 0.01f) / (cellSize.X + spacing)));

    private float Length(int axis, int cells) => cells <= 0 ? 0 : cells * (cellSize[axis] + spacing) - spacing;
}
