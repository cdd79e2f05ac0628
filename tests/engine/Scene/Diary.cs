/*
 * Records the callbacks a component receives, so that tests can compare their order as one line of
 * text. Each callback goes through Write, which adds a word to a list shared by all diaries and
 * then runs the action set for that callback, if it has one. Read returns the words since the last
 * reading and empties the list.
 */
using Vessel.Scene;

namespace Vessel.Tests.Scene;

/// <summary>Writes down what the loop tells it.</summary>
public sealed class Diary : Component
{
    public static List<string> lines { get; } = [];

    public string name = "";
    public Action? awake;
    public Action? started;
    public Action? enabled;
    public Action? updated;
    public Action? disabled;
    public Action? destroyed;

    public static string Read()
    {
        var text = string.Join(' ', lines);
        lines.Clear();
        return text;
    }

    protected override void OnAwake() => Write("awake", awake);
    protected override void OnStart() => Write("start", started);
    protected override void OnEnabled() => Write("on", enabled);
    protected override void OnDisabled() => Write("off", disabled);
    protected override void OnUpdate() => Write("update", updated);
    protected override void OnAnimate() => Write("animate", null);
    protected override void OnLateUpdate() => Write("late", null);
    protected override void OnDestroyed() => Write("end", destroyed);
    protected override void OnPause(bool isPaused) => Write(isPaused ? "pause" : "resume", null);
    protected override void OnQuit() => Write("quit", null);

    /// <summary>
    /// The word is added before the action runs, so whatever the action causes is written after it,
    /// as in "update new-awake".
    /// </summary>
    private void Write(string line, Action? action)
    {
        lines.Add(name + line);
        action?.Invoke();
    }
}
