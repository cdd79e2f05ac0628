namespace Tarvex.Server;

/// <summary>Makes a thing at once, out of what the player has here, for money or both.</summary>
public sealed class CraftSystem(ServerUser user) : UserTaskSystem<InputCraftComponent>(user)
{
    protected override bool Execute(InputCraftComponent command)
    {
        var entity = _user.entity;
        var (field, agent) = _realm.GetCurrentFieldSpace(entity);
        if (_realm.refs.craftInfoSpace.GetEntity(command.craftInfoId) is not { categoryComp.val: not CraftCategory.None } craft
            || craft.IsForClan() || craft.CanCraft(entity, _user.buildingSpace) != CanCraftResult.Ok
            || craft.priceInfoComp is { } price && !entity.CanPay(price)
            || craft.recipeComp is { } recipe && !entity.HasItemsForRecipe(field, recipe, 1)
            || craft is { priceInfoComp: null, recipeComp: null })
            return false;

        // What is used up makes room for the result, but only what is sure to fit may be made.
        if (craft.resultItemComp is { } item && !entity.CanAcceptStack(item.id, 1)
            || craft.resultRoomComp is { } room && (room.number != (entity.homeComp?.tier ?? 0) + 1 || !HasPlaceForRoom(field, agent)))
            return false;

        if (craft.priceInfoComp is { } cost)
            entity.PayUnchecked(cost);
        if (craft.recipeComp is { } used)
            entity.UncheckedRemoveItemsForRecipe(field, used, 1);

        if (craft.resultItemComp is { } made)
            _user.GiveWhatFits(made.id, 1);
        if (craft.resultBuildingComp is { } building)
            _user.buildingSpace.EnsureEntity(building.id).AddBought(1);
        if (craft.resultRoomComp is { } built)
            entity.SetHome(built.number);
        _user.eventSpace.CreateEntity().SetCrafted(craft.id);
        return true;
    }

    /// <summary>At home nobody and nothing may stand where the new room comes.</summary>
    private static bool HasPlaceForRoom(FieldSpace? field, FieldEntity? agent) => agent is null || field?.location.IsHome() != true
        || field.entities.FirstOrDefault(thing => thing.homeComp is not null)?.homeComp!.CanUpgradeHome(agent) != false;
}

/// <summary>Turns a building whose collection is full into its next tier.</summary>
public sealed class UpgradeBuildingSystem(ServerUser user) : UserTaskSystem<InputUpgradeComponent>(user)
{
    protected override bool Execute(InputUpgradeComponent command)
    {
        var (field, agent) = _realm.GetCurrentFieldSpace(_user.entity);
        var clan = field?.location.GetKind() == PinKind.Clan ? _user.clan : null;
        if (agent is null || clan is null && !field!.location.IsHome() || field!.GetEntity(command.buildingId) is not { } building
            || !building.CanUpgrade())
            return false;

        building.UncheckedUpgradeBuilding(clan?.buildingSpace ?? _user.buildingSpace);
        clan?.FitCapacity();
        return true;
    }
}
