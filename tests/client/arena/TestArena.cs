/*
 * Builds the world that the arena tests share: reference data, a realm with one 40 by 40 location,
 * the player at 10, 10 and the client's ArenaWorld over them. Tests add mobs and chests to the
 * field, and then let ArenaCreateSystem or CreateArenaEntityFor make the client's side of them. It
 * is also the clock given to presenters, moved by NextTick or by setting a tick directly.
 */
using Game.Art.Motion;
using Game.Art.Vavs;
using Ostrel;
using Ostrel.Testing;
using Tarvex.Core;
using TarvexLib;
using Vessel.Assets;
using Vessel.Scene;

namespace Game.Tests.arena;

/// <summary>A small location with the player in it, and what the client makes of it. Time passes only when the test says so.</summary>
public sealed class TestArena : ITarvexTime
{
    private const uint PlayerId = 1;

    private static readonly BodyModel Body = VavModel.Build(VavLook.Of(Sex.Male, 0, 0, 0, 0), default);

    private static readonly Dictionary<string, Func<SceneObject>> Templates = new()
    {
        ["PlayerMale"] = () => AgentTemplates.Build(Body),
        ["Mob"] = () => AgentTemplates.Build(Body),
        ["Chest"] = () => new SceneObject { parts = { new ArenaChestView() } },
    };

    public TestArena()
    {
        var refs = new TarvexRefsWorld();
        refs.locationInfoSpace.EnsureEntity(1).SetSize(40, 40);
        // The ids follow the order of the names: PlayerMale is 1, Mob is 2 and Chest is 3.
        foreach (var (id, prefab) in new[] { "PlayerMale", "Mob", "Chest" }.Index())
            refs.prefabInfoSpace.EnsureEntity((uint)id + 1).SetIdentInfo(prefab);
        refs.mobInfoSpace.EnsureEntity(2).SetPrefab("Mob");
        refs.chestInfoSpace.EnsureEntity(1).SetPrefab("Chest");
        refs.itemInfoSpace.EnsureEntity(201).SetIdent("fists").SetWeapon(7, 2, 8, Fixed.FromRaw(120), 0, 0, 0);
        // The entries above are filled in before Init, and the realm is built on the finished
        // data.
        refs.Init();

        realm = new TarvexWorld(refs, new TestLogger(), new SystemSpace(new TestLogger()));
        realm.ticker.currentTick = (Tick)100;
        field = realm.locationSpace.EnsureEntity(1).SetInfo(1).EnsureFieldComp().space;
        // The player has to exist before the arena world, which takes the entity in its
        // constructor.
        me = AddAgent(10, 10).SetPlayer(Guid.NewGuid());
        world = new ArenaWorld(field, me, observer) { parent = new SceneObject("Arena").transform };
        foreach (var (name, build) in Templates)
            world.assetProvider.Add(name, new Template(name, build).sample);
    }

    public TarvexWorld realm { get; }
    public FieldSpace field { get; }
    public FieldEntity me { get; }
    public ReactiveSystem observer { get; } = new();
    public ArenaWorld world { get; }

    /// <summary>
    /// The server's and the extrapolated tick start level with the realm's. They can be set apart
    /// from it, as when a test lets only server time run on.
    /// </summary>
    public Tick serverTick { get; set; } = (Tick)100;
    public Tick extrapTick { get; set; } = (Tick)100;
    public float clientRestFrac { get; set; }

    /// <summary>
    /// AddAgent makes a member of the player's team, so kind and team are replaced here: the result
    /// is an enemy of mob type 2.
    /// </summary>
    public FieldEntity AddMob(Fixed x, Fixed y) => AddAgent(x, y).SetMob(2).SetEnemy(Team.EnemyA);

    public FieldEntity AddChest(Fixed x, Fixed y) => field.CreateEntity().SetChest(1).SetPlacement(x, y, 90);

    /// <summary>Makes pools for templates of the game.</summary>
    public void AddPools(params string[] names)
    {
        // The game's templates must be registered before they can be loaded by name below.
        ArenaTemplates.Add();
        foreach (var name in names)
            world.arenaPool.Add(name, new TarvexPoolEntry(AssetCatalogue.Load<SceneObject>(name).Result.asset, world.parent, capacity: 0));
    }

    public void NextTick()
    {
        realm.ticker.currentTick += 1;
        (serverTick, extrapTick) = (serverTick + 1, extrapTick + 1);
    }

    private FieldEntity AddAgent(Fixed x, Fixed y) =>
        field.CreateEntity().SetMob(PlayerId).SetPlacement(x, y, 0).SetEnemy(Team.Player).SetActivity(ActivityType.Move, Tick.Zero, 0);
}
