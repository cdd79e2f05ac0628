using System.Numerics;
using Game.Tests.app;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.arena;

/// <summary>A player at a keyboard and a mouse, in the first place of the story, with a server that answers.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class ActingTests : IDisposable
{
    private const int FrameMs = 20;

    private readonly TestGame _game = new();

    public ActingTests()
    {
        _game.Start();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena });
        _game.Run(ms: 500);
    }

    private ArenaWorld arena => ((ArenaScenePresenter)_game.flow.sceneManager.currentScene!).arenaWorld;
    private HudView view => arena.parent!.sceneObject.Get<ArenaSceneView>()!.hudView;
    private UserEntity me => _game.user.entity;
    private FieldEntity agent => _game.server.server.realm.GetCurrentFieldSpace(me).agent!;
    private FieldSpace field => agent.space;

    public void Dispose()
    {
        Controls.input.Clear();
        _game.Dispose();
        Assert.That(_game.log.errors, Is.Empty);
    }

    [TestCase(new[] { Key.W }, 1, 1)]
    [TestCase(new[] { Key.S, Key.D }, 0, -1)]
    [TestCase(new[] { Key.W, Key.S }, 0, 0)]
    public void KeysWalkAcrossTheScreen(Key[] keys, int x, int y)
    {
        Put(20, 10);
        var before = agent.GetPosition();
        Controls.input.held.UnionWith(keys);
        _game.Run(ms: 600);

        var way = agent.GetPosition() - before;
        Assert.That((Sign(way.x), Sign(way.y)), Is.EqualTo((x, y)));
    }

    [Test]
    public void TheStickWalksWhileItIsHeld()
    {
        Put(20, 10);
        var stick = PlaceOf(view.dpad.dpadOuter);
        Act(stick, true);
        Act(stick + new Vector2(40, 0));
        _game.Run(ms: 500);
        var position = agent.GetPosition();
        Assert.That(position.x > 20 && position.y < 10, "to the right of the screen");

        Act(stick, false);
        _game.Run(ms: 300);
        position = agent.GetPosition();
        _game.Run(ms: 300);
        Assert.That(agent.GetPosition(), Is.EqualTo(position));
    }

    [Test]
    public void AChestIsOpenedAndEmptied()
    {
        var chest = field.FindByIdent("chest_1")!;
        PutNear(chest, distance: 2);
        Click(view.interactButton);
        _game.RunUntil(() => popup is { isAttached: true });
        _game.Run(ms: 500);
        Assert.That(chest.lockedComp, Is.Null, "he has walked there and unlocked it");

        var found = chest.inventoryComp!.slots.Where(slot => !slot.isEmpty).Select(slot => slot.itemId).ToArray();
        Assert.That(popup!.loot.Count(slot => slot.item is not null), Is.EqualTo(found.Length).And.Positive);
        Click(popupView.takeAllButton);
        _game.RunUntil(() => !_game.flow.popup.isAnyOpened);
        Assert.That(me.GetSlots().Select(slot => slot.itemId), Is.SupersetOf(found));
    }

    [Test]
    public void ThingsAreDraggedToWhereTheyFit()
    {
        var (shotgun, jacket) = (Give(0, "shotgun_1"), Give(1, "jacket_01"));
        Click(view.inventoryButton);
        _game.RunUntil(() => popup is { isAttached: true });
        _game.Run(ms: 400);

        Drag(popupView.bag.views[0], popupView.equipment[0]);
        Drag(popupView.bag.views[1], popupView.equipment[0]);

        Assert.That(me.equipmentComp!.slots[0].itemId, Is.EqualTo(shotgun));
        Assert.That(me.inventoryComp!.slots[1].itemId, Is.EqualTo(jacket), "nobody shoots with a jacket");
    }

    [TestCase("golf_1", TestName = "AttacksHit: he runs up to the target first")]
    [TestCase("pistol_1", TestName = "AttacksHit: from afar, and an empty weapon is loaded")]
    public void AttacksHit(string weapon)
    {
        var dummy = AddDummy(20, 10);
        PutNear(dummy, distance: 4);
        Wear(0, weapon);
        Change(() => me.equipmentComp!.slots[0].Set(me.equipmentComp.slots[0].stack.WithCharge(1)));

        Act(PlaceOf(view.attackButton.transform), true);
        _game.RunUntil(() => dummy.healthComp!.val < 900);
    }

    [TestCase(500, false, 3u, TestName = "GrenadesFly: aimed and let go")]
    [TestCase(500, true, 4u, TestName = "GrenadesFly: let go over the cross")]
    [TestCase(0, false, 4u, TestName = "GrenadesFly: only touched")]
    public void GrenadesFly(int heldMs, bool isCanceled, uint left)
    {
        AddDummy(20, 10);
        Put(20, 14);
        Wear(3, "impact_grenade", count: 4);
        var button = PlaceOf(view.grenadeButton.transform);
        Act(button, true);
        if (heldMs > 0)
        {
            Act(button + new Vector2(-30, 0));
            _game.Run(heldMs);
            Act(isCanceled ? PlaceOf(view.grenadeButton.closeButton.transform) : button + new Vector2(-60, 0));
        }

        Act(Controls.input.pointer, false);
        _game.Run(ms: 1500);
        Assert.That((me.equipmentComp!.slots[3].count, agent.activityComp!.type), Is.EqualTo((left, ActivityType.Move)));
    }

    [Test]
    public void QuickSlotsHealAndDrawWeapons()
    {
        var (pistol, bat) = (Wear(0, "pistol_1"), Wear(1, "bat_0"));
        Wear(2, "medkit", count: 2);
        Change(() => me.SetHealth(20, 100));

        Click(view.quickSlotButton);
        Click(view.quickSlot2Button);
        _game.RunUntil(() => me.healthComp!.val > 40);
        Assert.That(me.equipmentComp!.slots.Take(3).Select(slot => slot.itemId), Is.EqualTo(new[] { bat, pistol, me.equipmentComp.slots[2].itemId }));
        Assert.That(me.equipmentComp.slots[2].count, Is.EqualTo(1));
    }

    [Test]
    public void OneHidesOnlyWhereNobodyIsAfterOne()
    {
        var mob = field.FindByIdent("enemy_1")!;
        Put(8, 6);
        Change(() => mob.SetAgro(agent.id, agent.currentTick));
        Click(view.stealthButton);
        _game.Run(ms: 300);
        Assert.That(agent.IsInStealth(), Is.False);

        AddDummy(20, 10);
        Click(view.stealthButton);
        _game.RunUntil(() => agent.IsInStealth());
        Click(view.stealthButton);
        _game.RunUntil(() => !agent.IsInStealth());
    }

    private LootPopupPresenter? popup => _game.flow.popup.GetOpened<LootPopupPresenter>();
    private LootPopupView popupView => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<LootPopupView>()!;

    private static int Sign(Fixed value) => value > Fixed.FromRaw(20) ? 1 : value < Fixed.FromRaw(-20) ? -1 : 0;

    private static Vector2 PlaceOf(Transform thing) => Screen.FromUi(thing.position);

    private void Put(Fixed x, Fixed y)
    {
        Change(() => agent.SetPlacement(x, y, 0));
    }

    /// <summary>Clients hear only of what changes within a tick.</summary>
    private void Change(Action change)
    {
        var (user, rules) = (_game.user, _game.user.systems);
        user.systems = new ActionSystem(() =>
        {
            user.systems = rules;
            change();
            rules.Execute();
        });
        _game.Run(ms: 500);
    }

    private void PutNear(FieldEntity thing, int distance) => Put(thing.placementComp!.x, thing.placementComp.y + distance);

    /// <summary>Somebody to hit, who stands still and is alone.</summary>
    private FieldEntity AddDummy(Fixed x, Fixed y)
    {
        FieldEntity dummy = null!;
        Change(() =>
        {
            foreach (var mob in field.mobs.Where(mob => mob.playerComp is null).ToArray())
                mob.Destroy();
            dummy = field.CreateEntity().SetPrefab("Mob_D1_Small").SetEnemy(Team.EnemyA).SetPlacement(x, y, 0).SetHealth(1000, 1000);
        });
        return dummy;
    }

    private uint Give(int slot, string item) => Fill(me.inventoryComp!.slots[slot], item);

    private uint Wear(int slot, string item, uint count = 1) => Fill(me.equipmentComp!.slots[slot], item, count);

    private uint Fill(InventorySlot slot, string item, uint count = 1)
    {
        var refs = _game.server.server.realm.refs;
        var id = refs.itemInfoSpace.FindByIdent(item)!.id;
        Change(() => slot.Set(new InventoryStack(id, count).WithDefaults(refs)));
        return id;
    }

    private void Drag(Component from, Component to)
    {
        Act(PlaceOf(from.transform), true);
        Act((PlaceOf(from.transform) + PlaceOf(to.transform)) / 2);
        Act(PlaceOf(to.transform));
        Act(PlaceOf(to.transform), false);
        _game.Run(ms: 400);
    }

    private void Click(Component button)
    {
        Act(PlaceOf(button.transform), true);
        Act(PlaceOf(button.transform), false);
    }

    private void Act(Vector2 place, params bool[] buttons)
    {
        var input = Controls.input;
        input.pointer = place;
        input.pointerEvents.AddRange(buttons.Select(isDown => new PointerEvent(0, isDown, place)));
        _game.Run(FrameMs);
        input.pointerEvents.Clear();
    }

    private sealed class ActionSystem(Action execute) : IExecuteSystem
    {
        public void Execute() => execute();
    }
}
