/*
 * Builds a male figure as a player's doll and adds the PlayerBodyContainer through which it can be
 * dressed later.
 */
using Game.Art;
using Game.Art.Vavs;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Builds the figures that screens show.</summary>
internal static class DollTemplates
{
    public static SceneObject BuildPlayer()
    {
        var doll = new SceneObject("Player");
        var animator = doll.AddFigure(VavModel.Build(VavLook.Of(Sex.Male, 0, 0, 0, 0), default));
        // Only direct children count. The first skinned mesh becomes the body, the second its
        // outline, so their order matters.
        var skins = doll.children.Select(child => child.Get<SkinnedMeshRenderer>()).OfType<SkinnedMeshRenderer>().ToArray();
        doll.Add(new PlayerBodyContainer { animator = animator, playerMesh = skins[0], outlinePlayerMesh = skins[1] });
        return doll;
    }
}
