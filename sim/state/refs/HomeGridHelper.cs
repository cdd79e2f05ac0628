namespace Tarvex.Core;

/// <summary>One cell of the home: which room it belongs to, and how many buildings that room takes.</summary>
public readonly record struct HomeTileInfo(int x, int y, uint roomTier, uint buildingsLimit);

public interface IHomeGridHelper
{
    /// <summary>All zero for a cell outside the home.</summary>
    HomeTileInfo GetCellInfo(int x, int y);
}

/// <summary>The cells of the home, each 3 × 3 units of the field.</summary>
public sealed class HomeGridHelper(PrefabInfoSpace prefabInfoSpace) : IHomeGridHelper
{
    public const int CellSize = 3;

    private readonly Dictionary<QzIntPoint, HomeTileInfo> _tiles = [];

    public uint maxTier { get; private set; }

    public void Init()
    {
        foreach (var prefab in prefabInfoSpace)
        {
            if (prefab.homeComp is not { } home)
                continue;

            for (var i = 0; i < home.cellsX.Count; i++)
            {
                var (x, y) = ((int)home.cellsX[i], (int)home.cellsY[i]);
                _tiles[new QzIntPoint(x, y)] = new HomeTileInfo(x, y, home.tier, home.buildingsLimit);
                maxTier = Math.Max(maxTier, home.tier);
            }
        }
    }

    public HomeTileInfo GetCellInfo(int x, int y) => _tiles.GetValueOrDefault(new QzIntPoint(x, y));
    public HomeTileInfo GetCellInfo(uint x, uint y) => GetCellInfo((int)x, (int)y);

    /// <summary>The centre of the cell.</summary>
    public static FixedPoint FromHomeGridToWorld(uint gridX, uint gridY) => new(ToWorld(gridX), ToWorld(gridY));

    public static (uint x, uint y) FromWorldToHomeGrid(FixedPoint point) => (ToGrid(point.x), ToGrid(point.y));

    private static Fixed ToWorld(uint cell) => (Fixed)(unchecked(cell * (uint)CellSize) + 1.5f);
    private static uint ToGrid(Fixed value) => unchecked((uint)(int)(float)value) / (uint)CellSize;
}
