/*
 * Checks a craft's conditions one after another and returns the first reason against it, so their
 * order decides what the player is told. Clan crafts take their own branch in several checks:
 * fixed numbers replace the user's level and home, and the place does not matter. The caller must
 * pass the building space that fits the craft, because limits, style and required buildings are
 * all read from it.
 */
using static Tarvex.Core.CanCraftResult;

namespace Tarvex.Core;

/// <summary>What may be crafted: by a player for the own home, or for the clan.</summary>
public static class CraftExtensions
{
    /// <summary>
    /// A clan craft's level condition passes only below this number: 1 passes, 2 does not.
    /// </summary>
    private const uint MinClanLevelCondition = 2;
    /// <summary>
    /// Likewise exclusive: room condition 2 passes and 3 fails, which agrees with ClanHomeTier.
    /// </summary>
    private const uint MinClanRoomCondition = 3;
    private const uint ClanHomeTier = 2;

    public static bool IsForClan(this ITarvexCraftInfoEntity craft) => craft.category?.val is CraftCategory.ClanRoom or CraftCategory.ClanBench;

    /// <param name="buildings">The player's, or for clan crafts the clan's.</param>
    public static CanCraftResult CanCraft(this ITarvexCraftInfoEntity craft, ITarvexUserEntity user, ITarvexBuildingSpace buildings)
    {
        // A craft with a bank position is refused here whatever else holds.
        if (craft.bankPos is not null)
            return NotOk;
        // While a lock is set, only the craft it names can go on to the other checks.
        if (user.craftLock is { } craftLock && craftLock.id != craft.id)
            return CantCraftByLock;
        if (!craft.CanCraftByLimit(buildings, user))
            return CantCraftByLimit;
        if (craft.lvlCondition is { } level && !level.IsLvlEnough(craft, user))
            return LowLvl;
        if (craft.stylePtsCondition is { } style && !style.IsStylePointEnough(buildings))
            return LowStylePts;
        if (craft.homeTierCondition is { } room && !room.IsRequiredRoomBuilt(craft, user))
            return HasNoRequiredRoom;
        if (craft.buildingCondition is { } building && !building.IsRequiredBuildingBuilt(buildings))
            return HasNoRequiredBuilding;

        return craft.IsForClan() || craft.CanCraftByHome(user) ? Ok : CantCraftByHome;
    }

    /// <summary>
    /// With a limit of 3, a count of 2 passes and 3 fails; limit 0 lets any count pass.
    /// </summary>
    public static bool CanCraftByLimit(this ITarvexCraftInfoEntity craft, ITarvexBuildingSpace buildings, ITarvexUserEntity user) =>
        craft.GetLimitCounts(buildings, user) is var (count, limit) && (limit == 0 || count < limit);

    /// <summary>How many there are, and how many there may be. A limit of 0 is none.</summary>
    public static (uint count, uint limit) GetLimitCounts(
        this ITarvexCraftInfoEntity craft, ITarvexBuildingSpace buildings, ITarvexUserEntity user)
    {
        if (craft.limit is not { } limit)
            return default;
        if (craft.resultBuilding is { } building)
            return (buildings.GetAcquiredBuildingsCount(building.id), limit.val);

        var homeTier = craft.IsForClan() ? ClanHomeTier : user.home?.tier ?? 0;
        // A room counts as 1 once the home has reached it, so a limit of 1 stops a second
        // purchase: room 2 at home tier 3 gives (1, 1). A craft without a room compares as false
        // and counts 0.
        return (craft.resultRoom?.number <= homeTier ? 1u : 0, limit.val);
    }

    /// <summary>Counts the building in all its tiers, placed or not.</summary>
    public static uint GetAcquiredBuildingsCount(this ITarvexBuildingSpace buildings, uint buildingId)
    {
        var count = 0u;
        // The walk starts at the given tier and only goes up, ending at the first id without an
        // entity. With 2 bought of the first tier and 1 built of the second it returns 3, so
        // upgrading does not free a place under the limit.
        while (buildings[buildingId] is { } building)
        {
            count += (building.boughtCount?.val ?? 0) + (building.builtCount?.val ?? 0);
            buildingId = buildings.refs.buildingInfo[buildingId]?.nextTier?.buildingId ?? 0;
        }

        return count;
    }

    public static bool IsLvlEnough(this ITarvexCraftInfoLvlCondition condition, ITarvexCraftInfoEntity craft, ITarvexUserEntity user)
    {
        if (craft.IsForClan())
            return condition.val < MinClanLevelCondition;

        // Clan crafts have returned by now, so only a personal craft needs the growth component.
        return (user.growth ?? throw new InvalidOperationException("Can't find growthComp for Craft")).level >= condition.val;
    }

    public static bool IsStylePointEnough(this ITarvexCraftInfoStylePtsCondition condition, ITarvexBuildingSpace buildings) =>
        buildings.GetStylePoints() >= condition.val;

    /// <summary>
    /// A user without a home fails any such condition, as a comparison with null is false.
    /// </summary>
    public static bool IsRequiredRoomBuilt(
        this ITarvexCraftInfoHomeTierCondition condition, ITarvexCraftInfoEntity craft, ITarvexUserEntity user) =>
        craft.IsForClan() ? condition.val < MinClanRoomCondition : user.home?.tier >= condition.val;

    /// <summary>
    /// A copy that was bought but not placed is enough, and so is a higher tier.
    /// </summary>
    public static bool IsRequiredBuildingBuilt(this ITarvexCraftInfoBuildingCondition condition, ITarvexBuildingSpace buildings) =>
        buildings.GetAcquiredBuildingsCount(condition.id) != 0;

    /// <summary>
    /// A craft marked noHome can be made anywhere, others only at home.
    /// </summary>
    public static bool CanCraftByHome(this ITarvexCraftInfoEntity craft, ITarvexUserEntity user) => user.IsAtHome() || craft.noHome is not null;
}
