using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>Draws the scene as the sun sees it, depth only. The world pass asks this map which points the sun reaches.</summary>
internal sealed class ShadowPass(ScenePass scene)
{
    private readonly ShaderProgram _shader = new("depth.vert", "depth.frag");
    private uint _framebuffer;
    private int _size;
    private int _cast;
    private int _content;
    private bool _wasDrawn;

    /// <summary>0 while nothing casts shadows.</summary>
    public uint map { get; private set; }

    /// <summary>What the map shows. It can be that of the frame before.</summary>
    public Matrix4x4 viewProjection { get; private set; }

    /// <summary>
    /// Draws the map anew if something in it has moved, and never in two frames running: nobody sees a shadow that is a frame late, and
    /// without a graphics card the map costs a quarter of the frame.
    /// </summary>
    public void Update(Frame frame)
    {
        var size = frame.isLow ? 0 : frame.lighting.shadowMapSize;
        if (_size != size)
            Resize(size);
        if (size == 0)
            return;

        var wanted = frame.lighting.ShadowViewProjection(frame.focus, size);
        var (cast, content) = ContentOf(frame, wanted);
        if (cast == _cast && (_wasDrawn || content == _content))
        {
            _wasDrawn = false;
            return;
        }

        (_wasDrawn, _cast, _content, viewProjection) = (true, cast, content, wanted);
        Rlgl.EnableFramebuffer(_framebuffer);
        Rlgl.Viewport(0, 0, size, size);
        ScenePass.Begin();
        Rlgl.ClearScreenBuffers();
        _shader.Use();
        scene.Draw(frame.items, _shader, wanted, frame.layers, DrawParts.Shadow);
        Rlgl.DisableFramebuffer();
    }

    private void Resize(int size)
    {
        if (_size > 0)
        {
            Rlgl.UnloadFramebuffer(_framebuffer);
            Rlgl.UnloadTexture(map);
        }

        (_size, map, _cast) = (size, 0, 0);
        if (size == 0)
            return;

        map = Rlgl.LoadTextureDepth(size, size, false);
        _framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(_framebuffer, map, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.EnableFramebuffer(_framebuffer);
        Gl11.UseNoColors();
        Rlgl.DisableFramebuffer();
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

    /// <summary>One hash of what casts shadows and roughly where the focus is, and one of where exactly everything stands.</summary>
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
