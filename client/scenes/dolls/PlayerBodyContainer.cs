using TarvexLib;
using Vessel.Animation;
using Vessel.Render;

namespace Game;

/// <summary>A player's body outside the arena. It wears what a screen wants to show.</summary>
public sealed class PlayerBodyContainer : TarvexPoolable
{
    public required Animator animator { get; init; }
    public required SkinnedMeshRenderer playerMesh { get; init; }

    /// <summary>A simpler twin, which gives outline and shadow.</summary>
    public required SkinnedMeshRenderer outlinePlayerMesh { get; init; }

    /// <param name="meshNames">Of the parts that it is put together from.</param>
    /// <param name="colors">Wool, skin and hair.</param>
    public void Dress(IMeshProvider meshes, IReadOnlyList<string> meshNames, IReadOnlyList<string> colors) =>
        MeshExtensions.BuildAndSetMeshWithOutline(playerMesh, outlinePlayerMesh, meshes, meshNames, colors);
}
