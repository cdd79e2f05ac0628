/*
 * Brings together the reference tables, a global row of settings that stand in code, and helpers
 * built on them. The constructor makes the global row and the helpers, Load then fills the tables
 * file by file, and Init comes last because it checks and indexes the loaded rows.
 */
namespace Tarvex.Core;

public partial interface ITarvexRefsWorld
{
    ITarvexGlobalInfoEntity global { get; }
    IHomeGridHelper homeGridHelper { get; }
}

/// <summary>All reference data: filled at start-up, only read from then on.</summary>
public sealed partial class TarvexRefsWorld : TarvexRefsTables, ITarvexRefsWorld
{
    public const uint PlayerMobId = 1;
    public const uint FistsItemId = 201;

    /// <summary>
    /// 86,400,000 milliseconds. A uint has room for 49 such days; the 14 days used below make
    /// 1,209,600,000.
    /// </summary>
    private const uint DayMs = 24 * 60 * 60 * 1000;

    /// <summary>
    /// The empty stack until Init sets it. It is a field because fistsStack returns a reference to
    /// it.
    /// </summary>
    private InventoryStack _fistsStack;

    public TarvexRefsWorld()
    {
        // Spans made from DayMs are in milliseconds, those from InTicks in ticks, so the two
        // cannot be swapped.
        globalEntity = globalInfoSpace.CreateEntity()
            .SetConstants()
            .SetShop(DayMs)
            .SetBank(DayMs)
            .SetDailyTask(DayMs)
            .SetSoloTask(60_000)
            .SetDailyFarmWarning(DayMs)
            .SetDailyBonus(DayMs, 7)
            .SetDiaryDuration(14 * DayMs)
            .SetInboxEntityLifetime(TimeExtensions.InTicks(days: 7))
            .SetTrade(DayMs)
            .SetAds(DayMs, TimeExtensions.InTicks(hours: 4), TimeExtensions.InTicks(minutes: 30));
        // The world is handed over half built: globalEntity and scriptRegistry are there,
        // homeGridHelper is still null.
        ScriptNodes.Register(this);
        homeGridHelper = new HomeGridHelper(prefabInfoSpace);
    }

    public GlobalInfoEntity globalEntity { get; }
    public Script.Registry scriptRegistry { get; } = new();
    public HomeGridHelper homeGridHelper { get; }
    public BotNameProvider matchBotNameProvider { get; } = new();
    public BotNameProvider downtownBotNameProvider { get; } = new();

    /// <summary>The weapon of bare hands.</summary>
    public ref readonly InventoryStack fistsStack => ref _fistsStack;

    ITarvexGlobalInfoEntity ITarvexRefsWorld.global => globalEntity;
    IHomeGridHelper ITarvexRefsWorld.homeGridHelper => homeGridHelper;

    /// <summary>Reads a reference file. A later file adds to the rows of an earlier one.</summary>
    public void Load(VeskSpan data, IQzLogger logger)
    {
        var stream = new VeskReadStream(data);
        // A file is a run of table ids, each followed by the content of its table, and an id of 0
        // ends it.
        while (stream.ReadILEB() is var id and not 0)
        {
            // How long an unknown table is, nobody knows, so the rest of its file is lost with it.
            if (GetSpace((uint)id) is not { } space)
            {
                logger.LogError($"Reference data for an unknown table {id}: the rest of the file is left out");
                return;
            }

            space.ReadFrom(stream);
        }
    }

    /// <summary>Runs once, when all files are loaded.</summary>
    public void Init()
    {
        // Catches both a missing row and a row that is no weapon.
        if (itemInfoSpace.GetEntity(FistsItemId)?.weaponComp is null)
            throw new InvalidOperationException("No fists found");

        _fistsStack = new InventoryStack(FistsItemId, 1);
        homeGridHelper.Init();

        // A searchable table left out of this list would find nothing by ident. Two rows with the
        // same ident make Init throw, and so would a second run, which meets the idents of the
        // first.
        ISearchableByIdentInfo[] tables =
        [
            bankInfoSpace, buildingInfoSpace, chestInfoSpace, craftInfoSpace, itemInfoSpace, locationInfoSpace, mobInfoSpace, perkInfoSpace,
            pinInfoSpace, prefabInfoSpace, taskInfoSpace, dialogInfoSpace, graffitiInfoSpace, recipeInfoSpace,
        ];
        foreach (var table in tables)
            table.Init();
        // Spawn tables sit inside single rows, so the list above does not reach them; rows without
        // one are skipped.
        foreach (var location in locationInfoSpace)
            location.spawnInfoSubspaceComp?.space.Init();
        foreach (var prefab in prefabInfoSpace)
            prefab.spawnInfoSubspaceComp?.space.Init();
    }
}

public static partial class TarvexRefs
{
    public static ISpace? GetSpace(TarvexRefsWorld refs, int spaceId) => refs.GetSpace((uint)spaceId);
}
