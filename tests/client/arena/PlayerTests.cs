/*
 * Starts a whole game, client and server, for each test case and offers the steps a player test is
 * built from. The constructor returns once the arena is loaded and has settled. Server state is
 * altered through Change, which slips an action into the user's systems and then runs the game, so
 * the client can hear of it. Mouse helpers instead go through the shared Controls.input, with Act
 * playing one frame at a time. Dispose empties that input, ends the game and fails the test if
 * errors were logged.
 */
using System.Numerics;
using Game.Tests.app;
using Ostrel;
using Tarvex.Core;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.arena;

/// <summary>A player at a keyboard and a mouse, in the first place of the story, with a server that answers.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public abstract class PlayerTests : IDisposable
{
    /// <summary>
    /// Length of the frame that Act plays for one state of the mouse.
    /// </summary>
    private const int FrameMs = 20;

    private protected readonly TestGame _game;

    protected PlayerTests(TarvexEnviroment enviroment = TarvexEnviroment.Production)
    {
        _game = new TestGame(enviroment);
        _game.Start();
        // Loading takes an unknown number of frames, so the arena is waited for. The properties
        // below cast the current scene to the arena's presenter and would throw before that.
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena });
        _game.Run(ms: 500);
    }

    protected ArenaWorld arena => ((ArenaScenePresenter)_game.flow.sceneManager.currentScene!).arenaWorld;
    protected HudView view => arena.parent!.sceneObject.Get<ArenaSceneView>()!.hudView;
    protected UserEntity me => _game.user.entity;
    /// <summary>
    /// Looked up afresh at each use, as the player's agent and field change when the player goes to
    /// another place. Don't keep the result across such a move.
    /// </summary>
    protected FieldEntity agent => _game.server.server.realm.GetCurrentFieldSpace(me).agent!;
    protected FieldSpace field => agent.space;

    /// <summary>The short messages that stand on the screen.</summary>
    protected static IEnumerable<string> notes => FindNotes(QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject);

    public void Dispose()
    {
        // The input is static and outlives the game, so events left over would reach the next
        // test. The log is checked last, so a failure there cannot keep the game from being
        // disposed.
        Controls.input.Clear();
        _game.Dispose();
        Assert.That(_game.log.errors, Is.Empty);
    }

    /// <summary>
    /// Takes the middle of the rectangle in the thing's own space, then moves it to the world and
    /// on to the screen. A corner at (-50, -20) with size (100, 40) gives the middle (0, 0).
    /// </summary>
    protected static Vector2 PlaceOf(Transform thing)
    {
        var rect = thing.sceneObject.rect;
        return Screen.FromUi(Vector3.Transform(new Vector3(rect.localMin + rect.size / 2, 0), thing.localToWorld));
    }

    protected void Put(Fixed x, Fixed y)
    {
        Change(() => agent.SetPlacement(x, y, 0));
    }

    /// <summary>Clients hear only of what changes within a tick.</summary>
    protected void Change(Action change)
    {
        var (user, rules) = (_game.user, _game.user.systems);
        // Replaces the user's systems for one execution. The real ones are put back before the
        // change runs, so it happens once and they return even if it throws. They are then
        // executed at once, so that they see the change in the same tick.
        user.systems = new ActionSystem(() =>
        {
            user.systems = rules;
            change();
            rules.Execute();
        });
        // Callers read variables that their action fills in, so the action must have run by the
        // time this returns.
        _game.Run(ms: 500);
    }

    /// <summary>
    /// The position is read when this is called, not in the tick that applies it, so a thing that
    /// walks meanwhile may be further off than distance.
    /// </summary>
    protected void PutNear(FieldEntity thing, int distance) => Put(thing.placementComp!.x, thing.placementComp.y + distance);

    protected uint Give(int slot, string item, uint count = 1) => Fill(me.inventoryComp!.slots[slot], item, count);

    protected uint Wear(int slot, string item, uint count = 1) => Fill(me.equipmentComp!.slots[slot], item, count);

    /// <summary>
    /// Puts a stack of the named item into the slot, replacing what the slot is set to, and returns
    /// the item's id for later comparison. An unknown name ends in an exception at the lookup.
    /// </summary>
    protected uint Fill(InventorySlot slot, string item, uint count = 1)
    {
        var refs = _game.server.server.realm.refs;
        var id = refs.itemInfoSpace.FindByIdent(item)!.id;
        Change(() => slot.Set(new InventoryStack(id, count).WithDefaults(refs)));
        return id;
    }

    /// <summary>Somebody to hit, who stands still and is alone.</summary>
    protected FieldEntity AddDummy(Fixed x, Fixed y)
    {
        FieldEntity dummy = null!;
        Change(() =>
        {
            // The list is copied first because destroying a mob alters the collection being walked
            // through. Entities with a playerComp are spared, or the player would go too.
            foreach (var mob in field.mobs.Where(mob => mob.playerComp is null).ToArray())
                mob.Destroy();
            dummy = CreateDummy(x, y, health: 1000);
        });
        return dummy;
    }

    /// <summary>
    /// Does not enter a tick by itself, so call it inside Change, as AddDummy does. Health serves
    /// as both the current and the greatest value.
    /// </summary>
    protected FieldEntity CreateDummy(Fixed x, Fixed y, int health) =>
        field.CreateEntity().SetPrefab("Mob_D1_Small").SetEnemy(Team.EnemyA).SetPlacement(x, y, 0).SetHealth(health, (uint)health);

    /// <summary>Lets the player die and be carried home.</summary>
    protected void GoHome()
    {
        Change(() => me.SetHealth(0, 100));
        // The order matters: the client must know of the death before it asks to be reborn, and
        // the home scene must be loaded before the test goes on.
        _game.RunUntil(() => _game.core.world.me.dead is not null);
        _game.core.ops.Reborn();
        _game.RunUntil(() => _game.core.world.me.IsAtHome() && !_game.flow.sceneManager.isLoading);
        _game.Run(ms: 1000);
    }

    /// <summary>A seller comes up to the player.</summary>
    protected InventoryContainer OpenShop(ShopType type, Action<InventoryContainer> prepare)
    {
        var id = _game.server.server.realm.refs.shopInfoSpace.entities.First(row => row.typeComp?.type == type).id;
        // The container belongs to this user's own copy of the shop. It is fetched before the tick
        // so that prepare can fill it and the test can look into it afterwards.
        var (shop, seller) = (_game.user.shopSpace.EnsureEntity(id).EnsureInventoryComp().container, default(FieldEntity)!);
        Change(() =>
        {
            seller = field.CreateEntity().SetShop(id).SetPlacement(agent.GetPosition().x, agent.GetPosition().y + 1, 0);
            prepare(shop);
        });
        // The popup wants the client's entity, not the server's, so it is found by id in the
        // client's field. That works because Change has given the seller time to arrive there.
        _game.flow.playerPopup.ShowShop(_game.core.world.GetCurrentFieldSpace()![seller.id]!);
        _game.Run(ms: 600);
        return shop;
    }

    /// <summary>A building stands before the player, who opens it.</summary>
    protected FieldEntity OpenBuilding(string ident, Action<FieldEntity>? prepare = null)
    {
        FieldEntity building = null!;
        var info = _game.server.server.realm.refs.buildingInfoSpace.FindByIdent(ident)!.id;
        Change(() =>
        {
            // The building's components are ensured before prepare runs, so prepare can rely on
            // them.
            building = field.CreateEntity().SetBuilding(info).SetPlacement(agent.GetPosition().x, agent.GetPosition().y + 1, 0).EnsureBuildingComponents();
            prepare?.Invoke(building);
        });
        _game.flow.playerPopup.ShowBuilding(_game.core.world.GetCurrentFieldSpace()![building.id]!);
        _game.Run(ms: 600);
        return building;
    }

    /// <summary>
    /// Press, halfway, target and release take a frame each, so the drag is seen as movement. From
    /// (100, 100) to (300, 200) the pointer passes (200, 150).
    /// </summary>
    protected void Drag(Component from, Component to)
    {
        Act(PlaceOf(from.transform), true);
        Act((PlaceOf(from.transform) + PlaceOf(to.transform)) / 2);
        Act(PlaceOf(to.transform));
        Act(PlaceOf(to.transform), false);
        _game.Run(ms: 400);
    }

    protected void Click(Component button)
    {
        Act(PlaceOf(button.transform), true);
        Act(PlaceOf(button.transform), false);
    }

    /// <summary>
    /// Queues a press and a release for each target before any frame runs, so one frame has to
    /// handle them all. At least one target is needed, as the pointer ends on the last.
    /// </summary>
    protected void ClickInOneFrame(params Component[] targets)
    {
        foreach (var place in targets.Select(target => PlaceOf(target.transform)))
            Controls.input.pointerEvents.AddRange([new PointerEvent(0, true, place), new PointerEvent(0, false, place)]);
        Act(PlaceOf(targets[^1].transform));
        _game.Run(ms: 600);
    }

    /// <summary>
    /// Without buttons this just moves the pointer; with several, their events fall into the same
    /// frame in the given order. The events are cleared afterwards, or the next frame would play
    /// them again.
    /// </summary>
    protected void Act(Vector2 place, params bool[] buttons)
    {
        var input = Controls.input;
        input.pointer = place;
        input.pointerEvents.AddRange(buttons.Select(isDown => new PointerEvent(0, isDown, place)));
        _game.Run(FrameMs);
        input.pointerEvents.Clear();
    }

    /// <summary>
    /// Goes through the tree depth first. An inactive object or one without a label adds nothing
    /// itself, but its children are still searched.
    /// </summary>
    private static IEnumerable<string> FindNotes(SceneObject root) =>
    [
        .. root.isActive && root.Get<NotifyView>()?.label?.text is { } text ? (string[])[text] : [],
        .. root.transform.children.SelectMany<SceneObject, string>(FindNotes),
    ];

    /// <summary>
    /// Lets a plain action stand where the user's systems are expected.
    /// </summary>
    private sealed class ActionSystem(Action execute) : IExecuteSystem
    {
        public void Execute() => execute();
    }
}
