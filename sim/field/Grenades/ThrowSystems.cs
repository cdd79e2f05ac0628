/*
 * Takes a player from aiming to a grenade lying in the field. The aim and throw commands start
 * their activity and store the target on the agent; the throw activity reads that target in the
 * following ticks and releases the grenade there. Range and sight are checked when the throw is
 * commanded, the stock only at the release. Peaceful fields ignore both commands, but aiming can
 * still be dropped.
 */
namespace Tarvex.Core.Systems.Field;

public sealed class AimCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputAimComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputAimComponent command, Tick issuedTick)
    {
        if (_space.IsPeaceful())
            return;

        // During a throw, no new target is taken: the old one is what was checked.
        agent.TryStartActivity(ActivityType.Aim);
        // The activity is checked rather than the result of the start, so that an agent who
        // already aims can move the target.
        if (agent.GetActivity() != ActivityType.Aim)
            return;

        agent.SetAimTarget(command.x, command.y);
        agent.OrientTowards(command.x, command.y);
    }
}

public sealed class DropAimCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputDropAimComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputDropAimComponent command, Tick issuedTick) => agent.StopAiming();
}

public sealed class ThrowGrenadeCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputThrowGrenadeComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputThrowGrenadeComponent command, Tick issuedTick)
    {
        if (_space.IsPeaceful())
            return;

        // Checked before the activity starts, as the release does not test the distance again. A
        // refused throw also ends the aiming.
        if (!agent.CanThrow(new FixedPoint(command.x, command.y)))
        {
            agent.StopAiming();
            return;
        }

        agent.TryStartActivity(ActivityType.ThrowGrenade);
        if (agent.GetActivity() != ActivityType.ThrowGrenade)
            return;

        agent.SetAimTarget(command.x, command.y);
        agent.OrientTowards(command.x, command.y);
    }
}

/// <summary>The grenade leaves the hand half a second into the throw.</summary>
public sealed class ThrowGrenadeActivitySystem(FieldSpace space, IFieldContext ctx) : SimpleActivitySystem(space, ctx, ActivityType.ThrowGrenade)
{
    private const uint ReleaseTick = 5;
    /// <summary>
    /// The throw ends once more than 6 ticks have passed: started at 100, it releases at 105 and
    /// finishes at 107.
    /// </summary>
    private const uint LastTick = 6;

    protected override ActivityAction Execute(FieldEntity agent, Tick startedTick, ActivityType type)
    {
        if (agent.aimTargetComp is not { } aim)
            return ActivityAction.Finish;

        agent.OrientTowards(aim.x, aim.y);
        var elapsed = agent.currentTick - startedTick;
        // The equality makes it release once. The client only turns the agent and keeps the time;
        // taking the item and creating the grenade is left to the server.
        if (_isServer && elapsed == ReleaseTick && !TryThrow(agent, aim))
            return ActivityAction.Finish;

        return FinishIf(elapsed > LastTick);
    }

    private bool TryThrow(FieldEntity agent, FieldAimTargetComponent aim)
    {
        if (agent.GetGrenadeInfo() is not { grenadeComp: { } grenade } info)
            return false;

        // Mobs have no stock to use up. For players the slot may have changed since the command,
        // and the unchecked decrement relies on this test.
        if (agent.playerComp is not null)
        {
            if (agent.equipmentComp?.GetSlot(EquipmentSlot.Grenade) is not { isEmpty: false } slot)
                return false;
            slot.Set(slot.stack.DecCountUnchecked(1));
        }

        // The grenade is put at the target at once, without a flight, and its fuse counts from
        // now. It needs the reference, since GrenadeSystem drops grenades without an owner.
        _space.CreateEntity().SetGrenade(agent.currentTick + grenade.delay, info.id).SetReference(agent.id).SetPlacement(aim.x, aim.y, 0);
        return true;
    }
}
