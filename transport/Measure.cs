/*
 * Keeps running figures over a few recent samples: Measure averages the samples themselves,
 * JitterMeasure the differences between neighbours. Both recompute their result on each new
 * sample.
 */
namespace Ostrel.Net;

public interface IMeasure
{
    float avg { get; }
}

/// <summary>The mean of the last samples.</summary>
public sealed class Measure : IMeasure
{
    private readonly QzRingBuffer<float> _rates = new(10);

    public float avg { get; private set; }

    public void Add(float sample)
    {
        _rates.Push(sample);
        avg = _rates.GetMean();
    }
}

/// <summary>How far each sample lies from the one before it, on average.</summary>
public sealed class JitterMeasure
{
    private readonly QzRingBuffer<float> _diffs = new(5);
    /// <summary>
    /// Null until the first sample, which has no predecessor and leaves jitter at 0. Samples of 50,
    /// 60 and 40 then push 10 and 20.
    /// </summary>
    private float? _prevRtt;

    public float jitter { get; private set; }

    public void AddRtt(float sample)
    {
        if (_prevRtt is { } previous)
        {
            _diffs.Push(Math.Abs(sample - previous));
            jitter = _diffs.GetMean();
        }

        _prevRtt = sample;
    }
}

file static class RingBufferExtensions
{
    /// <summary>
    /// Both callers push a sample first, so the buffer is not empty when the sum is divided.
    /// </summary>
    public static float GetMean(this QzRingBuffer<float> samples)
    {
        var sum = 0f;
        foreach (var sample in samples)
            sum += sample;
        return sum / samples.size;
    }
}
