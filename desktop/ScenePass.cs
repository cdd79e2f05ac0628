using System.Numerics;
using Vessel.Models;
using Vessel.Render;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>What all 3D passes share: buffers by mesh, culling, and drawing those items that have the wanted part.</summary>
internal sealed class ScenePass
{
    // Our faces are clockwise and the projection mirrors them, so GL takes the outer side for the back.
    private const int ShowOutside = 0;
    private const int ShowInside = 1;

    private readonly Dictionary<MeshData, GlMesh> _meshes = [];

    public static void Begin(bool showsInside = false)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(showsInside ? ShowInside : ShowOutside);
    }

    public void Draw(List<DrawItem> items, ShaderProgram shader, in Matrix4x4 viewProjection, DrawParts parts = DrawParts.Surface)
    {
        shader.Set("viewProjection", viewProjection);
        foreach (var item in items)
        {
            if (parts == DrawParts.Surface && item.parts.HasFlag(DrawParts.NoSurface))
                continue;
            if ((item.parts & parts) != parts || !item.mesh.bounds.IsSeenBy(item.world * viewProjection))
                continue;

            shader.Set("world", item.world);
            BuffersOf(item.mesh).Draw();
        }
    }

    private GlMesh BuffersOf(MeshData mesh)
    {
        if (!_meshes.TryGetValue(mesh, out var buffers))
            _meshes.Add(mesh, buffers = new GlMesh(mesh));
        return buffers;
    }
}
