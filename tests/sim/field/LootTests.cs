/*
 * Checks how chests are filled, locked, shut and opened by themselves. Create builds a game whose
 * refs hold one chest kind, shaped by each test, and AddChest puts such a chest at (10, 10). Loot
 * and hidden mobs are tied to the chest by the name of a script, so the name given to the chest
 * and the one added to the refs must agree. Tests then read the chest's components, some of them
 * only after a tick has let the systems react.
 */
namespace Tarvex.Core.Tests;

/// <summary>Chests with what they hold, and boxes with what hides in them.</summary>
public class LootTests
{
    private const uint ChestId = 5;
    private const uint MobId = TestGame.MobId;

    /// <summary>
    /// Slots come in fives, at least 5 and at most 50: 6 stacks need 10 slots, and of 51 stacks the
    /// last finds no place.
    /// </summary>
    [TestCase(0, 5)]
    [TestCase(5, 5)]
    [TestCase(6, 10)]
    [TestCase(50, 50)]
    [TestCase(51, 50, Description = "the rest is left out")]
    public void AChestIsAsBigAsItsLoot(int stacks, int slots)
    {
        // The stacks count 1, 2, 3 and so on, so each can be told from the others and the check
        // below sees both a lost stack and a changed sequence.
        var game = Create(chest => chest.SetLoot("loot"), refs =>
            refs.AddLootScript("loot", [.. Enumerable.Range(1, stacks).Select(count => new InventoryStack(1, (uint)count))]));
        var inventory = AddChest(game).inventoryComp!;
        var held = inventory.slots.Where(slot => !slot.isEmpty).Select(slot => (int)slot.count);
        Assert.That(inventory.slots, Has.Count.EqualTo(slots));
        Assert.That(held, Is.EqualTo(Enumerable.Range(1, Math.Min(stacks, slots))));
        // Loot that is cut short has to be logged, and once only.
        Assert.That(game.logger.errors, Has.Count.EqualTo(stacks > slots ? 1 : 0));
    }

    [TestCase(ChestKind.Chest, 0u, Interaction.Chest)]
    [TestCase(ChestKind.Chest, 40u, Interaction.Unlock)]
    [TestCase(ChestKind.Surprise, 40u, Interaction.OpenBox)]
    public void ALockTakesTimeAndLessOfThoseWhoKnowIt(ChestKind kind, uint ticks, Interaction interaction)
    {
        var game = Create(
            info => _ = ticks > 0 ? info.SetKind(kind).SetUnlock(ticks, ActivityType.UnlockDefault) : info.SetKind(kind),
            refs => refs.perkInfoSpace.EnsureEntity(1).SetKind(PerkBonusKind.Lockpicking).EnsureBonusComp().values.Add(25));
        var (player, chest) = (game.AddPlayer(), AddChest(game));
        var wall = game.field.CreateEntity().SetLocked(40);
        player.entity.perksComp!.slots[0].Set(1, 0);
        Assert.That(chest.interactableComp!.interaction, Is.EqualTo(interaction));
        // The perk's 25 takes a quarter off: 40 ticks become 30, and an unlocked chest stays at 0.
        Assert.That(player.agent.GetLockedDuration(chest), Is.EqualTo(ticks * 3 / 4));
        Assert.That(player.agent.GetLockedDuration(wall), Is.EqualTo(40), "no chest");
    }

    [Test]
    public void SomeChestsAreShutWhileTheyAreEmpty()
    {
        var game = Create(info => info.SetLockIfEmpty());
        var chest = AddChest(game).SetInventorySize(1);
        Change("wood");
        Assert.That(chest.interactableComp?.interaction, Is.EqualTo(Interaction.Chest));
        Change("");
        Assert.That(chest.interactableComp, Is.Null);
        Change("wood");
        Assert.That(chest.interactableComp?.interaction, Is.EqualTo(Interaction.Chest));

        chest.SetLocked(10);
        Change("");
        Assert.That(chest.interactableComp, Is.Not.Null, "locked anyway");

        // As the players' commands do it: in the tick, before the field runs.
        void Change(string item)
        {
            // RunTick moves the tick on by itself. Raising it here makes the change count for the
            // coming tick, and lowering it again lets RunTick arrive at that same number.
            game.currentTick += 1;
            chest.inventoryComp!.slots.Fill(item);
            game.currentTick -= 1;
            game.RunTick();
        }
    }

    [TestCase(new[] { MobId }, true)]
    [TestCase(new uint[0], false)]
    [TestCase(new[] { MobId, MobId }, false, Description = "there is room for one")]
    [TestCase(new[] { 99u }, false)]
    public void ABoxOpensOnceForAllWhoComeNear(uint[] hidden, bool isMob)
    {
        // The script decides what comes out, but the box is used up either way: with two mobs or
        // an unknown one nothing appears, and it is destroyed all the same.
        var game = Create(info => info.SetKind(ChestKind.Surprise).SetSurpriseMob("hidden"), refs => refs.AddMobScript("hidden", hidden));
        var box = AddChest(game).SetAutoOpen();
        game.RunTick();
        Assert.That(box.destroyedComp, Is.Null, "nobody is here");

        var players = new[] { game.AddPlayer(11, 10), game.AddPlayer(10, 11), game.AddPlayer(12, 10) };
        game.RunTick();
        // Players are among field.mobs too, so they are sorted out by their playerComp.
        var mobs = game.field.mobs.Where(mob => mob.playerComp is null).ToArray();
        Assert.That(box.destroyedComp, Is.Not.Null);
        Assert.That(mobs.Select(mob => (mob.mobComp!.id, mob.enemyComp!.team)), Is.EqualTo(isMob ? new[] { (MobId, Team.EnemyA) } : []));
        // Three players are near, yet each may get just one track, and none if no mob came out.
        Assert.That(players.Select(player => player.trackSpace.count), Is.All.EqualTo(isMob ? 1 : 0));
        game.RunTick();
        // The box is only marked as destroyed in the tick that opens it, and is gone from the
        // field after the next.
        Assert.That(game.field.GetGroup<FieldChestComponent>().count, Is.Zero);
    }

    /// <summary>
    /// Prepare runs before addRefs, so a chest can name a script that isn't there yet. Both are
    /// done before AddChest creates the chest from these refs.
    /// </summary>
    private static TestGame Create(Action<ChestInfoEntity> prepare, Action<TarvexRefsWorld>? addRefs = null) => new(PinKind.FarmPVESolo, refs =>
    {
        refs.prefabInfoSpace.EnsureEntity(1).SetIdentInfo("box");
        refs.mobInfoSpace.GetEntity(MobId)!.SetWeapon(TestItems.IdOf("sword"));
        prepare(refs.chestInfoSpace.EnsureEntity(ChestId).SetPrefab("box"));
        addRefs?.Invoke(refs);
    });

    private static FieldEntity AddChest(TestGame game) =>
        game.field.CreateChest(game.refs.chestInfoSpace.GetEntity(ChestId)!, new FixedPlacement(new FixedPoint(10, 10), 0), game.script)!;
}
