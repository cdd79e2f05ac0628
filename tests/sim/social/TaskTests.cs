/*
 * Checks three things that guide a player: the progress of task steps, the daily bonus and the
 * target of a task. Each case gets its own game and player. The tests write components on the task
 * space or the user directly and then ask the query under test.
 */
using static Tarvex.Core.UserExtensions;

namespace Tarvex.Core.Tests;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class TaskTests
{
    private const uint Id = 9;

    private readonly TestGame _game = new();
    private readonly TestPlayer _player;

    public TaskTests() => _player = _game.AddPlayer();

    /// <summary>What is known of a task, and how far its steps 1 to 4 are: done, a checkpoint, or nothing yet.</summary>
    [TestCase("", "done done done done")]
    [TestCase("skipped 3", "done done done 0")]
    [TestCase("at 2", "done 0 0 0")]
    [TestCase("at 2:5", "done 5 0 0")]
    [TestCase("at 2:5 completed", "done done done done")]
    [TestCase("skipped 3 completed", "done done done done")]
    public void StepsPassOneByOne(string state, string steps)
    {
        // A missing task gives 0, while one that exists without any step or mark counts as done,
        // as the first row shows.
        Assert.That(_player.taskSpace.GetCheckpoint(Id, 1), Is.Zero, "no such task");
        var task = _player.taskSpace.EnsureEntity(Id);
        if (state.StartsWith("skipped"))
            task.SetFastTrack(3);
        // Being at step 2 means that step 1 is done. The checkpoint belongs to the current step,
        // so 5 shows up at step 2 and later steps stay 0.
        if (state.StartsWith("at"))
            task.SetStep(2);
        if (state.Contains(":5"))
            task.SetCheckPoint(5);
        if (state.EndsWith("completed"))
            task.SetCompleted();

        var checkpoints = Enumerable.Range(1, 4).Select(step => _player.taskSpace.GetCheckpoint(Id, (uint)step));
        // GetCheckpoint reports a finished step as int.MaxValue.
        Assert.That(string.Join(' ', checkpoints.Select(it => it == int.MaxValue ? "done" : $"{it}")), Is.EqualTo(steps));
    }

    /// <summary>The first days belong to the tutorial, which ends with a step of a task.</summary>
    [TestCase(4, 0, 6u, CanTakeDailyBonusResult.Ok)]
    [TestCase(4, 0, 7u, CanTakeDailyBonusResult.NotNow, Description = "all taken")]
    [TestCase(4, 1, 0u, CanTakeDailyBonusResult.NotNow)]
    [TestCase(4, null, 0u, CanTakeDailyBonusResult.NotNow)]
    [TestCase(3, 0, 0u, CanTakeDailyBonusResult.UserIsNotReady)]
    [TestCase(3, 1, 7u, CanTakeDailyBonusResult.UserIsNotReady)]
    public void ABonusComesEachDay(byte tutorialStep, int? ticksLeft, uint nextIndex, CanTakeDailyBonusResult result)
    {
        // Step 4 of this task opens the bonus and step 3 does not; that is checked before the time
        // and the index.
        _player.taskSpace.EnsureEntity(_game.refs.globalEntity.constantsComp!.lastRequiredTutorialTask).SetStep(tutorialStep);
        _player.entity.EnsureDailyBonusComp().container.SetSize(7);
        // A bonus due in this very tick can be taken, one due a tick later cannot. With null no
        // update is set, which also gives NotNow. Of the 7 bonuses, index 6 is the last.
        if (ticksLeft is { } ticks)
            _player.entity.SetDailyBonusUpdate(_game.currentTick + (uint)ticks, nextIndex);
        Assert.That(_player.entity.CanTakeDailyBonus(_player.taskSpace), Is.EqualTo(result));
    }

    [TestCase(TaskTargetSource.FieldSpace, 0u, true)]
    [TestCase(TaskTargetSource.FieldSpace, 1u, false)]
    [TestCase(TaskTargetSource.SpawnSpace, 0u, false)]
    public void ATaskLeadsToAThing(TaskTargetSource source, uint offset, bool isTarget)
    {
        var chest = _game.AddChest(1);
        Assert.That(_player.entity.HasTaskTarget(chest), Is.False);
        // Id and source must both match: the next id fails, and so does the right id in
        // SpawnSpace.
        Assert.That(_player.entity.SetTaskTarget(chest.id + offset, source).HasTaskTarget(chest), Is.EqualTo(isTarget));
    }
}
