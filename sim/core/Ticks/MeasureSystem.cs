/*
 * Wraps a system and forwards to it the life-cycle calls it implements, timing just Execute. The
 * totals sit in one static dictionary, so wrappers around systems with the same type name add to
 * one entry.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarvex.Core;

/// <summary>Adds up how long a system takes, by its type's name.</summary>
public sealed class MeasureSystem(ISystem system) : IFullSystem
{
    private static readonly Dictionary<string, long> Elapsed = [];

    private readonly string _name = system.GetType().Name;

    public static IReadOnlyDictionary<string, long> elapsed => Elapsed;

    /// <summary>What is measured.</summary>
    public ISystem system { get; } = system;

    public void Startup() => (system as IStartupSystem)?.Startup();

    public void Execute()
    {
        var start = Stopwatch.GetTimestamp();
        (system as IExecuteSystem)?.Execute();
        // A new name starts at 0 through the returned reference. The sums are Stopwatch ticks:
        // divide by Stopwatch.Frequency for seconds.
        CollectionsMarshal.GetValueRefOrAddDefault(Elapsed, _name, out _) += Stopwatch.GetTimestamp() - start;
    }

    public void Cleanup() => (system as ICleanupSystem)?.Cleanup();
}

public static class MeasureExtensions
{
    public static ISystem ToMeasurable(this ISystem system, bool isServer) => isServer ? new MeasureSystem(system) : system;
}
