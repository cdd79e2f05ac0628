using System.Numerics;
using Vessel.Maths;

namespace Vessel.Ui;

/// <summary>A part of the colour atlas. With a border it is stretched in nine parts, so its corners keep their shape.</summary>
public readonly record struct Sprite(Rect uv, Vector2 size, float border = 0)
{
    /// <summary>The point that things are placed by, from (0, 0) at the lower left to (1, 1).</summary>
    public Vector2 pivot { get; init; } = new(0.5f);
}

/// <summary>Pixels for a place of the atlas, row by row, premultiplied by alpha like everything the UI draws.</summary>
public readonly record struct PaintedSprite(int x, int y, int width, int height, Rgba[] pixels);

/// <summary>
/// Everything coloured that the UI shows lies in one texture, since each change of texture breaks the draw call. Painted sprites go there
/// through <see cref="painted"/>; for the others a place is reserved, and the renderer draws into it.
/// </summary>
public sealed class SpriteSheet
{
    public const int Width = 4096;
    public const int Height = 4096;

    /// <summary>A player who sees everything in one sitting needs more rows than the square that <see cref="Sprite.uv"/> counts in.</summary>
    public const int MaxRows = 2 * Height;

    private readonly ShelfPacker _packer = new(Width, MaxRows);
    private readonly List<Sprite> _sprites = [];
    private readonly Dictionary<string, int> _numbers = [];

    /// <summary>What the renderer has not copied yet. It empties the list.</summary>
    public List<PaintedSprite> painted { get; } = [];

    /// <summary>No place reaches below this row.</summary>
    public int usedHeight => _packer.usedHeight;

    public Sprite this[int number] => _sprites[number];

    public Sprite this[string name] => _sprites[_numbers[name]];

    public bool TryFind(ReadOnlySpan<char> name, out int number) =>
        _numbers.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out number);

    public void Add(string name, ShapePainter image, float border = 0)
    {
        var (x, y) = Reserve(name, image.width, image.height, border);
        var pixels = new Rgba[image.width * image.height];
        for (var row = 0; row < image.height; row++)
            image.CopyRow(row, pixels.AsSpan(row * image.width, image.width));
        painted.Add(new PaintedSprite(x, y, image.width, image.height, pixels));
    }

    public (int x, int y) Reserve(string name, int width, int height, float border = 0)
    {
        var (x, y) = _packer.Place(width, height);
        var uv = new Rect((float)x / Width, (float)y / Height, (float)width / Width, (float)height / Height);
        _numbers.Add(name, _sprites.Count);
        _sprites.Add(new Sprite(uv, new Vector2(width, height), border));
        return (x, y);
    }
}
