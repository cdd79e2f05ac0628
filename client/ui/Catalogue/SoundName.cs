using System.Diagnostics.CodeAnalysis;
using Ostrel;

namespace TarvexLib;

/// <summary>Every sound that the game can play. A group stands for one of several recordings.</summary>
public static partial class SoundName
{
    private static readonly QzRandom _rnd = new();

    public static bool IsSoundNull(string? name) => name is null or "" or None;

    /// <summary>Draws one of a group's recordings; any other name stays as it is.</summary>
    [return: NotNullIfNotNull(nameof(name))]
    public static string? GetSound(string? name) => FindPool(name) is { } pool ? _rnd.Element(pool) : name;

    public static int GetPoolCount(string? name) => FindPool(name)?.Length ?? 1;

    /// <summary>Where the recording lies; null for groups, music and unknown names.</summary>
    public static string? GetPath(string? name) => name is null ? null : _paths.GetValueOrDefault(name);

    private static string[]? FindPool(string? name) => name is null ? null : _pools.GetValueOrDefault(name);
}
