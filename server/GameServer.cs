using System.Diagnostics;
using System.Net;
using Microsoft.Data.Sqlite;

namespace Tarvex.Server;

/// <summary>The game itself: sessions, players and locations, moved on by one clock. All of it runs on the thread that calls it.</summary>
public sealed class GameServer
{
    // A laptop that slept, or a clock that was set: clients have given up by then.
    private const long MaxPauseMs = 5000;

    /// <summary>How much lost time is made good at once. What a busy machine loses beyond it slows the game.</summary>
    private const long MaxLagMs = 1000;

    // Other work must get its turn as well.
    private const int MaxTicksATurn = 5;

    // Whoever ends the server waits for it, but not for ever.
    private const int LastSaveAttempts = 20;
    private const int LastSavePauseMs = 1000;

    private static readonly uint SaveInterval = TimeExtensions.InTicks(seconds: 3);

    /// <summary>How long a player who drops out of a fight stays in it. In a match it is until the end.</summary>
    private static readonly uint AwayTicks = TimeExtensions.InTicks(minutes: 1);

    private readonly ITimer _timer;
    private readonly IQzLogger _logger;
    private readonly VeskNetServer _net;
    private readonly PlayerKeeper _players;
    private readonly LocationWriter _locationWriter;
    private readonly SavingNews _savingNews;
    private readonly Dictionary<ServerUser, PlayerSession> _sessions = [];
    private long _lastPassMs;
    private long _nextTickMs;

    public GameServer(
        TarvexRefsWorld refs, TarvexEnviroment env, ITimer timer, IQzLogger logger, IVeskNetSocketFactory sockets, AccountStore accounts,
        Saves saves)
    {
        (_timer, _logger) = (timer, logger);
        realm = new ServerRealm(refs, env, new OnceLog(logger, timer));
        SetClock();
        _net = new VeskNetServer(timer, realm.logger, sockets, id => accounts.Find(id)?.secret);
        market = new Market(realm, saves);
        leaderboards = new Leaderboards(accounts, saves);
        clans = new ClanKeeper(realm, accounts, saves);
        locations = new LocationKeeper(realm, new HomeStore(saves));
        matches = new MatchKeeper(realm, locations, leaderboards);
        _players = new PlayerKeeper(realm, market, clans, leaderboards, accounts, locations, matches, saves);
        _locationWriter = new LocationWriter(realm.locationSpace);
        _savingNews = new SavingNews(realm, logger);
    }

    public ServerRealm realm { get; }
    public TimeSpan lastTickTime { get; private set; }
    public Market market { get; }
    public Leaderboards leaderboards { get; }
    public ClanKeeper clans { get; }
    public LocationKeeper locations { get; }
    public MatchKeeper matches { get; }

    /// <summary>Opens the sockets, and returns where clients find them.</summary>
    public IPEndPoint Start(IPEndPoint local) => _net.Start(local);

    /// <summary>
    /// Takes in what has arrived and makes the ticks that are due. Call it as often as possible: a busy machine may leave long gaps.
    /// </summary>
    public void Update()
    {
        for (var left = MaxTicksATurn; left > 0 && TryTick(); left--)
        {
        }
    }

    /// <summary>Saves everything and closes all sessions. False when the disk has taken nothing for all the attempts.</summary>
    public bool Stop()
    {
        var isSaved = TrySave();
        for (var attempt = 0; !isSaved && attempt < LastSaveAttempts; attempt++)
        {
            Thread.Sleep(LastSavePauseMs);
            isSaved = TrySave();
        }

        CloseSockets();
        return isSaved;
    }

    public void CloseSockets() => _net.Stop();

    /// <summary>False when no tick is due yet.</summary>
    private bool TryTick()
    {
        _net.ExecuteRead();
        foreach (var session in _sessions.Values)
            session.Receive(_lastPassMs);

        var nowMs = _timer.realtimeMs;
        var pauseMs = nowMs - _lastPassMs;
        if (Math.Abs(pauseMs) > MaxPauseMs)
        {
            _logger.Log($"The clock has jumped by {pauseMs} ms: all sessions start anew");
            foreach (var session in _sessions.Values)
                session.Close("clock has jumped");
            SetClock();
        }

        // A clock that was set back a little would stop the game for as long.
        _lastPassMs = nowMs;
        if (_nextTickMs - nowMs > TimeExtensions.MsPerTick)
            _nextTickMs = nowMs;
        if (nowMs < _nextTickMs)
            return false;

        // No tick is ever left out, since clients need each of them. After a delay, the game runs up to 5 % faster until its ticks agree with the
        // clock again.
        var lostMs = nowMs - TimeExtensions.TickToTime(realm.ticker.currentTick);
        _nextTickMs = Math.Max(_nextTickMs, nowMs - MaxLagMs) + TimeExtensions.MsPerTick - Math.Clamp(lostMs / 200, 0, 5);
        var started = Stopwatch.GetTimestamp();
        Tick();
        lastTickTime = Stopwatch.GetElapsedTime(started);
        if (lastTickTime.TotalMilliseconds > TimeExtensions.MsPerTick)
            _logger.Log($"Tick {realm.ticker.currentTick} took {lastTickTime.TotalMilliseconds:0} ms");
        return true;
    }

    private void SetClock()
    {
        var now = TimeExtensions.TimeToTick(_timer.realtimeMs);

        // Ticks only grow, since changes are found by comparing them.
        if (now > realm.ticker.currentTick)
            realm.ticker.currentTick = now;
        _lastPassMs = _timer.realtimeMs;
        _nextTickMs = _lastPassMs + TimeExtensions.MsPerTick;
    }

    private void Accept(IVeskNetPeer peer)
    {
        if (_players.GetOrLoad(peer.user) is not { } user)
        {
            peer.Close();
            return;
        }

        if (_sessions.Remove(user, out var earlier))
            earlier.Close("replaced by a new one");

        _sessions.Add(user, new PlayerSession(peer, user, _locationWriter));
        (user.lastSeenTick, user.joinedTick) = (null, realm.ticker.currentTick);
    }

    private void Tick()
    {
        // Whatever changes state comes after this line and before the packets, or other players would never hear of it.
        var tick = realm.ticker.currentTick += 1;
        while (_net.TryAccept(out var peer))
            Accept(peer);
        if ((uint)tick % SaveInterval == 0)
            SaveAndTidyUp(tick);

        foreach (var user in realm.users)
        {
            user.BeginTick();
            if (_sessions.TryGetValue(user, out var session))
                session.ReadInput();
        }

        _savingNews.Tell();

        foreach (var user in realm.users)
        {
            Run(user, user.systems);
            _net.ReadDatagrams();
        }

        RunMatches();
        locations.Execute();

        foreach (var user in realm.users)
        {
            Run(user, user.lateSystems);
            user.RefuseUnanswered();
            user.KeepAnswers();
            user.input.RemoveAllComponents();
            _net.ReadDatagrams();
        }

        foreach (var session in _sessions.Values)
        {
            session.SendState(tick);
            session.Send();
            _net.ReadDatagrams();
        }

        _net.ExecuteSend();
        DropClosedSessions(tick);
    }

    private void Run(ServerUser user, IExecuteSystem systems)
    {
        try
        {
            systems.Execute();
        }
        catch (Exception e)
        {
            // The other players are not affected.
            _logger.LogException(e, $"Error in the rules of user {user.id}");
        }
    }

    private void RunMatches()
    {
        try
        {
            matches.Execute();
        }
        catch (Exception e)
        {
            _logger.LogException(e, "Error in the matches");
        }
    }

    private void DropClosedSessions(Tick tick)
    {
        foreach (var (user, session) in _sessions)
        {
            if (!session.isClosed)
                continue;

            _sessions.Remove(user);
            user.lastSeenTick = tick;
        }
    }

    private void SaveAndTidyUp(Tick tick)
    {
        var gone = realm.users.Where(user => user.lastSeenTick + AwayTicks < tick && !matches.IsInMatch(user)).ToList();
        foreach (var user in gone)
            locations.LeaveDanger(user);

        // The disk may have room again in a moment. Until then everybody stays in memory.
        if (!TrySave())
            return;

        foreach (var user in gone)
            _players.Unload(user);
        locations.RemoveEmpty();
    }

    private bool TrySave()
    {
        try
        {
            _players.SaveAll();
            _savingNews.NoteSuccess();
            return true;
        }
        catch (SqliteException e)
        {
            _savingNews.NoteFailure(e);
            return false;
        }
    }
}
