namespace Tarvex.Server;

/// <summary>What stands in the house of each clan. Together its members bring what more beds take.</summary>
public static class ClanHouse
{
    public const uint RoomCount = 2;
    public const uint MembersPerBed = 5;

    private static readonly string[] FirstBuildings = ["clan_bed_1", "clan_chest", "clan_cupboard_0", "clan_radio"];

    /// <summary>Also called for clans of earlier versions, whose house had less.</summary>
    public static void Furnish(BuildingSpace buildings)
    {
        foreach (var ident in FirstBuildings)
        {
            if (buildings.refs.buildingInfoSpace.FindByIdent(ident) is { } building && buildings.GetAcquiredBuildingsCount(building.id) == 0)
                buildings.EnsureEntity(building.id).AddBuilt(1);
        }
    }

    /// <summary>There is one building with all beds, and one more in each of its tiers.</summary>
    public static uint CountBeds(BuildingSpace buildings)
    {
        var rows = buildings.refs.buildingInfoSpace;
        var count = 1u;
        for (var bed = rows.entities.FirstOrDefault(row => row.clanBedComp is not null && buildings[row.id]?.builtCountComp?.val > 0);
             bed?.prevTierComp is { } smaller; bed = rows.GetEntity(smaller.buildingId))
            count++;
        return count;
    }
}
