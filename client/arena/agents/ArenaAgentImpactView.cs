using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;

namespace Game;

/// <summary>Bends the agent's back when it is hit, whatever else it does.</summary>
public sealed class ArenaAgentImpactView(ArenaAgentView agentView)
{
    private const float Duration = 0.25f;
    private const float Angle = 20;
    private const float MaxAngle = 60;

    private static readonly Curve ImpactCurve = new(
        new CurveKey(0, 0, 17, 17), new CurveKey(0.075f, 0.7f, 5, 5), new CurveKey(0.15f, 1, 0.15f, 0.15f), new CurveKey(1, 0, -2, -2));

    private bool _isPlaying;
    private double _timeBegin;
    private Vector3 _hitVector;

    /// <param name="dmgVector">Where the hit pushes.</param>
    public void PlayImpact(Vector3 dmgVector)
    {
        _hitVector = new Vector3(dmgVector.Z, dmgVector.Y, -dmgVector.X) * Angle;
        if (_hitVector.Length() > MaxAngle)
            _hitVector *= MaxAngle / _hitVector.Length();
        (_timeBegin, _isPlaying) = (Time.realtime, true);
    }

    /// <summary>Once a frame, when the clips have posed the body.</summary>
    public void OnLateUpdate()
    {
        // A falling body has taken over the bent back: bent once more, it would jump.
        _isPlaying &= agentView.ragdollView.state == RagdollState.Disabled;
        if (!_isPlaying)
            return;

        var progress = MathF.Min((float)(Time.realtime - _timeBegin) / Duration, 1);
        var angles = _hitVector * ImpactCurve.At(progress);
        agentView.spineTransform.rotation = Quaternion.Concatenate(
            agentView.spineTransform.rotation, Projection.Euler(angles.X, angles.Y, angles.Z));
        _isPlaying = progress < 1;
    }
}
