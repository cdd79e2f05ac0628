using System.Numerics;
using System.Runtime.InteropServices;
using Vessel.Maths;

namespace Vessel.Models;

/// <summary>A point of a face and the smooth normal there.</summary>
public readonly record struct Corner(Vector3 position, Vector3 normal);

/// <summary>
/// Collects faces into a mesh. The shapes themselves are in <see cref="MeshShapes"/>. Corners go clockwise as seen from outside
/// in our left-handed world, so that Cross(b - a, c - a) points outwards.
/// </summary>
public sealed class MeshBuilder(int seed = 1)
{
    private readonly Random _random = new(seed);
    private readonly Dictionary<Vertex, int> _known = [];
    private readonly List<Vertex> _vertices = [];
    private readonly List<int> _indices = [];
    private Matrix4x4 _place = Matrix4x4.Identity;
    private Matrix4x4 _transform = Matrix4x4.Identity;
    private Dye _dye = Vector3.One;
    private float _glow;
    private int _faceStart;

    /// <summary>How much the brightness of flat faces varies: a little of it makes simple shapes look made by hand.</summary>
    public float tint = 0.035f;

    /// <summary>Smooth faces share their vertices. They get no tint, since then nothing could be joined.</summary>
    public bool isSmooth;

    /// <summary>Multiplies the colour by place, for painted ground or for shade near it.</summary>
    public Func<Vector3, Vector3>? shade;

    /// <summary>Binds each vertex to bones by its place.</summary>
    public Func<Vector3, BoneBlend>? bind;

    /// <summary>Starts a new object; its parts are placed relative to it.</summary>
    public MeshBuilder Place(Vector3 position, float yaw = 0, float scale = 1)
    {
        _place = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(Projection.Euler(0, yaw)) * Matrix4x4.CreateTranslation(position);
        _transform = _place;
        return this;
    }

    public MeshBuilder Part(Vector3 offset, float pitch = 0, float yaw = 0, float roll = 0)
    {
        _transform = Matrix4x4.CreateFromQuaternion(Projection.Euler(pitch, yaw, roll)) * Matrix4x4.CreateTranslation(offset) * _place;
        return this;
    }

    /// <summary>Turns what follows around the current place.</summary>
    public MeshBuilder Turn(float pitch, float yaw = 0, float roll = 0)
    {
        _transform = Matrix4x4.CreateFromQuaternion(Projection.Euler(pitch, yaw, roll)) * _transform;
        return this;
    }

    public MeshBuilder Stretch(float x, float y, float z)
    {
        _transform = Matrix4x4.CreateScale(x, y, z) * _transform;
        return this;
    }

    public MeshBuilder Paint(uint rgb, float brightness = 1, float glow = 0) => Paint(Rgba.Hex(rgb).rgb * brightness, glow);

    public MeshBuilder Paint(Dye dye, float glow = 0)
    {
        _dye = dye;
        _glow = glow;
        return this;
    }

    public void Triangle(in Corner a, in Corner b, in Corner c) => Quad(a, b, c, c);

    /// <summary>Two of the corners may coincide; what remains is a triangle.</summary>
    public void Quad(in Corner a, in Corner b, in Corner c, in Corner d)
    {
        var face = Vector3.Cross(c.position - a.position, d.position - b.position);
        if (face.LengthSquared() < 1e-14f)
            return;

        var dye = isSmooth ? _dye : _dye * (1 + (_random.NextSingle() * 2 - 1) * tint);
        _faceStart = _vertices.Count;
        var (i, j, k) = (Add(a, face, dye), Add(b, face, dye), Add(c, face, dye));
        var l = d == c ? k : Add(d, face, dye);
        AddTriangle(i, j, k);
        AddTriangle(i, k, l);
    }

    /// <summary>A finished mesh, placed like a shape: a saw on its bench. It keeps its colours and gets the shade of the place.</summary>
    public MeshBuilder Add(MeshData part, in Matrix4x4 place)
    {
        var transform = place * _place;
        var first = new int[part.vertices.Length];
        for (var i = 0; i < first.Length; i++)
        {
            var vertex = part.vertices[i];
            var position = Vector3.Transform(vertex.position, transform);
            first[i] = _vertices.Count;
            _vertices.Add(vertex with
            {
                position = position,
                normal = PackedNormal.From(Vector3.TransformNormal(vertex.normal.direction, transform)),
                hull = PackedNormal.From(Vector3.TransformNormal(vertex.hull.direction, transform)),
                color = shade is null ? vertex.color : Rgba.From(vertex.color.rgb * shade(position), vertex.color.a / 255f),
                bones = bind?.Invoke(position) ?? default,
            });
        }

        foreach (var index in part.indices)
            _indices.Add(first[index]);
        return this;
    }

    public MeshData Build() => new(_vertices.ToArray(), _indices.ToArray());

    /// <summary>
    /// Cuts scenery into square cells, so that those outside the picture need not be drawn. Scenery is large, so the builder is emptied.
    /// </summary>
    public List<MeshData> BuildCells(float size)
    {
        var cells = new Dictionary<(int x, int z), List<int>>();
        for (var i = 0; i < _indices.Count; i += 3)
        {
            var place = _vertices[_indices[i]].position / size;
            var key = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z));
            if (!cells.TryGetValue(key, out var cell))
                cells.Add(key, cell = []);
            cell.AddRange(CollectionsMarshal.AsSpan(_indices).Slice(i, 3));
        }

        var (used, newNumbers) = (new List<Vertex>(), new int[_vertices.Count]);
        List<MeshData> meshes = [.. cells.Values.Select(cell => Extract(cell, used, newNumbers))];
        _known.Clear();
        _vertices.Clear();
        _indices.Clear();
        (_vertices.Capacity, _indices.Capacity) = (0, 0);
        return meshes;
    }

    /// <param name="used">Scratch.</param>
    /// <param name="newNumbers">For all vertices, counted from 1; 0 for those that have none yet. It is left as it was.</param>
    private MeshData Extract(List<int> part, List<Vertex> used, int[] newNumbers)
    {
        used.Clear();
        var newIndices = new int[part.Count];
        for (var i = 0; i < newIndices.Length; i++)
        {
            ref var number = ref newNumbers[part[i]];
            if (number == 0)
            {
                used.Add(_vertices[part[i]]);
                number = used.Count;
            }

            newIndices[i] = number - 1;
        }

        foreach (var index in part)
            newNumbers[index] = 0;
        return new MeshData(used.ToArray(), newIndices);
    }

    private int Add(in Corner corner, Vector3 face, Dye dye)
    {
        var position = Vector3.Transform(corner.position, _transform);
        var hull = PackedNormal.From(Vector3.TransformNormal(corner.normal, _transform));
        var vertex = new Vertex
        {
            position = position,
            normal = isSmooth ? hull : PackedNormal.From(Vector3.TransformNormal(face, _transform)),
            hull = hull,
            color = Rgba.From(shade is null ? dye.rgb : dye.rgb * shade(position), _glow),
            bones = bind?.Invoke(position) ?? default,
            slot = dye.slot,
        };

        // Each flat face of scenery has a tint of its own, so only its own corners can be equal. There are a million of them.
        if (!isSmooth && tint > 0 && bind is null)
        {
            var equal = _vertices.IndexOf(vertex, _faceStart);
            if (equal >= 0)
                return equal;

            _vertices.Add(vertex);
            return _vertices.Count - 1;
        }

        if (!_known.TryGetValue(vertex, out var index))
        {
            index = _vertices.Count;
            _known.Add(vertex, index);
            _vertices.Add(vertex);
        }

        return index;
    }

    private void AddTriangle(int a, int b, int c)
    {
        var (first, second, third) = (_vertices[a].position, _vertices[b].position, _vertices[c].position);
        if (first == second || second == third || third == first)
            return;

        _indices.Add(a);
        _indices.Add(b);
        _indices.Add(c);
    }
}
