/*
 * Brings the views of agents in line with the field. In the universal systems, NeedClientExecute
 * says for which entities the client's prediction counts, and Execute passes the state on to the
 * view. They do so repeatedly, and rely on checks such as those in SetStealth and ApplyActivity to
 * let only changes through. ArenaIdlePlaySystem works differently: it goes through the agents
 * itself and keeps its timing in a component on each of them.
 */
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Base of what follows the player as predicted, and everybody else as the server says.</summary>
public abstract class OwnAgentSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : FieldUniversalAgentSystem(world, mode)
{
    /// <summary>
    /// Sealed, so that the systems derived from this cannot differ in whom they predict.
    /// </summary>
    protected sealed override bool NeedClientExecute(ITarvexFieldEntity entity) => entity == _world.myAgent;
}

/// <summary>Lets the legs of agents go on walking while the rest of the body acts.</summary>
public sealed class AgentLegsBlendModeSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : OwnAgentSystem(world, mode)
{
    protected override void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity, ArenaAgentView view)
    {
        // The && binds first: in battle the legs blend whatever the type, and outside it only for
        // movable activities other than Move.
        if (entity.activity is { type: var type })
            view.util.SetLegsBlendMode(entity.battleMode is not null || type != ActivityType.Move && type.IsMovable());
    }
}

/// <summary>
/// Gives agents their battle stance, except while they sneak.
/// </summary>
public sealed class AgentBattleModeSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : OwnAgentSystem(world, mode)
{
    protected override void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity, ArenaAgentView view) =>
        view.util.SetBattleMode(entity.battleMode is not null && !entity.IsInStealth());
}

/// <summary>Hides agents that sneak. To strike, they come out.</summary>
public sealed class ArenaStealthSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : OwnAgentSystem(world, mode)
{
    /// <summary>
    /// When the attack is over and the agent still sneaks, this turns true again and the box comes
    /// back.
    /// </summary>
    protected override void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity, ArenaAgentView view) =>
        view.SetStealth(entity.IsInStealth() && entity.GetActivity() != ActivityType.Attack);
}

/// <summary>Shows what everybody does.</summary>
public sealed class ArenaActivitySystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : FieldUniversalAgentSystem(world, mode)
{
    /// <summary>
    /// Asks about the activity itself and not about the player, so whichever entity has a predicted
    /// activity is shown by it.
    /// </summary>
    protected override bool NeedClientExecute(ITarvexFieldEntity entity) =>
        ((IEntity)entity).IsCompPredicted(TarvexMeta.FieldSpaceComponentIds.Activity);

    protected override void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity, ArenaAgentView view)
    {
        // Without a reference the lookup uses id 0, and the view gets null as its target when no
        // agent is found.
        if (entity.activity is { } activity)
            arenaEntity.ApplyActivity(activity, _world.GetArenaEntity(entity.reference?.target ?? 0)?.agentComp?.view);
    }
}

/// <summary>Gets agents up that are alive again, or whose death was only predicted.</summary>
public sealed class ArenaRagdollActualizeSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : FieldUniversalAgentSystem(world, mode)
{
    /// <summary>
    /// Prediction counts for nobody here, not even for the player's own agent; otherwise a wrongly
    /// predicted death could keep it on the ground.
    /// </summary>
    protected override bool NeedClientExecute(ITarvexFieldEntity entity) => false;

    protected override void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity, ArenaAgentView view)
    {
        // Agents that are not in a ragdoll are left alone, as this runs for the living as well.
        if (view.ragdollView.state != RagdollState.Disabled && !entity.GetActivity().IsKindOfDeath())
            view.DisableRagdoll();
    }
}

/// <summary>Lets those who stand about look around, scratch and stretch.</summary>
public sealed class ArenaIdlePlaySystem(ArenaWorld world) : IExecuteSystem
{
    /// <summary>
    /// In ticks, like the cooldowns below.
    /// </summary>
    private const int StillTimeout = 30;
    private const int MinAnimationCooldown = 150;
    private const int MaxAnimationCooldown = 200;
    private const int AnimationCount = 4;

    /// <summary>
    /// Membership depends on the agent component alone, so the loop can add and remove cooldowns
    /// without changing the group it walks through.
    /// </summary>
    private readonly Space<ArenaSpace, ArenaEntity>.Group _agents = world.arenaSpace.GetGroup<ArenaAgentComponent>();

    public void Execute()
    {
        var now = world.myAgent.currentTick;
        foreach (var entity in _agents)
        {
            if (!IsStill(world.GetFieldEntityFor(entity)))
            {
                // Forgets the wait, so that after moving an agent has to stand through a whole new
                // one.
                entity.RemoveIdleCooldownComp();
                continue;
            }

            // With a cooldown set at tick 1000 and 170 drawn, nextTick is 1170: the agent is
            // passed over at 1169 and plays at 1170.
            if (entity.idleCooldownComp is { } cooldown && cooldown.nextTick > now)
                continue;

            // On the first round there is no cooldown yet, so one is only set. An agent that has
            // just come to rest does not fidget at once.
            if (entity.idleCooldownComp is not null)
                entity.agentComp!.view.util.PlayActivity(ActivityType.Move, 1, world.random.Range(1, AnimationCount));
            entity.SetIdleCooldown(now + world.random.Range(MinAnimationCooldown, MaxAnimationCooldown - 1));
        }
    }

    /// <summary>
    /// Both the placement and the activity must be at least 30 ticks old. No entity, no placement,
    /// death or agro all count as not still.
    /// </summary>
    private static bool IsStill(ITarvexFieldEntity? entity) =>
        entity is { activity: { type: ActivityType.Move } activity, placement: { } placement, dead: null, agro: null }
        && entity.currentTick - placement.changedTick >= StillTimeout && entity.currentTick - activity.startedTick >= StillTimeout
        && !entity.IsInStealth();
}
