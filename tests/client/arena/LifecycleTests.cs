/*
 * Checks when field entities gain and lose their scene objects. Each test changes the field, runs
 * the destroy system and then the create system by hand, and looks at what the arena world holds
 * for the entity. Covered are who may appear, assets that have to be fetched first, objects that
 * came with the location, and buildings that are replaced.
 */
using Tarvex.Core;
using Vessel.Assets;
using Vessel.Scene;

namespace Game.Tests.arena;

public sealed class LifecycleTests : ui.ToolkitTests
{
    private TestArena _arena = null!;
    private ArenaCreateSystem _create = null!;
    private ArenaDestroySystem _destroy = null!;

    [SetUp]
    public void Enter()
    {
        _arena = new TestArena();
        _create = new ArenaCreateSystem(_arena.world);
        _destroy = new ArenaDestroySystem(_arena.world);
    }

    [Test]
    public void EverybodyIsShownWhoIsReady()
    {
        // A player who is still joining and a mob that is dead before it was ever shown both have
        // to stay out of sight.
        var joining = _arena.AddMob(5, 5).SetPlayer(Guid.NewGuid()).SetPresence(PlayerStatus.Joining);
        var dead = _arena.AddMob(6, 5).SetDead(default);
        var (mob, chest) = (_arena.AddMob(7, 5), _arena.AddChest(8, 5));
        Run();
        Assert.That(new[] { _arena.me, mob, chest, joining, dead }.Select(IsShown), Is.EqualTo(new[] { true, true, true, false, false }));

        // Three changes before one run: the joining player becomes ready, a visible mob dies, and
        // the chest leaves the field.
        joining.SetPresence(PlayerStatus.Active);
        mob.SetDead(default);
        chest.Destroy();
        Run();
        Assert.That(new[] { mob, joining }.Select(IsShown), Is.All.True, "who falls while he is seen stays");
        // The chest's entity is gone, and the mob that was dead from the start never got one.
        // Either of them would make it 5.
        Assert.That(_arena.world.arenaSpace.count, Is.EqualTo(4), "the player, both agents, and what the camera follows");
    }

    [Test]
    public void WhatIsNotLoadedYetIsLoadedOnce()
    {
        // The catalogue can now deliver "Chest", with the mob's object as its content, while the
        // provider has lost it. Showing a chest therefore requires a fetch.
        AssetCatalogue.Add("Chest", () => _arena.world.assetProvider.Get("Mob")!);
        _arena.world.assetProvider.Remove("Chest");

        var chests = new[] { _arena.AddChest(5, 5), _arena.AddChest(6, 6) };
        Run();
        Run();

        Assert.That(chests.Select(IsShown), Is.All.True);
        // Two chests and two runs share one entry, so the asset was not requested per entity or
        // per tick.
        Assert.That(_arena.world.fetchableAssets, Has.Count.EqualTo(1));
    }

    [Test]
    public void WhatTheLocationBroughtAlongIsTakenOverOnce()
    {
        var placed = new SceneObject("tuft_1") { parts = { new ArenaAssetView() } };
        // Inactive at first, as the location's object must wait for its entity. The entity finds
        // it by name, so ident and key have to be the same.
        placed.SetActive(false);
        _arena.world.localAssets.Add(placed.name, placed.Get<ArenaAssetView>()!);
        var tuft = _arena.field.CreateEntity().SetIdent("tuft_1").SetPlacement(3, 3, 0);
        Run();
        Assert.That(_arena.world.GetArenaEntity(tuft)!.instanceComp!.sceneObject, Is.SameAs(placed));

        // It comes again in the same tick, while its object is still on its way out.
        tuft.Destroy();
        // The systems are called one by one to stay within a tick. The old entity still occupies
        // the object, so its successor gets nothing yet instead of an object about to vanish.
        _destroy.Execute();
        var next = _arena.field.CreateEntity().SetIdent("tuft_1").SetPlacement(3, 3, 0);
        _create.Execute();
        Assert.That(_arena.world.GetArenaEntity(next), Is.Null);
    }

    [Test]
    public void ABuildingThatChangesIsBuiltAnew()
    {
        var bench = _arena.field.CreateEntity().SetBuilding(1).SetIdent("bench").SetPlacement(3, 3, 0).SetPrefab("Chest");
        Run();
        var before = _arena.world.GetArenaEntity(bench)!.instanceComp!.sceneObject;

        // This run marks the bench as outdated. The following destroy and create steps carry out
        // the exchange, so a different object proves the rebuild.
        new ArenaUpdateBenchesSystem(_arena.world).Execute();
        Run();

        Assert.That(_arena.world.GetArenaEntity(bench)!.instanceComp!.sceneObject, Is.Not.Null.And.Not.SameAs(before));
    }

    /// <summary>
    /// Destroying comes first, so that what an entity gives up is cleared away before the create
    /// step looks for entities without an object.
    /// </summary>
    private void Run()
    {
        _destroy.Execute();
        _create.Execute();
    }

    /// <summary>
    /// False as well when the entity has no arena counterpart, no instance or no object, since a
    /// null fails the pattern.
    /// </summary>
    private bool IsShown(FieldEntity entity) => _arena.world.GetArenaEntity(entity)?.instanceComp?.sceneObject is { isAlive: true, isActiveInHierarchy: true };
}
