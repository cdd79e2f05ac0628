/*
 * Builds a small server around one location and lets a test drive it by hand. The refs come either
 * from CreateRefs, new for a game, or from real files that are read once and shared. AddPlayer
 * makes a TestPlayer, whose agent lives in the game's field, and registers it for the ticks.
 * RunTick moves the clock, runs the players, then the location, and empties the players' input. Do
 * and Ask of TestPlayer write a command into that input and call RunTick, so a command lasts for
 * one tick.
 */
using Tarvex.Core.Systems.Field;

namespace Tarvex.Core.Tests;

/// <summary>
/// A server's world: one location, and the players in it. Time passes only when the test says so, first for the players, then for the
/// location.
/// </summary>
public sealed class TestGame : IServerRealm, ITicking
{
    public const uint LocationInfoId = 7;
    public const uint MobId = 2;

    private const uint PinId = 1;

    /// <summary>
    /// Read at the first OpenLocation and kept for the whole run, so a test that changed these refs
    /// would change them for the others too. A failed load is kept as well, and thrown again at the
    /// next try.
    /// </summary>
    private static readonly Lazy<TarvexRefsWorld> RealRefs = new(LoadRealRefs);

    private readonly Dictionary<Guid, TestPlayer> _players = [];
    private FieldSystem? _fieldSystem;

    /// <param name="addRefs">What the location and its rules need besides the items.</param>
    public TestGame(PinKind kind = PinKind.Home, Action<TarvexRefsWorld>? addRefs = null) : this(CreateRefs(kind, addRefs), LocationInfoId, PinId)
    {
    }

    private TestGame(TarvexRefsWorld refs, uint locationInfoId, uint pinId)
    {
        // The location space is handed this game while it is still being built, so refs and script
        // are set before it.
        this.refs = refs;
        script = new TarvexScript(refs, logger);
        locations = new LocationSpace(this, this);
        location = locations.CreateEntity().SetInfo(locationInfoId).SetPin(pinId, stage: 1);
        field = location.EnsureFieldComp().space;
    }

    /// <summary>A location of the real world, with its mobs. All games share its data.</summary>
    public static TestGame OpenLocation(string ident)
    {
        // The same ident has to name both a location and a pin; if either is missing, the test
        // fails right here.
        var refs = RealRefs.Value;
        var game = new TestGame(refs, refs.locationInfoSpace.FindByIdent(ident)!.id, refs.pinInfoSpace.FindByIdent(ident)!.id);
        game.location.SetRebornMobs();
        game.field.BuildFieldObstacles();
        return game;
    }

    /// <summary>
    /// Starts above zero, so that Tick.Zero lies in the past and can stand for something long
    /// expired.
    /// </summary>
    public Tick currentTick { get; set; } = (Tick)1000;
    public TarvexRefsWorld refs { get; }
    /// <summary>
    /// An initialiser sets this after the constructor, so addRefs has already run by then and
    /// cannot depend on it.
    /// </summary>
    public TarvexEnviroment env { get; init; } = TarvexEnviroment.Production;
    public TarvexScript script { get; }
    public TestLogger logger { get; } = new();
    public LocationSpace locations { get; }
    public LocationEntity location { get; }
    public FieldSpace field { get; }

    IQzLogger IQzLoggerContainer.logger => logger;

    public TestPlayer AddPlayer(int x = 10, int y = 10)
    {
        // Only registered players get ticks from RunTick and are found by GetUser; a TestPlayer
        // made directly would have an agent in the field but would stand outside both.
        var player = new TestPlayer(this, x, y);
        _players.Add(player.id, player);
        return player;
    }

    /// <summary>A mob with bare hands. It has 50 of health, and walks 3 a second.</summary>
    public FieldEntity AddMob(int x, int y) => field.CreateEntity()
        .SetMob(MobId).SetPlacement(x, y, 0).SetHealth(50, 50).SetEnemy(Team.EnemyA).SetActivity(ActivityType.Move, Tick.Zero, 0)
        .SetVelocity(3).SetStats(0, 0, 0).SetPlacementHistory().SetEquipmentSize(1);

    /// <summary>A chest with so many slots, which takes everything.</summary>
    public FieldEntity AddChest(uint size, int x = 10, int y = 10)
    {
        return field.CreateEntity().SetChest(2).SetPlacement(x, y, 0).SetInventorySize(size);
    }

    /// <summary>
    /// CreateRefs itself knows no buildings. Kinds such as those of TestHome come in through
    /// addRefs.
    /// </summary>
    public FieldEntity AddBuilding(uint infoId, int x = 10, int y = 10) =>
        field.CreateEntity().SetBuilding(infoId).SetPlacement(x, y, 0).EnsureBuildingComponents();

    public void RunTicks(int count)
    {
        for (var i = 0; i < count; i++)
            RunTick();
    }

    public void RunTick()
    {
        _fieldSystem ??= new FieldSystem(field, this, new ServerFieldContext());
        // The clock moves before anything runs: after a start at 1000, the first tick is worked
        // out as 1001. What ends at 1002 meets its end in the second.
        currentTick += 1;
        foreach (var player in _players.Values)
            player.RunTick();
        _fieldSystem.Execute();
        // A loop of its own, after the location has run, so that the commands are still there for
        // the location. Left in place, they would stand in the input again in the next tick.
        foreach (var player in _players.Values)
            player.input.RemoveAllComponents();
    }

    /// <summary>
    /// Answers two nulls if the user has no location, or if that location is unknown or has no
    /// field. If only the agent is unknown, the space is still given.
    /// </summary>
    public (FieldSpace? space, FieldEntity? agent) GetCurrentFieldSpace(UserEntity user) =>
        user.locationComp is { } at && locations.GetEntity(at.locId)?.fieldComp?.space is { } space ? (space, space.GetEntity(at.agentId)) : default;

    public IServerUser? GetUser(Guid guid) => _players.GetValueOrDefault(guid);
    IUser? IRealm.GetUser(Guid guid) => GetUser(guid);
    public IClan? GetClan(Guid guid) => null;

    private static TarvexRefsWorld CreateRefs(PinKind kind, Action<TarvexRefsWorld>? addRefs)
    {
        // Items come first, so that addRefs can change them; Init comes last, so that it sees what
        // addRefs has put in.
        var refs = new TarvexRefsWorld();
        TestItems.AddTo(refs);
        refs.locationInfoSpace.EnsureEntity(LocationInfoId).SetSize(w: 40, h: 40);
        refs.pinInfoSpace.EnsureEntity(PinId).SetKind(kind).SetLeaveTimeout(100);
        // Kind 1 is what TestPlayer gives its agent, with the same 100 of health as the user;
        // MobId is what AddMob uses.
        refs.mobInfoSpace.EnsureEntity(1).SetStats(speed: 5, health: 100, armor: 0);
        refs.mobInfoSpace.EnsureEntity(MobId).SetStats(speed: 3, health: 50, armor: 0);
        refs.chestInfoSpace.EnsureEntity(1).SetIdent("chest_corpse");
        addRefs?.Invoke(refs);
        refs.Init();
        return refs;
    }

    private static TarvexRefsWorld LoadRealRefs()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "assets");
        var refs = new TarvexRefsWorld();
        // The list holds one file name a line, relative to the folder, and its order is the order
        // of loading. An empty line would name the folder itself and make the reading fail.
        foreach (var file in File.ReadAllLines(Path.Combine(folder, "refs.txt")))
            refs.Load(File.ReadAllBytes(Path.Combine(folder, file)), new TestLogger());
        refs.Init();
        refs.scriptRegistry.Load(File.ReadAllBytes(Path.Combine(folder, "scripts.bin")));
        return refs;
    }
}

/// <summary>A player with an agent in the location.</summary>
public sealed class TestPlayer : IServerUser
{
    private readonly TestGame _game;
    private readonly UserSharedSystem _system;

    public TestPlayer(TestGame game, int x, int y)
    {
        _game = game;
        // The id is already there, since property initialisers run before the body of the
        // constructor. The system comes last, because it gets this player and must find the
        // spaces, the user and the agent in place.
        input = new InputSpace(game).CreateEntity();
        buildingSpace = new BuildingSpace(game, game);
        perkSpace = new PerkSpace(game, game);
        taskSpace = new TaskSpace(game, game);
        shopSpace = new ShopSpace(game, game);
        eventSpace = new UserEventSpace(game, game);
        trackSpace = new TrackSpace(game, game);
        inboxSpace = new InboxSpace(game, game);
        signalSpace = new SignalSpace(game);
        operationResultSpace = new OperationResultSpace(game, game);

        entity = new UserSpace(game, game).CreateEntity().SetAuth(id, game.currentTick).SetHealth(100, 100).SetMoney(0, 0).SetPin(1, PinOwner.Local);
        // Ten slots of equipment reach past the bag, which has index 8. The two perk slots set how
        // many perks a test can combine.
        entity.EnsureInventoryComp().container.SetSize(10);
        entity.EnsureEquipmentComp().container.SetSize(10);
        entity.EnsureTradeInventoryComp().container.SetSize(1);
        entity.EnsurePerksComp().container.SetSize(2);
        agent = game.field.CreateEntity().SetPlayer(id).SetMob(1).SetPlacement(x, y, 0).SetActivity(ActivityType.Move, Tick.Zero, 0)
            .SetPresence(PlayerStatus.Active).SetEnemy(Team.Player);
        entity.LinkAgent(agent);
        // GetCurrentFieldSpace finds the agent again by these two ids.
        entity.SetLocation(game.location.id, agent.id);
        _system = new UserSharedSystem(this);
    }

    public Guid id { get; } = Guid.NewGuid();
    public FieldEntity agent { get; }
    public InputEntity input { get; }
    public UserEntity entity { get; }
    /// <summary>
    /// A test can put its own provider here when the outcome must not hang on chance.
    /// </summary>
    public IQzRandomProvider random { get; set; } = new QzRandomProvider();
    public LocationSpace locationSpace => _game.locations;
    public BuildingSpace buildingSpace { get; }
    public PerkSpace perkSpace { get; }
    public TaskSpace taskSpace { get; }
    public ShopSpace shopSpace { get; }
    public UserEventSpace eventSpace { get; }
    public SignalSpace signalSpace { get; }
    public TrackSpace trackSpace { get; }
    public InboxSpace inboxSpace { get; }
    public OperationResultSpace operationResultSpace { get; }
    public BoolRingBuffer moveValidationSerie { get; } = new(10);
    public int walkedTicks => 1;
    public IServerRealm realm => _game;
    public IClan? clan { get; set; }
    public IQzLogger logger => _game.logger;

    IRealm IUser.realm => _game;

    public InventorySlot bag => entity.equipmentComp!.slots[8];

    /// <summary>
    /// Runs this player alone: the clock stands still, the location does not run and the input is
    /// not emptied.
    /// </summary>
    public void RunTick() => _system.Execute();

    /// <summary>Sends a command and lets a tick pass.</summary>
    public void Do(Action<InputEntity> command)
    {
        // The command has to be written before the tick, which empties the input at its end. The
        // tick is that of the whole game, so the other players move on too.
        command(input);
        _game.RunTick();
    }

    /// <summary>Asks for an operation and answers what the server said.</summary>
    public bool Ask(Action<InputEntity, Guid> operation)
    {
        // The new guid tells this answer from those of earlier operations, which may still be in
        // the space. Single throws if there is no answer or more than one, so false means that the
        // server refused and not that it kept silent.
        var request = Guid.NewGuid();
        Do(command => operation(command, request));
        return operationResultSpace.entities.Single(result => result.metaComp!.guid == request).boolResultComp!.val == 1;
    }
}
