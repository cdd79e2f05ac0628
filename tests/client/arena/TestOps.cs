/*
 * Fakes the command interface with a runtime proxy. Create returns the same object twice, once as
 * the interface to call and once as the log to read.
 */
using System.Reflection;
using Tarvex.Core;

namespace Game.Tests.arena;

/// <summary>Writes down the commands that it gets.</summary>
public class TestOps : DispatchProxy
{
    public List<(string name, object?[] arguments)> calls { get; } = [];

    public static (ITarvexOps ops, TestOps log) Create()
    {
        var ops = Create<ITarvexOps, TestOps>();
        return (ops, (TestOps)(object)ops);
    }

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        calls.Add((method!.Name, arguments ?? []));
        return null;
    }
}
