/*
 * Fills a game's refs with what tests of a home need: room prefabs, buildings, crafts and shops,
 * tied together by the numbers in the constants. Create hands AddTo to TestGame, which calls it
 * after the items are made and before the refs are initialised. The recipes are written as text
 * and read by TestItems.
 */
namespace Tarvex.Core.Tests;

/// <summary>What stands in the test's home: two rooms of three cells each, the first with room for two buildings.</summary>
public static class TestHome
{
    public const uint Table = 1;
    public const uint Fireplace = 2;
    public const uint Tent = 3;
    public const uint Storage = 4;
    public const uint Stove = 5;
    public const uint BetterStove = 6;
    public const uint Recycler = 7;
    public const uint Workbench = 8;
    public const uint Modifier = 9;
    public const uint BetterModifier = 10;
    public const uint CharmBench = 11;

    /// <summary>
    /// Crafts, buildings and shops are kept in separate spaces, so the same number can stand for
    /// one of each.
    /// </summary>
    public const uint RoomCraft = 1;
    public const uint AtticCraft = 2;
    public const uint SwordCraft = 3;
    public const uint ArrowCraft = 4;
    public const uint ModifyCraft = 5;

    public const uint WeaponShop = 1;
    public const uint PerkShop = 4;
    public const uint Atm = 50;
    public const uint Antique = 51;

    public static TestGame Create(TarvexEnviroment env = TarvexEnviroment.Production) => new(PinKind.Home, AddTo) { env = env };

    private static void AddTo(TarvexRefsWorld refs)
    {
        var prefabs = refs.prefabInfoSpace;
        // Each prefab is one row of three cells, and the rows lie on top of each other at y 0, 1
        // and 2. Only the first is tight, with a limit of 2 against 9.
        prefabs.EnsureEntity(1).SetIdentInfo("Home_Tier1").EnsureHomeComp().AddRoom(tier: 1, limit: 2, y: 0);
        prefabs.EnsureEntity(2).SetIdentInfo("Home_Tier2").EnsureHomeComp().AddRoom(tier: 2, limit: 9, y: 1);
        prefabs.EnsureEntity(3).SetIdentInfo("Home_Tier3").EnsureHomeComp().AddRoom(tier: 3, limit: 9, y: 2);

        var buildings = refs.buildingInfoSpace;
        buildings.EnsureEntity(Table).SetStylePoints(5);
        buildings.EnsureEntity(Fireplace).SetInside();
        buildings.EnsureEntity(Tent).SetOutside();
        buildings.EnsureEntity(Storage).SetStorage(4, InventorySlotAcceptedKind.All);
        // The way up is written on the lower stove, but price and recipe stand on the better one.
        buildings.EnsureEntity(Stove).SetIdent("stove").SetNextTier(BetterStove);
        buildings.EnsureEntity(BetterStove).SetPrice(bollars: 100, chaching: 0).EnsureRecipeComp().Fill("stone:6 wood:2");
        buildings.EnsureEntity(Recycler).SetRecycler(100);
        buildings.EnsureEntity(Workbench).EnsureWorkbenchComp().craftRecipeIds.AddRange([SwordCraft, ArrowCraft]);
        buildings.EnsureEntity(Modifier).EnsureWorkbenchComp().craftRecipeIds.Add(ModifyCraft);
        // Lists no recipes itself and only points back to Modifier, which holds ModifyCraft.
        buildings.EnsureEntity(BetterModifier).SetPrevTier(Modifier).EnsureWorkbenchComp();
        buildings.EnsureEntity(CharmBench).SetCharm(tier: 1);

        var crafts = refs.craftInfoSpace;
        crafts.EnsureEntity(RoomCraft).SetPriceInfo(bollars: 100, chaching: 0).SetResultRoom(2);
        crafts.EnsureEntity(AtticCraft).SetPriceInfo(bollars: 100, chaching: 0).SetResultRoom(3);
        crafts.EnsureEntity(SwordCraft).SetDuration(100).SetResultItem(TestItems.IdOf("sword")).EnsureRecipeComp().Fill("wood:2 stone");
        // Yields wood, which can be stacked, whereas the sword of the craft before cannot.
        crafts.EnsureEntity(ArrowCraft).SetDuration(100).SetResultItem(TestItems.IdOf("wood")).EnsureRecipeComp().Fill("stone:2");
        // Turns one item into another: the sword is the source and stands apart from the recipe,
        // which asks only for the stones.
        crafts.EnsureEntity(ModifyCraft).SetSourceItem(TestItems.IdOf("sword")).SetResultItem(TestItems.IdOf("pistol")).EnsureRecipeComp().Fill("stone:3");
        // These two have no constant and carry as ident the name of the charm that goes in, not of
        // the one that comes out. Three of charm make a charm2, two of charm2 a bigcharm.
        crafts.EnsureEntity(6).SetIdent("charm").SetResultItem(TestItems.IdOf("charm2")).EnsureRecipeComp().Fill("charm charm charm");
        crafts.EnsureEntity(7).SetIdent("charm2").SetResultItem(TestItems.IdOf("bigcharm")).EnsureRecipeComp().Fill("charm2 charm2");

        // Relies on TestItems having made the sword already; otherwise there would be no entity to
        // add to.
        refs.itemInfoSpace.GetEntity(TestItems.IdOf("sword"))!.EnsureRecyclableComp().Fill("wood:4 stone:2");
        refs.shopInfoSpace.EnsureEntity(WeaponShop).SetType(ShopType.Weapon);
        refs.shopInfoSpace.EnsureEntity(PerkShop).SetType(ShopType.Perk);
        refs.shopInfoSpace.EnsureEntity(Atm).SetType(ShopType.Atm);
        refs.shopInfoSpace.EnsureEntity(Antique).SetType(ShopType.Antique);
    }

    private static void AddRoom(this PrefabInfoHomeComponent home, uint tier, uint limit, uint y)
    {
        (home.tier, home.buildingsLimit) = (tier, limit);
        // The two lists belong together by index: with y 1 the cells are 0,1 and 1,1 and 2,1. They
        // are appended to, so a second call for the same home would make six cells.
        home.cellsX.AddRange([0, 1, 2]);
        home.cellsY.AddRange([y, y, y]);
    }
}
