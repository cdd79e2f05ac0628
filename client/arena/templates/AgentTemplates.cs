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
    // Weapons are about as big in any hand.
    private const float WeaponSize = 1.1f;

    /// <param name="model">What it looks like until it is dressed.</param>
    /// <param name="minimapName">A mark on the minimap that others of its kind don't have.</param>
    public static SceneObject Build(BodyModel model, AgentSoundGroup? sounds = null, string minimapName = "")
    {
        var agent = new SceneObject();
        var animator = agent.AddFigure(model);
        var rig = animator.rig!;
        var skins = agent.children.Select(child => child.Get<SkinnedMeshRenderer>()).OfType<SkinnedMeshRenderer>().ToArray();
        var grab = Hang("Grab", rig[Bone.RightHand], new Vector3(0, -0.04f, 0.02f));
        grab.localScale = new Vector3(model.size == 1 ? 1 : WeaponSize / model.size);
        agent.Add(new ArenaAgentView
        {
            animator = animator,
            meshRenderer = skins[0],
            outlineMeshRenderer = skins[1],
            grabRightTransform = grab,
            bloodPosition = rig[Bone.Chest],
            spineTransform = rig[Bone.Chest],
            neckTransform = rig[Bone.Head],
            bagRoot = Hang("Bag", rig[Bone.Chest], new Vector3(0, 0.1f, -0.33f)),
            rigObject = rig.sceneObject,
            soundView = sounds,
            ragdollParts = RagdollPart.Humanoid,
            hasCustomMinimap = minimapName != "",
            minimapName = minimapName,
        });
        agent.Add(MinimapMark.Build(agent, turns: true));
        agent.Add(new BoxShape { center = Vector3.UnitY, size = new Vector3(0.6f, 2, 0.6f) });
        return agent;
    }

    private static Transform Hang(string name, Transform bone, Vector3 place)
    {
        var held = new SceneObject(name) { transform = { localPosition = place } };
        held.transform.SetParent(bone, keepsWorldPlace: false);
        return held.transform;
    }
}

internal static class MinimapMark
{
    // MinimapView shows marks eight times as large.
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
