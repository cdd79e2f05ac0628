/*
 * Moves and turns an object by curves, in steps of fixed length. OnUpdate collects frame time and
 * spends it in calls of Step, which tells the action event, moves and turns the object while the
 * movement lasts, and restarts the cycle after the rest. The pose taken in OnEnabled is the one
 * that MoveToDefaultPoint returns to. Parameters map the share of the movement to an offset, a
 * coordinate or an angle.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>How a value runs through a cycle, from 0 to 1.</summary>
/// <param name="axis">Which coordinate a position that is set outright goes to.</param>
public sealed record MoverParam(Curve curve, float speedModif = 1, MoverParam.Axis axis = MoverParam.Axis.X)
{
    /// <summary>
    /// The values index the components of a Vector3 in Move, so they must stay 0, 1 and 2.
    /// </summary>
    public enum Axis
    {
        X = 0,
        Y = 1,
        Z = 2,
    }

    internal float At(float share) => curve.At(share) * speedModif;
}

/// <summary>Moves and turns its object in cycles with a rest between them.</summary>
public sealed class Mover : Component
{
    /// <summary>
    /// AddVector adds the curve's value along the object's own direction at each step, so the
    /// offsets pile up. DirectSetPosition overwrites one local coordinate with it.
    /// </summary>
    public enum PositionType
    {
        AddVector = 0,
        DirectSetPosition = 1,
    }

    public enum RotationType
    {
        AddAngle = 0,
        DirectSetAngle = 1,
    }

    /// <summary>
    /// Added offsets count per step and not per second, so changing this also changes how far and
    /// how fast things move.
    /// </summary>
    private const float MoveDeltaTime = 0.02f;

    // After a longer frame the cycle begins anew, instead of running many steps at once.
    private const float UpdateDeltaTimeForRestart = 0.12f;

    private float _time;
    private float _cycleTime;
    private float _frameTime;
    private bool _isActionEventInvoked;
    private Vector3 _startPosition;
    private Quaternion _startRotation;

    public bool shouldRestartPositionInEndOfCycle { get; set; }

    /// <summary>Rests for a random time up to <see cref="maxDelay"/>.</summary>
    public bool isDelayRandomize { get; set; }

    public float minDelay { get; set; }
    public float maxDelay { get; set; }

    /// <summary>Of the movement, without the rest.</summary>
    public float duration { get; set; }

    /// <summary>When <see cref="actionEvent"/> is told, in seconds of the cycle.</summary>
    public float timeToActionEvent { get; set; }

    public VesselEvent actionEvent { get; } = new();

    // Without a parameter, an axis stays as it is.
    public PositionType positionType { get; set; }
    public MoverParam? frontAxis { get; set; }
    public MoverParam? sideAxis { get; set; }
    public MoverParam? verticalAxis { get; set; }
    public RotationType rotationType { get; set; }
    public MoverParam? rotationXAxis { get; set; }
    public MoverParam? rotationYAxis { get; set; }
    public MoverParam? rotationZAxis { get; set; }

    public void Restart()
    {
        (_time, _frameTime, _isActionEventInvoked) = (0, 0, false);
        // With duration 2, minDelay 1 and maxDelay 3, a random cycle lasts 3 to 5 seconds. The
        // rest is drawn anew at each restart.
        _cycleTime = duration + (isDelayRandomize ? float.Lerp(minDelay, maxDelay, Random.Shared.NextSingle()) : minDelay);
        if (shouldRestartPositionInEndOfCycle)
            MoveToDefaultPoint();
    }

    public void MoveToDefaultPoint() => (transform.localPosition, transform.localRotation) = (_startPosition, _startRotation);

    protected override void OnEnabled()
    {
        (_startPosition, _startRotation) = (transform.localPosition, transform.localRotation);
        // Must follow the taking of the pose, because Restart may put the object back to it.
        Restart();
    }

    protected override void OnDisabled() => Restart();

    protected override void OnUpdate()
    {
        _frameTime += Time.deltaTime;
        // Restart also clears the frame time, so the loop below does no step in this frame.
        if (_frameTime > UpdateDeltaTimeForRestart)
            Restart();

        // What is left over waits for the next frame: 0.05 seconds give two steps and leave about
        // 0.01.
        while (_frameTime >= MoveDeltaTime)
        {
            _frameTime -= MoveDeltaTime;
            _time += MoveDeltaTime;
            Step();
        }
    }

    private void Step()
    {
        if (_time >= timeToActionEvent && !_isActionEventInvoked)
        {
            // Marked before the call, so that a listener that throws is not called again at the
            // next step, and one that calls Restart keeps the cleared mark.
            _isActionEventInvoked = true;
            actionEvent.Invoke();
        }

        // Checked after the event, so an event timed exactly at the end of the cycle is still
        // told.
        if (_time >= _cycleTime)
        {
            Restart();
        }
        else if (_time < duration)
        {
            // Between duration and the end of the cycle neither branch runs, and that is the rest.
            // A duration of 0 never gets here, so the division holds.
            var share = _time / duration;
            Move(frontAxis, transform.forward, share);
            Move(sideAxis, transform.right, share);
            Move(verticalAxis, transform.up, share);
            // Comes last, so that the three moves of a step share the heading from before the
            // turn.
            Turn(share);
        }
    }

    private void Move(MoverParam? param, Vector3 direction, float share)
    {
        if (param is null)
            return;

        if (positionType == PositionType.AddVector)
        {
            transform.position += direction * param.At(share);
            return;
        }

        var place = transform.localPosition;
        // Here the parameter's own axis picks the coordinate and the direction is ignored: a
        // frontAxis with Axis.Y sets the height.
        place[(int)param.axis] = param.At(share);
        transform.localPosition = place;
    }

    private void Turn(float share)
    {
        if (rotationXAxis is null && rotationYAxis is null && rotationZAxis is null)
            return;

        // Direct angles replace the whole rotation, so axes without a parameter need their present
        // angle. When adding, they add 0.
        var rest = rotationType == RotationType.DirectSetAngle ? transform.localEuler : Vector3.Zero;
        var angles = new Vector3(
            rotationXAxis?.At(share) ?? rest.X, rotationYAxis?.At(share) ?? rest.Y, rotationZAxis?.At(share) ?? rest.Z);
        if (rotationType == RotationType.DirectSetAngle)
            transform.localEuler = angles;
        else
            transform.Rotate(angles.X, angles.Y, angles.Z);
    }
}
