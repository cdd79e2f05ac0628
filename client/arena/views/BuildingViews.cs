using System.Numerics;
using TarvexLib;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>How a building is painted while the player arranges the home.</summary>
public enum BuildingMaterialType
{
    None = 0,
    Selected = 1,
    NotValid = 2,
    Valid = 3,
}

/// <summary>A building at home.</summary>
public sealed class BuildingView : Component
{
    private static readonly PropertyBlock[] Materials =
        [Paint(1, 1, 1), Paint(1.15f, 1.15f, 1.2f), Paint(1.5f, 0.5f, 0.45f), Paint(0.75f, 1.4f, 0.55f)];

    public required IReadOnlyList<MeshRenderer> meshRenderers { get; init; }

    public void Highlight(BuildingMaterialType type) => meshRenderers.Paint(Materials[(int)type]);

    /// <summary>It is only planned, so it throws no shadow.</summary>
    public void PrepareFake()
    {
        foreach (var renderer in meshRenderers)
            renderer.sceneObject.layer = RaycastExtension.GetLayer(Const.Layers.NoShadow);
    }

    internal static PropertyBlock Paint(float red, float green, float blue)
    {
        var paint = new PropertyBlock();
        paint.Set(ShaderProperty.IdOf("_Color"), new Vector4(red, green, blue, 1));
        return paint;
    }
}

/// <summary>The rooms of the player's home. The newest can be painted while it is only planned.</summary>
public sealed class HomeView : Component
{
    private static readonly PropertyBlock CanBuild = BuildingView.Paint(0.75f, 1.4f, 0.55f);
    private static readonly PropertyBlock CannotBuild = BuildingView.Paint(1.5f, 0.5f, 0.45f);

    /// <summary>The middle of the newest room.</summary>
    public required Transform focusPoint { get; init; }

    public required IReadOnlyList<MeshRenderer> newRoom { get; init; }

    public void HighlightNewRoom(bool canUpgrade) => newRoom.Paint(canUpgrade ? CanBuild : CannotBuild);
}

internal static class RendererExtensions
{
    public static void Paint(this IReadOnlyList<MeshRenderer> renderers, PropertyBlock material)
    {
        foreach (var renderer in renderers)
            renderer.SetProperties(material);
    }

    public static IEnumerable<MeshRenderer> FindMeshes(this SceneObject thing) =>
        thing.children.SelectMany(child => child.FindMeshes()).Concat(thing.Get<MeshRenderer>() is { } own ? [own] : []);
}
