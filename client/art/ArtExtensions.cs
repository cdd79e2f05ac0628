/*
 * Hangs finished art onto scene objects: bodies with bones, things that move as a whole, effects
 * and whole places. AddFigure and AddThing both put a rig below the owner, then an animator on the
 * owner itself, and return that animator. AddPlace goes through AddScenery, which adds ground,
 * objects, lamps and one steaming object per vent, and then sets the camera's layers and the
 * lighting of RenderWorld. Nothing is kept here: all state lands in the objects, the stage and
 * that one shared lighting.
 */
using System.Numerics;
using Game.Art.Effects;
using Game.Art.Lights;
using Game.Art.Motion;
using Game.Art.Places;
using TarvexLib;
using Vessel.Animation;
using Vessel.Effects;
using Vessel.Gallery;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Art;

/// <summary>Puts finished art onto scene objects.</summary>
public static class ArtExtensions
{
    /// <summary>Bones, clips, the surface, and the hull that gives outline and shadow.</summary>
    public static Animator AddFigure(this SceneObject owner, BodyModel model)
    {
        // The size goes on the owner, so it scales the rig and both skins below it alike.
        owner.transform.localScale = new Vector3(model.size);
        var rig = new SceneObject("Rig").Add<Rig>();
        rig.transform.SetParent(owner.transform, keepsWorldPlace: false);
        rig.Build(Skeleton.Humanoid);

        AddSkin(owner, "Body", rig, model.surface, DrawParts.Surface);
        // The hull hangs on the same rig as the body, so outline and shadow follow each pose
        // without an animator of their own.
        AddSkin(owner, "Outline", rig, model.hull, DrawParts.Shadow | DrawParts.Outline | DrawParts.NoSurface);

        var animator = owner.Add<Animator>();
        (animator.rig, animator.table) = (rig, VavMotion.Table);
        VavMotion.Carry(animator, model.style);
        return animator;
    }

    /// <summary>Something that moves as a whole.</summary>
    /// <param name="table">One of <see cref="ThingMotion"/>.</param>
    public static Animator AddThing(this SceneObject owner, MeshData mesh, AnimatorTable table)
    {
        var rig = new SceneObject("Rig").Add<Rig>();
        rig.transform.SetParent(owner.transform, keepsWorldPlace: false);
        rig.Build(table.skeleton);
        // The mesh sits on the first bone and is not skinned, so it stays rigid. The rig must be
        // built before, or there is no bone to take.
        var renderer = rig.bones[0].sceneObject.Add<MeshRenderer>();
        (renderer.mesh, renderer.parts) = (mesh, DrawParts.Shadow | DrawParts.Outline);

        var animator = owner.Add<Animator>();
        (animator.rig, animator.table) = (rig, table);
        return animator;
    }

    /// <summary>
    /// Copies the entry of EffectBook into a new emitter but does not start it; AddScenery, for
    /// one, calls Play itself. An unknown name throws.
    /// </summary>
    public static ParticleEmitter AddEffect(this SceneObject owner, string name)
    {
        var effect = EffectBook.Get(name);
        var emitter = owner.Add<ParticleEmitter>();
        (emitter.kinds, emitter.duration, emitter.isLooped) = (effect.kinds, effect.seconds, effect.isLooped);
        return emitter;
    }

    /// <summary>Scenery, steam and the light of day. Who stands there is added apart.</summary>
    public static void AddPlace(this GalleryStage stage, Place place)
    {
        stage.root.AddScenery(place);
        // All layers but Lightmap: AddLamps puts its LampLight there, and this camera is not to
        // draw it.
        stage.camera.layers = ~RaycastExtension.GetLayerMask(Const.Layers.Lightmap);
        // A fresh object, so that nothing of the last place's light is left when the new place
        // sets its own.
        RenderWorld.lighting = new Lighting();
        place.light(RenderWorld.lighting);
    }

    public static void AddScenery(this SceneObject owner, Place place)
    {
        AddScenery(owner, place.ground, DrawParts.Surface);
        AddScenery(owner, place.objects, DrawParts.Shadow);
        owner.AddLamps(place.lamps);
        foreach (var (vent, size) in place.vents)
        {
            var steam = new SceneObject("Steam");
            steam.transform.SetParent(owner.transform, keepsWorldPlace: false);
            (steam.transform.localPosition, steam.transform.localScale) = (vent, new Vector3(size));
            var emitter = steam.AddEffect("FX_Steam");
            emitter.playsAtOnce = true;
            emitter.Play();
        }
    }

    /// <summary>Their light on what is around them, and in the air.</summary>
    public static void AddLamps(this SceneObject owner, IReadOnlyList<Lamp> lamps)
    {
        // Without lamps there is neither a halo nor an empty child object.
        if (lamps.Count == 0)
            return;

        owner.Add(new LampHalo(lamps));
        owner.children.Add(new SceneObject("Light") { layer = RaycastExtension.GetLayer(Const.Layers.Lightmap), parts = { new LampLight(lamps) } });
    }

    // On objects of their own, so that a figure can be hidden and live on.
    private static void AddSkin(SceneObject owner, string name, Rig rig, MeshData mesh, DrawParts parts)
    {
        var renderer = new SceneObject(name).Add<SkinnedMeshRenderer>();
        renderer.transform.SetParent(owner.transform, keepsWorldPlace: false);
        (renderer.rig, renderer.mesh, renderer.parts) = (rig, mesh, parts);
    }

    private static void AddScenery(SceneObject owner, List<MeshData> meshes, DrawParts parts)
    {
        // Each call adds one more renderer to the same owner: the ground gets one, the objects
        // another.
        var renderer = owner.Add<MeshRenderer>();
        (renderer.meshes, renderer.parts) = (meshes, parts);
    }
}
