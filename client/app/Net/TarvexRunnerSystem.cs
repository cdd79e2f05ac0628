using System.Net.NetworkInformation;
using System.Security.Authentication;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The connection as settings and the choice of servers see it.</summary>
public interface ITarvexRunner
{
    string region { get; }
    bool isCurrentRegionSet { get; }
    void DeleteCredsAndRestart();
    void SetRegionAndRestart(string region);
}

/// <summary>Brings the player online and keeps them there: region, login, session. Each failure is told, and then tried again.</summary>
public sealed class TarvexRunnerSystem : IExecuteSystem, ITarvexRunner
{
    public enum State
    {
        Initializing = 0,
        Starting = 1,
        Connecting = 2,
        WaitingOnline = 3,
        Running = 4,
    }

    // A server that drops everybody at once would be asked again in each frame.
    private const int PauseMs = 500;

    // Two takeovers within this time mean that the account is played elsewhere. A single one can come from a line that works in one direction only.
    private const long MemoryMs = 60000;

    private readonly TarvexAppFlow _flow;
    private readonly ITarvexCore _core;
    private readonly PopupFactory _pf;
    private readonly PlatformController _pl;
    private readonly IQzLogger _logger;
    private readonly ITrackerClient _tracker;
    private readonly IAsyncDelayer _delayer;
    private readonly QzSignalEmitter _changedSignal = new(emitOnBind: true);
    private readonly LocalCredentialsStorage _creds;
    private State _internalState;
    private int _attempt;
    private string _askedRegion = "";
    private bool _isBack;
    private bool _isContested;
    private long _lastTakeoverMs;

    public TarvexRunnerSystem(
        TarvexAppFlow flow, ITarvexCore core, PopupFactory pf, PlatformController pl, ITarvexNetwork net, IQzLogger logger,
        ITrackerClient tracker,
        IAsyncDelayer delayer)
    {
        (_flow, _core, _pf, _pl, _logger, _tracker, _delayer) = (flow, core, pf, pl, logger, tracker, delayer);
        logger.Log($"Server mode set to: {ServerMode.Current}");
        _creds = new LocalCredentialsStorage(Deployment.current.dataFolder, logger);
        authApi = new AuthApi(pl, net, _creds, logger);
    }

    public AuthApi authApi { get; }
    public LocalCredentialsStorage creds => _creds;
    public IQzSignal changed => _changedSignal;
    public string status => $"{_internalState} [{_core.sessionStatus}]";

    /// <summary>Whether nothing can go on before the server has answered.</summary>
    public bool isWaiting => _internalState != State.Initializing && _core.sessionStatus != SessionStatus.Online;

    public string userId => _creds.userId;
    public string region => _creds.region;
    public bool isCurrentRegionSet => _creds.isCurrentRegionSet;

    /// <summary>Whether the player can look on another server. On this machine, all regions are the same one.</summary>
    private bool hasOthers => ServerMode.Current != ServerMode.Local && authApi.allRegions.Count > 1;

    private State state
    {
        get => _internalState;
        set
        {
            _internalState = value;
            _changedSignal.Emit();
        }
    }

    public void Start() => state = State.Starting;

    public void Execute()
    {
        switch (state)
        {
            case State.Starting:
                Connect();
                break;
            case State.WaitingOnline:
                _core.Update();
                if (_core.sessionStatus == SessionStatus.Down)
                    TellAndConnect(new ConnectionException("The session did not come online"));
                else if (_core.sessionStatus == SessionStatus.Online)
                    state = State.Running;
                break;
            case State.Running:
                _core.Update();
                _isBack |= _core.sessionStatus != SessionStatus.Online;
                if (_core.sessionStatus == SessionStatus.Down && _core.hasReadError)
                    TellAndConnect(new ConnectionException("The session did not come online"));
                else if (_core.sessionStatus == SessionStatus.Down)
                    Connect(PauseMs);
                else if (_isContested)
                    TellAndConnect(new AccountInUseException());
                break;
        }
    }

    public void DeleteCredsAndRestart()
    {
        _creds.DeleteCurrent();
        Connect();
    }

    public void SetRegionAndRestart(string region)
    {
        _creds.SetCurrentRegion(region);
        Connect();
    }

    /// <summary>Until this session began, the account was played elsewhere: the server says so.</summary>
    public void NoteTakeover()
    {
        // On a first connection, the player has taken over on purpose. After a reconnection, two devices would put each other out in turn.
        if (!_isBack)
            return;

        var nowMs = _flow.timer.realtimeMs;
        _isContested = Math.Abs(nowMs - _lastTakeoverMs) < MemoryMs;
        _lastTakeoverMs = nowMs;
    }

    /// <summary>Begins anew. An attempt that still runs is given up.</summary>
    private async void Connect(int pauseMs = 0)
    {
        var attempt = ++_attempt;
        _core.Stop();
        (_isBack, _isContested) = (false, false);
        state = State.Connecting;
        try
        {
            if (pauseMs > 0)
                await _delayer.DelayMs(pauseMs);
            if (attempt != _attempt)
                return;

            var credentials = await GetCreds(attempt);
            if (attempt != _attempt)
                return;

            _flow.ImportantLog("creds loaded");
            _tracker.AppStarted(credentials.guid.ToZBase32(), _pl.build.ToPooledString());
            _core.Run(credentials, authApi.isTcpAllowed);
            state = State.WaitingOnline;
        }
        catch (Exception problem)
        {
            if (attempt == _attempt)
                await TellAndRetry(problem, attempt);
        }
    }

    private async Task<TarvexCredentials> GetCreds(int attempt)
    {
        await _creds.EnsureRead();
        if (ServerMode.Current == ServerMode.Local)
            await (QzInject.StaticContainer.ResolveOrDefault<ILocalServer>()?.EnsureRunning() ?? Task.CompletedTask);
        else if (!NetworkInterface.GetIsNetworkAvailable())
            throw new ConnectionException("Internet NotReachable");

        var chosen = isCurrentRegionSet ? region : await ChooseRegion();
        if (attempt != _attempt)
            throw new OperationCanceledException();

        _askedRegion = chosen;
        _logger.Log($"Region {chosen}");
        return await authApi.Auth(chosen, _core.needReload);
    }

    /// <summary>On this machine all regions are the same server, so nobody is asked.</summary>
    private async Task<string> ChooseRegion() => ServerMode.Current == ServerMode.Local
        ? Regions.Europe
        : await _pf.ShowServerPopup(authApi) ?? throw new ConnectionException("No region");

    private async Task TellAndRetry(Exception problem, int attempt)
    {
        try
        {
            await Tell(problem, attempt);
        }
        catch (Exception failure)
        {
            _logger.LogException(failure);
        }

        // While another message is open, this one ends at once: without a pause, the next attempt would follow in each frame.
        await _delayer.DelayMs(PauseMs);
        if (attempt == _attempt && problem is not BannedException)
            state = State.Starting;
    }

    private async Task Tell(Exception problem, int attempt)
    {
        if (problem is TarvexException)
            _logger.Log(problem.Message);
        else
            _logger.LogException(problem);

        var staysHere = true;
        switch (problem)
        {
            case MaintenanceException:
                staysHere = await _pf.ShowMaintenance(hasOthers);
                break;
            case UpgradeException:
                staysHere = await _pf.ShowUpgrade(hasOthers);
                if (staysHere)
                    _pl.OpenUrl(Deployment.current.storeUrl);
                break;
            case ConflictException conflict:
                var loadsSaved = await _pf.ShowBindConflict(conflict.conflict);
                if (attempt != _attempt)
                    return;
                if (loadsSaved)
                    _creds.DeleteCurrent();
                else
                    _pl.LogOutAndIgnore();
                break;
            case HttpRequestException { InnerException: EarlyClockException }:
                staysHere = await _pf.ShowWrongClock(hasOthers);
                break;
            case HttpRequestException { InnerException: AuthenticationException }:
                staysHere = await _pf.ShowUntrustedServer(hasOthers);
                break;
            case AccountInUseException:
                staysHere = await _pf.ShowServerConflict(hasOthers);
                break;
            case UnreadAccountException unread:
                await _pf.ShowUnreadAccount(unread.file);
                break;
            case UnknownAccountException:
                var beginsAnew = await _pf.ShowUnknownAccount(hasOthers);
                if (beginsAnew && attempt == _attempt)
                    _creds.Forget(_askedRegion);
                staysHere = beginsAnew || !hasOthers;
                break;
            case LocalServerException local:
                await _pf.ShowServerProblem(Lang.Tr(local.reason));
                break;
            case BannedException:
                await _pf.ShowBan();
                _flow.QuitGame();
                break;
            default:
                staysHere = await _pf.ShowConnectionError(hasOthers);
                break;
        }

        if (!staysHere && attempt == _attempt)
            _creds.SetCurrentRegion("");
    }

    /// <summary>The player reads it before the next attempt.</summary>
    private void TellAndConnect(TarvexException problem)
    {
        _core.Stop();
        state = State.Initializing;
        TellAndRetry(problem, ++_attempt).Forget();
    }
}
