/*
 * Checks which mobs appear at the spawn places of a location, when they come back, and that a bad
 * script harms nothing else. Create builds a game whose pin has the base script "wild", registers
 * small scripts that hand out fixed mob ids, and lets the test add its places. Running a tick then
 * makes the spawning choose a script by the base name, the wave type and, in a match, the phase.
 * The tests read the mobs on the field and the errors in the log.
 */
namespace Tarvex.Core.Tests;

public class SpawningTests
{
    private const uint Weak = 2;
    private const uint Strong = 3;
    private const uint Fierce = 4;
    private const uint Unarmed = 5;
    private const uint MatchTicks = 6000;

    [TestCase(PinKind.FarmPVESolo, 21u)]
    [TestCase(PinKind.Match, 201u)]
    public void AKilledMobIsFollowedByAnother(PinKind kind, uint ticks)
    {
        var game = Create(kind, spawns => AddPlace(spawns, 1));
        game.RunTick();
        var mob = game.field.mobs.Single();
        // No health left is not yet death: the next tick notices it and adds the dead component,
        // and the wait is counted from that tick.
        mob.SetHealth(0, 50);
        game.RunTick();
        Assert.That(mob.deadComp, Is.Not.Null);

        var killed = game.currentTick;
        // The body may still be among the mobs, so only one without the dead component counts as
        // the follower. The limit of 1000 ticks keeps the loop finite if nobody comes.
        while (!game.field.mobs.Any(other => other.deadComp is null) && game.currentTick - killed < 1000)
            game.RunTick();
        Assert.That(game.currentTick - killed, Is.EqualTo(ticks));
        Assert.That(game.logger.errors, Is.Empty);
    }

    [TestCase(0u, Weak)]
    [TestCase(1199u, Weak)]
    [TestCase(1200u, Strong)]
    [TestCase(2399u, Strong)]
    [TestCase(2400u, Fierce)]
    public void MatchesGetHarder(uint age, uint mobId)
    {
        var game = Create(PinKind.Match, spawns => AddPlace(spawns, 1));
        // Sets the end of the match so that the coming tick, which is one later than now, has
        // exactly the wanted age. For age 1200 there are 6000 - 1200 = 4800 ticks left in that
        // tick, and the second phase begins.
        game.location.EnsureMatchComp().Fill(infoId: 1, game.currentTick + 1 + MatchTicks - age, []);
        game.RunTick();
        Assert.That(game.field.mobs.Single().mobComp!.id, Is.EqualTo(mobId));
    }

    /// <summary>What the script of the location gives, and the mobs that come to each of two places.</summary>
    [TestCase(new[] { Weak, Strong }, new[] { Weak, Weak }, null, Description = "only the first")]
    [TestCase(new uint[0], new uint[0], "script wild_dynamic generated 0 mobs")]
    [TestCase(new[] { 99u }, new uint[0], "script wild_dynamic generated unknown mob 99")]
    [TestCase(new[] { Unarmed }, new uint[0], "script wild_dynamic generated uncreatable mob 5")]
    public void OneBadRowStopsNothingElse(uint[] scripted, uint[] mobs, string? error)
    {
        // Places 1 and 2 take part in the dynamic wave and each runs the script, so mobs and
        // errors are expected in pairs. Place 3 belongs to the shared wave and must add neither.
        var game = Create(PinKind.FarmPVESolo, spawns =>
        {
            AddPlace(spawns, 1);
            AddPlace(spawns, 2);
            AddPlace(spawns, 3).SetWaved(WaveType.Shared);
        }, scripted);
        // The block runs out in the very tick that is run. Its removal proves that the tick went
        // on after the spawning had failed.
        var chest = game.AddChest(1).SetLootBlock(game.currentTick + 1, 0);
        game.RunTick();

        Assert.That(game.field.mobs.Select(mob => mob.mobComp!.id), Is.EqualTo(mobs));
        Assert.That(game.logger.errors, Is.EqualTo(error is null ? [] : new[] { error, error }));
        Assert.That(chest.lootBlockComp, Is.Null, "what comes later in the tick");
    }

    [Test]
    public void AFailureStopsNothingElse()
    {
        var game = Create(PinKind.FarmPVESolo, spawns => AddPlace(spawns, 1));
        game.refs.pinInfoSpace.GetEntity(1)!.EnsureStage1Comp().sharedScript = "bad";
        game.refs.AddFailingScript("bad_dynamic");
        var chest = game.AddChest(1).SetLootBlock(game.currentTick + 1, 0);
        game.RunTick();
        // A script that throws is logged once under the name of the system, unlike a bad row,
        // which is logged under the name of the script.
        Assert.That(game.logger.errors.Single(), Does.StartWith("Error on location 1 in MobRebornSystem"));
        Assert.That(chest.lootBlockComp, Is.Null);
    }

    /// <summary>Neither a pin of no stage nor a location without a pin has a script.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void WithoutAStageNobodyComes(bool hasPin)
    {
        var game = Create(PinKind.FarmPVESolo, spawns => AddPlace(spawns, 1));
        if (hasPin)
            game.location.SetPin(1, stage: 0);
        else
            game.location.RemovePinComp();
        game.RunTick();
        Assert.That(game.field.mobs.count, Is.Zero);
        // Without a stage there is no base name, and just the suffix is left. No script is
        // registered as "_dynamic", which counts as one that gives no mobs and doesn't throw.
        Assert.That(game.logger.errors, Does.Contain("script _dynamic generated 0 mobs"));
    }

    private static TestGame Create(PinKind kind, Action<SpawnInfoSpace> addPlaces, uint[]? mobs = null)
    {
        var game = new TestGame(kind, refs =>
        {
            foreach (var id in new[] { Weak, Strong, Fierce })
                refs.mobInfoSpace.EnsureEntity(id).SetStats(speed: 3, health: 50, armor: 0).SetWeapon(TestItems.IdOf("sword"));
            // Known, but without a weapon, which is what makes it uncreatable. Id 99 is not known
            // at all and leads to a different error.
            refs.mobInfoSpace.EnsureEntity(Unarmed).SetStats(speed: 3, health: 50, armor: 0);
            refs.matchInfoSpace.EnsureEntity(1).SetSchedule(0, 0, MatchTicks);
            refs.pinInfoSpace.GetEntity(1)!.EnsureStage1Comp().sharedScript = "wild";
            // Null stands for the usual Weak, while an empty array is kept and gives the case of 0
            // mobs. Outside a match this name is used as it is; in a match the phase is appended,
            // as in the three names below.
            refs.AddMobScript("wild_dynamic", mobs ?? [Weak]);
            refs.AddMobScript("wild_dynamic_1", Weak);
            refs.AddMobScript("wild_dynamic_2", Strong);
            refs.AddMobScript("wild_dynamic_3", Fierce);
            addPlaces(refs.locationInfoSpace.GetEntity(TestGame.LocationInfoId)!.EnsureSpawnInfoSubspaceComp().space);
        });
        // This has to follow the constructor, because the callback above gets the refs but not yet
        // the game.
        game.location.SetRebornMobs();
        return game;
    }

    /// <summary>
    /// Places lie 10 units apart: id 1 at x 10, id 2 at x 20. The entity is returned so that a
    /// caller can change it, as place 3 does with its wave type.
    /// </summary>
    private static SpawnInfoEntity AddPlace(SpawnInfoSpace spawns, uint id) =>
        spawns.EnsureEntity(id).SetPlacement(10 * (int)id, 10, 0).SetWaved(WaveType.Dynamic).SetEnemy(0);
}
