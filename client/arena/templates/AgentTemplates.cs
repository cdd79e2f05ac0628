using System.Numerics;
using Game.Art;
using Game.Art.Motion;
using TarvexLib;
using Vessel.Animation;
using Vessel.Physics;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Builds players and mobs.</summary>
public static class AgentTemplates
{
    /// <param name="model">What it looks like until it is dressed.</param>
    public static SceneObject Build(BodyModel model)
    {
        var agent = new SceneObject();
        var animator = agent.AddFigure(model);
        var rig = animator.rig!;
        var skins = agent.children.Select(child => child.Get<SkinnedMeshRenderer>()).OfType<SkinnedMeshRenderer>().ToArray();
        agent.Add(new ArenaAgentView
        {
            animator = animator,
            meshRenderer = skins[0],
            outlineMeshRenderer = skins[1],
            grabRightTransform = rig[Bone.RightHand],
            bloodPosition = rig[Bone.Chest],
            spineTransform = rig[Bone.Chest],
            neckTransform = rig[Bone.Head],
            bagRoot = rig[Bone.Chest],
            rigObject = rig.sceneObject,
        });
        agent.Add(MinimapMark.Build(agent, turns: true));
        agent.Add(new BoxShape { center = Vector3.UnitY, size = new Vector3(0.6f, 2, 0.6f) });
        return agent;
    }
}

internal static class MinimapMark
{
    // Marks are shown eight times as large.
    private const float Size = 0.36f;

    /// <summary>Puts a sprite for the map's camera over an object.</summary>
    /// <param name="turns">Whether it shows where the object looks.</param>
    public static MinimapView Build(SceneObject owner, bool turns = false)
    {
        var sprite = new SceneObject("Minimap")
        {
            layer = RaycastExtension.GetLayer(Const.Layers.MiniMap), parts = { new SpriteRenderer { size = new Vector2(Size) } },
            transform = { localEuler = new Vector3(90, 0, 0) },
        };
        owner.children.Add(sprite);
        return new MinimapView { spriteRenderer = sprite.Get<SpriteRenderer>()!, needNormalizeRotation = !turns };
    }
}
