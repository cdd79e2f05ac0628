using System.Numerics;
using Vessel.Effects;
using Vessel.Maths;
using Vessel.Render;

namespace Game;

/// <summary>A bank of mist: soft puffs that stand in a loose grid and face the viewer. Low graphics do without it.</summary>
public sealed class FastFog : Renderer
{
    private readonly List<Puff> _puffs = [];
    private Bounds _bounds;

    /// <param name="tile">The part of the sprite that it shows, from 0 to 1.</param>
    /// <param name="size">From 0 to 1, like the next: no two look the same.</param>
    public readonly record struct Puff(Vector3 place, Rect tile, float size, float turn);

    public IReadOnlyList<Puff> puffs => _puffs;

    public int seed { get; set; }
    public Vector3 size { get; set; }

    /// <summary>How many different puffs the sprite has, across and down.</summary>
    public (int x, int y) uvGrid { get; set; } = (1, 1);

    /// <summary>How far puffs reach beyond their places.</summary>
    public float expandBounds { get; set; } = 1;

    /// <summary>How many puffs there are along x and along z.</summary>
    public (int x, int y) gridResolution { get; set; }

    public string sprite { get; set; } = ParticleKind.SoftSpot;

    /// <summary>Multiplied by the colour of the air, which changes with the hour.</summary>
    public Rgba color { get; set; } = Rgba.Hex(0xFFFFFF, 0.2f);

    public void Generate()
    {
        _puffs.Clear();
        var (columns, rows) = gridResolution;
        if (uvGrid.x < 1 || uvGrid.y < 1)
            return;

        var random = new Random(seed);
        for (var c = 0; c < columns; c++)
        {
            for (var j = 0; j < rows; j++)
            {
                var place = new Vector3(Along(c, columns), random.NextSingle() - 0.5f, Along(j, rows)) * size;
                // The later tiles appear only further along.
                var tile = random.Next((int)MathF.Round((uvGrid.x * uvGrid.y - 1) * (float)c / columns) + 1);
                var (width, height) = (1f / uvGrid.x, 1f / uvGrid.y);
                var area = new Rect(tile % uvGrid.x * width, tile / uvGrid.x * height, width, height);
                _puffs.Add(new Puff(place, area, random.NextSingle(), random.NextSingle()));
            }
        }

        _bounds = new Bounds(-size / 2 - new Vector3(expandBounds), size / 2 + new Vector3(expandBounds));

        float Along(int cell, int cells) => Math.Clamp((random.NextSingle() - 0.5f) / cells * 0.5f + (float)cell / cells - 0.5f, -0.5f, 0.5f);
    }

    protected override void OnStart()
    {
        seed = Random.Shared.Next(1000);
        Generate();
    }

    protected override void Collect(Frame frame, in Matrix4x4 viewProjection)
    {
        var world = transform.localToWorld;
        if (frame.isLow || !_bounds.IsSeenBy(world * viewProjection))
            return;

        var whole = frame.effects.Find(sprite);
        var tint = color.rgba * new Vector4(Vector3.SquareRoot(frame.lighting.fogColor), 1);
        foreach (var puff in _puffs)
        {
            var uv = whole.uv;
            var tile = new Rect(uv.x + puff.tile.x * uv.width, uv.y + puff.tile.y * uv.height, puff.tile.width * uv.width, puff.tile.height * uv.height);
            frame.effects.Spot(
                whole with { uv = tile }, Vector3.Transform(puff.place, world), expandBounds * (0.7f + 0.3f * puff.size), tint,
                puff.turn * MathF.Tau);
        }
    }
}
