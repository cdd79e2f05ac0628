using Ostrel;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Frames per second.</summary>
public readonly record struct FPS(float min, float max, float avg);

public interface IFPSCounter
{
    FPS Export();
}

/// <summary>Looks at the last frames. Its owner updates it once in each.</summary>
public sealed class FpsCounter(int sampleCount) : IFPSCounter
{
    private readonly QzRingBuffer<float> _rates = new(sampleCount);

    public void Update() => _rates.Push(1 / Time.unscaledDeltaTime);

    public FPS Export() => _rates.Count > 0 ? new FPS(_rates.Min(), _rates.Max(), _rates.Average()) : default;
}
