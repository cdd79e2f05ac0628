/*
 * Checks the marks that point out things in the arena: the ring around an attack target, the frame
 * around what can be touched, and the mark above a task's goal. Each test shows entities in a test
 * arena or loads real templates, runs the mark system and compares the mark's place or size with
 * the thing it belongs to. Assets for the marks have to be in the arena's provider before the
 * system starts.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using Vessel.Assets;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class MarkTests : ui.ToolkitTests
{
    private const string Ring = "AttackSelector";
    private const string Frame = "InteractionSelector";

    [Test]
    public void WhatCanBeAttackedHasARingAndWhatCanBeTouchedAFrame()
    {
        var arena = new TestArena();
        ArenaTemplates.Add();
        foreach (var name in new[] { Ring, Frame })
            arena.world.assetProvider.Add(name, AssetCatalogue.Load<SceneObject>(name).Result.asset);
        var (enemy, hamper) = (arena.AddMob(12, 10), arena.AddChest(8, 10));
        var (mob, chest) = (Show(arena, enemy), Show(arena, hamper));
        // Off centre and turned by a quarter on purpose, so that a frame ignoring the offset or
        // the rotation ends up in the wrong place.
        chest.Add(new SelectorBounds { offset = new Vector2(1, 0), extent = new Vector2(1, 2) });
        chest.transform.rotation = Projection.Euler(0, 90, 0);

        var marks = new ArenaView_DrawTargetSystem(arena.world);
        marks.Startup();
        marks.Execute();
        // The system has started and run, but without a target no mark may be active.
        Assert.That(FindMarks(), Is.Empty);

        // The two targets come from different places: the ring follows the player's attack target,
        // the frame the world's interaction target.
        arena.me.SetAttackTarget(enemy.id);
        arena.world.currentInteractionTarget = hamper.id;
        marks.Execute();
        // Relies on the ring coming before the frame among the children of the arena's parent.
        var (ring, frame) = (FindMarks().First(), FindMarks().Last());
        Assert.That(ring.transform.position, Is.EqualTo(mob.transform.position));
        // The extent reaches to both sides of the centre, so (1, 2) makes a size of (2, 4).
        Assert.That(frame.Get<ArenaInteractionSelectorView>()!.spriteRenderer.size, Is.EqualTo(new Vector2(2, 4)));
        // The quarter turn takes the offset of 1 from X to -Z, which moves the centre from (8, 0,
        // 10) to (8, 0, 9).
        Assert.That(Vector3.Distance(frame.transform.position, new Vector3(8, 0, 9)), Is.LessThan(0.001f), "beside it, as it stands");

        IEnumerable<SceneObject> FindMarks() => arena.world.parent!.sceneObject.children.Where(thing => thing.isActive && thing.name.Contains("Selector"));
    }

    // The default frame, half a metre to each side, would be hidden below all of these.
    [TestCase("Building_home_metal_1")]
    [TestCase("Teleport_Toilet")]
    [TestCase("Graffiti_1")]
    [TestCase("Dumpster_Big")]
    public void TheFrameLiesAroundWhatStandsThere(string template)
    {
        ArenaTemplates.Add();
        var thing = AssetCatalogue.Load<SceneObject>(template).Result.asset;
        var ((min, max), frame) = (thing.Get<MeshRenderer>()!.mesh!.bounds, thing.Get<SelectorBounds>()!);
        // The frame lies flat on the ground: its X is compared with the mesh's X, and its Y with
        // the mesh's Z. It has to stick out on all four sides to be visible from above.
        Assert.That(frame.offset.X - frame.extent.X, Is.LessThan(min.X));
        Assert.That(frame.offset.X + frame.extent.X, Is.GreaterThan(max.X));
        Assert.That(frame.offset.Y - frame.extent.Y, Is.LessThan(min.Z));
        Assert.That(frame.offset.Y + frame.extent.Y, Is.GreaterThan(max.Z));
    }

    [TestCase("Atm")]
    [TestCase("monolith")]
    public void WhatTheTaskWantsStandsBelowItsMark(string template)
    {
        var arena = new TestArena();
        ArenaTemplates.Add();
        arena.world.assetProvider.Add("TutorMark", AssetCatalogue.Load<SceneObject>("TutorMark").Result.asset);
        var placed = AssetCatalogue.Load<SceneObject>(template).Result.asset.Copy(arena.world.parent);
        // Registered under the same name that the entity gets as ident, so that the create system
        // takes this object, whose mesh is measured below.
        arena.world.localAssets.Add(template, placed.Add<ArenaAssetView>());
        var wanted = arena.field.CreateEntity().SetIdent(template).SetPlacement(12, 10, 0);
        Show(arena, wanted);
        arena.realm.myUser.SetTaskTarget(wanted.id, TaskTargetSource.FieldSpace);

        var marks = new ArenaShowTutorMarkSystem(arena.realm, arena.world);
        marks.Startup();
        marks.Execute();
        var mark = arena.world.parent!.sceneObject.GetBelow<ArenaTutorMarkView>()!;
        // The thing stands at height 0, so the top of its mesh is also its height in the scene.
        // The mark has to float clear of it, yet no more than 1 above.
        Assert.That(mark.root.position.Y - placed.Get<MeshRenderer>()!.mesh!.bounds.max.Y, Is.InRange(0.1f, 1));
    }

    /// <summary>
    /// Creates the missing objects and returns the one of this entity. No placement system runs in
    /// these tests, so the object is moved to its entity's position here, at height 0.
    /// </summary>
    private static SceneObject Show(TestArena arena, FieldEntity entity)
    {
        new ArenaCreateSystem(arena.world).Execute();
        var thing = arena.world.GetArenaEntity(entity)!.instanceComp!.sceneObject!;
        thing.transform.position = entity.GetPosition().ToV3(0);
        return thing;
    }
}
