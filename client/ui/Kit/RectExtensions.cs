/*
 * Lays out screens by arithmetic on rectangles whose y grows downwards. The Cut methods return a
 * strip and shrink the caller's own variable through ref, so the order of the calls decides the
 * layout. The other methods leave the area as it is and return new rectangles. Nothing is clamped:
 * cutting more than is left gives a negative size.
 */
using System.Numerics;
using Vessel.Maths;

namespace TarvexLib.Kit;

/// <summary>Cuts an area into parts, so that a screen reads from top to bottom like its picture.</summary>
public static class RectExtensions
{
    public static Rect CutTop(this ref Rect area, float height, float gap = 0)
    {
        var part = area with { height = height };
        // From y 0 and height 100, a cut of 30 with a gap of 10 returns 0 to 30 and leaves y 40
        // and height 60.
        area = area with { y = part.bottom + gap, height = area.height - height - gap };
        return part;
    }

    public static Rect CutBottom(this ref Rect area, float height, float gap = 0)
    {
        var part = area with { y = area.bottom - height, height = height };
        // The upper edge stays, so only the height shrinks; CutRight does the same with the width.
        area = area with { height = area.height - height - gap };
        return part;
    }

    public static Rect CutLeft(this ref Rect area, float width, float gap = 0)
    {
        var part = area with { width = width };
        area = area with { x = part.right + gap, width = area.width - width - gap };
        return part;
    }

    public static Rect CutRight(this ref Rect area, float width, float gap = 0)
    {
        var part = area with { x = area.right - width, width = width };
        area = area with { width = area.width - width - gap };
        return part;
    }

    public static Rect Inset(this Rect area, float horizontal, float vertical) =>
        new(area.x + horizontal, area.y + vertical, area.width - 2 * horizontal, area.height - 2 * vertical);

    public static Rect Moved(this Rect area, float x, float y) => area with { x = area.x + x, y = area.y + y };

    /// <summary>Equal columns over the whole width.</summary>
    public static Rect[] Columns(this Rect area, int count, float gap)
    {
        // There is one gap fewer than columns: 3 columns in 320 with a gap of 10 are 100 wide and
        // start at 0, 110 and 220. A count of 0 gives an empty array.
        var width = (area.width - gap * (count - 1)) / count;
        return [.. Enumerable.Range(0, count).Select(i => area with { x = area.x + i * (width + gap), width = width })];
    }

    /// <summary>Cells of a fixed size, row by row from the upper left corner.</summary>
    public static Rect Cell(this Rect area, int index, int columns, Vector2 size, float gap) =>
        new(area.x + index % columns * (size.X + gap), area.y + index / columns * (size.Y + gap), size.X, size.Y);

    /// <summary>
    /// The index counts from 0 along the rows, so with 4 columns index 5 is the second slot of the
    /// second row.
    /// </summary>
    public static Rect Slot(this Rect area, int index, int columns) => area.Cell(index, columns, new Vector2(Spacing.Slot), Spacing.S);
}
