/*
 * Carries out attack and target commands, and keeps battle mode, attack target and hiding in step
 * with an agent's activity. The command systems act on issued input; the others visit entities
 * that hold a certain component and answer whether to keep it. BattleModeSystem sets the mode,
 * RemoveBattleModeSystem counts it down, and RemoveAttackTargetSystem then lets go of the target.
 * A remove tick of Tick.Zero means that no countdown is running.
 */
namespace Tarvex.Core.Systems.Field;

public sealed class AttackCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputAttackComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputAttackComponent command, Tick issuedTick)
    {
        // The input meta takes the issued tick only if TryAttack succeeds, and in a peaceful space
        // it is not even tried.
        if (!_space.IsPeaceful() && agent.TryAttack(_realm, _space.GetEntity(command.target), issuedTick))
            agent.SetInputMeta(issuedTick);
    }
}

public sealed class UpdateAttackTargetCommandSystem(FieldSpace space, IRealm realm)
    : FieldCommandSystem<InputUpdateAttackTargetComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputUpdateAttackTargetComponent command, Tick issuedTick)
    {
        if (_space.IsPeaceful())
            return;

        if (command.id == 0)
            agent.RemoveAttackTargetComp();
        else
            agent.SetAttackTarget(command.id);
    }
}

/// <summary>Whoever fights is in battle mode, and faces the enemy.</summary>
public sealed class BattleModeSystem(FieldSpace space, bool isServer, IFieldContext ctx) : AbstractFieldSystem<FieldActivityComponent>(space)
{
    protected override EntityAction Execute(FieldEntity agent, FieldActivityComponent activity)
    {
        if (!ctx.Runs(isServer, agent) || !activity.type.IsBattleable())
            return EntityAction.Keep;

        agent.SetBattleMode(Tick.Zero);
        // The agro target is read only when there is no attack target component. With neither, id
        // 0 is looked up, and the agent turns only if an entity is found.
        if (_space.GetEntity(agent.attackTargetComp?.id ?? agent.agroComp?.target ?? 0) is { } target)
            agent.OrientTowards(target);
        return EntityAction.Keep;
    }
}

/// <summary>Players leave battle mode by a command; others a moment after their last deed.</summary>
public sealed class RemoveBattleModeSystem(FieldSpace space, bool isServer, IFieldContext ctx) : AbstractFieldSystem<FieldBattleModeComponent>(space)
{
    private const uint CalmDownTicks = 5;

    protected override EntityAction Execute(FieldEntity agent, FieldBattleModeComponent battleMode)
    {
        if (!ctx.Runs(isServer, agent))
            return EntityAction.Keep;
        // Stands before the check for players, so that they too lose the mode at once when they
        // have no activity or one that is not movable.
        if (agent.activityComp is not { } activity || !activity.type.IsMovable())
            return EntityAction.DropComponents;
        if (agent.playerComp is not null)
            return EntityAction.Keep;
        if (battleMode.removeTick != Tick.Zero)
            return battleMode.removeTick <= agent.currentTick ? EntityAction.DropComponents : EntityAction.Keep;

        // The countdown starts on the first calm run: set at tick 100, it holds 105, so the mode
        // is kept through 104 and dropped at 105.
        if (!activity.type.IsBattleable())
            battleMode.Set(agent.currentTick + CalmDownTicks);
        return EntityAction.Keep;
    }
}

public sealed class RemoveAttackTargetSystem(FieldSpace space, bool isServer, IFieldContext ctx)
    : AbstractFieldSystem<FieldAttackTargetComponent>(space)
{
    /// <summary>
    /// The target outlives the activity and goes with battle mode. Players are passed over, as a
    /// command with id 0 removes theirs.
    /// </summary>
    protected override EntityAction Execute(FieldEntity agent, FieldAttackTargetComponent target) =>
        ctx.Runs(isServer, agent) && agent.playerComp is null && agent.battleModeComp is null ? EntityAction.DropComponents : EntityAction.Keep;
}

/// <summary>Anything but walking ends hiding. An attack does so only when it lands.</summary>
public sealed class StealthInterruptSystem(FieldSpace space, IRealm realm, bool isServer, IFieldContext ctx)
    : AbstractFieldSystem<FieldPlayerComponent>(space)
{
    protected override EntityAction Execute(FieldEntity agent, FieldPlayerComponent player)
    {
        if (ctx.Runs(isServer, agent) && NeedToInterruptStealth(agent, player))
            agent.LeaveStealth(OpenBoxReason.Auto, 0);
        return EntityAction.Keep;
    }

    /// <summary>
    /// An open dialog ends hiding whatever the activity is.
    /// </summary>
    private bool NeedToInterruptStealth(FieldEntity agent, FieldPlayerComponent player) =>
        agent.GetActivity().NeedToInterruptStealth() || realm.GetUser(player.user)?.entity.dialogComp is not null;
}
