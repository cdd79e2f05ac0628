/*
 * Checks, starts and stops the one activity that an agent keeps in its activity component.
 * TryStartActivity asks CanStartActivity, then UncheckedStartActivity clears what belonged to the
 * previous activity and writes the new kind with its start tick and running number. The activity
 * systems measure their time from that start tick. Data for the new activity must be set after the
 * start, since the start wipes it; TryReload shows the order.
 */
using static Tarvex.Core.AgentExtensions.CanStartActivityResult;

namespace Tarvex.Core;

/// <summary>What agents do. An agent does exactly one thing at a time.</summary>
public static partial class AgentExtensions
{
    /// <summary>
    /// An agent without an activity component counts as standing or walking.
    /// </summary>
    public static ActivityType GetActivity(this ITarvexFieldEntity agent) => agent.activity?.type ?? ActivityType.Move;

    /// <summary>In ticks; 0 when nobody can tell beforehand.</summary>
    public static uint GetActivityDuration(this ITarvexFieldEntity agent) =>
        ((FieldEntity)agent).activityDurationComp?.val ?? agent.GetActivity().GetDuration();

    public static CanStartActivityResult FromBool(bool value) => value ? Ok : NotOk;

    public static CanStartActivityResult CanStartActivity(this ITarvexFieldEntity agent, ActivityType type, ITarvexFieldEntity? target = null)
    {
        var current = agent.GetActivity();
        // Comes first, so a running Reload refuses another Reload before the later rules are
        // looked at.
        if (type == current)
            return FromBool(type.IsRepeatable());
        // Stands before the stun rule, so in a tutor location not even a stun breaks off an
        // unlock.
        if (current.IsUnlock() && IsInTutorLocation(agent))
            return NotOk;
        // Must precede the switch, which would refuse a stun during Attack or Gather, for
        // instance.
        if (type == ActivityType.Stun)
            return FromBool(!current.IsKindOfDeath());
        if (type == ActivityType.Confused)
            return FromBool(current == ActivityType.Move);

        // What matters from here on is mostly what is being left. Attack, Gather, plain Consume
        // and both deaths reach the last arm and refuse; they have to end by themselves or through
        // StopActivity.
        return current switch
        {
            ActivityType.Move or ActivityType.Teleport or ActivityType.Manage or ActivityType.Confused => Ok,
            ActivityType.ConsumeMine or ActivityType.ConsumeConfetti or ActivityType.AdWatch => Ok,
            ActivityType.Reload => FromBool(CanLeaveReload(agent)),
            ActivityType.Aim => FromBool(type == ActivityType.ThrowGrenade),
            _ => FromBool(current.IsUnlock() || current.IsEmote()),
        };
    }

    public static bool TryStartActivity(this FieldEntity agent, ActivityType type, FieldEntity? target = null)
    {
        if (agent.CanStartActivity(type, target) != Ok)
            return false;

        agent.UncheckedStartActivity(type, target);
        return true;
    }

    /// <summary>
    /// Asks no permission: the caller has either checked already or means to override the rules.
    /// </summary>
    public static void UncheckedStartActivity(this FieldEntity agent, ActivityType type, FieldEntity? target = null)
    {
        var activity = agent.EnsureActivityComp();
        // Both are copied before SetActivity can overwrite them. A start tick of zero makes even
        // Move after Move count as a start.
        var (current, startedTick) = (activity.type, activity.startedTick);
        // Has to run before the target is set, because the old reference is removed here too. A
        // start without a target therefore leaves none behind.
        agent.RemoveReferenceComp().RemoveActivitySlotComp().RemoveActivityDurationComp().RemoveAimTargetComp().RemoveMissComp()
            .RemoveReloadActivityDataComp();

        if (type.NeedToInterruptStealth())
            agent.LeaveStealth(OpenBoxReason.Auto, 0);
        if (target is not null)
            agent.SetReference(target.id);

        // To go on standing or walking is no new activity.
        if (type != ActivityType.Move || current != ActivityType.Move || startedTick == Tick.Zero)
            agent.SetActivity(type, agent.currentTick, agent.CountActivity());
    }

    /// <summary>
    /// Returns the agent to Move without asking CanStartActivity. Death is the exception and stays;
    /// FakeDeath can be stopped.
    /// </summary>
    public static void StopActivity(this FieldEntity agent)
    {
        var type = agent.EnsureActivityComp().type;
        if (type == ActivityType.Death)
            return;

        agent.RemoveReferenceComp().RemoveActivitySlotComp().RemoveActivityDurationComp().RemoveAimTargetComp();
        if (type != ActivityType.Move)
            agent.SetActivity(ActivityType.Move, agent.currentTick, agent.CountActivity());
    }

    public static void TryReload(this FieldEntity agent) => agent.TryReload(agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle));

    public static void TryReload(this FieldEntity agent, in WeaponExtensions.Weapon weapon)
    {
        // A full weapon, or one that holds no charge, starts nothing.
        if (agent.equipmentComp is null || weapon.isEmpty || weapon.info?.chargeComp is not { } charge || weapon.stack.charge == charge.capacity)
            return;

        // The weapon's id is stored after the start, which removes reload data.
        // ReloadActivitySystem ends the reload if another weapon is in the slot by then.
        if (agent.TryStartActivity(ActivityType.Reload))
            agent.SetReloadActivityData(weapon.stack.itemId);
    }

    /// <summary>The number lets both sides tell two activities of one kind apart.</summary>
    private static uint CountActivity(this FieldEntity agent)
    {
        var counter = agent.EnsureActivityCounterComp();
        counter.Set(counter.val + 1);
        return counter.val;
    }

    /// <summary>
    /// A reload may be left during its first two thirds: with a duration of 30 begun at tick 100,
    /// up to and including tick 120. A weapon without charge does not hold the agent back. The
    /// activity is not null here, since the caller has just seen Reload in it.
    /// </summary>
    private static bool CanLeaveReload(ITarvexFieldEntity agent) =>
        agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).info?.charge is not { } charge
        || agent.currentTick <= agent.activity!.startedTick + 2 * charge.duration / 3;

    private static bool IsInTutorLocation(ITarvexFieldEntity agent) =>
        agent.space.info.prefab is { } prefab && TarvexRefsWorld.TutorLocations.Contains(prefab.name);
}
