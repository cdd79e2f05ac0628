using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;

namespace Game;

/// <summary>Says once a second how smoothly the game runs, and how long the way to the server is.</summary>
public sealed class SystemInfoPresenter(ITarvexCore core, TarvexAppFlow flow) : TarvexSinglePresenter
{
    private const int SampleCount = 10;
    private const float LongestGoodMs = 200;

    private readonly FpsCounter _counter = new(SampleCount);

    public Rgba connectionColor { get; private set; } = ColorProvider.Get(Colors.Default.White);
    public Rgba connectionTextColor { get; private set; } = ColorProvider.Get(Colors.Default.White);
    public string fpsText { get; private set; } = "";
    public string rttText { get; private set; } = "";

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(flow.rareTick.tickSignal, OnRareTick);
        Bind(flow.scheduler.tickSignal, _counter.Update);
    }

    private void OnRareTick()
    {
        var framesPerSecond = (int)_counter.Export().avg;
        // Nothing is known before the first frames.
        if (framesPerSecond == 0)
            return;

        var isSlow = core.rtt > LongestGoodMs;
        connectionColor = ColorProvider.Get(isSlow ? Colors.Default.Red : Colors.Default.White);
        connectionTextColor = ColorProvider.Get(isSlow ? Colors.Text.Red : Colors.Default.White);
        fpsText = $"{framesPerSecond.ToPooledString()}fps";
        // It is not measured over TCP.
        rttText = core.rtt > 0 ? $"{((int)core.rtt).ToPooledString()}ms" : "";
        EmitChanged();
    }
}
