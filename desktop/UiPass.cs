using System.Numerics;
using System.Runtime.CompilerServices;
using Vessel.Text;
using Vessel.Ui;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>Draws the quads of the UI: both atlases are bound at once, so all of it is one draw call.</summary>
internal sealed unsafe class UiPass
{
    // rlgl draws with 16-bit indices, and a quad has four vertices.
    private const int QuadsPerDraw = 16384;
    private const int GlyphSlot = 1;

    private readonly ShaderProgram _shader = new("ui.vert", "ui.frag");
    private readonly uint _glyphs;

    // Taken in turn: writing into a buffer that the card still reads would wait for it.
    private readonly (uint array, uint buffer)[] _buffers = new (uint, uint)[3];
    private int _next;

    public UiPass(GlyphAtlas atlas)
    {
        fixed (byte* pixels = atlas.pixels)
            _glyphs = Rlgl.LoadTexture(pixels, GlyphAtlas.Width, GlyphAtlas.Height, PixelFormat.UncompressedGrayscale, 1);
        Rlgl.TextureParameters(_glyphs, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(_glyphs, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);

        var indices = CreateIndices();
        for (var i = 0; i < _buffers.Length; i++)
            _buffers[i] = CreateBuffer(indices);
    }

    /// <param name="toClip">Scale and offset from the quads' coordinates to those of GL.</param>
    public void Draw(ReadOnlySpan<UiVertex> vertices, uint sprites, Vector4 toClip, BlendMode blend = BlendMode.AlphaPremultiply)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(blend);

        _shader.Use();
        _shader.Set("toClip", toClip);
        _shader.Set("fieldWidth", 2f * GlyphAtlas.Padding);
        _shader.Set("sprites", 0);
        _shader.Set("glyphs", GlyphSlot);
        Rlgl.ActiveTextureSlot(GlyphSlot);
        Rlgl.EnableTexture(_glyphs);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(sprites);

        for (var start = 0; start < vertices.Length; start += QuadsPerDraw * 4)
            DrawPart(vertices.Slice(start, Math.Min(QuadsPerDraw * 4, vertices.Length - start)));
        Rlgl.DisableVertexArray();
    }

    private void DrawPart(ReadOnlySpan<UiVertex> vertices)
    {
        var (array, buffer) = _buffers[_next];
        _next = (_next + 1) % _buffers.Length;
        fixed (UiVertex* data = vertices)
            Rlgl.UpdateVertexBuffer(buffer, data, vertices.Length * sizeof(UiVertex), 0);

        Rlgl.EnableVertexArray(array);
        Gl11.DrawTriangles(vertices.Length / 4 * 6, Gl11.UnsignedShort);
    }

    private static ushort[] CreateIndices()
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        var indices = new ushort[QuadsPerDraw * corners.Length];
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / corners.Length * 4 + corners[i % corners.Length]);
        return indices;
    }

    private static (uint array, uint buffer) CreateBuffer(ushort[] indices)
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        var buffer = Rlgl.LoadVertexBuffer(null, QuadsPerDraw * 4 * sizeof(UiVertex), true);
        AddAttribute(0, 2, Gl11.Float, 0);
        AddAttribute(1, 2, Gl11.Float, 8);
        AddAttribute(2, 4, Gl11.UnsignedByte, 16);
        AddAttribute(3, 2, Gl11.UnsignedByte, 20);
        fixed (ushort* data = indices)
            Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
        return (array, buffer);
    }

    private static void AddAttribute(uint location, int size, int type, int offset)
    {
        Rlgl.SetVertexAttribute(location, size, type, normalized: type != Gl11.Float, Unsafe.SizeOf<UiVertex>(), offset);
        Rlgl.EnableVertexAttribute(location);
    }
}
