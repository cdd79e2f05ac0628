/*
 * Stands in for the game server: it holds the clock, the log, the locations and the users that the
 * game logic asks for. A test first calls AddLocation, then AddPlayer with that location, which
 * creates a TestUser and its agent on the field. NextTick moves just the clock; running the
 * systems is up to the caller. The content is loaded once and shared by the realms, whereas
 * locations, users and log belong to one realm.
 */
namespace Tarvex.Core.Tests;

/// <summary>A game server without a network: the real content, and players who stand where the test puts them.</summary>
internal sealed class TestServerRealm : IServerRealm, ITicking
{
    /// <summary>
    /// Loaded at first use and then kept for the whole run, so a test that changed the content
    /// would change it for later ones too. If loading fails, Lazy keeps the exception and throws it
    /// again at each use.
    /// </summary>
    private static readonly Lazy<TarvexRefsWorld> Refs = new(LoadRefs);

    private readonly Dictionary<Guid, TestUser> _users = [];
    private readonly TestLogger _logger = new();

    public TestServerRealm()
    {
        // The spaces receive a realm that is still being built. The field and property
        // initialisers have run by now, so clock and logger are ready, but script is still null
        // and users is too while locations is created.
        locations = new LocationSpace(this, this);
        users = new UserSpace(this, this);
        script = new TarvexScript(refs, _logger);
    }

    /// <summary>
    /// Starts well above zero, so that Tick.Zero, which AddPlayer gives as the start of the first
    /// activity, lies in the past.
    /// </summary>
    public Tick currentTick { get; private set; } = (Tick)1000;
    public TarvexRefsWorld refs => Refs.Value;
    public IQzLogger logger => _logger;
    public IReadOnlyList<string> errors => _logger.errors;
    public LocationSpace locations { get; }
    public UserSpace users { get; }
    public TarvexEnviroment env => TarvexEnviroment.Local;
    public TarvexScript script { get; }

    /// <summary>
    /// Both idents must exist in the loaded content, because the results of the lookups are used
    /// without a check. The pin is set at stage 1, and the nav grid is built last, once info and
    /// pin are in place.
    /// </summary>
    public LocationEntity AddLocation(string ident, string pin)
    {
        var location = locations.CreateEntity()
            .SetInfo(refs.locationInfoSpace.FindByIdent(ident)!.id)
            .SetPin(refs.pinInfoSpace.FindByIdent(pin)!.id, 1)
            .SetRebornMobs();
        location.EnsureFieldComp().space.BuildNavGrid();
        return location;
    }

    /// <summary>
    /// Needs a location that has a field and a pin, as AddLocation returns it; both are read
    /// without a check.
    /// </summary>
    public TestUser AddPlayer(LocationEntity location, FixedPoint position)
    {
        var user = new TestUser(this);
        _users.Add(user.entity.authComp!.id, user);

        var agent = location.fieldComp!.space.CreateEntity()
            .SetPlayer(user.entity.authComp.id).SetMob(1).SetPlacement(position.x, position.y, 0).SetActivity(ActivityType.Move, Tick.Zero, 0)
            .SetEnemy(Team.Player).SetPresence(PlayerStatus.Active).SetThickness(Fixed.FromRaw(40)).SetPlacementHistory();
        // User and agent are tied together in several ways: by this link, by the location and
        // agent ids on the next line, which GetCurrentFieldSpace follows, and by user.agent for
        // the tests.
        user.entity.LinkAgent(agent);
        user.entity.SetPin(location.pinComp!.id, PinOwner.Shared).SetLocation(location.id, agent.id);
        user.agent = agent;
        return user;
    }

    public void NextTick() => currentTick += 1;

    IUser? IRealm.GetUser(Guid guid) => GetUser(guid);
    public IServerUser? GetUser(Guid guid) => _users.GetValueOrDefault(guid);
    public IClan? GetClan(Guid guid) => null;

    /// <summary>
    /// Both parts are null if the user is in no location or the location has no field. The agent is
    /// looked up separately by its id, so a field can come back without an agent.
    /// </summary>
    public (FieldSpace? space, FieldEntity? agent) GetCurrentFieldSpace(UserEntity user)
    {
        if (user.locationComp is not { } at || locations.GetEntity(at.locId)?.fieldComp?.space is not { } field)
            return default;
        return (field, field.GetEntity(at.agentId));
    }

    private static TarvexRefsWorld LoadRefs()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "assets");
        var refs = new TarvexRefsWorld();
        // refs.txt names one content file per line, and they are loaded in that order. Init runs
        // after the last of them, and the scripts are read after that. Each file gets a logger of
        // its own, so messages from loading don't show up in errors.
        foreach (var file in File.ReadAllLines(Path.Combine(folder, "refs.txt")))
            refs.Load(File.ReadAllBytes(Path.Combine(folder, file)), new TestLogger());
        refs.Init();
        refs.scriptRegistry.Load(File.ReadAllBytes(Path.Combine(folder, "scripts.bin")));
        return refs;
    }
}

internal sealed class TestUser : IServerUser
{
    private readonly TestServerRealm _realm;

    /// <summary>
    /// Builds a user with full health and room for ten items each in equipment and inventory. The
    /// locations are the realm's own and so shared between users; the other spaces, from buildings
    /// to shop, are created anew for each user.
    /// </summary>
    public TestUser(TestServerRealm realm)
    {
        _realm = realm;
        input = new InputSpace(realm).CreateEntity();
        entity = realm.users.CreateEntity().SetAuth(Guid.NewGuid(), realm.currentTick).SetName("Wooly").SetHealth(100, 100).SetGrowth(0, 1).SetMoney(0, 0);
        entity.EnsureEquipmentComp().container.SetSize(10);
        entity.EnsureInventoryComp().container.SetSize(10);
        locationSpace = realm.locations;
        buildingSpace = new BuildingSpace(realm, realm);
        perkSpace = new PerkSpace(realm, realm);
        taskSpace = new TaskSpace(realm, realm);
        eventSpace = new UserEventSpace(realm, realm);
        signalSpace = new SignalSpace(realm);
        trackSpace = new TrackSpace(realm, realm);
        operationResultSpace = new OperationResultSpace(realm, realm);
        shopSpace = new ShopSpace(realm, realm);
    }

    /// <summary>
    /// Null until AddPlayer has put the agent on the field.
    /// </summary>
    public FieldEntity agent { get; set; } = null!;
    public InputEntity input { get; }
    public UserEntity entity { get; }
    public IQzRandomProvider random { get; } = new QzRandomProvider();
    public IQzLogger logger => _realm.logger;
    public IServerRealm realm => _realm;
    IRealm IUser.realm => _realm;
    public IClan? clan => null;
    public LocationSpace locationSpace { get; }
    public BuildingSpace buildingSpace { get; }
    public PerkSpace perkSpace { get; }
    public TaskSpace taskSpace { get; }
    public UserEventSpace eventSpace { get; }
    public SignalSpace signalSpace { get; }
    public TrackSpace trackSpace { get; }
    public OperationResultSpace operationResultSpace { get; }
    public ShopSpace shopSpace { get; }
    public BoolRingBuffer moveValidationSerie { get; } = new(10);
}
