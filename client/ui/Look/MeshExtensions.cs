using Ostrel;
using Vessel.Models;
using Vessel.Render;

namespace TarvexLib;

/// <summary>Makes one mesh out of a character's parts and dyes it.</summary>
public static class MeshExtensions
{
    private const string OutlineEnding = "_Smooth";

    // Wool, skin and hair, in the order of the colour names.
    private static readonly int[] ColorIds = [.. new[] { "_ColorRA1", "_ColorRA2", "_ColorGB1" }.Select(ShaderProperty.IdOf)];

    private static readonly MeshAssembly Assembly = new();
    private static readonly PropertyBlock Properties = new();

    /// <param name="outline">Shows the simpler twins of the parts, which give outline and shadow.</param>
    public static void BuildAndSetMeshWithOutline(
        SkinnedMeshRenderer main, SkinnedMeshRenderer outline, IMeshProvider provider, IReadOnlyList<string> partNames,
        IReadOnlyList<string> colorNames)
    {
        main.BuildAndSetMesh(provider, partNames, colorNames);
        outline.mesh = BuildMesh(provider, partNames.Select(name => name + OutlineEnding));
    }

    public static void BuildAndSetMesh(
        this SkinnedMeshRenderer renderer, IMeshProvider provider, IReadOnlyList<string> partNames, IReadOnlyList<string> colorNames)
    {
        renderer.mesh = BuildMesh(provider, partNames);
        Properties.Clear();
        for (var i = 0; i < ColorIds.Length; i++)
            Properties.Set(ColorIds[i], ColorProvider.Get(colorNames[i]).rgba);
        renderer.SetProperties(Properties);
    }

    /// <summary>Leaves out parts that do not exist. Without any, there is no mesh.</summary>
    public static MeshData? BuildMesh(IMeshProvider provider, IEnumerable<string> partNames)
    {
        Assembly.Clear();
        foreach (var name in partNames)
        {
            if (provider.Get(name) is { } part)
                Assembly.Add(part);
            else
                QzInject.Resolve<IQzLogger>()!.Log($"{name} not found");
        }

        return Assembly.isEmpty ? null : Assembly.Build();
    }
}
