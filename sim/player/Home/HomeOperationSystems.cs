/*
 * Carries out the player's commands to build the next room and to place, move or remove a
 * building. Each Execute makes all its checks first and returns false with nothing changed, then
 * updates the field and the user's own data together. An owned building is counted either as
 * bought or as built: placing shifts one copy to built, removing shifts it back, and moving leaves
 * both counts alone.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Builds the next room of the home.</summary>
public sealed class UpgradeHomeOperationSystem(FieldSpace space, IServerRealm realm) : FieldOperationSystem<InputUpgradeHomeComponent>(space, realm)
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputUpgradeHomeComponent command)
    {
        // Rooms can't be skipped: a home of tier 2 accepts only a craft for room 3. A prefab for
        // that tier must exist too, since the entity is given its prefab parts right after the
        // change.
        if (_space.GetEntity(command.homeEntityId) is not { homeComp: { } home } entity
            || _space.refs.craftInfo[command.craftInfoId] is not { priceInfo: { } price, resultRoom: { } room } craft
            || !user.entity.CanPay(price) || room.number != home.tier + 1
            || !_space.refs.prefabInfoSpace.entities.Any(prefab => prefab.homeComp?.tier == room.number) || !home.CanUpgradeHome(agent))
            return false;

        entity.SetHome(room.number).EnsurePrefabComponents();
        // The tier is kept twice and both must agree: building checks read the user's,
        // CanUpgradeHome the field entity's. Paying without a check relies on CanPay above.
        user.entity.SetHome(room.number).PayUnchecked(price);
        user.Track(TrackGroup.Room, TrackAction.Buy, item: (int)room.number).SetPrice((int)price.bollars, (int)price.chaching);
        user.eventSpace.CreateEntity().SetCrafted(craft.id);
        return true;
    }
}

/// <summary>
/// Needs an unplaced copy of the building in the user's possession; the field entity is created
/// only after that copy is used up.
/// </summary>
public sealed class PlaceBuildingOperationSystem(FieldSpace space, IServerRealm realm)
    : FieldOperationSystem<InputPlaceBuildingComponent>(space, realm)
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputPlaceBuildingComponent command)
    {
        // A user without a home gets tier 0, which CanPlaceBuilding refuses.
        var homeTier = user.entity.homeComp?.tier ?? 0;
        if (_space.refs.buildingInfoSpace.GetEntity(command.buildingInfoId) is not { } info
            || _space.CanPlaceBuilding(command.gridX, command.gridY, homeTier, info, null) != CanPlaceBuildingResult.Ok
            || user.buildingSpace[info.id] is not { boughtCountComp.val: > 0 } owned)
            return false;

        // From 2 bought and 0 built this makes 1 and 1. AddBought stops at 0, so the test for a
        // count above 0 must come first.
        owned.AddBought(-1).AddBuilt(1);
        var building = _space.CreateBuilding(info, command.gridX, command.gridY, BuildingExtensions.ToRotation(command.angle));
        user.eventSpace.CreateEntity().SetBuildingPlaced(building.id);
        // Read after the counts have changed, so the value includes the new building.
        user.Track(TrackGroup.Build, TrackAction.Build, item: (int)info.id, value: (int)user.buildingSpace.GetStylePoints());
        return true;
    }
}

/// <summary>
/// Handles turning as well, as a move to the cell the building already has.
/// </summary>
public sealed class MoveBuildingOperationSystem(FieldSpace space, IServerRealm realm) : FieldOperationSystem<InputMoveBuildingComponent>(space, realm)
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputMoveBuildingComponent command)
    {
        var homeTier = user.entity.homeComp?.tier ?? 0;
        // Passing the building itself keeps it from blocking its own cell or counting towards the
        // room's limit.
        if (_space.GetEntity(command.buildingFieldId) is not { homeGridCellComp: not null } building || building.GetBuildingInfo() is not { } info
            || _space.CanPlaceBuilding(command.gridX, command.gridY, homeTier, info, building) != CanPlaceBuildingResult.Ok)
            return false;

        building.PlaceAt(command.gridX, command.gridY, BuildingExtensions.ToRotation(command.angle));
        return true;
    }
}

public sealed class RemoveBuildingOperationSystem(FieldSpace space, IServerRealm realm)
    : FieldOperationSystem<InputRemoveBuildingComponent>(space, realm)
{
    protected override bool Execute(IServerUser user, FieldEntity agent, InputRemoveBuildingComponent command)
    {
        // The built count must be above 0: AddBuilt would stop at 0 while AddBought still added a
        // copy.
        if (!_space.location.IsHome() || _space.GetEntity(command.buildingFieldId) is not { } building || building.GetBuildingInfo() is not { } info
            || user.buildingSpace[info.id] is not { builtCountComp.val: > 0 } owned
            || building.CanRemoveBuilding(user.taskSpace) != CanRemoveBuildingResult.Ok)
            return false;

        // The copy returns under its present tier's id, so upgrades are kept.
        owned.AddBought(1).AddBuilt(-1);
        // Done while the entity still exists, before it is destroyed.
        building.RemoveDynamicObstacles();
        building.Destroy();
        return true;
    }
}
