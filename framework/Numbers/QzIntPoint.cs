/*
 * Holds whole cell coordinates and rectangles of them, with integer arithmetic that keeps results
 * on the grid.
 */
namespace Ostrel;

/// <summary>A cell of a grid.</summary>
public readonly record struct QzIntPoint(int x, int y)
{
    public static readonly QzIntPoint zero = new(0, 0);
    public static readonly QzIntPoint one = new(1, 1);
    public static readonly QzIntPoint posX = new(1, 0);
    public static readonly QzIntPoint posY = new(0, 1);

    /// <summary>
    /// Takes the sign of each axis separately, so (5, -2) gives the diagonal step (1, -1) and zero
    /// stays zero.
    /// </summary>
    public QzIntPoint manhattanNormalized => new(Math.Sign(x), Math.Sign(y));
    public QzIntPoint cwRotated => new(y, -x);
    public QzIntPoint ccwRotated => new(-y, x);

    /// <summary>The length of the way in straight and diagonal steps.</summary>
    public float octileMagnitude => (float)(Math.Sqrt(2) * Math.Min(Math.Abs(x), Math.Abs(y)) + Math.Abs(Math.Abs(x) - Math.Abs(y)));

    public static QzIntPoint operator +(QzIntPoint a, QzIntPoint b) => new(a.x + b.x, a.y + b.y);
    public static QzIntPoint operator -(QzIntPoint a, QzIntPoint b) => new(a.x - b.x, a.y - b.y);
    public static QzIntPoint operator *(QzIntPoint a, int b) => new(a.x * b, a.y * b);
    /// <summary>
    /// Truncates towards zero: (-3, 3) / 2 is (-1, 1), whereas a right shift would round -3 down to
    /// -2. Dividing by 0 gives zero instead of throwing.
    /// </summary>
    public static QzIntPoint operator /(QzIntPoint a, int b) => b == 0 ? zero : new(a.x / b, a.y / b);

    /// <summary>
    /// The shift binds before the xor and tells swapped coordinates apart: (1, 2) gives 9, (2, 1)
    /// gives 6.
    /// </summary>
    public override int GetHashCode() => x ^ y << 2;
    public override string ToString() => $"({x}, {y})";
}

/// <summary>A rectangle of cells; both corners belong to it.</summary>
public readonly record struct QzIntRect(QzIntPoint min, QzIntPoint max)
{
    public QzIntRect(int xMin, int yMin, int xMax, int yMax) : this(new QzIntPoint(xMin, yMin), new QzIntPoint(xMax, yMax)) { }

    /// <summary>
    /// Needs min no greater than max on both axes. Sharing one column is enough: 0 to 2 meets 2 to
    /// 4, but not 3 to 5.
    /// </summary>
    public bool Intersects(QzIntRect other) =>
        other.max.x >= min.x && max.x >= other.min.x && other.max.y >= min.y && max.y >= other.min.y;
}
