/*
 * Opens boxes and puts what was hidden there in their place, with the rules for locks and exchange
 * beside it. OpenSurprise serves auto-opening, the OpenBox activity and blasts alike: it checks
 * the box, creates the mob or chest that its info names, reports to the source's user, and marks
 * the box destroyed last. OpenBoxes calls it for the surprise chests within a radius, and the
 * Track methods write the records.
 */
namespace Tarvex.Core;

public static class ChestExtensions
{
    /// <summary>In some locations only certain things may change hands.</summary>
    public static bool CanAcceptItem(this ITarvexFieldChest chest, ITarvexItemInfoEntity item) =>
        chest.entity!.space.location.GetPinInfo()?.exchangeBlock is null || item.exchangeable is not null;

    /// <summary>0 unless the script names exactly one mob.</summary>
    public static uint RollMobId(this ITarvexChestInfoSurpriseMob surpriseMob, TarvexScript script)
    {
        using var chunk = ChunkPool.Instantiate();
        script.Invoke(surpriseMob.script, chunk);
        return chunk.mobs.Count == 1 ? chunk.mobs[0] : 0;
    }

    /// <summary>Replaces the box by what was hidden in it, and returns that.</summary>
    public static FieldEntity? OpenSurprise(this FieldEntity box, TarvexScript script, OpenBoxReason reason, uint sourceId)
    {
        var space = box.space;
        // The destroyedComp test keeps a box from paying out twice, since auto-opening, an
        // activity and a blast can all reach it in one tick. An unknown chest id also ends here,
        // before anything has changed.
        if (box is not { destroyedComp: null, chestComp: { } chest, placementComp: { } at }
            || space.refs.chestInfoSpace.GetEntity(chest.id) is not { } info)
            return null;

        var (content, contentId, placement) = (OpenBoxContent.Nothing, 0u, at.GetPlacement());
        FieldEntity? result = null;
        if (info.surpriseMobComp is { } surpriseMob && space.refs.mobInfoSpace.GetEntity(surpriseMob.RollMobId(script)) is { } mobInfo)
        {
            (content, contentId) = (OpenBoxContent.Mob, mobInfo.id);
            result = space.CreateEnemy(mobInfo, placement, Team.EnemyA);
            if (reason == OpenBoxReason.Auto)
                result?.TrackAutoOpenedBox();
        }

        // Runs after the mob, not instead of it: if the info has both, both are created, but the
        // chest is what gets returned and tracked.
        if (info.surpriseChestComp is { } surpriseChest && space.refs.chestInfoSpace.GetEntity(surpriseChest.chestId) is { } chestInfo)
        {
            (content, contentId) = (OpenBoxContent.Chest, chestInfo.id);
            result = space.CreateChest(chestInfo, placement, script);
        }

        box.RemoveDynamicObstacles();
        if (space.GetEntity(sourceId) is { } source)
        {
            source.RaiseBoxOpenedEvent();
            source.TrackOpenedBox(reason, content, contentId);
        }

        box.SetDestroyed();
        return result;
    }
}

public static partial class FieldExtensions
{
    public static ITarvexChestInfoEntity? GetChestInfo(this ITarvexFieldEntity entity) =>
        entity.chest is { } chest ? entity.space.refs.chestInfo[chest.id] : null;

    /// <summary>Those who know locks are faster with chests.</summary>
    public static uint GetLockedDuration(this ITarvexFieldEntity agent, ITarvexFieldEntity target)
    {
        if (target.locked is not { } locked)
            return 0;

        // Only chests gain from the perk. A large bonus could push the result below zero, which
        // must be cut off before the cast to uint.
        return target.chest is null
            ? locked.ticks
            : (uint)Math.Max(0, QzMath.DecByPercent(locked.ticks, agent.GetPerkValue(PerkBonusKind.Lockpicking), 0.0001f));
    }

    /// <summary>A blast opens the boxes around. Fills in the mobs that were hiding in them.</summary>
    public static void OpenBoxes(this FieldEntity source, Fixed radius, HashSet<uint> mobs)
    {
        var space = source.space;
        if (space.realm is not IServerRealm realm)
            return;

        var ownerId = source.GetOwner()?.id ?? 0;
        // OpenSurprise may add chests while the loop runs, so it goes over a list of its own and
        // not the live group.
        using var chests = space.GetGroup<FieldChestComponent>().ToPooledList();
        foreach (var chest in chests.entries)
        {
            // The distance runs to the edge of the source: with radius 3 and a source thickness of
            // 0.5, a chest 3.5 from its middle still opens. Chests that come out are not added to
            // mobs.
            if (chest.GetChestInfo()?.kind?.val == ChestKind.Surprise && chest.DistanceTo(source, GetDistanceContext.Default) <= radius
                && chest.OpenSurprise(realm.script, OpenBoxReason.Damage, ownerId) is { mobComp: not null } mob)
                mobs.Add(mob.id);
        }
    }

    public static void RaiseBoxOpenedEvent(this FieldEntity agent) =>
        agent.GetServerUser()?.eventSpace.CreateEntity().SetBoxOpened(agent.space.location.pinComp?.id ?? 0);

    /// <summary>
    /// The enums are stored as their numbers, so renumbering one changes what new records mean.
    /// </summary>
    public static void TrackOpenedBox(this FieldEntity agent, OpenBoxReason reason, OpenBoxContent content, uint contentId) =>
        agent.GetServerUser()?.TrackIn(
            agent.space, TrackGroup.Stealthbox, TrackAction.Open, item: (int)reason, itemExt: (int)content, value: (int)contentId);

    /// <summary>Records for the enemies near by that a box has opened by itself.</summary>
    public static void TrackAutoOpenedBox(this FieldEntity source)
    {
        var content = source.playerComp is null ? OpenBoxContent.Mob : OpenBoxContent.Player;
        foreach (var player in source.space.players)
        {
            // One record per hostile player within StealthDistance, none for the rest. The value
            // is 0 when the source has no mobComp.
            if (player.GetServerUser() is { } user && player.IsHostileTo(source)
                && player.DistanceTo(source, GetDistanceContext.Default) <= TarvexRefsWorld.StealthDistance)
                user.TrackIn(source.space, TrackGroup.Stealthbox, TrackAction.Open, item: (int)OpenBoxReason.Auto, itemExt: (int)content,
                    value: (int)(source.mobComp?.id ?? 0));
        }
    }
}
