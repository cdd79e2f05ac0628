using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Tarvex.Server.Tests;

/// <summary>The server as a process of its own, with real files, ports and sockets.</summary>
public sealed class ProgramTests
{
    private readonly HttpClient _http = new();
    private readonly ushort _port = FindFreePort();
    private string _folder = null!;
    private Process? _server;

    [SetUp]
    public void CreateFolder() => _folder = Directory.CreateTempSubdirectory("tarvex").FullName;

    [TearDown]
    public void CleanUp()
    {
        End(_server);
        _http.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Test]
    public async Task PlayerSurvivesAKillOfTheServer()
    {
        await Start();
        var account = await LogIn(null);
        var player = new RealClient(account, await FindGame(account));
        player.RunUntil(() => player.core.sessionStatus == SessionStatus.Online);
        var creation = player.core.ops.CreatePlayer("Wool", Gender.Female, 1, 2, 3, 1, perk: 11);
        player.RunUntil(() => creation.IsCompleted && player.core.world.GetCurrentFieldSpace() is not null);
        Assert.That(creation.Result, Is.True);

        // Long enough for the next save.
        player.Run(ms: 4000);
        End(_server);
        await Start();

        player = new RealClient(account, await FindGame(account));
        player.RunUntil(() => player.core.world.GetCurrentFieldSpace() is not null);
        Assert.That(player.core.world.me.name?.nick, Is.EqualTo("Wool"));
    }

    private async Task Start()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Tarvex.Server.dll");
        _server = Process.Start(new ProcessStartInfo("dotnet", [
            program, "--data", _folder, "--account-port", $"{_port}", "--leaderboard-port", $"{_port}", "--trade-port", $"{_port}",
            "--parent", $"{Environment.ProcessId}",
        ]))!;

        for (var attempt = 0; ; attempt++)
        {
            try
            {
                await _http.GetAsync($"http://localhost:{_port}/ping");
                return;
            }
            catch (HttpRequestException) when (attempt < 100)
            {
                await Task.Delay(100);
            }
        }
    }

    private async Task<Account> LogIn(Account? account)
    {
        var reply = await Post(account);
        reply.ReadU8();
        return new Account(reply.ReadGuid(), reply.ReadBytes(16), 0);
    }

    private async Task<IPEndPoint> FindGame(Account account)
    {
        var reply = await Post(account);
        reply.ReadU8();
        return new IPEndPoint(IPAddress.Parse(reply.ReadString()), reply.ReadU16());
    }

    private async Task<VeskReadStream> Post(Account? account)
    {
        var request = new VeskWriteStream(64);
        request.WriteU8(1);
        request.WriteBool(account is not null);
        if (account is not null)
        {
            request.WriteGuid(account.id);
            request.WriteBool(false);
        }

        request.WriteU32(0);
        request.WriteU8(0);
        request.WriteChecksum(account?.secret ?? VeskSpan.empty);
        var answer = await _http.PostAsync($"http://localhost:{_port}", new ByteArrayContent(request.span.ToArray()));
        return new VeskReadStream(await answer.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync());
    }

    private static void End(Process? process)
    {
        process?.Kill();
        process?.WaitForExit();
    }

    private static ushort FindFreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return (ushort)((IPEndPoint)listener.LocalEndpoint).Port;
    }

    private sealed class RealClient
    {
        private readonly TestLogger _log = new();

        public RealClient(Account account, IPEndPoint endPoint)
        {
            var timer = new QzUtcTimer();
            var net = new VeskNetClient(timer, _log, new VeskNetSocketFactory(), isBlocking: false);
            core = new TarvexCore(RealWorld.Create(), timer, _log, net, TarvexEnviroment.Production);
            core.Run(new TarvexCredentials(account.id, account.secret, endPoint), isTcpAllowed: true);
        }

        public TarvexCore core { get; }

        public void Run(int ms)
        {
            for (var endMs = Environment.TickCount64 + ms; Environment.TickCount64 < endMs; Thread.Sleep(5))
                core.Update();
        }

        public void RunUntil(Func<bool> condition)
        {
            for (var endMs = Environment.TickCount64 + 10000; !condition(); Run(ms: 10))
                Assert.That(Environment.TickCount64, Is.LessThan(endMs), () => string.Join('\n', _log.messages.Concat(_log.errors)));
        }
    }
}
