using System.Collections.Concurrent;
using Ostrel;

namespace Vessel.Assets;

/// <summary>Logs each name that nobody made once: a screen asks for it in every frame.</summary>
internal static class MissingNames
{
    private static readonly ConcurrentDictionary<string, bool> Reported = [];

    public static void Report(string what)
    {
        if (Reported.TryAdd(what, true))
            QzInject.StaticContainer.ResolveOrDefault<IQzLogger>()?.LogError($"There is no {what}.");
    }
}
