using System.Runtime.ExceptionServices;
using Ostrel;
using Vessel.Input;
using Vessel.Physics;
using Vessel.Ui;

namespace Vessel.Scene;

/// <summary>Runs everything that lives, one frame after the other.</summary>
public static class Loop
{
    internal static readonly List<SceneObject> roots = [];

    private static readonly CallList[] Lists =
        [.. new[] { Calls.Update, Calls.Animate, Calls.LateUpdate, Calls.Pause, Calls.Focus, Calls.Quit }.Select(call => new CallList(call))];

    private static readonly Queue<Component> Starts = new();
    private static readonly List<SceneObject> Ended = [];

    /// <summary>The most frames that the window shows in a second; 0 for as many as it can.</summary>
    public static int frameCap { get; set; }

    /// <summary>The window closes after this frame.</summary>
    public static bool isEnding { get; private set; }

    /// <summary>The window is minimised. Everything goes on, unseen and now and then more slowly.</summary>
    public static bool isPaused { get; private set; }

    public static void End() => isEnding = true;

    /// <param name="seconds">How much time has passed since the last frame.</param>
    /// <param name="draw">Shows the finished frame. What is destroyed in a frame still shows in it.</param>
    public static void Step(float seconds, Action? draw = null)
    {
        MainThread.Enter();
        Time.Advance(seconds);

        LayoutPass.FitCanvases();
        PointerRouter.Run();
        RunStarts();
        BoxWorld.TellTriggers();
        Run(Calls.Update);
        Time.EndWaits();
        MainThread.RunPosted();
        RunStarts();
        Run(Calls.Animate);
        Run(Calls.LateUpdate);
        LayoutPass.Run();

        draw?.Invoke();
        for (var i = 0; i < Ended.Count; i++)
            Ended[i].DestroyNow();
        Ended.Clear();
    }

    /// <summary>The window was minimised or came back.</summary>
    public static void Pause(bool isOn)
    {
        isPaused = isOn;
        Run(Calls.Pause, isOn);
    }

    public static void Focus(bool hasFocus)
    {
        if (!hasFocus)
            PointerRouter.Cancel();
        Run(Calls.Focus, hasFocus);
    }

    /// <summary>Tells all components of the end before anything is destroyed.</summary>
    public static void Quit()
    {
        Run(Calls.Quit);
        for (var i = roots.Count - 1; i >= 0; i = Math.Min(i, roots.Count) - 1)
            roots[i].DestroyNow();
    }

    /// <summary>Logs what went wrong in one component, since the others can go on. Without a logger, as in tests, it is thrown on.</summary>
    public static void Report(Exception exception)
    {
        if (QzInject.StaticContainer.ResolveOrDefault<IQzLogger>() is { } logger)
            logger.LogException(exception);
        else
            ExceptionDispatchInfo.Throw(exception);
    }

    internal static void DestroyLater(SceneObject ended) => Ended.Add(ended);

    internal static void Enter(Component component, Calls calls, bool needsStart)
    {
        if (needsStart)
            Starts.Enqueue(component);
        for (var i = 0; i < Lists.Length; i++)
        {
            if (calls.HasFlag((Calls)(1 << i)))
                Lists[i].Add(component);
        }
    }

    internal static void Leave(Component component, Calls calls)
    {
        for (var i = 0; i < Lists.Length; i++)
        {
            if (calls.HasFlag((Calls)(1 << i)))
                Lists[i].Remove(component);
        }
    }

    private static void Run(Calls call, bool isOn = true) => Lists[int.Log2((int)call)].Run(isOn);

    private static void RunStarts()
    {
        while (Starts.TryDequeue(out var component))
            component.Start();
    }
}
