using System.Numerics;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Places;

/// <summary>Flat ground whose colours tell where people walk. Paths are lines; their edges are soft and a little crooked.</summary>
public sealed class Terrain(District district, float pathWidth, params Vector3[][] paths)
{
    private readonly Vector3 _ground = Palette.SeenAs(district.ground);
    private readonly Vector3 _path = Palette.SeenAs(district.path);

    /// <summary>Width of a cell. Where slabs cover the ground, nobody sees how coarse it is.</summary>
    public float step { get; init; } = 0.5f;

    public Rect area { get; init; } = Rect.Around(default, 36, 36);

    /// <summary>0 beside the paths, 1 in the middle, soft in between.</summary>
    public float PathAt(Vector3 place)
    {
        var wobble = 0.28f * MathF.Sin(place.X * 2.3f + place.Z) * MathF.Sin(place.Z * 2.1f - place.X * 0.7f);
        return Math.Clamp((pathWidth + wobble - DistanceToPath(place)) / 0.5f + 0.5f, 0, 1);
    }

    public void Build(MeshBuilder mesh)
    {
        var (tint, shade) = (mesh.tint, mesh.shade);
        mesh.Place(default).Paint(Vector3.One);
        mesh.tint = 0.018f;

        // Six triangles meet in most points, and each asks for the colour there.
        var colors = new Dictionary<Vector3, Vector3>();
        mesh.shade = place => colors.TryGetValue(place, out var color)
            ? color
            : colors[place] = ColorAt(place) * (shade?.Invoke(place) ?? Vector3.One);
        for (var z = (int)(area.y / step); z < area.bottom / step; z++)
            for (var x = (int)(area.x / step); x < area.right / step; x++)
                BuildCell(mesh, new Vector3(x, 0, z) * step, isTurned: ((x + z) & 1) == 0);
        (mesh.tint, mesh.shade) = (tint, shade);
    }

    // The diagonal changes from cell to cell; otherwise the eye finds stripes.
    private void BuildCell(MeshBuilder mesh, Vector3 corner, bool isTurned)
    {
        Corner At(float x, float z) => new(corner + new Vector3(x, 0, z) * step, Vector3.UnitY);

        var (a, b, c, d) = (At(0, 0), At(0, 1), At(1, 1), At(1, 0));
        mesh.Triangle(a, b, isTurned ? c : d);
        mesh.Triangle(isTurned ? a : b, c, d);
    }

    private Vector3 ColorAt(Vector3 place)
    {
        var patches = 0.25f * (MathF.Sin(place.X * 0.55f + 1) * MathF.Cos(place.Z * 0.45f) + MathF.Sin(place.X * 0.21f - place.Z * 0.27f));
        var trodden = 0.5f * MathF.Sin(place.X * 1.7f) * MathF.Cos(place.Z * 1.3f);
        var path = PathAt(place);
        // The ground is darkest right beside a path, and its shadows are cooler than its lights.
        var edge = 1 - 0.6f * path * (1 - path);
        var ground = _ground * (Vector3.One + patches * new Vector3(0.42f, 0.3f, 0.2f));
        return Vector3.Lerp(ground, _path * (1 + trodden * 0.14f), path) * edge;
    }

    private float DistanceToPath(Vector3 place)
    {
        var nearest = float.MaxValue;
        foreach (var path in paths)
        {
            for (var i = 0; i + 1 < path.Length; i++)
            {
                var way = path[i + 1] - path[i];
                var share = Math.Clamp(Vector3.Dot(place - path[i], way) / way.LengthSquared(), 0, 1);
                nearest = MathF.Min(nearest, Vector3.Distance(place, path[i] + way * share));
            }
        }

        return nearest;
    }
}
