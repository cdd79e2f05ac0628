using System.Numerics;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Ui;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>
/// Draws 3D models into the colour atlas, once at start-up. Offscreen targets have no multisampling, so an icon is drawn four
/// times as large and then shrunk.
/// </summary>
internal sealed class IconBaker(ScenePass scene, UiPass ui, RenderTexture2D atlas)
{
    private const int Oversampling = 4;
    private const int MaxIconSize = 256;
    private const int CanvasSize = MaxIconSize * Oversampling;

    private readonly WorldPass _world = new(scene, shadowMap: null);
    private readonly OutlinePass _outline = new(scene);
    private readonly RenderTexture2D _canvas = CreateCanvas();
    private readonly UiVertex[] _quads = new UiVertex[16];

    public void Bake(SpriteSheet sprites, string name, int size, Frame frame, in Matrix4x4 viewProjection, float outlineWidth)
    {
        var pixels = size * Oversampling;
        Rlgl.EnableFramebuffer(_canvas.Id);
        Rlgl.Viewport(0, 0, pixels, pixels);
        Rlgl.EnableDepthMask();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        _world.Draw(frame, viewProjection, Matrix4x4.Identity, pixels, pixels);
        _outline.Draw(frame, viewProjection, outlineWidth);

        Shrink(sprites.Reserve(name, size, size), size);
        Rlgl.DisableFramebuffer();
    }

    // Each sample lies between four texels and averages them. Four such samples, added up, cover all sixteen of a pixel.
    private void Shrink((int x, int y) place, int size)
    {
        const float texel = 1f / CanvasSize;
        var share = new Rgba(255, 255, 255, 64);
        var part = (float)size / MaxIconSize;

        for (var i = 0; i < 4; i++)
        {
            var shift = new Vector2(i % 2 * 2 - 1, i / 2 * 2 - 1) * texel;
            // GL draws from the bottom up, images lie top down. Turned over here, and nowhere else.
            SetQuad(_quads.AsSpan(i * 4, 4), new Rect(place.x, place.y, size, size), new Rect(shift.X, part + shift.Y, part, -part), share);
        }

        Rlgl.EnableFramebuffer(atlas.Id);
        Rlgl.Viewport(0, 0, SpriteSheet.Width, SpriteSheet.Height);
        ui.Draw(_quads, _canvas.Texture.Id, new Vector4(2f / SpriteSheet.Width, 2f / SpriteSheet.Height, -1, -1), BlendMode.AddColors);
    }

    private static void SetQuad(Span<UiVertex> quad, Rect place, Rect uv, Rgba color)
    {
        quad[0] = new UiVertex { position = new Vector2(place.x, place.y), uv = new Vector2(uv.x, uv.y), color = color };
        quad[1] = new UiVertex { position = new Vector2(place.x, place.bottom), uv = new Vector2(uv.x, uv.bottom), color = color };
        quad[2] = new UiVertex { position = new Vector2(place.right, place.bottom), uv = new Vector2(uv.right, uv.bottom), color = color };
        quad[3] = new UiVertex { position = new Vector2(place.right, place.y), uv = new Vector2(uv.right, uv.y), color = color };
    }

    private static RenderTexture2D CreateCanvas()
    {
        var canvas = Raylib.LoadRenderTexture(CanvasSize, CanvasSize);
        Raylib.SetTextureFilter(canvas.Texture, TextureFilter.Bilinear);
        return canvas;
    }
}
