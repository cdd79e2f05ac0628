using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>A bullet on its way. It follows its target, since the hit is certain already.</summary>
public sealed class ProjectileView : TarvexPoolable
{
    private const float HitDistance = 1;

    private Packed<ArenaAgentView> _target;
    private float _tsRunning;
    private bool _isRunning;

    public TrailRenderer? trail { get; init; }

    /// <summary>In metres a second.</summary>
    public float speed { get; init; } = 15;
    public float timeToLive { get; init; } = 0.7f;

    /// <param name="target">Without one it flies straight ahead.</param>
    public void Run(ArenaAgentView? target)
    {
        trail?.Clear();
        _target = target?.Pack() ?? default;
        _isRunning = true;
        Aim();
    }

    protected override void OnUpdate()
    {
        if (!_isRunning)
            return;

        _tsRunning += Time.deltaTime;
        if (_tsRunning > timeToLive || HasArrived())
        {
            Release();
            return;
        }

        Aim();
        transform.position += transform.forward * speed * Time.deltaTime;
    }

    protected override void OnReleased()
    {
        base.OnReleased();
        (_target, _tsRunning, _isRunning) = (default, 0, false);
    }

    private bool HasArrived() =>
        _target.instance is { } target && (target.transform.position - transform.position).XZ().LengthSquared() < HitDistance * HitDistance;

    // A fallen target's body is not where its object is, so the bullet keeps its direction.
    private void Aim()
    {
        if (_target.instance is not { } target || target.arenaEntity?.activityComp?.type.IsKindOfDeath() == true)
            return;

        var way = (target.transform.position - transform.position) with { Y = 0 };
        if (way.LengthSquared() > 0)
            transform.rotation = Projection.LookAlong(way);
    }
}
