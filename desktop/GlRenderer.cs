using System.Numerics;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Text;
using Vessel.Ui;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>Draws a frame: shadow map, world, outlines, UI. Needs an open window.</summary>
public sealed class GlRenderer
{
    private const float OutlineWidth = 0.018f;

    private readonly ShadowPass? _shadows;
    private readonly WorldPass _world;
    private readonly OutlinePass _outline;
    private readonly UiPass _ui;
    private readonly IconBaker _baker;
    private readonly SpriteSheet _sprites;
    private readonly RenderTexture2D _atlas;

    /// <param name="hasShadows">Without a graphics card the shadow map takes about half of the frame.</param>
    public GlRenderer(SpriteSheet sprites, FontSet fonts, bool hasShadows)
    {
        var scene = new ScenePass();
        _sprites = sprites;
        _atlas = UploadAtlas(sprites);
        _shadows = hasShadows ? new ShadowPass(scene) : null;
        _world = new WorldPass(scene, _shadows?.map);
        _outline = new OutlinePass(scene);
        _ui = new UiPass(fonts.atlas);
        _baker = new IconBaker(scene, _ui, _atlas);
    }

    /// <summary>Draws the frame's items into the sprite sheet under a name of its own.</summary>
    public void Bake(string name, int size, Frame frame, in Matrix4x4 viewProjection, float outlineWidth) =>
        _baker.Bake(_sprites, name, size, frame, viewProjection, outlineWidth);

    public void Draw(Frame frame, int width, int height)
    {
        var viewProjection = frame.camera.ViewProjection((float)width / height);
        var shadowViewProjection = frame.lighting.ShadowViewProjection(frame.focus, ShadowPass.MapSize);
        _shadows?.Draw(frame, shadowViewProjection);

        Rlgl.Viewport(0, 0, width, height);
        Rlgl.EnableDepthMask();
        var sky = Rgba.From(Vector3.SquareRoot(frame.lighting.fogColor));
        Rlgl.ClearColor(sky.r, sky.g, sky.b, sky.a);
        Rlgl.ClearScreenBuffers();

        _world.Draw(frame, viewProjection, shadowViewProjection, width, height);
        _outline.Draw(frame, viewProjection, OutlineWidth);
        _ui.Draw(frame.ui.vertices, _atlas.Texture.Id, new Vector4(2f / width, -2f / height, -1, 1));
    }

    /// <summary>Waits for the graphics card. Only for measuring.</summary>
    public static void Finish() => Gl11.Finish();

    private static unsafe RenderTexture2D UploadAtlas(SpriteSheet sprites)
    {
        var atlas = Raylib.LoadRenderTexture(SpriteSheet.Width, SpriteSheet.Height);
        Raylib.SetTextureFilter(atlas.Texture, TextureFilter.Bilinear);
        fixed (Rgba* pixels = sprites.pixels)
            Rlgl.UpdateTexture(atlas.Texture.Id, 0, 0, SpriteSheet.Width, SpriteSheet.Height, PixelFormat.UncompressedR8G8B8A8, pixels);
        return atlas;
    }
}
