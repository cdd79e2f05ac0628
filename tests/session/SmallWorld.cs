/*
 * Builds a small set of reference data in code, so it reads no asset folder. Create fills a fresh
 * TarvexRefsWorld with items, prefabs, mobs, a chest and levels, lets AddPlace write the four
 * places, and calls Init last, when all entries are in. Each call returns a new world, so callers
 * share no state.
 */
namespace Tarvex.Testing;

/// <summary>Reference data with just enough in it to walk, fight and die: a home, a place of the story, a town and a farm.</summary>
public static class SmallWorld
{
    public const uint HomePin = 1;
    public const uint TownPin = 2;
    public const uint StoryPin = 3;
    public const uint FarmPin = 11;

    private const uint Fists = 201;

    public static TarvexRefsWorld Create()
    {
        var refs = new TarvexRefsWorld();
        refs.itemInfoSpace.EnsureEntity(1).SetIdent("tuft").SetResource().SetStackable(50);
        refs.itemInfoSpace.EnsureEntity(51).SetIdent("bollars").SetStackable(1000);
        refs.itemInfoSpace.EnsureEntity(Fists).SetIdent("fists")
            .SetWeapon(damage: 7, delay: 2, duration: 8, range: Fixed.FromRaw(120), missChance: 0, pierce: Fixed.FromRaw(75), style: 0);

        refs.prefabInfoSpace.EnsureEntity(1).SetIdentInfo("PlayerMale");
        refs.prefabInfoSpace.EnsureEntity(2).SetIdentInfo("PlayerFemale");
        refs.prefabInfoSpace.EnsureEntity(3).SetIdentInfo("Mob");
        refs.prefabInfoSpace.EnsureEntity(4).SetIdentInfo("Chest");
        refs.mobInfoSpace.EnsureEntity(1).SetIdent("player").SetStats(speed: 4, health: 100, armor: 0).SetReward(50, 0, 50, 0);
        // The weapon is the id of the fists item above, and the prefab is named by the ident given
        // to prefab 3.
        refs.mobInfoSpace.EnsureEntity(2).SetIdent("mob").SetStats(speed: 3, health: 35, armor: 0).SetWeapon(Fists).SetPrefab("Mob")
            .SetReward(15, 0, 5, 60);
        refs.chestInfoSpace.EnsureEntity(1).SetIdent("chest_corpse").SetUnlock(10, ActivityType.UnlockDefault).SetPrefab("Chest");
        foreach (var (level, xp) in (ReadOnlySpan<(uint, uint)>)[(1, 0), (2, 230), (3, 550), (4, 1000)])
            refs.levelInfoSpace.EnsureEntity(level).SetLevel(xp);

        AddPlace(refs, HomePin, "home", PinKind.Home);
        AddPlace(refs, TownPin, "city", PinKind.Downtown);
        AddPlace(refs, StoryPin, "task01_stage1", PinKind.Task);
        AddPlace(refs, FarmPin, "farm_1", PinKind.FarmPVESolo);

        refs.Init();
        return refs;
    }

    private static void AddPlace(TarvexRefsWorld refs, uint id, string ident, PinKind kind)
    {
        var pin = refs.pinInfoSpace.EnsureEntity(id).SetIdentInfo(ident).SetKind(kind).SetLeaveTimeout(30);
        // One id joins the two halves of a place: pin 11 lists field 11, and location 11 is built
        // below with the same ident and the prefab Loc_farm_1.
        pin.EnsureStage1Comp().fields.Add(id);
        if (!kind.IsFarm())
            pin.SetPeace();

        var location = refs.locationInfoSpace.EnsureEntity(id).SetIdent(ident).SetSize(40, 40).SetPrefab($"Loc_{ident}");
        var spawns = location.EnsureSpawnInfoSubspaceComp().space;
        spawns.EnsureEntity(1).SetIdent("entrance_1").SetPlacement(20, 10, 0).SetEntrance();
        // The wall has the entrance's x of 20 and stands 10 further along y, so a straight walk up
        // from the entrance runs into it.
        spawns.EnsureEntity(2).SetIdent("wall").SetPlacement(20, 20, 0)
            .SetObstacle(5, Fixed.FromRaw(50), FixedArea.Shape.Square, NavGridMask.Wall);
    }
}
