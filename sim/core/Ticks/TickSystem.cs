namespace Tarvex.Core;

/// <summary>
/// Turns real time into ticks. Once a frame it decides how often each of three sets runs: the server set applies the server's state,
/// the extrapolation set carries on what is shown beyond it, the client set predicts and sends the player's input.
/// </summary>
public sealed class TickSystem : IStartupSystem, IExecuteSystem, ICleanupSystem
{
    private const long MaxClockLeadMs = 5000;
    private const int MaxTicksBehind = 51;
    private const int MaxTickDiff = 5;
    private const int ManyFails = 4;
    private const int MostTicksBack = 3;

    private readonly TarvexEnviroment _enviroment;
    private readonly SystemSpace _systemSpace;
    private readonly SimpleTicker _serverTicker;
    private readonly SimpleTicker _clientTicker;
    private readonly IQzLogger _logger;
    private readonly ProxySystem _clientSystems = new();
    private readonly ProxySystem _serverSystems = new();
    private readonly ProxySystem _extrapSystems = new();
    private readonly TickerComponent _ticker;

    // What the server had sent at the last correction of the delay, and how far behind that was.
    private Tick _lastServerTick;
    private long _lastBehind;

    public TickSystem(
        TarvexEnviroment enviroment, SystemSpace systemSpace, SimpleTicker serverTicker, SimpleTicker clientTicker, IQzLogger logger)
    {
        (_enviroment, _systemSpace, _serverTicker, _clientTicker, _logger) = (enviroment, systemSpace, serverTicker, clientTicker, logger);
        _ticker = systemSpace.ticker;
    }

    /// <summary>Whether the player is in the middle of something. Then no tick may be left out, or it would end too early for the server.</summary>
    public Func<bool> isBusy { get; init; } = static () => false;

    public ISystemContainer client => _clientSystems;
    public ISystemContainer server => _serverSystems;
    public ISystemContainer extrap => _extrapSystems;

    private SessionComponent session => _systemSpace.session;

    /// <summary>Any system of the sets can end the session: then no further tick may run.</summary>
    private bool isOnline => session.status == SessionStatus.Online;

    public void Startup()
    {
        (_ticker.tickTimeMs, _ticker.tickAhead, _ticker.tickDiff) = (0, 1, 0);
        BeginSeries();
    }

    public void Execute()
    {
        if (!isOnline)
        {
            Stop();
            return;
        }

        var now = _systemSpace.timer.realTimeMs;
        if (_ticker.tickTimeMs == 0)
            Begin(now);

        if (_ticker.tickTimeMs - now > MaxClockLeadMs)
        {
            Disconnect("delay");
            return;
        }

        // A clock that was set back a little would stop the game for as long.
        if (_ticker.tickTimeMs > now)
            _ticker.tickTimeMs = now - TimeExtensions.MsPerTick;

        while (_ticker.tickTimeMs + TimeExtensions.MsPerTick <= now)
        {
            _ticker.tickTimeMs += TimeExtensions.MsPerTick;
            _ticker.realmTick += 1;
        }

        // After a long pause the sets would run for hundreds of ticks, and the session would be dropped all the same.
        if (_ticker.realmTick - session.availableServerTick >= MaxTicksBehind)
        {
            Disconnect("too big tick diff");
            return;
        }

        if (_ticker.realmTick + _ticker.tickAhead > _ticker.clientTick)
            RunTicks();

        if (!isOnline)
        {
            Stop();
            return;
        }

        _ticker.clientRestFrac = (_ticker.tickTimeMs + TimeExtensions.MsPerTick - now) / (float)TimeExtensions.MsPerTick;

        if (_ticker.realmTick - _ticker.serverTick >= MaxTicksBehind)
        {
            Disconnect("too big tick diff");
            return;
        }

        if (_enviroment != TarvexEnviroment.Production)
            _ticker.debug = Describe();
    }

    public void Stop()
    {
        if (_ticker.tickTimeMs == 0)
            return;

        _logger.Log("Tick system stopped");
        _ticker.tickTimeMs = 0;
        _serverSystems.Cleanup();
        _clientSystems.Cleanup();
        _extrapSystems.Cleanup();
    }

    public void Cleanup() => Stop();

    /// <summary>
    /// A busy machine may read the first state together with those of the next seconds. All are shown at once, and the clock begins at the
    /// newest one: set by the first, it would be late for much longer than that.
    /// </summary>
    private void Begin(long now)
    {
        _ticker.tickTimeMs = now;
        _ticker.realmTick = session.availableServerTick;
        _ticker.clientTick = _ticker.realmTick + _ticker.tickAhead;
        _ticker.serverTick = _ticker.extrapTick = session.firstRecvdTick;
        _ticker.clientRestFrac = 0;
        _serverTicker.currentTick = _ticker.serverTick;
        _clientTicker.currentTick = _ticker.clientTick;
        _serverSystems.Startup();
        _clientSystems.Startup();
        _extrapSystems.Startup();
        Follow(_ticker.realmTick - _ticker.tickDiff);
    }

    /// <summary>
    /// Runs the server's and the client's sets tick by tick, also after a late frame. If the server's state of a tick were applied before the client
    /// has run that tick, the client would do again what the state already holds: blows would count twice.
    /// </summary>
    private void RunTicks()
    {
        AdaptDelay();
        while (isOnline && _ticker.clientTick < _ticker.realmTick + _ticker.tickAhead)
        {
            var clientTick = _ticker.clientTick + 1;
            Follow(clientTick - _ticker.tickAhead - _ticker.tickDiff);
            if (!isOnline)
                return;

            SetClientTick(clientTick);
            _clientSystems.Execute();
        }
    }

    /// <summary>Shows the server's state of that tick, or guesses it.</summary>
    private void Follow(Tick serverTarget)
    {
        var limit = Tick.Min(serverTarget, session.availableServerTick);
        while (isOnline && _ticker.serverTick < limit)
        {
            _ticker.serverTick += 1;
            _serverTicker.currentTick = _ticker.serverTick;
            _serverSystems.Execute();
        }

        _ticker.extrapTick = Tick.Max(_ticker.extrapTick, _ticker.serverTick);
        while (isOnline && _ticker.extrapTick < serverTarget)
        {
            _ticker.extrapTick += 1;
            _extrapSystems.Execute();
        }
    }

    private void SetClientTick(Tick tick) => _ticker.clientTick = _clientTicker.currentTick = tick;

    /// <summary>
    /// Shows the server's state later when its packets keep coming late, and sooner when there are always some to spare. Where the delay is already
    /// at its largest, or at zero, the cause is not the connection but clocks that differ: then this one is moved towards the server's.
    /// </summary>
    private void AdaptDelay()
    {
        var serverTarget = _ticker.realmTick - _ticker.tickDiff;
        _ticker.failDelaySerie.Push(serverTarget > session.availableServerTick);
        _ticker.goodDelaySerie.Push(serverTarget < session.availableServerTick);

        if (_ticker.failDelaySerie.trueCount >= ManyFails && serverTarget > _ticker.serverTick)
        {
            if (_ticker.tickDiff == MaxTickDiff)
                _ticker.realmTick -= CountTicksLost();
            else
                SetTickDiff(_ticker.tickDiff + 1, "TickDiff inc");
            BeginSeries();
        }

        if (_ticker.goodDelaySerie.trueCount == _ticker.goodDelaySerie.capacity && (_ticker.tickDiff > 0 || !isBusy()))
        {
            if (_ticker.tickDiff > 0)
            {
                SetTickDiff(_ticker.tickDiff - 1, "TickDiff dec");
            }
            else
            {
                // The client leaves out one tick. Otherwise it would send one command more than the server takes, and all later ones would wait.
                _ticker.realmTick += 1;
                SetClientTick(_ticker.clientTick + 1);
            }

            BeginSeries();
        }
    }

    /// <summary>
    /// By how many ticks to set the clock back: one more than a slow server has fallen behind since the last correction. With a single one each time,
    /// the distance to it would grow until the session ends. If nothing has come since, the server may only be out of reach.
    /// </summary>
    private int CountTicksLost() => session.availableServerTick == _lastServerTick
        ? 1
        : (int)Math.Clamp(_ticker.realmTick - session.availableServerTick - _lastBehind + 1, 1, MostTicksBack);

    private void SetTickDiff(int ticks, string message)
    {
        _ticker.tickDiff = (short)ticks;
        _logger.Log(message);
    }

    private void BeginSeries()
    {
        (_lastServerTick, _lastBehind) = (session.availableServerTick, _ticker.realmTick - session.availableServerTick);
        _ticker.failDelaySerie.Clear();
        _ticker.goodDelaySerie.Clear();
    }

    private void Disconnect(string reason)
    {
        session.Disconnect(reason);
        Stop();
    }

    private string Describe() =>
        $"Delay = {_ticker.tickDiff}\nAhead = {_ticker.tickAhead}\nGood = {_ticker.goodDelaySerie.trueCount}\n"
        + $"Fail = {_ticker.failDelaySerie.trueCount}\nSession = {session.status}\n"
        + $"RTT = {session.channel?.roundTripTimeMs ?? -1}\nJTR = {session.channel?.jitter ?? -1}\n";
}
