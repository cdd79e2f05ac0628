using System.Numerics;
using Vessel.Effects;
using Vessel.Maths;
using Vessel.Scene;

namespace Vessel.Render;

/// <summary>Shows where its object was a moment ago.</summary>
public sealed class TrailRenderer : Renderer
{
    private const int MaxPoints = 32;

    private readonly Vector3[] _points = new Vector3[MaxPoints];
    private readonly float[] _ages = new float[MaxPoints];
    private int _count;

    /// <summary>How long a point stays.</summary>
    public float seconds { get; set; } = 0.2f;
    public float width { get; set; } = 0.1f;
    public Rgba color { get; set; } = Rgba.White;

    /// <summary>0 covers what lies behind, 1 only adds light.</summary>
    public float glow { get; set; } = 0.5f;

    /// <summary>Forgets the way, for an object that begins anew somewhere else.</summary>
    public void Clear() => _count = 0;

    protected override void OnLateUpdate()
    {
        for (var i = Math.Min(_count, MaxPoints - 1); i > 0; i--)
            (_points[i], _ages[i]) = (_points[i - 1], _ages[i - 1] + Time.deltaTime);
        (_points[0], _ages[0]) = (transform.position, 0);
        _count = Math.Min(_count + 1, MaxPoints);
        while (_count > 1 && _ages[_count - 1] > seconds)
            _count--;
    }

    protected internal override void Collect(Frame frame, in Matrix4x4 viewProjection) => frame.effects.Line(
        frame.effects.Find(ParticleKind.SoftSpot), _points.AsSpan(0, _count), width, 0, color.rgba, color.rgba with { W = 0 }, glow);
}
