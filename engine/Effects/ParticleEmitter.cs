using System.Numerics;
using Vessel.Render;
using Vessel.Scene;

namespace Vessel.Effects;

/// <summary>An effect of one or several kinds of particles, which fly out along the z axis of its object.</summary>
public sealed class ParticleEmitter : Renderer
{
    private ParticleCloud[] _clouds = [];
    private bool _isEmitting;
    private float _time;

    public IReadOnlyList<ParticleKind> kinds
    {
        get => Array.ConvertAll(_clouds, cloud => cloud.kind);
        set => _clouds = value.Select(kind => new ParticleCloud(kind, Random.Shared)).ToArray();
    }

    /// <summary>How long particles are born. A loop then begins anew.</summary>
    public float duration { get; set; } = 1;
    public bool isLooped { get; set; }

    /// <summary>Plays as soon as it is enabled.</summary>
    public bool playsAtOnce { get; set; }

    /// <summary>Until the last particle is gone.</summary>
    public bool isPlaying => _isEmitting || Array.Exists(_clouds, cloud => cloud.count > 0);

    public void Play() => (_isEmitting, _time) = (true, 0);

    /// <summary>No more particles are born; those that fly live on.</summary>
    public void Stop() => _isEmitting = false;

    public void Clear()
    {
        foreach (var cloud in _clouds)
            cloud.Clear();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (playsAtOnce)
            Play();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected override void OnLateUpdate()
    {
        var seconds = Time.deltaTime;
        foreach (var cloud in _clouds)
            cloud.Step(seconds);
        if (!_isEmitting)
            return;

        var world = transform.localToWorld;
        var end = MathF.Min(_time + seconds, duration);
        foreach (var cloud in _clouds)
            cloud.Emit(_time, end, world);
        _time += seconds;
        if (_time >= duration)
            (_isEmitting, _time) = (isLooped, 0);
    }

    protected internal override void Collect(Frame frame, in Matrix4x4 viewProjection)
    {
        var world = transform.localToWorld;
        if (IsFarOut(world.Translation, viewProjection))
            return;

        foreach (var cloud in _clouds)
        {
            if (cloud.count > 0)
                cloud.Draw(frame.effects, frame.effects.Find(cloud.kind.sprite), world);
        }
    }

    // More than a whole picture away from its edge: nobody knows how far the particles fly.
    private static bool IsFarOut(Vector3 place, in Matrix4x4 viewProjection)
    {
        const float reach = 3;
        var seen = Vector4.Transform(new Vector4(place, 1), viewProjection);
        return seen.W > 0 && (MathF.Abs(seen.X) > reach * seen.W || MathF.Abs(seen.Y) > reach * seen.W);
    }
}
