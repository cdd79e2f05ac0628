using System.Numerics;
using Game.Art.Lights;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;

namespace Game.Art.Places;

/// <summary>
/// Collects a place. Things that stand up go into <see cref="mesh"/> and cast shadows, what lies flat goes into <see cref="flat"/>.
/// </summary>
public sealed class PlaceBuilder
{
    private const float CellSize = 6;

    private readonly List<Rect> _walls = [];
    private readonly List<(Vector3 center, float reach, Vector3 color)> _glows = [];
    private readonly List<(Vector3 place, float size)> _vents = [];

    public PlaceBuilder(int seed)
    {
        random = new Random(seed);
        // Darker near the ground: nearly free, and everything seems to stand firmly.
        mesh.shade = place => GlowAt(place) * (0.7f + 0.3f * Math.Clamp(place.Y / 0.7f, 0, 1));
        flat.shade = GlowAt;
    }

    public MeshBuilder mesh { get; } = new();
    public MeshBuilder flat { get; } = new();
    public Random random { get; private set; }

    /// <summary>
    /// Paints the light of a lamp or a furnace into everything that is added later: there is only one real light, the sun. Negative
    /// colours make a dark corner.
    /// </summary>
    public void Glow(Vector3 center, float reach, Vector3 color) => _glows.Add((center, reach, color));

    /// <summary>Steam rises here.</summary>
    public void AddVent(Vector3 place, float size) => _vents.Add((place, size));

    /// <summary>Nobody can stand there.</summary>
    public void Block(Vector3 center, float width, float depth) => _walls.Add(Rect.Around(new Vector2(center.X, center.Z), width, depth));

    public bool IsFree(Vector3 place, float margin) => !_walls.Exists(wall => wall.Inset(-margin).Contains(new Vector2(place.X, place.Z)));

    /// <summary>What is built next looks the same each time, whatever else is built.</summary>
    public void Begin(Vector3 place) => random = new Random((int)(place.X * 100) * 31 + (int)(place.Z * 100));

    public Place Finish(Action<Lighting>? light = null)
    {
        var objects = mesh.BuildCells(CellSize);
        return new Place
        {
            ground = flat.BuildCells(CellSize),
            objects = objects,
            lamps = Lamp.FindIn([.. objects]),
            walls = _walls,
            vents = _vents,
            light = light ?? (_ => { }),
        };
    }

    private Vector3 GlowAt(Vector3 place)
    {
        var sum = Vector3.One;
        foreach (var (center, reach, color) in _glows)
        {
            var share = MathF.Max(0, 1 - Vector3.Distance(center, place) / reach);
            sum += color * share * share;
        }

        return Vector3.Max(sum, Vector3.Zero);
    }
}
