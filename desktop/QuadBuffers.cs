/*
 * Streams quads to the graphics card through three vertex arrays, each with its own vertex buffer
 * and the same fixed indices. The constructor describes the vertex layout once; after that, Draw
 * cuts the vertices into parts that 16-bit indices can reach, and each part goes into the next
 * buffer in turn. Callers set the shader, textures and blending before Draw.
 */
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>One value of a vertex, as the shader's location wants it.</summary>
internal readonly record struct VertexPart(int size, int type, int offset);

/// <summary>Draws quads that change each frame.</summary>
internal sealed unsafe class QuadBuffers<T> where T : unmanaged
{
    // rlgl draws with 16-bit indices, and a quad has four vertices.
    private const int QuadsPerDraw = 16384;

    // Taken in turn: writing into a buffer that the card still reads would wait for it.
    private readonly (uint array, uint buffer)[] _buffers = new (uint, uint)[3];
    private int _next;

    /// <summary>
    /// The position of a part in the list is its attribute location in the shader, so the order
    /// matters.
    /// </summary>
    public QuadBuffers(params ReadOnlySpan<VertexPart> parts)
    {
        var indices = CreateIndices();
        for (var i = 0; i < _buffers.Length; i++)
            _buffers[i] = CreateBuffer(indices, parts);
    }

    public void Draw(ReadOnlySpan<T> vertices)
    {
        // 20000 quads are 80000 vertices, drawn as 65536 and then 14464.
        for (var start = 0; start < vertices.Length; start += QuadsPerDraw * 4)
            DrawPart(vertices.Slice(start, Math.Min(QuadsPerDraw * 4, vertices.Length - start)));
        Rlgl.DisableVertexArray();
    }

    private void DrawPart(ReadOnlySpan<T> vertices)
    {
        var (array, buffer) = _buffers[_next];
        _next = (_next + 1) % _buffers.Length;
        fixed (T* data = vertices)
            Rlgl.UpdateVertexBuffer(buffer, data, vertices.Length * sizeof(T), 0);

        Rlgl.EnableVertexArray(array);
        Gl11.DrawTriangles(vertices.Length / 4 * 6, Gl11.UnsignedShort);
    }

    private static ushort[] CreateIndices()
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        var indices = new ushort[QuadsPerDraw * corners.Length];
        // Index 7 belongs to quad 1 and its second corner: 7 / 6 * 4 + 1 = 5. The last quad ends
        // at 16383 * 4 + 3 = 65535, the largest ushort.
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / corners.Length * 4 + corners[i % corners.Length]);
        return indices;
    }

    private static (uint array, uint buffer) CreateBuffer(ushort[] indices, ReadOnlySpan<VertexPart> parts)
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        var buffer = Rlgl.LoadVertexBuffer(null, QuadsPerDraw * 4 * sizeof(T), true);
        for (var i = 0u; i < parts.Length; i++)
        {
            var part = parts[(int)i];
            // Whole numbers are normalized: a byte of 255 arrives in the shader as 1.
            Rlgl.SetVertexAttribute(i, part.size, part.type, normalized: part.type != Gl11.Float, sizeof(T), part.offset);
            Rlgl.EnableVertexAttribute(i);
        }

        // The vertex array remembers the index buffer bound while it is enabled, so drawing needs
        // to enable only the array.
        fixed (ushort* data = indices)
            Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
        return (array, buffer);
    }
}
