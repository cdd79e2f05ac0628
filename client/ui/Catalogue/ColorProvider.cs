using Ostrel;
using Vessel.Maths;

namespace TarvexLib;

/// <summary>Answers for a name of <see cref="Colors"/> with the colour, or with what marked-up text takes.</summary>
public static partial class ColorProvider
{
    public static Rgba Get(string name) => Find(name).color;

    /// <summary>Never carries alpha.</summary>
    public static string GetHex(string name) => Find(name).hex;

    private static (Rgba color, string hex) Find(string name)
    {
        if (_palette.TryGetValue(name, out var found))
            return found;

        QzInject.Resolve<IQzLogger>()!.LogError($"Color {name} not found");
        return (default, "");
    }
}
