/*
 * Renders a picture onto a canvas that all pictures share, then copies it, shrunk, into its area
 * of the atlas. The world, outline and effect passes are borrowed from the caller; the canvas, the
 * shrink shader and the unit square are its own. Each Draw clears the canvas first, so nothing of
 * the previous picture remains, and ends with the default framebuffer bound.
 */
using System.Numerics;
using Raylib_cs;
using Vessel.Maths;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>
/// Draws 3D models into the colour atlas. Offscreen targets have no multisampling, so a small picture is drawn up to four times as large
/// and then shrunk.
/// </summary>
internal sealed unsafe class PicturePass
{
    private const int CanvasSize = 1024;
    private const int MaxOversampling = 4;

    private readonly WorldPass _world;
    private readonly OutlinePass _outline;
    private readonly EffectPass _effects;
    private readonly ShaderProgram _shrink = new("shrink.vert", "shrink.frag");
    private readonly RenderTexture2D _canvas = Raylib.LoadRenderTexture(CanvasSize, CanvasSize);
    private readonly uint _square;

    public PicturePass(WorldPass world, OutlinePass outline, EffectPass effects)
    {
        (_world, _outline, _effects) = (world, outline, effects);
        // Shrinking relies on this filter: one sample between four texels returns their average.
        Raylib.SetTextureFilter(_canvas.Texture, TextureFilter.Bilinear);

        ReadOnlySpan<Vector2> corners = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];
        ReadOnlySpan<ushort> indices = [0, 1, 2, 0, 2, 3];
        _square = Rlgl.LoadVertexArray();
        // The index buffer is remembered by whichever vertex array is bound, so the array stays
        // bound until both buffers are loaded.
        Rlgl.EnableVertexArray(_square);
        fixed (Vector2* data = corners)
            Rlgl.LoadVertexBuffer(data, sizeof(Vector2) * corners.Length, false);
        Rlgl.SetVertexAttribute(0, 2, Gl11.Float, false, sizeof(Vector2), 0);
        Rlgl.EnableVertexAttribute(0);
        fixed (ushort* data = indices)
            Rlgl.LoadVertexBufferElement(data, sizeof(ushort) * indices.Length, false);
        Rlgl.DisableVertexArray();
    }

    public void Draw(Picture picture, Atlas atlas)
    {
        // The longer side must be from 1 to 1024 pixels: it divides the canvas size below, and the
        // picture has to fit the canvas.
        var longer = (int)MathF.Max(picture.area.width, picture.area.height);
        var most = Math.Min(picture.oversampling, CanvasSize / longer);
        // The result is 1, 2 or 4, never 3. Asked for 4, a 200 pixel picture gets 4 (1024 / 200 =
        // 5), a 300 pixel one drops from 3 to 2, and a 600 pixel one gets 1.
        var oversampling = most >= MaxOversampling ? MaxOversampling : Math.Clamp(most, 1, 2);
        var size = new Vector2(picture.area.width, picture.area.height) * oversampling;
        Rlgl.EnableFramebuffer(_canvas.Id);
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        Rlgl.EnableDepthMask();
        var background = Rgba.From(picture.background);
        Rlgl.ClearColor(background.r, background.g, background.b, background.a);
        Rlgl.ClearScreenBuffers();
        _world.Draw(picture.items, picture.layers, picture.lighting, picture.viewProjection, picture.eye, size, shadows: null);
        if (picture.outlineWidth > 0)
            _outline.Draw(picture.items, picture.layers, picture.viewProjection, picture.eye, picture.outlineWidth);
        if (picture.effects is not null)
            _effects.Draw(picture.effects, picture.layers, atlas.texture, picture.viewProjection);

        Rlgl.EnableFramebuffer(atlas.framebuffer);
        Rlgl.Viewport((int)picture.area.x, (int)picture.area.y, (int)picture.area.width, (int)picture.area.height);
        // With blending off, the picture replaces what the atlas held there, transparency
        // included.
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        _shrink.Use();
        _shrink.Set("canvas", 0);
        // The used part of the canvas: 200 pixels drawn four times as large fill 800 / 1024 = 0.78
        // of it.
        _shrink.Set("source", new Vector4(0, 0, size.X / CanvasSize, size.Y / CanvasSize));
        // At 4, a pixel covers 4 x 4 texels, more than one filtered sample reaches, so the shader
        // gets a step of one texel. At 2, a sample at the pixel's centre already averages its four
        // texels, and at 1 it hits just one, so the step is 0.
        _shrink.Set("texel", new Vector2(oversampling == MaxOversampling ? 1f / CanvasSize : 0));
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(_canvas.Texture.Id);
        Rlgl.EnableVertexArray(_square);
        Gl11.DrawTriangles(6, Gl11.UnsignedShort);
        Rlgl.DisableVertexArray();
        Rlgl.DisableFramebuffer();
    }
}
