/*
 * Runs a real GameServer on the calling thread and 1,000 small clients on ten other threads, and
 * prints dropped datagrams and tick times. Run adds the clients in waves, lets the server settle,
 * and then measures for 30 seconds. RunServer is what drives the server: outside it no tick
 * happens, though the clients go on sending. At the end the clients must stop before the sockets
 * close, and the database must be closed before its folder is deleted.
 */
using System.Globalization;
using System.Net;
using Ostrel;
using Ostrel.Net;
using Ostrel.Testing;
using Tarvex.Core;
using Tarvex.Server;
using Tarvex.Testing;

namespace Bench;

/// <summary>
/// 1,000 players who walk about in the first place of the story, over sockets of the system. Wanted: no datagram dropped, 99 of 100 ticks
/// within 80 ms.
/// </summary>
internal static class ThousandPlayers
{
    private const int PlayerCount = 1000;
    private const int WaveCount = 100;
    private const int FrameMs = 50;
    private const int Seconds = 30;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("bench").FullName;
        var (timer, log) = (new QzUtcTimer(), new TestLogger());
        using (var database = new Database(folder, log))
        {
            var accounts = new AccountStore(database, timer);
            var game = new GameServer(
                RealWorld.Create(), TarvexEnviroment.Production, timer, log, new VeskNetSocketFactory(), accounts, new Saves(database));
            // Port 0 lets the system choose a free one; the clients and CountDropped use the port
            // that Start returns.
            var endPoint = game.Start(new IPEndPoint(IPAddress.Loopback, 0));
            using var ending = new CancellationTokenSource();
            var threads = new List<Thread>();
            for (var count = 0; count < PlayerCount;)
            {
                // Not all at once: a thousand first states are another question.
                var players = Enumerable.Range(count, WaveCount).Select(i => new Player(accounts.Create(), endPoint, i)).ToList();
                // players belongs to this pass of the loop, so each thread keeps its own hundred.
                threads.Add(new Thread(() => Play(players, ending.Token)));
                threads[^1].Start();
                count += WaveCount;
                // The condition reads count after it was raised: the first wave waits for 100
                // created users, the last for 1,000. The times go into a list that nobody reads.
                RunServer(game, until: () => game.realm.users.Count(user => user.entity.createdComp is not null) == count, []);
            }

            RunServer(game, until: After(seconds: 5), []);

            // The system counts drops from the opening of the socket, so the ones from joining are
            // taken off again.
            var (times, before) = (new List<double>(), CountDropped(endPoint.Port));
            RunServer(game, until: After(Seconds), times);
            var dropped = CountDropped(endPoint.Port) - before;
            ending.Cancel();
            threads.ForEach(thread => thread.Join());
            game.CloseSockets();

            times.Sort();
            // The drops are divided as whole numbers: 45 in 30 seconds print 1. Of 300 sorted
            // times, the 99th of 100 is at index 297.
            Console.WriteLine($"{dropped / Seconds} datagrams dropped a second; {times.Count / (double)Seconds:0.0} ticks a second, "
                + $"{times[times.Count / 2]:0} ms in the median, {times[times.Count * 99 / 100]:0} ms for the 99th of 100");
        }

        Directory.Delete(folder, recursive: true);
    }

    private static Func<bool> After(int seconds)
    {
        // The end is fixed when After is called, not at the first question.
        var endMs = Environment.TickCount64 + seconds * 1000;
        return () => Environment.TickCount64 > endMs;
    }

    private static void RunServer(GameServer game, Func<bool> until, List<double> times)
    {
        // Update is called about every millisecond, but a time is noted only when the tick has
        // moved on. An Update that makes several ticks adds one time, the last.
        for (var tick = game.realm.ticker.currentTick; !until(); Thread.Sleep(1))
        {
            game.Update();
            if (game.realm.ticker.currentTick == tick)
                continue;

            tick = game.realm.ticker.currentTick;
            times.Add(game.lastTickTime.TotalMilliseconds);
        }
    }

    private static void Play(List<Player> players, CancellationToken ending)
    {
        while (!ending.IsCancellationRequested)
        {
            var nextMs = Environment.TickCount64 + FrameMs;
            foreach (var player in players)
                player.Update();
            // Sleeps for what is left of the 50 ms, or not at all if the players took longer. The
            // next frame counts from its own start, so lost time is not made up.
            Thread.Sleep((int)Math.Max(0, nextMs - Environment.TickCount64));
        }
    }

    /// <summary>What the system has thrown away because the server's socket was full.</summary>
    private static long CountDropped(int port) => new[] { "/proc/net/udp", "/proc/net/udp6" }.SelectMany(file => File.ReadLines(file).Skip(1))
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Where(fields => fields[1].EndsWith($":{port:X4}", StringComparison.Ordinal)).Sum(fields => long.Parse(fields[^1], CultureInfo.InvariantCulture));

    /// <summary>Sends what a client sends, and believes whatever comes.</summary>
    private sealed class Player
    {
        /// <summary>
        /// 100 / 50 = 2: a player sends in every second frame.
        /// </summary>
        private const int FramesPerTick = 100 / FrameMs;

        private readonly byte[] _buffer = new byte[VeskProtocol.MaxMessageLength];
        private readonly InputEntity _input = new InputSpace(new SimpleTicker { currentTick = (Tick)1 }).CreateEntity();
        private readonly VeskWriteStream _writer = new(256);
        private readonly VeskNetClient _net;
        private readonly Action _connect;
        private IVeskNetChannel _channel = null!;
        private readonly int _number;
        private int _frame;
        private Tick _tick;

        /// <summary>
        /// The number is also the first frame, so players with even and odd numbers send in
        /// different frames, and their messages about creation are spread out as well.
        /// </summary>
        public Player(Account account, IPEndPoint server, int number)
        {
            (_number, _frame) = (number, number);
            _net = new VeskNetClient(new QzUtcTimer(), new TestLogger(), new VeskNetSocketFactory(), isBlocking: true);
            _net.Start(0);
            // The delegate keeps the account and the address, so that Update can connect again
            // after the channel has closed.
            _connect = () => _channel = _net.Connect(account.id, account.secret, server, VeskNetPolicy.Udp);
            _connect();
        }

        /// <summary>
        /// The order matters: receive, empty the channel, answer, send. What Send queues leaves in
        /// the same frame.
        /// </summary>
        public void Update()
        {
            ((IExecuteSystem)_net.recvSystem).Execute();
            if (_channel.IsClosed())
                _connect();
            while (_channel.status == VeskNetChannelStatus.Online && _channel.TryRecv(_buffer, out _))
                _tick = (Tick)BitConverter.ToUInt32(_buffer, 1);

            // Before the first tick arrives nothing is sent, and the frame does not advance, as
            // the right side is not evaluated.
            if (_tick != Tick.Zero && _frame++ % FramesPerTick == 0)
                Send();
            ((IExecuteSystem)_net.sendSystem).Execute();
        }

        private void Send()
        {
            _input.SetMeta(_tick);
            // _frame is odd here, since it has just been raised from an even number. Player 0
            // comes with 1, then 3, and 3 / 2 = 1 asks for creation; player 1 starts with 3 and
            // asks at once. It comes round every 50 sends, about 5 seconds, whether or not the
            // player exists.
            if (_frame / FramesPerTick % 50 == 1)
                _input.SetCreatePlayer($"Wool{_number}", Gender.Male, 0, 0, 0, 0, 11, Guid.NewGuid());
            else
                _input.SetMove((_frame / 20 + _number) % 2 == 0 ? 1 : -1, 0, 3);

            _writer.Reset();
            _writer.WriteTick(_tick);
            _writer.WriteU8(1);
            _writer.WriteEntity(_input);
            _writer.WriteLEB(0);
            // The entity is used again for the next message, which would otherwise carry both a
            // creation and a move.
            _input.RemoveAllComponents();
            _channel.TrySend(_writer.span);
        }
    }
}
