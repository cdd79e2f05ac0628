/*
 * Copies a mesh's vertices and indices to the graphics card in the constructor and draws them from
 * there. A vertex array keeps the attribute layout and the index buffer together, so Draw only has
 * to bind it. Draw also compares revisions and uploads the vertices again when the mesh has
 * changed.
 */
using System.Runtime.CompilerServices;
using Vessel.Models;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>The buffers of one mesh on the graphics card.</summary>
internal sealed unsafe class GlMesh : IDisposable
{
    private readonly MeshData _data;
    private readonly uint _vertexArray;
    private readonly uint _vertexBuffer;
    private readonly uint _indexBuffer;
    private readonly int _indexType;
    private int _revision;

    public GlMesh(MeshData data)
    {
        _data = data;
        _revision = data.revision;
        _vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_vertexArray);

        // A mesh that has already changed before its first upload gets a dynamic buffer, as more
        // changes are likely.
        fixed (Vertex* vertices = data.vertices)
            _vertexBuffer = Rlgl.LoadVertexBuffer(vertices, byteCount, dynamic: data.revision > 0);
        AddAttribute(0, 3, Gl11.Float, 0);
        AddAttribute(1, 3, Gl11.Byte, Vertex.NormalOffset);
        AddAttribute(2, 3, Gl11.Byte, Vertex.HullOffset);
        AddAttribute(3, 4, Gl11.UnsignedByte, Vertex.ColorOffset);
        // Not normalized, so the shader gets slot 3 as 3.0, while a colour byte of 255 arrives as
        // 1.0.
        AddAttribute(4, 1, Gl11.UnsignedByte, Vertex.SlotOffset, normalized: false);

        // With 65535 vertices the highest index is 65534, which fits 16 bits. LoadIndices reads
        // this field, so it must be set first.
        _indexType = data.vertices.Length <= ushort.MaxValue ? Gl11.UnsignedShort : Gl11.UnsignedInt;
        _indexBuffer = LoadIndices();
        Rlgl.DisableVertexArray();
    }

    public int lastFrame { get; private set; }

    private int byteCount => _data.vertices.Length * Unsafe.SizeOf<Vertex>();

    public void Draw(int frame)
    {
        lastFrame = frame;
        // Only vertices are rewritten, into a buffer sized in the constructor: a new revision must
        // keep the number of vertices and the indices.
        if (_revision != _data.revision)
        {
            _revision = _data.revision;
            fixed (Vertex* vertices = _data.vertices)
                Rlgl.UpdateVertexBuffer(_vertexBuffer, vertices, byteCount, 0);
        }

        Rlgl.EnableVertexArray(_vertexArray);
        Gl11.DrawTriangles(_data.indices.Length, _indexType);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(_vertexArray);
        Rlgl.UnloadVertexBuffer(_vertexBuffer);
        Rlgl.UnloadVertexBuffer(_indexBuffer);
    }

    private static void AddAttribute(uint location, int size, int type, int offset, bool normalized = true)
    {
        Rlgl.SetVertexAttribute(location, size, type, normalized && type != Gl11.Float, Unsafe.SizeOf<Vertex>(), offset);
        Rlgl.EnableVertexAttribute(location);
    }

    private uint LoadIndices()
    {
        if (_indexType == Gl11.UnsignedInt)
        {
            fixed (int* indices = _data.indices)
                return Rlgl.LoadVertexBufferElement(indices, _data.indices.Length * sizeof(int), false);
        }

        // The narrowing cast loses nothing as long as each index points at an existing vertex.
        fixed (ushort* indices = Array.ConvertAll(_data.indices, index => (ushort)index))
            return Rlgl.LoadVertexBufferElement(indices, _data.indices.Length * sizeof(ushort), false);
    }
}
