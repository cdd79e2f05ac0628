using System.Globalization;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>A ring that empties as the time passes, and the seconds that are left. It goes on while it cannot be seen.</summary>
public sealed class Countdown : Component
{
    private double _end;
    private float _seconds;

    public required Image ring { get; init; }
    public required TextLabel label { get; init; }

    public void Begin(float seconds)
    {
        (_seconds, _end) = (seconds, Time.time + seconds);
        sceneObject.SetActive(true);
        Show();
    }

    public void Stop() => sceneObject.SetActive(false);

    protected override void OnUpdate() => Show();

    private void Show()
    {
        var left = MathF.Max(0, (float)(_end - Time.time));
        ring.SetFillAmount(left / _seconds);
        label.text = left.ToString("F1", CultureInfo.InvariantCulture);
    }
}
