/*
 * Checks the minimap: which mark each thing gets, how wide the map is, what its camera sees and
 * where followed marks are drawn. Tests put entities into a TestArena, give them the client
 * components they need, run one system and read what it wrote. The marks are listed as test
 * sources, whose delegates receive the arena later, because cases are made before Enter has run.
 */
using System.Numerics;
using Game.Tests.ui;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Assets;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Tests.arena.guide;

public sealed class MinimapTests : ToolkitTests
{
    /// <summary>
    /// The listed cases and Enter must share this id, as it makes one of the bodies the player's
    /// own.
    /// </summary>
    private static readonly Guid Me = Guid.NewGuid();

    private TestArena _arena = null!;

    /// <summary>
    /// The expected text is the icon's name, then its colour, then "from afar" if the mark is
    /// followed; an empty text means no mark. Being hidden removes an enemy's mark but not a
    /// friend's.
    /// </summary>
    public static IEnumerable<TestCaseData> Things =>
    [
        Thing("the player", arena => arena.me, "minimap_player Minimap.Me"),
        Thing("a friend", arena => arena.AddMob(12, 10).SetEnemy(Team.Player), "minimap_player Minimap.Friend"),
        Thing("an enemy", arena => arena.AddMob(12, 10), "minimap_neutral Minimap.Enemy"),
        Thing("an enemy in a box", arena => Hide(arena.AddMob(12, 10)), ""),
        Thing("a friend in a box", arena => Hide(arena.AddMob(12, 10).SetEnemy(Team.Player)), "minimap_player Minimap.Friend"),
        Thing("a flat enemy", arena => arena.AddMob(12, 10).SetDead(default), ""),
        Thing("a closed chest", arena => AddChest(arena).SetLocked(10), "minimap_chest Default.White"),
        Thing("an open chest", AddChest, "minimap_chest_empty Default.White"),
        Thing("a chest for others", arena => arena.AddChest(12, 10), ""),
        Thing("a body", arena => AddChest(arena).SetMobCorpse(2), "minimap_dead_enemy Default.Red"),
        Thing("what the player left behind", arena => AddChest(arena).SetPlayerCorpse(Me, default, ""), "minimap_dead Default.White, from afar"),
        Thing("the task's target", arena => Follow(arena, arena.AddMob(12, 10)), "minimap_neutral Minimap.Enemy, from afar"),
    ];

    /// <summary>
    /// Here the icon comes from the game's template and not only from the entity: both mobs are set
    /// up alike by AsMob, yet one is marked as a boss.
    /// </summary>
    public static IEnumerable<TestCaseData> Templates =>
    [
        Template("Graffiti_1", thing => thing.SetGraffiti(1).SetLocked(10), "minimap_graffity"),
        Template("Teleport_Toilet", thing => thing.SetTeleport(TeleportGroup.First, 0), "minimap_teleport"),
        Template("Dumpster_Big", thing => thing.SetChest(1).SetInteractable(Interaction.Chest), "minimap_chest_empty"),
        Template("Mob_D1_Big", AsMob, "minimap_neutral"),
        Template("Mob_D1_Boss", AsMob, "minimap_boss"),
    ];

    [SetUp]
    public void Enter()
    {
        _arena = new TestArena();
        _arena.realm.myUser.SetAuth(Me, default);
    }

    [TestCaseSource(nameof(Things))]
    public string EachThingHasItsMark(Func<TestArena, FieldEntity> add)
    {
        // The mark starts with no name, no colour and no following, so whatever the text shows was
        // written by the system.
        var minimap = _arena.world.CreateArenaEntityFor(add(_arena)).SetMinimap(new MinimapView(), "", "", isFollowing: false).minimapComp!;
        new ArenaMinimapSystem(_arena.realm, _arena.world).Execute();
        return minimap.name == "" ? "" : $"{minimap.name} {minimap.colorId}{(minimap.isFollowing ? ", from afar" : "")}";
    }

    [TestCaseSource(nameof(Templates))]
    public string ThingsOfTheGameBringTheirMark(string template, Func<FieldEntity, FieldEntity> become)
    {
        ArenaTemplates.Add();
        // A copy is used, so that the loaded asset itself is not changed.
        var thing = AssetCatalogue.Load<SceneObject>(template).Result.asset.Copy(null);
        var entity = _arena.world.CreateArenaEntityFor(become(_arena.field.CreateEntity().SetPlacement(12, 10, 0)))
            .SetInstance(thing, thing.transform, thing.transform, poolable: null);
        // This takes the components from the instance set just before. Without a minimap component
        // the result is empty text.
        entity.EnsureInstanceComponents();
        new ArenaMinimapSystem(_arena.realm, _arena.world).Execute();
        return entity.minimapComp?.name ?? "";
    }

    /// <summary>
    /// The plain size is 10, and at home 7. A perk of 20 makes it 10 * 1.2 = 12, the lens brings
    /// that to 15, and a charm of 50 adds half of this again: 15 * 1.5 = 22.5.
    /// </summary>
    [TestCase(false, 0u, false, 0u, 10f)]
    [TestCase(true, 0u, false, 0u, 7f)]
    [TestCase(false, 20u, false, 0u, 12f)]
    [TestCase(false, 20u, true, 0u, 15f)]
    [TestCase(false, 20u, true, 50u, 22.5f)]
    public void PerksBagsAndCharmsWidenTheMap(bool isHome, uint perk, bool hasLens, uint charm, float size)
    {
        var (refs, me) = ((TarvexRefsWorld)_arena.world.refs, _arena.me);
        // The perk gets one value, the number from the case, and is worn in each of them. With 0
        // it adds nothing, and the size stays 10.
        refs.perkInfoSpace.EnsureEntity(1).SetKind(PerkBonusKind.Minimap).EnsureBonusComp().values.Add(perk);
        refs.itemInfoSpace.EnsureEntity(300).SetEffect(ItemEffectKind.MinimapScale);
        refs.itemInfoSpace.EnsureEntity(301).SetCharm(charm, duration: 10, charge: 5, CharmEffectType.ViewScale);
        me.EnsurePerksComp().container.SetSize(1);
        me.perksComp!.slots[0].Set(1, 0);
        me.SetEquipmentSize(10);
        if (hasLens)
            me.equipmentComp!.slots[8].Set(new InventoryStack(300, 1, 0, 0));
        // The charm is both put in its slot and set as the running effect, ending ten ticks from
        // now.
        if (charm > 0)
            me.SetCharmEffect(301, me.currentTick + 10).equipmentComp!.slots[9].Set(new InventoryStack(301, 1, 0, 0));

        new ArenaMinimapSizeSystem(_arena.world, isHome).Startup();
        Assert.That(_arena.world.currentMinimapCameraSize, Is.EqualTo(size).Within(0.02f));
    }

    [Test]
    public void MapOfASlowMachineShowsTheHouseToo()
    {
        ArenaTemplates.Add();
        var camera = new Camera();
        LocalSettings.IsLowGraphics.Set(true);
        new ArenaView_MinimapCameraSystem(_arena.world, new(new SceneObject().transform, camera), ground: null).Execute();
        Assert.That(IsSeen(RaycastExtension.GetLayer(Const.Layers.Default)), Is.False, "too much for it");

        // Only the parts of the house that have a mesh count, and there must be exactly two, each
        // on a layer the camera draws.
        var rooms = AssetCatalogue.Load<SceneObject>("Home_Tier2").Result.asset.children.Where(part => part.Get<MeshRenderer>() is not null);
        Assert.That(rooms.Select(room => IsSeen(room.layer)), Is.EqualTo(new[] { true, true }));

        // The layers are a bit mask, and the shift is done before the comparison with it.
        bool IsSeen(int layer) => (camera.layers & 1u << layer) != 0;
    }

    // The map shows 10 metres to each side.
    [TestCase(15, 10, 15)]
    [TestCase(30, 10, 19)]
    public void WhatIsFollowedStaysAtTheRim(float x, float mine, float shown)
    {
        var me = Place(_arena.me, mine);
        // The mob's place on the field is 0, 0, but its scene object stands at x, and that is what
        // the drawing goes by.
        var minimap = Place(_arena.AddMob(0, 0), x).minimapComp!;
        minimap.isFollowing = true;
        _arena.world.currentMinimapCameraSize = 10;
        new ArenaView_DrawMinimapSystem(_arena.world).Execute();
        Assert.That(minimap.view.spriteRenderer.transform.position.X, Is.EqualTo(shown).Within(0.01f));
    }

    /// <summary>
    /// The name only labels the case in the results, and the mark is what the test method has to
    /// return.
    /// </summary>
    private static TestCaseData Thing(string name, Func<TestArena, FieldEntity> add, string mark) =>
        new TestCaseData(add).SetArgDisplayNames(name).Returns(mark);

    private static TestCaseData Template(string name, Func<FieldEntity, FieldEntity> become, string mark) =>
        new TestCaseData(name, become).SetArgDisplayNames(name).Returns(mark);

    private static FieldEntity AsMob(FieldEntity agent) => agent.SetMob(2).SetEnemy(Team.EnemyA).SetActivity(ActivityType.Move, Tick.Zero, 0);

    /// <summary>
    /// Being interactable is what makes the chest one for the player; the bare chest in the list
    /// gets no mark.
    /// </summary>
    private static FieldEntity AddChest(TestArena arena) => arena.AddChest(12, 10).SetInteractable(Interaction.Chest);

    private static FieldEntity Hide(FieldEntity agent)
    {
        agent.EnsureStatsComp().container.Set(armor: 0, speed: 0, stealth: 1);
        return agent;
    }

    /// <summary>
    /// The target is named by its id among the field's entities, and the system then follows it
    /// from afar.
    /// </summary>
    private static FieldEntity Follow(TestArena arena, FieldEntity target)
    {
        arena.realm.myUser.SetTaskTarget(target.id, TaskTargetSource.FieldSpace);
        return target;
    }

    private ArenaEntity Place(FieldEntity fieldEntity, float x)
    {
        // The mark is a child of the thing, so it can be drawn away from it, as at the rim.
        var mark = new SceneObject("Mark") { parts = { new SpriteRenderer() } };
        var thing = new SceneObject { children = { mark }, transform = { localPosition = new Vector3(x, 0, 0) } };
        return _arena.world.CreateArenaEntityFor(fieldEntity)
            .SetInstance(thing, thing.transform, thing.transform, poolable: null)
            .SetMinimap(new MinimapView { spriteRenderer = mark.Get<SpriteRenderer>()! }, "", "", isFollowing: false);
    }
}
