/*
 * Holds the rules for hiding as a box, for unlocking and for access to chests. Being hidden is the
 * stealth value 1 in the stats, paired with an OpenBox interaction that lets others open the box;
 * EnterStealth and LeaveStealth change both together. StealthCommandSystem asks CanEnterStealth
 * before entering, while damage and interrupting activities call LeaveStealth. A chest's loot
 * block gives way when the agent who holds it is no longer in the space.
 */
using static Tarvex.Core.AgentExtensions.CanEnterStealthResult;

namespace Tarvex.Core;

// Players hide as boxes, which others can open.
public static partial class FieldExtensions
{
    public static bool IsPeaceful(this ITarvexFieldSpace space) => space.location.GetPinInfo()?.peace is not null;
    public static bool IsKindOfPlayer(this ITarvexFieldEntity entity) => entity.player is not null || entity.bot is not null;
    public static bool IsInStealth(this ITarvexFieldEntity entity) => entity.stats?.stealth == 1;

    /// <summary>Whether some player is busy with it.</summary>
    public static bool IsInUse(this FieldSpace space, ITarvexFieldEntity target)
    {
        // Being busy with something means that a player's reference component points to it, so
        // bots without a player component are not expected to block it.
        foreach (var player in space.players)
        {
            if (player.referenceComp?.target == target.id)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Does nothing unless the target is locked and the activity really starts, so a refused agent
    /// does not turn. For painting, the agent's angle is the wall's plus 180: a wall at 90 gives
    /// 270.
    /// </summary>
    public static void TryStartUnlockActivity(this FieldEntity agent, FieldEntity target, ActivityType type)
    {
        if (target.lockedComp is null || !agent.TryStartActivity(type, target))
            return;

        // Painters face the wall, which turns its front to them.
        if (type != ActivityType.Paint)
            agent.OrientTowards(target);
        else if (agent.placementComp is { } placement && target.placementComp is { } wall)
            placement.Set(placement.x, placement.y, wall.r + 180);
    }

    /// <summary>
    /// Checks nothing but the stats, so callers must ask CanEnterStealth first.
    /// </summary>
    public static void EnterStealth(this FieldEntity agent)
    {
        if (agent.statsComp is not { } stats)
            return;

        stats.Set(stats.armor, stats.speed, 1);
        agent.StopActivity();
        // Makes the hidden agent something that InteractCommandSystem can open.
        agent.SetInteractable(Interaction.OpenBox);
    }

    /// <param name="sourceId">Who opened the box, or hit it.</param>
    public static void LeaveStealth(this FieldEntity agent, OpenBoxReason reason, uint sourceId)
    {
        // Makes it harmless to call for an agent who is not hidden, as Damage does on every hit.
        if (!agent.IsInStealth())
            return;

        var stats = agent.statsComp!;
        stats.Set(stats.armor, stats.speed, 0);
        agent.RemoveInteractableComp();
        // Nobody opened the box in this case, so sourceId is not used and callers pass 0.
        if (reason == OpenBoxReason.Auto)
        {
            agent.TrackAutoOpenedBox();
            return;
        }

        var space = agent.space;
        agent.GetServerUser()?.TrackIn(space, TrackGroup.Stealth, TrackAction.Out, item: (int)reason);
        // The opener may be unknown or gone. The agent is out of hiding by now, and only the
        // credit for opening is left out.
        if (space.GetEntity(sourceId) is not { } source)
            return;

        source.TrackOpenedBox(reason, OpenBoxContent.Player, 1);
        // Whoever uncovers themselves, say with their own grenade, gets no event for it.
        if (source != agent)
            source.RaiseBoxOpenedEvent();
    }
}

public static partial class AgentExtensions
{
    private const uint FoodsForPoo = 2;

    public static CanPooResult CanPoo(this ITarvexFieldEntity agent, ITarvexUserEntity user)
    {
        if (agent.space.IsPeaceful())
            return CanPooResult.NotHere;

        // The count must exceed 2, so the third food is the first to give Ok. With nothing
        // consumed the comparison is false, which gives NotYet.
        return user.foodConsumed?.count > FoodsForPoo ? CanPooResult.Ok : CanPooResult.NotYet;
    }

    /// <summary>
    /// Bots are refused, as they have no player component.
    /// </summary>
    public static CanEnterStealthResult CanEnterStealth(this ITarvexFieldEntity agent)
    {
        if (agent.player is null || !agent.GetActivity().IsStealthable())
            return NotOk;
        if (agent.space.location.GetKind() == PinKind.Match)
            return MatchLocation;

        // The first entity that stands in the way decides the answer. A mob's agro counts at any
        // distance, a hostile player only within StealthDistance, limit included, and not while
        // hidden.
        foreach (var other in ((FieldEntity)agent).space)
        {
            if (other.agroComp?.target == agent.id)
                return HasAgredMob;
            if (other.playerComp is not null && other.IsHostileTo(agent) && !other.IsInStealth()
                && other.DistanceTo(agent, FieldExtensions.GetDistanceContext.Default) <= TarvexRefsWorld.StealthDistance)
                return HasHostilePlayer;
        }

        return Ok;
    }

    /// <summary>Whether nobody is busy with it, and it is not kept for somebody else, who has just unlocked it.</summary>
    public static bool CanInteractWithChest(this ITarvexFieldEntity agent, ITarvexFieldEntity chest) =>
        !((FieldEntity)chest).space.IsInUse(chest) && agent.IsAllowedToLoot(chest);

    /// <summary>For two seconds a chest is kept for whoever unlocked it, and their clan.</summary>
    public static bool IsAllowedToLoot(this ITarvexFieldEntity agent, ITarvexFieldEntity chest) =>
        chest.lootBlock is not { } block || block.agentId == agent.id || ((FieldEntity)chest).space.GetEntity(block.agentId) is not { } owner
            || owner.clanComp is { } clan && clan.id == agent.clan?.id;
}
