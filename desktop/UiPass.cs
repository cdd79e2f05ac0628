/*
 * Uploads the glyph atlas and draws the UI's quads over whatever the current target holds.
 * SetGlyphs has to run before the first Draw with text, and again when the atlas changes, since
 * the texture starts without pixels. Draw sets its whole state itself and leaves depth test and
 * culling off.
 */
using System.Numerics;
using Raylib_cs;
using Vessel.Text;
using Vessel.Ui;

namespace Tarvex.Desktop;

/// <summary>Draws the quads of the UI: both atlases are bound at once, so all of it is one draw call.</summary>
internal sealed unsafe class UiPass
{
    private const int GlyphSlot = 1;

    private readonly ShaderProgram _shader = new("ui.vert", "ui.frag");
    /// <summary>
    /// Sizes and offsets follow the memory layout of UiVertex and have to change together with it.
    /// </summary>
    private readonly QuadBuffers<UiVertex> _buffers = new(
        new VertexPart(2, Gl11.Float, 0), new VertexPart(2, Gl11.Float, 8), new VertexPart(4, Gl11.UnsignedByte, 16),
        new VertexPart(2, Gl11.UnsignedByte, 20));
    private readonly uint _glyphs = Rlgl.LoadTexture(null, GlyphAtlas.Width, GlyphAtlas.Height, PixelFormat.UncompressedGrayscale, 1);

    public UiPass()
    {
        Rlgl.TextureParameters(_glyphs, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(_glyphs, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    /// <summary>The letters of all texts that follow.</summary>
    public void SetGlyphs(GlyphAtlas atlas)
    {
        fixed (byte* pixels = atlas.pixels)
            Rlgl.UpdateTexture(_glyphs, 0, 0, GlyphAtlas.Width, GlyphAtlas.Height, PixelFormat.UncompressedGrayscale, pixels);
    }

    public void Draw(ReadOnlySpan<UiVertex> vertices, uint sprites, Vector2 size)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        // Expects colours that are already multiplied by their alpha.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);

        _shader.Use();
        // Scale in x and y, offset in z and w. At a width of 1280, x runs from -1 at 0 to 1 at
        // 1280; y is flipped, so 0 is the top.
        _shader.Set("toClip", new Vector4(2 / size.X, -2 / size.Y, -1, 1));
        _shader.Set("fieldWidth", 2f * GlyphAtlas.Padding);
        _shader.Set("sprites", 0);
        _shader.Set("glyphs", GlyphSlot);
        Rlgl.ActiveTextureSlot(GlyphSlot);
        Rlgl.EnableTexture(_glyphs);
        // Slot 0 comes last and stays active, where other code binds its textures by default.
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(sprites);
        _buffers.Draw(vertices);
    }
}
