using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Vessel.Scene;

/// <summary>The time of the frame, and waits that end within the loop.</summary>
public static class Time
{
    private static readonly long Began = Stopwatch.GetTimestamp();

    private static readonly List<Wait> Waits = [];
    private static List<Action> _nextFrame = [];
    private static List<Action>? _spare;

    /// <summary>Seconds of the game since the last frame.</summary>
    public static float deltaTime { get; private set; }

    /// <summary>The same without <see cref="scale"/>.</summary>
    public static float unscaledDeltaTime { get; private set; }

    /// <summary>Seconds of the game since the start.</summary>
    public static double time { get; private set; }

    /// <summary>Seconds by the clock since the start; unlike the others it also goes on within a frame.</summary>
    public static double realtime => Stopwatch.GetElapsedTime(Began).TotalSeconds;

    public static long frame { get; private set; }

    /// <summary>How fast the game's time passes.</summary>
    public static float scale { get; set; } = 1;

    /// <summary>Ends in the first frame in which the game's time has come that far.</summary>
    public static Task Delay(float seconds, CancellationToken cancellation = default)
    {
        var wait = new Wait(time + seconds, new TaskCompletionSource(), cancellation);
        Waits.Add(wait);
        return wait.source.Task;
    }

    /// <summary>For routines that take a step in each frame: <c>await Time.NextFrame()</c> allocates nothing.</summary>
    public static FrameWait NextFrame() => default;

    internal static void Advance(float seconds)
    {
        unscaledDeltaTime = seconds;
        deltaTime = seconds * scale;
        time += deltaTime;
        frame++;
    }

    /// <summary>A routine that waits again here waits for the next frame.</summary>
    internal static void EndWaits()
    {
        // A routine may run the loop itself until something has loaded.
        var routines = _nextFrame;
        (_nextFrame, _spare) = (_spare ?? [], null);
        foreach (var routine in routines)
            Run(routine);
        routines.Clear();
        _spare = routines;

        for (int i = 0, count = Waits.Count; i < count && i < Waits.Count; i++)
        {
            var wait = Waits[i];
            if (wait.cancellation.IsCancellationRequested)
                wait.source.TrySetCanceled(wait.cancellation);
            else if (wait.due <= time)
                wait.source.TrySetResult();
        }

        Waits.RemoveAll(static wait => wait.source.Task.IsCompleted);
    }

    private static void Run(Action routine)
    {
        try
        {
            routine();
        }
        catch (Exception exception)
        {
            Loop.Report(exception);
        }
    }

    private readonly record struct Wait(double due, TaskCompletionSource source, CancellationToken cancellation);

    public readonly struct FrameWait : ICriticalNotifyCompletion
    {
        public bool IsCompleted => false;

        public FrameWait GetAwaiter() => this;

        public void GetResult()
        {
        }

        public void OnCompleted(Action continuation) => _nextFrame.Add(continuation);

        public void UnsafeOnCompleted(Action continuation) => _nextFrame.Add(continuation);
    }
}
