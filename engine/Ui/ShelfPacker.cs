namespace Vessel.Ui;

/// <summary>Places rectangles in rows, with a free pixel between them so that neighbours never bleed into each other.</summary>
public sealed class ShelfPacker(int width, int height)
{
    private const int Gap = 1;

    private int _x = Gap;
    private int _y = Gap;
    private int _rowHeight;

    public int usedHeight => _y + _rowHeight + Gap;

    public (int x, int y) Place(int itemWidth, int itemHeight)
    {
        if (_x + itemWidth + Gap > width)
        {
            _x = Gap;
            _y += _rowHeight + Gap;
            _rowHeight = 0;
        }

        if (_y + itemHeight + Gap > height)
            throw new InvalidOperationException("The atlas is full.");

        var place = (_x, _y);
        _x += itemWidth + Gap;
        _rowHeight = Math.Max(_rowHeight, itemHeight);
        return place;
    }
}
