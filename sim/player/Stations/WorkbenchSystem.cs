/*
 * Moves due items from a workbench's queue into output slot 0. Execute compares the tick at which
 * the next item is due with the current one, works out how many items were finished since then,
 * and lets TryAddItem store them. It then either moves the queue on or ends it with
 * DropComponents, which is also the answer to missing data.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Finishes what workbenches make, also all that was due while nobody was there.</summary>
public sealed class WorkbenchSystem(FieldSpace space) : AbstractFieldSystem<FieldWorkbenchComponent>(space)
{
    protected override EntityAction Execute(FieldEntity bench, FieldWorkbenchComponent queue)
    {
        var (recipeId, completeTick, left) = (queue.recipeId, queue.completeTick, queue.itemInProgressCount);
        if (recipeId == 0 || completeTick == Tick.Zero || left == 0)
            return EntityAction.DropComponents;
        if (bench.currentTick < completeTick)
            return EntityAction.Keep;
        if (_space.refs.craftInfo[recipeId] is not { } craft)
            return Fail($"Can't find craftInfo with id={recipeId}");
        if (craft.duration is not { } duration)
            return Fail($"Can't find durationComp in CraftInfo with id={recipeId}");

        // The early return above makes sure that this difference is not negative before the cast.
        var ticksLate = (uint)(bench.currentTick - completeTick);
        // Due at 100, now 125 and a duration of 10 give 25 / 10 + 1 = 3 items, but no more than
        // are left. A duration of zero cannot be divided by, so one item is finished per run.
        var done = duration.val == 0 ? 1 : (uint)Math.Min(left, ticksLate / duration.val + 1ul);
        if (!TryAddItem(bench, craft, done))
            return EntityAction.DropComponents;

        _space.players.FirstOrDefault()?.GetServerUser()?.Track(TrackGroup.Workbench, TrackAction.Done, item: (int)recipeId, value: (int)done);
        if (done == left)
            return EntityAction.DropComponents;

        // Counts on from the old due tick, not from now, so no time is lost: 100 + 3 * 10 = 130 in
        // the example above.
        queue.Set(recipeId, completeTick + done * duration.val, left - done);
        return EntityAction.Keep;
    }

    private bool TryAddItem(FieldEntity bench, ITarvexCraftInfoEntity craft, uint count)
    {
        if (bench.EnsureInventoryComp().GetSlot(0) is not { } output)
            return LogError($"WorkBench with id={bench.id} hasn't slot");

        // What lies here is taken to be this craft's result, because
        // WorkbenchAddInQueueOperationSystem queues nothing on top of a different item.
        if (!output.isEmpty)
        {
            output.Set(output.stack.IncCount(count));
            return true;
        }

        if (craft.resultItem is not { } result)
            return LogError($"Can't find resultItemComp in CraftInfo with id={craft.id}");
        if (_space.refs.itemInfo[result.id] is null)
            return LogError($"Can't find itemInfo with id={result.id}");

        output.Set(new InventoryStack(result.id, count).WithDefaults(_space.refs));
        return true;
    }

    private EntityAction Fail(string message)
    {
        LogError(message);
        return EntityAction.DropComponents;
    }

    /// <summary>
    /// Returns false so that TryAddItem can log and give up in one statement.
    /// </summary>
    private bool LogError(string message)
    {
        _space.realm.LogError(message);
        return false;
    }
}
