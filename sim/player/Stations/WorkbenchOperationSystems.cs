/*
 * Puts crafts into a workbench's queue and takes them out again. Ingredients leave the player when
 * crafts are queued and come back when one is removed, so what stands in the queue is already paid
 * for. The queue is just a recipe id, a count and the tick at which the next item is due, and
 * WorkbenchSystem turns it into results.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Lets a workbench make something so many times. The ingredients go in at once.</summary>
public sealed class WorkbenchAddInQueueOperationSystem(FieldSpace space, IServerRealm realm)
    : FieldOperationSystem<InputWorkbenchAddInQueueComponent>(space, realm)
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputWorkbenchAddInQueueComponent command)
    {
        // Later conditions use what earlier ones bind, so their order matters. A bench with a
        // queue accepts more of the same recipe only.
        if (command.count == 0 || _space.GetEntity(command.fieldEntityId) is not { inventoryComp: { } inventory } bench
            || bench.workbenchComp is { } busy && busy.recipeId != command.recipeId
            || bench.GetBuildingInfo()?.workbench?.craftRecipeIds.Contains(command.recipeId) != true
            || _space.refs.craftInfo[command.recipeId] is not { recipe: { } recipe, duration: { } duration } craft
            || _space.refs.itemInfo[craft.resultItem?.id ?? 0] is not { } result
            || !user.entity.HasItemsForRecipe(_space, recipe, command.count))
            return false;

        var output = inventory.GetSlot(0)?.stack ?? InventoryStack.empty;
        var inProgress = bench.workbenchComp?.itemInProgressCount ?? 0;
        // Finished and queued items must fit into one stack: with a limit of 20, 5 finished and 10
        // queued, 5 more pass and 6 do not. The sum is a ulong so that a huge count cannot wrap to
        // below the limit.
        if (!output.isEmpty && output.itemId != result.id || (ulong)output.count + inProgress + command.count > result.GetStackLimit())
            return false;

        // A running queue keeps its tick, so adding more does not delay the item in work.
        var completeTick = bench.workbenchComp?.completeTick ?? bench.currentTick + duration.val;
        bench.SetWorkbench(craft.id, completeTick, inProgress + command.count);
        user.entity.UncheckedRemoveItemsForRecipe(_space, recipe, command.count);
        return true;
    }
}

/// <summary>Gives the ingredients of one item back.</summary>
public sealed class WorkbenchRemoveFromQueueOperation(FieldSpace space, IServerRealm realm)
    : FieldOperationSystem<InputWorkbenchRemoveFromQueueComponent>(space, realm)
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputWorkbenchRemoveFromQueueComponent command)
    {
        // Room for all ingredients is checked before the first one is added, so that they do not
        // come back in part.
        if (_space.GetEntity(command.fieldEntityId) is not { workbenchComp: { itemInProgressCount: > 0 } queue } bench
            || bench.GetBuildingInfo() is null
            || _space.refs.craftInfo[queue.recipeId]?.recipe is not { } recipe
            || !recipe.stacks.CanMoveStacks(agent.EnsureInventoryComp(), _space.refs.itemInfo))
            return false;

        foreach (var stack in recipe.stacks)
            agent.inventoryComp!.AddStack(stack.itemId, stack.count);

        if (queue.itemInProgressCount > 1)
            queue.Set(queue.recipeId, queue.completeTick, queue.itemInProgressCount - 1);
        else
            bench.RemoveWorkbenchComp();
        return true;
    }
}
