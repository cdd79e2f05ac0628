using System.Collections.Concurrent;
using System.Reflection;

namespace Vessel.Scene;

[Flags]
internal enum Calls
{
    None = 0,
    Update = 1,
    Animate = 2,
    LateUpdate = 4,
    Pause = 8,
    Focus = 16,
    Quit = 32,
    Groups = 64,
}

/// <summary>Which callbacks a class overrides, so that the loop skips the empty ones.</summary>
internal static class CallsOf
{
    private static readonly (string method, Calls call)[] Methods =
    [
        ("OnUpdate", Calls.Update), ("OnAnimate", Calls.Animate), ("OnLateUpdate", Calls.LateUpdate), ("OnPause", Calls.Pause),
        ("OnFocus", Calls.Focus), ("OnQuit", Calls.Quit), ("OnGroupsChanged", Calls.Groups),
    ];

    private static readonly ConcurrentDictionary<Type, Calls> Known = new();

    public static Calls Type(Type type) => Known.GetOrAdd(type, static type => Methods
        .Where(entry => FindMethod(type, entry.method).DeclaringType != typeof(Component))
        .Aggregate(Calls.None, (calls, entry) => calls | entry.call));

    // A derived class may have further methods of the same name, so only virtual ones that come from the component count.
    private static MethodInfo FindMethod(Type type, string name) => type
        .GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)
        .First(method => method.Name == name && method.GetBaseDefinition().DeclaringType == typeof(Component));
}
