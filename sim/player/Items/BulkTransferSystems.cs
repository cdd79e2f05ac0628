/*
 * Moves many stacks at once between a player and a target, in either direction. The command names
 * a range of the target's slots, and only that range is filled or emptied. Both systems check the
 * target before touching its inventory, then borrow a pooled range that must not be used after its
 * using block.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Empties the player's inventory into a chest or building.</summary>
public sealed class PutAllCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputPutAllComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputPutAllComponent command, Tick issuedTick)
    {
        // IsAvailableForPutAll has made sure of the target's inventory, so it is read below
        // without a null check.
        if (_space.GetEntity(command.target) is not { } target || !target.IsAvailableForPutAll() || !agent.IsAllowedToLoot(target)
            || agent.DistanceTo(target, FieldExtensions.GetDistanceContext.Interact) > TarvexRefsWorld.InteractionDistanceServer
            || agent.inventoryComp is not { } inventory)
            return;

        using (target.inventoryComp!.slots.GetPooledRange(command.start, command.count, out var range))
            range.TakeFrom(_space.refs, inventory.slots);
    }
}

/// <summary>Takes whatever the player can carry out of a chest, corpse or building.</summary>
public sealed class TakeAllOperationSystem(FieldSpace space, IServerRealm realm) : FieldOperationSystem<InputTakeAllComponent>(space, realm)
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputTakeAllComponent command)
    {
        if (_space.GetEntity(command.target) is not { } target || !target.IsAvailableForTakeAll() || !agent.IsAllowedToLoot(target))
            return false;
        // At home things can be taken from any distance; elsewhere the player must be within
        // reach.
        if (!_space.location.IsHome()
            && agent.DistanceTo(target, FieldExtensions.GetDistanceContext.Interact) > TarvexRefsWorld.InteractionDistanceServer)
            return false;

        // Success means that something was moved; a full player or an empty range gives false.
        using (target.inventoryComp!.slots.GetPooledRange(command.start, command.count, out var range))
            return user.entity.GetSlots().TakeFrom(_space.refs, range) != 0;
    }
}
