/*
 * Starts the server through a shell as a child process and uses it from outside, over HTTP and
 * with a real client, on the real clock. Run puts the command line together, Start also waits
 * until /ping answers, LogIn and FindGame get an account and the address of the game, and
 * RealClient plays there. These helpers read _address and _start, so a test that needs other
 * values sets them before Start. The folder made in SetUp outlives a restart within a test, which
 * is how saves are found again, and CleanUp ends the server before it deletes them.
 */
using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Tarvex.Server.Tests;

/// <summary>The server as a process of its own, with real files, ports and sockets.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class ProgramTests
{
    // Far more than a busy machine needs for any step: what takes longer does not happen at all.
    private static readonly TimeSpan LastResort = TimeSpan.FromMinutes(2);

    // No authority vouches for the test's certificate.
    private readonly HttpClient _http = new(
        new HttpClientHandler { ServerCertificateCustomValidationCallback = HttpClientHandler.DangerousAcceptAnyServerCertificateValidator });

    private readonly ushort _port = FindFreePort();
    private string _address = "";
    /// <summary>
    /// Script for sh -c, where "$@" is the server's command line. exec puts the server in the place
    /// of the shell, so that _server is the server itself, with its exit code.
    /// </summary>
    private string _start = "exec \"$@\"";
    private string _folder = null!;
    private Process? _server;

    [SetUp]
    public void CreateFolder() =>
        (_folder, _address) = (Directory.CreateTempSubdirectory("tarvex").FullName, $"http://localhost:{_port}");

    [TearDown]
    public void CleanUp()
    {
        // The server must be gone before its folder is.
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

        // The server saves every three seconds of its own time, which passes slowly on a busy machine.
        var created = player.core.time.serverTick;
        player.RunUntil(() => player.core.time.serverTick > created + TimeExtensions.InTicks(seconds: 4));
        // A kill leaves no time for saving at the end, so whatever the next server knows was
        // written while this one ran.
        End(_server);
        await Start();

        // A new client remembers nothing of the first, so the name below can only come from the
        // server's files.
        player = new RealClient(account, await FindGame(account));
        player.RunUntil(() => player.core.world.GetCurrentFieldSpace() is not null);
        Assert.That(player.core.world.me.name?.nick, Is.EqualTo("Wool"));
    }

    [Test]
    public async Task OthersPlayOnAHostWithACertificate()
    {
        var host = NetworkInterface.GetAllNetworkInterfaces().SelectMany(it => it.GetIPProperties().UnicastAddresses).Select(it => it.Address)
            .FirstOrDefault(it => !IPAddress.IsLoopback(it) && !it.IsIPv6LinkLocal);
        if (host is null)
            Assert.Ignore("This machine has no address but its own.");

        // IPEndPoint writes an IPv6 address in brackets, as a URL needs it. The address has to be
        // set before Start, which asks there whether the server is up.
        _address = $"https://{new IPEndPoint(host, _port)}";
        await Start(["--host", $"{host}", .. WriteCertificate(host)]);

        var account = await LogIn(null);
        var game = await FindGame(account);
        Assert.That(game.Address, Is.EqualTo(host));
        var player = new RealClient(account, game);
        player.RunUntil(() => player.core.sessionStatus == SessionStatus.Online);

        Assert.That(await _http.GetStringAsync(_address + "/ping"), Is.EqualTo(TarvexVersion.current.Full()));
        // The same server, now asked over plain HTTP by way of loopback, must name a game address
        // that fits this way and not the host's.
        _address = $"http://127.0.0.1:{_port}";
        Assert.That((await FindGame(account)).Address, Is.EqualTo(IPAddress.Loopback), "the way of whoever plays on the host's machine");
    }

    [TestCase("--data", "/dev/null/saves")]
    [TestCase("--content", "/nowhere")]
    [TestCase("--host", "0.0.0.0")]
    [TestCase("--certificate", "/nowhere", "--key", "/nowhere")]
    [TestCase("--game-port", "taken")]
    [TestCase("--account-port", "taken")]
    public async Task WhatKeepsTheServerFromStartingIsSaidInOneLine(params string[] options)
    {
        // Holds a port until the test ends. Its number replaces the word "taken" in the options;
        // the others pass unchanged.
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        var port = ((IPEndPoint)other.LocalEndpoint).Port;
        _server = Run([.. options.Select(it => it == "taken" ? $"{port}" : it)]);

        // The text ends only when the server closes its error output. One that starts in spite of
        // the options would keep it open, and the wait then fails after LastResort.
        var errors = await _server.StandardError.ReadToEndAsync().WaitAsync(LastResort);
        await _server.WaitForExitAsync();

        Assert.That((_server.ExitCode > 0, errors.Count(it => it == '\n')), Is.EqualTo((true, 1)), errors);
    }

    /// <summary>
    /// The certificate is made for loopback, while the server is told to use another host.
    /// </summary>
    [Test]
    public Task CertificateOfAnotherHostKeepsTheServerFromStarting() =>
        WhatKeepsTheServerFromStartingIsSaidInOneLine(["--host", "127.0.0.2", .. WriteCertificate(IPAddress.Loopback)]);

    /// <summary>
    /// SQLite keeps the plain error code in the low byte of the extended one: 4874 is 19 * 256 +
    /// 10, a special kind of I/O error (10), whereas 13 by itself means full.
    /// </summary>
    [TestCase(13, 13)]
    [TestCase(10, 4874, Description = "there is no room for what connections share")]
    public void FullDiskIsCalledSo(int error, int extendedError)
    {
        var problem = Assert.Throws<StartException>(
            () => StartException.Try<int>("Nothing can be kept", () => throw new SqliteException("disk I/O error", error, extendedError)))!;
        Assert.That((problem.Message, problem.exit), Is.EqualTo(("Nothing can be kept: the disk is full", ServerExit.NoRoom)));
    }

    [Test]
    public async Task FolderIsNamedInAllLetters()
    {
        // No folder can be made below /dev/null, so the server has to complain and name it. These
        // letters do not exist in the character set that Run sets, yet they must arrive as UTF-8.
        const string folder = "/dev/null/Носок";
        _server = Run("--data", folder);
        Assert.That(await _server.StandardError.ReadToEndAsync().WaitAsync(LastResort), Does.Contain(folder));
    }

    /// <summary>Like a console window on Windows after a click into it.</summary>
    [Test]
    public async Task ConsoleThatTakesNothingHoldsUpNobody()
    {
        // Nobody reads the pipe: sleep ignores its input, and head fills the pipe with 65,536
        // bytes before the server starts, so what the server then prints finds no room.
        _start = "(head -c 65536 /dev/zero; exec \"$@\") | sleep 60";
        await Start();
        Assert.That((await LogIn(null)).id, Is.Not.EqualTo(Guid.Empty));
    }

    private string[] WriteCertificate(IPAddress host)
    {
        // The files go into the test's folder and disappear with it, so SetUp must have run.
        var options = TestCertificate.Write(_folder, $"{host}");
        return ["--certificate", options.certificate!, "--key", options.key!];
    }

    private Process Run(params string[] options)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Tarvex.Server.dll");
        // The test's options come last, after the defaults. FolderIsNamedInAllLetters gives --data
        // a second time and relies on the later one.
        return Process.Start(new ProcessStartInfo("sh", [
            "-c", _start, "sh", "dotnet", program, "--data", _folder, "--account-port", $"{_port}", "--leaderboard-port", $"{_port}", "--trade-port", $"{_port}",
            "--parent", $"{Environment.ProcessId}", .. options,
        ])
        {
            RedirectStandardError = true, StandardErrorEncoding = Encoding.UTF8,
            // A server that watches all files below its working folder does not start in time here.
            WorkingDirectory = "/",
            // A terminal with few letters, as those of Windows are.
            Environment = { ["LC_ALL"] = "en_US.ISO-8859-1" },
        })!;
    }

    private async Task Start(params string[] options)
    {
        _server = Run(options);
        // Asks again every 100 ms. A failed request is ignored only while the process lives and
        // LastResort has not passed; after that the exception reaches the test.
        for (var began = Stopwatch.GetTimestamp(); ; await Task.Delay(100))
        {
            try
            {
                // An answer of whatever status will do, since it shows that somebody listens.
                await _http.GetAsync(_address + "/ping");
                return;
            }
            catch (HttpRequestException) when (!_server.HasExited && Stopwatch.GetElapsedTime(began) < LastResort)
            {
                // It is still starting.
            }
        }
    }

    /// <summary>
    /// Post(null) asks for a new account. The reply is read in its fixed order: one byte that is
    /// skipped, the id, then 16 bytes of secret.
    /// </summary>
    private async Task<Account> LogIn(Account? account)
    {
        var reply = await Post(account);
        reply.ReadU8();
        return new Account(reply.ReadGuid(), reply.ReadBytes(16), 0);
    }

    /// <summary>
    /// Here the same request names an account, and the reply holds the game's address and port
    /// after the skipped byte.
    /// </summary>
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
        // Tells the server whether an id follows, as the request is shorter without an account.
        request.WriteBool(account is not null);
        if (account is not null)
        {
            request.WriteGuid(account.id);
            request.WriteBool(false);
        }

        request.WriteU32(TarvexVersion.current.code);
        request.WriteU8(0);
        request.WriteChecksum(account?.secret ?? VeskSpan.empty);
        var answer = await _http.PostAsync(_address, new ByteArrayContent(request.span.ToArray()));
        return new VeskReadStream(await answer.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync());
    }

    /// <summary>
    /// Takes the whole tree, because with a pipe in _start the server is a child of the shell.
    /// Waiting for the exit comes before the port and folder are used again. Null means that no
    /// server was started.
    /// </summary>
    private static void End(Process? process)
    {
        process?.Kill(entireProcessTree: true);
        process?.WaitForExit();
    }

    /// <summary>
    /// Port 0 lets the system choose. The listener is closed on return, so that the server can take
    /// the port.
    /// </summary>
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

        /// <summary>
        /// The client moves only in here, by core.Update about every 10 ms, so a command given
        /// outside is carried on by the next call. The log is put together only if the wait fails.
        /// </summary>
        public void RunUntil(Func<bool> condition)
        {
            for (var began = Stopwatch.GetTimestamp(); !condition(); Thread.Sleep(10))
            {
                core.Update();
                Assert.That(Stopwatch.GetElapsedTime(began), Is.LessThan(LastResort), () => string.Join('\n', _log.messages.Concat(_log.errors)));
            }
        }
    }
}
