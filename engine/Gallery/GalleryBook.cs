/*
 * Finds methods marked with GalleryEntryAttribute by reflection and makes one entry per attribute,
 * so a method with three gives three.
 */
using System.Reflection;

namespace Vessel.Gallery;

public sealed record GalleryEntry(string name, Action<GalleryStage> build);

/// <summary>All entries of the given assemblies, by name.</summary>
public static class GalleryBook
{
    public static IReadOnlyList<GalleryEntry> Find(params IEnumerable<Assembly> assemblies) => assemblies
        .SelectMany(assembly => assembly.GetTypes())
        .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .SelectMany(method => method.GetCustomAttributes<GalleryEntryAttribute>().Select(entry => Create(entry, method)))
        .OrderBy(entry => entry.name, StringComparer.Ordinal)
        .ToList();

    /// <summary>
    /// The method runs only when build is called, with the stage ahead of the attribute's
    /// arguments. Its own exceptions arrive without a TargetInvocationException around them.
    /// </summary>
    private static GalleryEntry Create(GalleryEntryAttribute entry, MethodInfo method) =>
        new(entry.name, stage => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [stage, .. entry.arguments], null));
}
