using System.Numerics;
using Vessel.Render;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>Draws the scene as the sun sees it, depth only. The world pass asks this map which points the sun reaches.</summary>
internal sealed class ShadowPass
{
    public const int MapSize = 1024;

    private readonly ScenePass _scene;
    private readonly ShaderProgram _shader = new("scene.vert", "depth.frag");
    private readonly uint _framebuffer = Rlgl.LoadFramebuffer();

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

    public void Draw(Frame frame, in Matrix4x4 shadowViewProjection)
    {
        Rlgl.EnableFramebuffer(_framebuffer);
        Rlgl.Viewport(0, 0, MapSize, MapSize);
        ScenePass.Begin();
        Rlgl.ClearScreenBuffers();
        _shader.Use();
        _scene.Draw(frame.items, _shader, shadowViewProjection, DrawParts.Shadow);
        Rlgl.DisableFramebuffer();
    }
}
