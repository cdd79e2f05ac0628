using System.Buffers;

namespace Tarvex.Core;

/// <summary>
/// Packet bodies that wait for their tick, in rented arrays. Each keeps its true length: a reader must not run on into the rest of its array.
/// </summary>
public sealed class SpanQueue
{
    private readonly Queue<VeskSpan> _spans = [];

    public int count => _spans.Count;
    public bool isEmpty => _spans.Count == 0;

    public void Enqueue(VeskSpan span)
    {
        var bytes = ArrayPool<byte>.Shared.Rent(Math.Max(1, span.length));
        span.AsSpan().CopyTo(bytes);
        _spans.Enqueue(new VeskSpan(bytes, 0, span.length));
    }

    /// <summary>The oldest body, which stays in the queue.</summary>
    public VeskSpan Peek() => _spans.Peek();

    /// <summary>Hands out the oldest body. Dispose it when it is read.</summary>
    public Rented Dequeue() => new(_spans.Dequeue());

    public void Clear()
    {
        while (_spans.TryDequeue(out var span))
            ArrayPool<byte>.Shared.Return(span.bytes);
    }

    public readonly struct Rented(VeskSpan span) : IDisposable
    {
        public readonly VeskSpan span = span;
        public void Dispose() => ArrayPool<byte>.Shared.Return(span.bytes);
    }
}
