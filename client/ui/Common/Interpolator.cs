using Vessel.Maths;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>A number that follows its target softly. Its owner updates it once in each frame.</summary>
/// <param name="duration">Seconds until it has nearly arrived.</param>
public sealed class Interpolator(float start, float duration)
{
    private const float Near = 0.0001f;

    private float _currentValue = start;
    private float _targetValue = start;
    private float _velocity;

    public static implicit operator float(Interpolator interpolator) => interpolator._currentValue;

    public void Set(float value) => _targetValue = value;

    public void Update()
    {
        if (MathF.Abs(_currentValue - _targetValue) > Near)
            _currentValue = Smoothing.Damp(_currentValue, _targetValue, ref _velocity, duration, Time.deltaTime);
    }
}
