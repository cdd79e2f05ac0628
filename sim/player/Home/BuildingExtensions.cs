/*
 * Decides whether a building may be placed or removed and whether the next room may be built, and
 * turns a bare entity into a working building. A cell's room tier, compared with the home's tier,
 * tells inside from ground. Occupancy and room limits come from scanning the group of entities
 * that have both a building and a cell component, so an entity counts as placed once it has both.
 * The Can methods only answer; callers change the state afterwards. CreateBuilding joins the setup
 * steps, and PlaceAt is used again when a building is moved.
 */
using static Tarvex.Core.CanPlaceBuildingResult;

namespace Tarvex.Core;

/// <summary>
/// The player's home: a grid of cells in rooms. A room belongs to the house once the home has reached its tier; before that it is ground.
/// </summary>
public static class BuildingExtensions
{
    /// <summary>
    /// Until this task is completed, CanRemoveBuilding refuses even an empty building.
    /// </summary>
    private const uint RemoveTaskId = 53;

    public static bool IsHome(this ITarvexLocationEntity location) => location.GetKind() == PinKind.Home;

    /// <param name="current">The building that is moved, null for a new one.</param>
    public static CanPlaceBuildingResult CanPlaceBuilding(
        this ITarvexFieldSpace space, uint gridX, uint gridY, uint homeTier, ITarvexBuildingInfoEntity info, ITarvexFieldEntity? current)
    {
        // Tier 0 has to be refused here: IsInside would call each cell ground, and an outdoor
        // building would pass.
        if (homeTier == 0 || !space.location.IsHome())
            return NotInHomeLoc;
        // This comes before the shortcut for the building's own cell, so a building can't be
        // turned either while a player stands in its cell.
        if (((FieldSpace)space).players.Any(player => HomeGridHelper.FromWorldToHomeGrid(player.GetPosition()) == (gridX, gridY)))
            return PlayerInCell;
        // Staying in the same cell is a mere turn. The occupancy check below would find the
        // building itself and refuse.
        if (current?.homeGridCell.IsAt(gridX, gridY) == true)
            return Ok;
        if (space.GetBuilding(gridX, gridY) is not null)
            return CellNotEmpty;

        // The moved building is left out of the count, so it can move within a full room: with a
        // limit of 5 and 5 placed it counts 4 and passes, while a new one counts 5 and gets
        // LimitInRoom.
        var tile = space.refs.homeGridHelper.GetCellInfo((int)gridX, (int)gridY);
        if (tile.GetRoomBuildingsCount(space, current) >= tile.buildingsLimit)
            return LimitInRoom;
        // A building marked neither inside nor outside fits both places; a mark for the other
        // place refuses it.
        if (IsInside(tile, homeTier))
            return info.outside is null ? Ok : MustBuildOnGround;

        return info.inside is null ? Ok : MustBuildInHome;
    }

    public static CanRemoveBuildingResult CanRemoveBuilding(this ITarvexFieldEntity building, ITarvexTaskSpace tasks)
    {
        // A part the building lacks gives null, which is not equal to false, so only parts that
        // exist and hold something block the removal.
        if (building.inventory?.IsEmpty() == false || building.equipment?.IsEmpty() == false || building.workbench?.itemInProgressCount > 0)
            return CanRemoveBuildingResult.HasItems;
        if (building.collection?.IsEmpty() == false)
            return CanRemoveBuildingResult.HasNotEmptyCollection;

        // Asked last, so a building that still holds items reports that reason first.
        return tasks.IsCompleted(RemoveTaskId) ? CanRemoveBuildingResult.Ok : CanRemoveBuildingResult.NotOk;
    }

    /// <summary>The next room must exist, and nothing and nobody may stand where it is going to be.</summary>
    public static bool CanUpgradeHome(this ITarvexFieldHome home, ITarvexFieldEntity player)
    {
        var space = (FieldSpace)player.space;
        var (grid, next) = (space.refs.homeGridHelper, home.tier + 1);
        var (x, y) = HomeGridHelper.FromWorldToHomeGrid(player.GetPosition());
        // A home of tier 2 looks at cells of room tier 3: neither the given player nor a placed
        // building may be on one. Past maxTier there is no next room.
        return next <= grid.maxTier && grid.GetCellInfo(x, y).roomTier != next
            && space.GetPlacedBuildings().All(other => grid.GetCellInfo(other.homeGridCellComp!.x, other.homeGridCellComp.y).roomTier != next);
    }

    /// <summary>
    /// A cell of room tier 2 is ground for a home of tier 1 and inside from tier 2 on. Without a
    /// home there is no ground either.
    /// </summary>
    public static bool IsCellGround(this HomeTileInfo tile, uint homeTier) => homeTier != 0 && !IsInside(tile, homeTier);

    /// <summary>
    /// Counts by room tier, not by distance or by what is built already. A null current leaves
    /// nothing out.
    /// </summary>
    public static uint GetRoomBuildingsCount(this HomeTileInfo tile, ITarvexFieldSpace space, ITarvexFieldEntity? current)
    {
        var (grid, count) = (space.refs.homeGridHelper, 0u);
        foreach (var other in space.GetPlacedBuildings())
        {
            var cell = other.homeGridCellComp!;
            if (other != current && grid.GetCellInfo((int)cell.x, (int)cell.y).roomTier == tile.roomTier)
                count++;
        }

        return count;
    }

    /// <summary>
    /// Null means an empty cell or a location that is not a home.
    /// </summary>
    public static ITarvexFieldEntity? GetBuilding(this ITarvexFieldSpace space, uint gridX, uint gridY)
    {
        if (!space.location.IsHome())
            return null;

        foreach (var building in space.GetPlacedBuildings())
        {
            if (building.homeGridCellComp.IsAt(gridX, gridY))
                return building;
        }

        return null;
    }

    /// <summary>
    /// The id is set first because both the prefab and the building's parts are chosen by it.
    /// </summary>
    public static FieldEntity CreateBuilding(this FieldSpace space, BuildingInfoEntity info, uint gridX, uint gridY, Fixed rotation) =>
        space.CreateEntity().SetBuilding(info.id).PlaceAt(gridX, gridY, rotation).EnsureBuildingComponents();

    /// <summary>Puts a building into the middle of a cell, with what its prefab makes of the surroundings.</summary>
    public static FieldEntity PlaceAt(this FieldEntity building, uint gridX, uint gridY, Fixed rotation)
    {
        // Position and grid cell are set together, since the checks read only the cell; the prefab
        // step follows because it works from the placement.
        var center = HomeGridHelper.FromHomeGridToWorld(gridX, gridY);
        return building.SetPlacement(center.x, center.y, rotation).SetHomeGridCell(gridX, gridY).EnsurePrefabComponents();
    }

    /// <param name="angle">In whole degrees.</param>
    public static Fixed ToRotation(uint angle) => (int)(angle % 360);

    /// <summary>Gives a building the slots and parts that its present tier works with. What is in its slots stays.</summary>
    public static FieldEntity EnsureBuildingComponents(this FieldEntity building)
    {
        // The tests below do not exclude each other, so one building can get several parts.
        if (building.GetBuildingInfo() is not { } info)
            return building;

        if (info.craftLink is not null)
            building.SetInteractable(Interaction.Building);
        if (info.workbench is not null)
            building.SetInventorySize(1).SetInteractable(Interaction.Building);
        if (info.storage is { } storage)
            building.SetInventorySize(storage.capacity).SetInteractable(Interaction.Building);
        if (info.shop is { } shop)
            building.SetShop(shop.shopId).SetInteractable(Interaction.Building);
        if (info.recycler is not null)
        {
            // Players put items into the equipment slot only; CanAcceptStack refuses the inventory
            // of a recycler.
            building.SetEquipmentSize(1).SetInteractable(Interaction.Building);
            building.EnsureInventoryComp();
        }

        // Slot 0 takes the charm that decides the merge, slots 1 to 6 more of the same; nothing
        // goes in while the inventory slot is full.
        if (info.charm is not null)
            building.SetEquipmentSize(7).SetInventorySize(1).SetInteractable(Interaction.Building);
        if (info.clanBed is not null || info.clanCupboard is not null)
            building.SetInteractable(Interaction.Building);
        if (info.fieldIdent is { } ident)
            building.SetIdent(ident.name);

        if (building.GetCollectionRecipe() is { } recipe)
        {
            // One slot for each stack of the recipe: CanUpgrade and IsCollected pair them by
            // index.
            building.EnsureCollectionComp().container.SetSize((uint)recipe.stacks.Count);
            if (building.interactableComp is null)
                building.SetInteractable(Interaction.Building);
        }

        return building;
    }

    /// <summary>What the player's placed buildings are worth in style.</summary>
    public static uint GetStylePoints(this ITarvexBuildingSpace buildings)
    {
        var points = 0u;
        // Only built copies count: 3 built at 5 points give 15, and bought ones still unplaced add
        // nothing.
        foreach (var building in (IEnumerable<ITarvexBuildingEntity>)buildings)
            points += (buildings.refs.buildingInfo[building.id]?.stylePoints?.val ?? 0) * (building.builtCount?.val ?? 0);

        return points;
    }

    public static ITarvexBuildingInfoEntity? GetBuildingInfo(this ITarvexFieldEntity entity) =>
        entity.building is { } building ? entity.space.refs.buildingInfo[building.infoId] : null;

    /// <summary>
    /// Both components are required, which is why callers may read homeGridCellComp without a null
    /// check.
    /// </summary>
    private static FieldSpace.Group GetPlacedBuildings(this ITarvexFieldSpace space) =>
        ((FieldSpace)space).GetGroup<FieldBuildingComponent, FieldHomeGridCellComponent>();

    /// <summary>
    /// A null cell fails the first comparison, so cell.y is not reached.
    /// </summary>
    private static bool IsAt(this ITarvexFieldHomeGridCell? cell, uint x, uint y) => cell?.x == x && cell.y == y;
    /// <summary>
    /// Room tier 0 is a cell in no room, which stays ground at any home tier.
    /// </summary>
    private static bool IsInside(HomeTileInfo tile, uint homeTier) => tile.roomTier != 0 && tile.roomTier <= homeTier;
}
