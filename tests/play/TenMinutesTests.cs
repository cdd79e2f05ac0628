/*
 * Drives one simulated client against a stepped game in a single test, over and over through the
 * same round: empty the bag, make planks, recycle a gun, then visit the farm until the player dies
 * and is reborn at home. Game time moves only through calls on the shared game object, so each
 * helper sends a command and then runs the game until its effect shows. Helpers record what they
 * did in a shared tally, which the test checks at the end, along with errors and the number of
 * connections.
 */
using Ostrel;
using Tarvex.Core;
using Tarvex.Server;
using Tarvex.Testing;

namespace Play.Tests;

/// <summary>
/// Somebody who plays on by simple goals, without a window: makes things at home, goes to the farm, loots, fights, eats, dies and comes back.
/// </summary>
[Parallelizable]
public sealed class TenMinutesTests
{
    /// <summary>
    /// Loops limited by patience count steps, not clock time: 20000 / 100 gives at most 200 steps.
    /// </summary>
    private const int StepMs = 100;
    private const int PatienceMs = 20000;
    private const int VisitMs = 150000;

    // From then on the player fights everybody, which goes well for two minutes at most.
    private const int MostVisitMs = 900000;

    private readonly Dictionary<string, int> _deeds = [];
    /// <summary>
    /// Chests already tried in this visit, including those the player could not reach, so that no
    /// chest is approached endlessly.
    /// </summary>
    private readonly HashSet<uint> _lootedChests = [];
    private SteppedGame _game = null!;
    private SteppedClient _player = null!;

    private ITarvexOps ops => _player.core.ops;
    private ITarvexUserEntity me => _player.core.world.me;
    private ITarvexFieldSpace field => _player.core.world.GetCurrentFieldSpace()!;
    private ITarvexFieldEntity agent => _player.agent!;
    private TarvexRefsWorld refs => _game.server.realm.refs;
    private bool isFlat => me.dead is not null;

    [Test]
    public void PlayerPlaysOnWithoutAnyError()
    {
        // Held for the whole test, so that no other holder of this lock plays at the same time.
        using var _ = PlayTests.OneGame.EnterScope();
        using (_game = new SteppedGame(RealWorld.Create))
        {
            _player = _game.AddPlayer("Wool");
            _player.SkipStory();
            _player.GoHome(_game);
            // Has to come before the rounds, since making planks fails if no workbench stands in
            // the field.
            PlaceBench();
            // The time is checked only between rounds, so a round begun just before the end is
            // still played out.
            for (var endMs = _game.timer.realtimeMs + 600_000; _game.timer.realtimeMs < endMs;)
            {
                EmptyBag();
                MakePlanks();
                Recycle();
                VisitFarm();
            }

            Assert.That(_deeds.Keys, Is.SupersetOf(new[] { "plank", "recycled", "chest", "mob", "meal", "flat" }));
            Assert.That(_game.errors, Is.Empty);
            Assert.That(_player.core.connectCounter, Is.EqualTo(1));
        }
    }

    private void PlaceBench()
    {
        Get("wood", 10);
        Get("scrap", 2);
        Assert.That(_game.Wait(ops.Craft(refs.craftInfoSpace.FindByIdent("home_wooden_1")!.id)), Is.True);
        Assert.That(_game.Wait(ops.PlaceBuilding(9, 6, 0, refs.buildingInfoSpace.FindByIdent("home_wooden_1")!.id)), Is.True);
        _game.Run(ms: 200);
    }

    private void EmptyBag()
    {
        // Waits for each slot to become empty, or the next search would find the same slot again.
        while (me.inventory!.slots.FirstOrDefault(slot => !slot.isEmpty) is { } full)
        {
            ops.DropItem(0, (byte)InventoryCode.UserInventory, full.index);
            _game.RunUntil(() => full.isEmpty);
        }
    }

    private void MakePlanks()
    {
        Get("wood", 8);
        var bench = field.First(entity => entity.GetBuildingInfo()?.workbench is not null);
        Assert.That(_game.Wait(ops.WorkbenchAddInQueue(bench.id, bench.GetBuildingInfo()!.workbench!.craftRecipeIds[0], 2)), Is.True);
        _game.RunUntil(() => bench.workbench is null, withinMs: 60000);
        Assert.That(_game.Wait(ops.TakeAll(bench.id, 0, 1)), Is.True);
        Count("plank");
    }

    private void Recycle()
    {
        Get("pistol_1", 1);
        var recycler = field.First(entity => entity.GetBuildingInfo()?.recycler is not null);
        ops.DragItem(Find(item => item.weapon is not null)!, recycler.equipment!.slots[0]);
        // The drag is not awaited itself, so the filled slot shows that the recycler can start.
        _game.RunUntil(() => !recycler.equipment.slots[0].isEmpty);
        Assert.That(_game.Wait(ops.Recycle(recycler.id)), Is.True);
        Assert.That(_game.Wait(ops.TakeAll(recycler.id, 0, (uint)recycler.inventory!.slots.Count)), Is.True);
        Count("recycled");
    }

    private void VisitFarm()
    {
        Get("rifle_1", 1);
        Get("bandages", 5);
        ops.DragItem(Find(item => item.weapon is not null)!, me.equipment!.slots[0]);
        LeaveHome();
        Assert.That(_game.Wait(ops.Enter(refs.pinInfoSpace.FindByIdent("farm_1")!.id, 1, Guid.Empty)), Is.EqualTo(EnterResult.Ok));
        _game.RunUntil(() => _player.agent is not null);
        ops.Join();
        _lootedChests.Clear();

        var isCareful = true;
        // Only death ends the visit. Care is decided anew after each pass, so a fight begun at 149
        // seconds stays careful until it is over.
        for (var beganMs = _game.timer.realtimeMs; !isFlat; isCareful = _game.timer.realtimeMs < beganMs + VisitMs)
        {
            Assert.That(_game.timer.realtimeMs, Is.LessThan(beganMs + MostVisitMs), "nobody defeats the player");
            // Once care ends, chests are left alone and wounds are no longer treated, which brings
            // the death that the round needs.
            if (isCareful && FindNearest(entity => entity.interactable?.interaction is Interaction.Chest or Interaction.Unlock
                && entity.inventory is not null && !_lootedChests.Contains(entity.id)) is { } chest)
                Loot(chest);
            else if (FindNearest(IsEnemy) is { } enemy)
                Fight(enemy, isCareful);
            else
                Step();
        }

        Count("flat");
        _player.Stop();
        ops.Reborn();
        _game.RunUntil(() => me.IsAtHome() && _player.agent is not null);
    }

    private void LeaveHome()
    {
        var gate = new FixedPoint((Fixed)28.5f, 8);
        // The condition also steers: each check renews the walk before it measures the distance.
        _game.RunUntil(() =>
        {
            _player.WalkTowards(gate);
            return agent.GetPosition().DistanceTo(gate) < 1;
        });
        _player.WalkOut(_game);
    }

    private void Loot(ITarvexFieldEntity chest)
    {
        _lootedChests.Add(chest.id);
        if (!WalkTo(chest, () => agent.DistanceTo(chest, FieldExtensions.GetDistanceContext.Interact) <= TarvexRefsWorld.InteractionDistanceClient))
            return;

        ops.Interact(chest.id);
        // A chest without a lock skips this wait, and so does one that has left the field.
        for (var i = 0; i < PatienceMs / StepMs && !isFlat && field[chest.id]?.locked is not null; i++)
        {
            if (FindNearest(IsAttacker) is { } enemy)
            {
                Fight(enemy, isCareful: true);
                // The fight broke off the opening, so the chest may be chosen again later in this
                // visit.
                _lootedChests.Remove(chest.id);
                return;
            }

            Step();
        }

        if (!isFlat && field[chest.id] is { inventory: { } inventory } && _game.Wait(ops.TakeAll(chest.id, 0, (uint)inventory.slots.Count)))
            Count("chest");
    }

    private void Fight(ITarvexFieldEntity enemy, bool isCareful)
    {
        // The entity is looked up by its id in each step, since it can leave the field during the
        // fight; that counts as a win, too.
        var id = enemy.id;
        for (var i = 0; i < PatienceMs / StepMs && !isFlat; i++)
        {
            if (field[id] is not { } target || target.GetActivity().IsKindOfDeath())
            {
                Count("mob");
                return;
            }

            var weapon = agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle);
            // With a maximum of 100, healing starts at 49, not at 50.
            if (isCareful && me.health!.val < me.health.max / 2 && Find(item => item.heal is not null) is { } medicine
                && me.CanConsume(medicine, agent) == UserExtensions.CanConsumeResult.Ok)
            {
                ops.ConsumeItem(0, InventoryCode.UserInventory, medicine.index);
                Count("meal");
            }
            else if (agent.DistanceTo(target, FieldExtensions.GetDistanceContext.Default) > weapon.info!.weapon!.range || !agent.CanShotByNavGrid(target))
                _player.WalkTowards(target.GetPosition());
            else if (weapon is { info.charge: not null, slot.stack.charge: 0 })
                ops.Reload();
            else
                ops.Attack(id);

            // Each command gets one step of 100 ms, then the player stands still and the next step
            // chooses afresh.
            Step();
            _player.Stop();
        }
    }

    private bool WalkTo(ITarvexFieldEntity target, Func<bool> isThere)
    {
        for (var i = 0; i < PatienceMs / StepMs && !isFlat && !isThere(); i++)
        {
            _player.WalkTowards(target.GetPosition());
            Step();
        }

        _player.Stop();
        // Asks once more, since the last permitted step may have been the one that arrived.
        return !isFlat && isThere();
    }

    private bool IsEnemy(ITarvexFieldEntity entity) =>
        entity.mob is not null && agent.IsHostileTo(entity) && !entity.GetActivity().IsKindOfDeath();

    private bool IsAttacker(ITarvexFieldEntity entity) => IsEnemy(entity) && agent.DistanceTo(entity, FieldExtensions.GetDistanceContext.Default) < 3;

    /// <summary>
    /// Gives null if nothing matches, which callers use to turn to their next choice.
    /// </summary>
    private ITarvexFieldEntity? FindNearest(Func<ITarvexFieldEntity, bool> isWanted) =>
        field.Where(isWanted).MinBy(entity => entity.GetPosition().DistanceTo(agent.GetPosition()));

    private ITarvexInventorySlot? Find(Func<ITarvexItemInfoEntity, bool> isWanted) =>
        me.inventory!.slots.FirstOrDefault(slot => slot.GetItemInfo() is { } item && isWanted(item));

    /// <summary>As if it was bought on the way.</summary>
    private void Get(string ident, uint count)
    {
        // Changes the server's side, then runs 300 ms so that the item can reach the client's bag,
        // where callers look for it at once.
        _game.Change(() => _player.serverUser!.Give(refs.itemInfoSpace.FindByIdent(ident)!.id, count));
        _game.Run(ms: 300);
    }

    private void Step() => _game.Run(StepMs);
    private void Count(string deed) => _deeds[deed] = _deeds.GetValueOrDefault(deed) + 1;
}
