using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Net.Sockets;

namespace Ostrel.Net;

/// <summary>
/// The server's end of the transport: UDP and TCP on one port, one channel for each account. It runs on the server's main loop and
/// never waits. An account's secret is asked for by its id; a client that doesn't know it gets no answer.
/// </summary>
public sealed partial class VeskNetServer(
    ITimer timer, IQzLogger logger, IVeskNetSocketFactory socketFactory, Func<Guid, VeskSpan?> findSecret)
{
    private interface IInternalPeer : IVeskNetPeer
    {
        void ExecuteRead();
        void ExecuteSend();
    }

    // Clients beat every 500 ms.
    private const long AliveIntervalMs = 10000;
    private const long RefusalLogIntervalMs = 60000;

    // Too short for anybody to notice, and long enough for the looking to cost nothing.
    private const long LookIntervalMs = 5;
    private const int MaxPortAttempts = 20;

    private readonly ITimer _timer = timer;
    private readonly IQzLogger _logger = logger;
    private readonly Func<Guid, VeskSpan?> _findSecret = findSecret;
    private readonly Dictionary<Guid, IInternalPeer> _peers = [];
    private readonly Queue<IVeskNetPeer> _accepted = [];
    private UdpListener? _udp;
    private TcpListener? _tcp;
    private long _nowMs;
    private long _lastReadMs;
    private long _lastLookMs;
    private int _refusedCount;
    private long _lastRefusalLogMs;

    /// <summary>
    /// Opens both sockets and returns where clients find them; with port 0 the system chooses one. <see cref="IPAddress.IPv6Any"/> also takes IPv4.
    /// </summary>
    public IPEndPoint Start(IPEndPoint local)
    {
        Stop();

        for (var attempt = 1; ; attempt++)
        {
            var tcp = Create(local, VeskNetPolicy.Tcp);
            try
            {
                tcp.Listen();
                _udp = new UdpListener(this, Create(tcp.localEndPoint, VeskNetPolicy.Udp));
                _tcp = new TcpListener(this, tcp);
                return tcp.localEndPoint;
            }
            catch (SocketException)
            {
                tcp.Close();

                // What is free for TCP may be taken for UDP.
                if (local.Port != 0 || attempt == MaxPortAttempts)
                    throw;
            }
        }
    }

    public void Stop()
    {
        foreach (var peer in _peers.Values)
            peer.Close();

        _peers.Clear();
        _accepted.Clear();
        _udp?.Close();
        _udp = null;
        _tcp?.Close();
        _tcp = null;
    }

    /// <summary>Hands out each channel once, when it has come online. An earlier channel of the same account is closed by then.</summary>
    public bool TryAccept([NotNullWhen(true)] out IVeskNetPeer? peer)
    {
        while (_accepted.TryDequeue(out peer))
        {
            if (!peer.IsClosed())
                return true;
        }

        return false;
    }

    /// <summary>Takes in everything that has arrived and drops clients that have fallen silent.</summary>
    public void ExecuteRead()
    {
        _nowMs = _timer.realtimeMs;
        _udp?.Execute();
        if (VeskNetTimes.IsOver(LookIntervalMs, _lastLookMs, _nowMs))
        {
            _lastLookMs = _nowMs;
            _tcp?.Execute();
        }

        foreach (var (user, peer) in _peers)
        {
            if (!peer.IsClosed())
                peer.ExecuteRead();
            if (VeskNetTimes.IsOver(AliveIntervalMs, peer.lastRecvMs, _nowMs))
                peer.Close();
            if (peer.IsClosed())
                _peers.Remove(user);
        }

        LogRefusals();
    }

    /// <summary>
    /// Makes room in the socket. Call it between the parts of whatever takes long: a system may keep no more than some hundred datagrams.
    /// </summary>
    public void ReadDatagrams()
    {
        _nowMs = _timer.realtimeMs;
        if (VeskNetTimes.IsOver(LookIntervalMs, _lastReadMs, _nowMs))
            _udp?.Read();
    }

    /// <summary>Sends what is due. Each pass repeats what was not acknowledged, so run it once per tick and after new messages.</summary>
    public void ExecuteSend()
    {
        _nowMs = _timer.realtimeMs;
        foreach (var peer in _peers.Values)
        {
            if (!peer.IsClosed())
                peer.ExecuteSend();
        }
    }

    private IVeskNetSocket Create(IPEndPoint local, VeskNetPolicy policy) => local.Address.Equals(IPAddress.IPv6Any)
        ? socketFactory.Create(local.Port, VeskNetFamily.Dual, policy, isBlocking: false)
        : socketFactory.Create(local, policy, isBlocking: false);

    private void Welcome(IInternalPeer peer)
    {
        if (_peers.TryGetValue(peer.user, out var earlier))
            earlier.Close();

        _peers[peer.user] = peer;
        _accepted.Enqueue(peer);
    }

    /// <summary>Anyone can send rubbish at any speed, so it is counted, not logged one by one.</summary>
    private void LogRefusals()
    {
        if (_refusedCount == 0 || !VeskNetTimes.IsOver(RefusalLogIntervalMs, _lastRefusalLogMs, _nowMs))
            return;

        _logger.Log($"Refused {_refusedCount} logins or datagrams without a valid checksum");
        _refusedCount = 0;
        _lastRefusalLogMs = _nowMs;
    }
}
