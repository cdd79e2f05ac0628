namespace Tarvex.Core;

/// <summary>The tiers of a building. The next one costs a collection of items, or money.</summary>
public static partial class FieldBuildingExtensions
{
    public static (ITarvexBuildingInfoEntity? current, ITarvexBuildingInfoEntity? next) GetCurrentAndNextInfos(this ITarvexFieldBuilding building)
    {
        var infos = building.entity!.space.refs.buildingInfo;
        var current = infos[building.infoId];
        return (current, infos[current?.nextTier?.buildingId ?? 0]);
    }

    /// <summary>What has to be collected for the next tier.</summary>
    public static ITarvexRecipe? GetCollectionRecipe(this ITarvexFieldEntity building) => building.building?.GetCurrentAndNextInfos().next?.recipe;

    public static bool CanUpgrade(this ITarvexFieldEntity building)
    {
        if (building.collection is not { } collection || building.GetCollectionRecipe() is not { } recipe)
            return false;

        for (var i = 0; i < recipe.stacks.Count; i++)
        {
            if ((collection.GetSlot((uint)i)?.stack.count ?? 0) < recipe.stacks[i].count)
                return false;
        }

        return true;
    }

    /// <summary>Uses up what was collected for the next tier.</summary>
    public static void UncheckedUpgradeBuilding(this FieldEntity building, BuildingSpace buildings)
    {
        var (current, next) = building.buildingComp!.GetCurrentAndNextInfos();
        building.RemoveCollectionComp().SetBuilding(next!.id).EnsurePrefabComponents().EnsureBuildingComponents();

        // The new walls may stand where somebody does: a clan's house has many guests.
        foreach (var player in building.space.players)
            player.SetNeedFixPlacement();
        buildings.EnsureEntity(current!.id).AddBuilt(-1);
        buildings.EnsureEntity(next.id).AddBuilt(1);
    }

    public static BuildingEntity AddBuilt(this BuildingEntity building, int count) =>
        building.SetBuiltCount((uint)Math.Max(0, (building.builtCountComp?.val ?? 0) + (long)count));

    public static BuildingEntity AddBought(this BuildingEntity building, int count) =>
        building.SetBoughtCount((uint)Math.Max(0, (building.boughtCountComp?.val ?? 0) + (long)count));
}
