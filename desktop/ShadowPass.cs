using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>Draws the scene as the sun sees it, depth only. The world pass asks this map which points the sun reaches.</summary>
internal sealed class ShadowPass
{
    private const int MapSize = 1024;

    private readonly ScenePass _scene;
    private readonly ShaderProgram _shader = new("depth.vert", "depth.frag");
    private readonly uint _framebuffer = Rlgl.LoadFramebuffer();
    private int _cast;
    private int _content;
    private bool _wasDrawn;

    public ShadowPass(ScenePass scene)
    {
        _scene = scene;
        map = Rlgl.LoadTextureDepth(MapSize, MapSize, false);
        Rlgl.FramebufferAttach(_framebuffer, map, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);

        Rlgl.EnableTexture(map);
        Gl11.SetTexture(Gl11.TextureCompareMode, Gl11.CompareRefToTexture);
        Gl11.SetTexture(Gl11.TextureMinFilter, Gl11.Linear);
        Gl11.SetTexture(Gl11.TextureMagFilter, Gl11.Linear);
        // The border is infinitely far away, so everything outside the map is lit.
        Gl11.SetTexture(Gl11.TextureWrapS, Gl11.ClampToBorder);
        Gl11.SetTexture(Gl11.TextureWrapT, Gl11.ClampToBorder);
        Gl11.SetTexture(Gl11.TextureBorderColor, 1, 1, 1, 1);
        Rlgl.DisableTexture();
    }

    public uint map { get; }

    /// <summary>What the map shows. It can be that of the frame before.</summary>
    public Matrix4x4 viewProjection { get; private set; }

    /// <summary>
    /// Draws the map anew if something in it has moved, and never in two frames running: nobody sees a shadow that is a frame late, and
    /// without a graphics card the map costs a quarter of the frame.
    /// </summary>
    public void Update(Frame frame)
    {
        var wanted = frame.lighting.ShadowViewProjection(frame.focus, MapSize);
        var (cast, content) = ContentOf(frame, wanted);
        if (cast == _cast && (_wasDrawn || content == _content))
        {
            _wasDrawn = false;
            return;
        }

        (_wasDrawn, _cast, _content, viewProjection) = (true, cast, content, wanted);
        Rlgl.EnableFramebuffer(_framebuffer);
        Rlgl.Viewport(0, 0, MapSize, MapSize);
        ScenePass.Begin();
        Rlgl.ClearScreenBuffers();
        _shader.Use();
        _scene.Draw(frame.items, _shader, wanted, frame.layers, DrawParts.Shadow);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Who is there, roughly; and how exactly everything stands.</summary>
    private static (int cast, int content) ContentOf(Frame frame, in Matrix4x4 wanted)
    {
        const float jump = 3;

        var cast = new HashCode();
        var content = new HashCode();
        cast.Add(Vector3.Truncate(frame.focus / jump));
        content.Add(wanted);
        foreach (var item in frame.items)
        {
            if (!item.parts.HasFlag(DrawParts.Shadow))
                continue;

            cast.Add(RuntimeHelpers.GetHashCode(item.mesh));
            content.Add(item.world);
            content.Add(item.mesh.revision);
        }

        return (cast.ToHashCode(), content.ToHashCode());
    }
}
