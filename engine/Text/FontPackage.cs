/*
 * Finds a font by name in the index of the package's resource and reads its bytes into a FontFile;
 * a missing resource or name ends in an InvalidDataException.
 */
using System.Reflection;
using System.Text;

namespace Vessel.Text;

/// <summary>Reads font files out of the font package, whose assembly carries them in one resource: an index, then the data.</summary>
public static class FontPackage
{
    private const string AssemblyFile = "Avalonia.Fonts.Inter.dll";
    private const string ResourceName = "!AvaloniaResources";

    public static FontFile Load(string name)
    {
        var assembly = Assembly.LoadFrom(Path.Combine(AppContext.BaseDirectory, AssemblyFile));
        using var stream = assembly.GetManifestResourceStream(ResourceName)
            ?? throw new InvalidDataException("The font package has no resources.");
        using var reader = new BinaryReader(stream, Encoding.UTF8);

        var indexLength = reader.ReadInt32();
        reader.ReadInt32(); // version
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            // All three fields are read even for entries that are skipped, or the next entry would
            // start in the wrong place.
            var path = reader.ReadString();
            var offset = reader.ReadInt32();
            var size = reader.ReadInt32();
            if (!path.EndsWith($"/{name}.ttf", StringComparison.Ordinal))
                continue;

            // Offsets count from the end of the index: with an index of 100 bytes, offset 20 lies
            // at 4 + 100 + 20 = 124.
            stream.Position = sizeof(int) + indexLength + offset;
            return new FontFile(reader.ReadBytes(size));
        }

        throw new InvalidDataException($"The font package has no {name}.");
    }
}
