using System.Net;

namespace Tarvex.Testing;

/// <summary>
/// A server and its clients on one thread, with a clock that the test moves and a network in memory that can lose and delay. A run with
/// the same seed repeats exactly, but for what the rules leave to chance.
/// </summary>
public sealed class SteppedGame : IDisposable
{
    private const int FrameMs = 20;

    private readonly Func<TarvexRefsWorld> _createRefs;
    private readonly TarvexEnviroment _enviroment;
    private readonly string _folder;
    private readonly bool _keepsFolder;
    private readonly List<SteppedClient> _clients = [];
    private long _lastPassMs;

    /// <param name="folder">For accounts and saves, which then stay after the game.</param>
    public SteppedGame(
        Func<TarvexRefsWorld>? createRefs = null, TarvexEnviroment enviroment = TarvexEnviroment.Production, int seed = 1, string? folder = null)
    {
        (_folder, _keepsFolder) = (folder ?? Directory.CreateTempSubdirectory("tarvex").FullName, folder is not null);
        (_createRefs, _enviroment) = (createRefs ?? SmallWorld.Create, enviroment);
        net = new TestNet(timer, seed);
        StartServer();
    }

    public ManualTimer timer { get; } = new();
    public TestNet net { get; }
    public TestLogger log { get; } = new();
    public Database database { get; private set; } = null!;
    public AccountStore accounts { get; private set; } = null!;
    public Saves saves { get; private set; } = null!;
    public GameServer server { get; private set; } = null!;

    /// <summary>How often the server gets its turn. On a busy machine it is seldom.</summary>
    public int serverPassMs { get; set; } = FrameMs;

    public IPEndPoint endPoint { get; private set; } = null!;

    /// <summary>What either side has logged as an error so far.</summary>
    public IEnumerable<string> errors => log.errors.Concat(_clients.SelectMany(client => client.log.errors));

    /// <summary>A player whose client is started, but not online yet.</summary>
    public SteppedClient AddClient(Account? account = null)
    {
        var client = new SteppedClient(this, account ?? accounts.Create(), _createRefs());
        _clients.Add(client);
        return client;
    }

    /// <summary>The player's program ends without a word.</summary>
    public void Remove(SteppedClient client) => _clients.Remove(client);

    /// <summary>A player with a character, in the first place of the story.</summary>
    public SteppedClient AddPlayer(string name)
    {
        var client = AddClient();
        RunUntil(() => client.core.sessionStatus == SessionStatus.Online);
        Wait(client.core.ops.CreatePlayer(name, Gender.Male, 0, 0, 0, 0, perk: 11));
        RunUntil(() => client.agent is not null);
        return client;
    }

    public void Run(int ms)
    {
        for (var endMs = timer.realtimeMs + ms; timer.realtimeMs < endMs;)
        {
            timer.realtimeMs += FrameMs;
            if (Math.Abs(timer.realtimeMs - _lastPassMs) >= serverPassMs)
            {
                _lastPassMs = timer.realtimeMs;
                server.Update();
            }

            foreach (var client in _clients)
                client.Update();
        }
    }

    /// <summary>Does something on the server as a part of its next tick: clients never hear of what happens between ticks.</summary>
    public void Change(Action change)
    {
        server.realm.ticker.currentTick += 1;
        change();
        server.realm.ticker.currentTick -= 1;
    }

    /// <summary>Fails when it takes more than the given time.</summary>
    public void RunUntil(Func<bool> condition, int withinMs = 10000)
    {
        for (var endMs = timer.realtimeMs + withinMs; !condition();)
        {
            if (timer.realtimeMs >= endMs)
            {
                var last = log.errors.Concat(log.messages).TakeLast(20);
                throw new TimeoutException($"It did not happen within {withinMs} ms. {string.Join('\n', last)}");
            }

            Run(FrameMs);
        }
    }

    /// <summary>Runs until the operation has its answer.</summary>
    public T Wait<T>(Task<T> operation)
    {
        RunUntil(() => operation.IsCompleted);
        return operation.Result;
    }

    /// <summary>
    /// Ends the server properly or, like a kill, without a word, starts it anew on the same data, and waits until all players are back.
    /// </summary>
    public void RestartServer(bool isKill = false, Action<Saves>? beforeStart = null)
    {
        if (!isKill)
            server.Stop();
        else
            server.CloseSockets();

        Replace(beforeStart);
        var counts = _clients.ToDictionary(client => client, client => client.core.connectCounter);
        RunUntil(
            () => _clients.All(client => client.core.connectCounter > counts[client] && client.core.sessionStatus == SessionStatus.Online),
            withinMs: 60000);
        Run(ms: 200);
    }

    /// <summary>The same for a server that has ended already, without waiting for anybody.</summary>
    public void Replace(Action<Saves>? beforeStart = null)
    {
        beforeStart?.Invoke(saves);
        database.Dispose();
        StartServer();
    }

    public void Dispose()
    {
        database.Dispose();
        if (!_keepsFolder)
            Directory.Delete(_folder, recursive: true);
    }

    private void StartServer()
    {
        database = new Database(_folder, log);
        accounts = new AccountStore(database, timer);
        saves = new Saves(database);
        server = new GameServer(_createRefs(), _enviroment, timer, log, net, accounts, saves);
        endPoint = server.Start(endPoint ?? new IPEndPoint(IPAddress.Loopback, 0));
    }
}
