/*
 * Builds the simulation's systems, joins them in a fixed order and drives them from Update. Run
 * stores the credentials and sets the session to Offline, so that the next Update starts to
 * connect. Updates go on until the session is Down or Stop is called; after that a new Run is
 * needed. The container properties expose proxy systems that stand at set places in this order,
 * and TarvexCoreProvider gives an injection container the means to create the core.
 */
namespace Tarvex.Core;

/// <summary>The simulation as the client shell holds it. Everything in it happens inside <see cref="Update"/>.</summary>
public interface ITarvexCore
{
    /// <summary>
    /// Throws while the core is running. With isTcpAllowed, the first attempt of a series still
    /// uses UDP, and the second and third use TCP.
    /// </summary>
    void Run(TarvexCredentials credentials, bool isTcpAllowed);
    void Update();

    /// <summary>Ends the session so that the next login reloads the player.</summary>
    void Reload();

    ITarvexRefsWorld refs { get; }
    ITarvexWorld world { get; }
    ITarvexOps ops { get; }

    void LoadRefs(VeskSpan data);
    void LoadScripts(VeskSpan data);

    /// <summary>Once, when all reference files are loaded.</summary>
    void InitRefs();

    ISystemContainer beforeSystemContainer { get; }
    ISystemContainer clientSystemContainer { get; }
    ISystemContainer serverSystemContainer { get; }
    ISystemContainer updateSystemContainer { get; }
    ISystemContainer earlyUpdateSystemContainer { get; }
    ISystemContainer extrapSystemContainer { get; }

    SessionStatus sessionStatus { get; }
    /// <summary>
    /// Goes up with each attempt to connect and is not reset by Run or by a session that comes
    /// online, so a change in it shows a new attempt.
    /// </summary>
    int connectCounter { get; }

    /// <summary>Whether the last session ended because the server's state could not be read.</summary>
    bool hasReadError { get; }
    /// <summary>
    /// Read it before the next Run, which clears it.
    /// </summary>
    bool needReload { get; }
    ITarvexTime time { get; }
    string debugLabel { get; }

    void AddTracker(ITarvexTracker tracker);

    /// <summary>Completes with the first client tick after the session is online again.</summary>
    Task<bool> RestartConnection();

    void Stop();

    /// <summary>In milliseconds; -1 without a channel.</summary>
    float rtt { get; }
}

public sealed class TarvexCore : ITarvexCore
{
    private readonly CompoundSystem _systems = new();
    private readonly SafeProxySystem _beforeProxySystem;
    private readonly SafeProxySystem _clientProxySystem;
    private readonly SafeProxySystem _updateProxySystem;
    private readonly SafeProxySystem _serverProxySystem;
    private readonly SafeProxySystem _earlyUpdateProxySystem;
    private readonly SafeProxySystem _extrapProxySystem;
    private readonly SystemSpace _systemSpace;
    private readonly TarvexOps _ops;
    private readonly TarvexWorld _world;
    private readonly TarvexRefsWorld _refs;
    private readonly TickSystem _tickSystem;
    private readonly TrackSystem _trackSystem;
    /// <summary>
    /// Set by Run and cleared by Stop, or by Update once the session is Down. While it is false,
    /// Update and Stop do nothing.
    /// </summary>
    private bool _isRunning;
    private Guid _account;

    public TarvexCore(TarvexRefsWorld refs, ITimer timer, IQzLogger logger, IVeskNetClient net, TarvexEnviroment enviroment)
    {
        (_refs, this.enviroment) = (refs, enviroment);
        _systemSpace = new SystemSpace(logger);
        _world = new TarvexWorld(refs, logger, _systemSpace);
        // One instance has two users: _ops holds it, and the server systems below include it.
        var operationsSystem = new OperationsSystem(_world.serverWorld, logger);
        _ops = new TarvexOps(_world.input, operationsSystem);

        _beforeProxySystem = new SafeProxySystem(logger);
        _clientProxySystem = new SafeProxySystem(logger);
        _updateProxySystem = new SafeProxySystem(logger);
        _serverProxySystem = new SafeProxySystem(logger);
        _earlyUpdateProxySystem = new SafeProxySystem(logger);
        _extrapProxySystem = new SafeProxySystem(logger);
        // Has no container property. It takes its place among the user systems, and
        // FieldManageSystem receives the same instance in the server systems.
        var fieldProxySystem = new SafeProxySystem(logger);

        var userSystems = new CompoundSystem();
        userSystems.Add(new UserSharedSystem(_world));
        if (enviroment != TarvexEnviroment.Production)
            userSystems.Add(new UserAdminSharedSystem(_world));
        userSystems.Add(fieldProxySystem);
        userSystems.Add(new MarkPredictionSystem<UserSpace, UserEntity>(_world.userSpace));

        var clientSystems = new CompoundSystem();
        // First in the client systems, so whoever waits for a restarted connection is told before
        // the rest of the tick.
        clientSystems.Add(new OnlineSystem(this));
        clientSystems.Add(_beforeProxySystem);
        clientSystems.Add(userSystems);
        clientSystems.Add(_clientProxySystem);
        clientSystems.Add(new InputCollectSystem(_world));
        clientSystems.Add(new SendInputSystem(_systemSpace, _world, _ops));

        // Without an agent the comparison is null == true, which is false, so isBusy then says no.
        _tickSystem = new TickSystem(enviroment, _systemSpace, _world.serverWorld.ticker, _world.ticker, logger)
        {
            isBusy = () => _world.GetMyAgent()?.GetActivity().IsBusy() == true,
        };
        _trackSystem = new TrackSystem(_world);

        var serverSystems = new CompoundSystem();
        serverSystems.Add(new ClearEventsSystem(_world));
        // Precedes the merges, which work on the server world's user and random space beside the
        // local ones and the input history.
        serverSystems.Add(new ApplyServerChangesSystem(_systemSpace, _world));
        serverSystems.Add(new MergeUserSystem(_systemSpace, _world.serverWorld.myUser, _world.myUser, _world.inputHistoryContainer));
        serverSystems.Add(new MergeRandomSystem(_systemSpace, _world.serverWorld.randomSpace, _world.randomSpace, _world.inputHistoryContainer));
        serverSystems.Add(new FieldManageSystem(_world, _systemSpace, fieldProxySystem, _world.inputHistoryContainer));
        serverSystems.Add(_trackSystem);
        serverSystems.Add(operationsSystem);
        serverSystems.Add(_serverProxySystem);

        _tickSystem.client.SetSystem(clientSystems);
        _tickSystem.server.SetSystem(serverSystems);
        _tickSystem.extrap.SetSystem(_extrapProxySystem);

        _systems.Add(new TimeSystem(timer, _systemSpace));
        _systems.Add(_earlyUpdateProxySystem);
        // Receiving comes before SyncSystem, so that what has just arrived can be read in the same
        // Update, and sending comes last, after the ticks.
        _systems.Add(net.recvSystem);
        _systems.Add(new SyncSystem(_systemSpace, _world, logger));
        // After SyncSystem, so messages are read before a closed channel is dropped. A channel
        // that comes online here turns the session to Syncing, and its first state is read in the
        // next Update.
        _systems.Add(new ConnectSystem(_systemSpace, net));
        _systems.Add(_tickSystem);
        _systems.Add(_updateProxySystem);
        _systems.Add(net.sendSystem);
    }

    public TarvexEnviroment enviroment { get; }

    /// <summary>Completed when a restarted connection is online; null while nobody waits for one.</summary>
    public TaskCompletionSource<bool>? connectionTcs { get; set; }

    public ITarvexRefsWorld refs => _refs;
    public ITarvexWorld world => _world;
    public ITarvexOps ops => _ops;
    public ISystemContainer beforeSystemContainer => _beforeProxySystem;
    public ISystemContainer clientSystemContainer => _clientProxySystem;
    public ISystemContainer serverSystemContainer => _serverProxySystem;
    public ISystemContainer updateSystemContainer => _updateProxySystem;
    public ISystemContainer earlyUpdateSystemContainer => _earlyUpdateProxySystem;
    public ISystemContainer extrapSystemContainer => _extrapProxySystem;
    public SessionStatus sessionStatus => session.status;
    public int connectCounter => session.connectCounter;
    /// <summary>
    /// Online leaves the counter alone, so this can still be true while the session after a read
    /// error is online. Run clears it, and so does a disconnect for another reason.
    /// </summary>
    public bool hasReadError => session.readErrorCounter > 0;
    public bool needReload => session.needReload;
    public ITarvexTime time => _systemSpace.ticker;
    public string debugLabel => _systemSpace.ticker.debug;
    public float rtt => session.channel?.roundTripTimeMs ?? -1;

    private SessionComponent session => _systemSpace.session;

    public void Run(TarvexCredentials credentials, bool isTcpAllowed)
    {
        if (_isRunning)
            throw new InvalidOperationException("Already running");

        // What one account asked must not be done to the next.
        if (_account != credentials.guid)
            _ops.Clear();
        // Starts as Guid.Empty, so the first Run with any other account clears _ops too. A later
        // Run with the same account does not.
        _account = credentials.guid;

        session.isTcpAllowed = isTcpAllowed;
        _systemSpace.account.credentials = credentials;
        // Sets the status to Offline and zeroes the attempt and read error counters, so an earlier
        // series that ended in Down does not count against this one.
        session.Up();
        // On the first Run this comes with no Startup before it, so each system's Cleanup must
        // cope with that.
        _systems.Cleanup();
        _systems.Startup();
        _isRunning = true;
    }

    public void Update()
    {
        if (!_isRunning)
            return;

        _systems.Execute();
        // Checked after the systems, since they may bring the session down themselves. After
        // Reload, one more Update therefore runs them before the core stops.
        if (session.status == SessionStatus.Down)
            _isRunning = false;
    }

    /// <summary>
    /// Leaves _isRunning as it is: the next Update clears it, and a Run before that throws.
    /// </summary>
    public void Reload()
    {
        _tickSystem.Stop();
        session.Reconnect();
    }

    public void LoadRefs(VeskSpan data) => _refs.Load(data, _world.logger);
    public void LoadScripts(VeskSpan data) => _refs.scriptRegistry.Load(data);
    public void InitRefs() => _refs.Init();
    public void AddTracker(ITarvexTracker tracker) => _trackSystem.AddTracker(tracker);

    public Task<bool> RestartConnection()
    {
        // Callers who ask while a restart is pending share its task and cause no second
        // disconnect. OnlineSystem sets the property to null before it completes the task, so a
        // continuation can ask for a new restart.
        if (connectionTcs is null)
        {
            connectionTcs = new TaskCompletionSource<bool>();
            // An online session has attemptCounter 0, so this gives Offline, not Down, and
            // ConnectSystem opens a new channel when it next runs.
            session.Disconnect("restarted by client");
        }

        return connectionTcs.Task;
    }

    public void Stop()
    {
        // Once Update has seen Down there is nothing left to close, and needReload and
        // hasReadError keep what they say about the ended session.
        if (!_isRunning)
            return;

        _tickSystem.Stop();
        session.Disconnect("Interrupted by client");
        // Disconnect may leave the session Offline, which ConnectSystem would answer with a new
        // attempt; with the flag cleared, Update no longer runs it.
        _isRunning = false;
    }
}

public static class TarvexCoreProvider
{
    /// <summary>
    /// Passes a factory, so the timer, logger and net client need not be resolvable until the
    /// container calls it.
    /// </summary>
    public static void Bind(QzInject.Container container, TarvexEnviroment enviroment) =>
        container.Bind(() => CreateCore(container, enviroment));

    /// <summary>
    /// Each core gets a new TarvexRefsWorld, so reference files and scripts have to be loaded
    /// through that core.
    /// </summary>
    private static ITarvexCore CreateCore(QzInject.Container container, TarvexEnviroment enviroment) =>
        new TarvexCore(
            new TarvexRefsWorld(), container.Resolve<ITimer>()!, container.Resolve<IQzLogger>()!, container.Resolve<IVeskNetClient>()!, enviroment);
}
