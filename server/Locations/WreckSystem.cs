namespace Tarvex.Server;

/// <summary>The broken benches that belong to each home. Nobody can craft them: each comes with its room.</summary>
public sealed class WreckSystem(ServerUser user) : IExecuteSystem
{
    private static readonly (uint homeTier, string building)[] Wrecks =
        [(1, "home_weapon_0"), (1, "home_recycler_0"), (1, "home_workbench_0"), (4, "home_kitchen_0"), (5, "home_workbench2_0"), (7, "home_workbench3_0")];

    private (uint location, uint homeTier) _furnished;

    public void Execute()
    {
        var (field, agent) = user.realm.GetCurrentFieldSpace(user.entity);
        var tier = user.entity.homeComp?.tier ?? 0;
        if (field is null || !field.location.IsHome() || _furnished == (field.location.id, tier))
            return;

        _furnished = (field.location.id, tier);
        Furnish(field, agent, tier);
    }

    private void Furnish(FieldSpace field, FieldEntity? agent, uint tier)
    {
        foreach (var home in field.entities.Where(thing => thing.homeComp is { } home && home.tier != tier).ToList())
        {
            // The home has grown by other means than a request to this field, for example by CraftSystem.
            home.SetHome(tier).EnsurePrefabComponents();
            agent?.SetNeedFixPlacement();
        }

        foreach (var (homeTier, ident) in Wrecks)
        {
            if (homeTier <= tier && user.realm.refs.buildingInfoSpace.FindByIdent(ident) is { } info
                && user.buildingSpace.GetAcquiredBuildingsCount(info.id) == 0 && FindCell(field, info, homeTier) is { } cell)
            {
                field.CreateBuilding(info, cell.x, cell.y, Fixed.Zero);
                user.buildingSpace.EnsureEntity(info.id).AddBuilt(1);
            }
        }
    }

    /// <summary>The last free cell of the room: the guide of the first bench needs one of the first.</summary>
    private (uint x, uint y)? FindCell(FieldSpace field, BuildingInfoEntity info, uint roomTier)
    {
        var room = user.realm.refs.prefabInfoSpace.entities.Select(prefab => prefab.homeComp).First(home => home?.tier == roomTier)!;
        for (var i = room.cellsX.Count - 1; i >= 0; i--)
        {
            if (field.CanPlaceBuilding(room.cellsX[i], room.cellsY[i], user.entity.homeComp!.tier, info, null) == CanPlaceBuildingResult.Ok)
                return (room.cellsX[i], room.cellsY[i]);
        }

        return null;
    }
}
