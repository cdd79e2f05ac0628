using System.Numerics;
using Raylib_cs;
using Vessel.Models;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>What all 3D passes share: buffers by mesh, culling, and drawing those items that have the wanted part.</summary>
internal sealed class ScenePass
{
    // Our faces are clockwise and the projection mirrors them, so GL takes the outer side for the back.
    private const int ShowOutside = 0;
    private const int ShowInside = 1;

    private const int FramesKept = 60;

    private static readonly SurfaceColors Unpainted = new();

    private readonly Dictionary<MeshData, GlMesh> _meshes = [];
    private readonly List<MeshData> _unused = [];
    private float[] _distances = new float[256];
    private int[] _order = new int[256];
    private int _frame;

    public static void Begin(bool showsInside = false)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(showsInside ? ShowInside : ShowOutside);
    }

    /// <summary>Once a frame: frees the buffers of meshes that nobody has drawn for a while.</summary>
    public void Tidy()
    {
        if (++_frame % FramesKept != 0)
            return;

        foreach (var (mesh, buffers) in _meshes)
        {
            if (_frame - buffers.lastFrame >= FramesKept)
                _unused.Add(mesh);
        }

        foreach (var mesh in _unused)
        {
            _meshes[mesh].Dispose();
            _meshes.Remove(mesh);
        }

        _unused.Clear();
    }

    /// <summary>
    /// Draws what is seen, the nearest first: what lies behind needs no light any more. Scenery that casts no shadow is the ground, below
    /// everything, and so comes last.
    /// </summary>
    public void Draw(
        List<DrawItem> items, ShaderProgram shader, in Matrix4x4 viewProjection, uint layers, DrawParts parts = DrawParts.Surface)
    {
        const float groundDistance = 1e6f;

        if (_order.Length < items.Count)
            (_distances, _order) = (new float[items.Count * 2], new int[items.Count * 2]);

        var count = 0;
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[i];
            if ((item.layers & layers) == 0 || (item.parts & parts) != parts)
                continue;
            if (parts == DrawParts.Surface && item.parts.HasFlag(DrawParts.NoSurface))
                continue;

            var seen = item.world * viewProjection;
            if (!item.mesh.bounds.IsSeenBy(seen))
                continue;

            var center = Vector4.Transform((item.mesh.bounds.min + item.mesh.bounds.max) / 2, seen);
            _distances[count] = center.Z / MathF.Max(center.W, 0.001f) + (item.parts == DrawParts.Surface ? groundDistance : 0);
            _order[count++] = i;
        }

        Array.Sort(_distances, _order, 0, count);
        shader.Set("viewProjection", viewProjection);
        SurfaceColors? colors = null;
        foreach (var index in _order.AsSpan(0, count))
        {
            var item = items[index];
            shader.Set("world", item.world);
            if (colors != (item.colors ?? Unpainted))
            {
                colors = item.colors ?? Unpainted;
                shader.Set("dyes", colors.dyes);
                shader.Set("glow", colors.glow);
            }

            BuffersOf(item.mesh).Draw(_frame);
        }
    }

    private GlMesh BuffersOf(MeshData mesh)
    {
        if (!_meshes.TryGetValue(mesh, out var buffers))
            _meshes.Add(mesh, buffers = new GlMesh(mesh));
        return buffers;
    }
}
