/*
 * Lets the game log in to a server over UDP or TCP and drives the chosen channel from two systems.
 * Connect closes the current channel, stores the login, secret and end point, and only then starts
 * the new channel, which reads those fields. On each pass recvSystem sets the shared clock, reads
 * and ends a silent channel, while sendSystem sends what is due.
 */
using System.Net;

namespace Ostrel.Net;

/// <summary>
/// The client's end of the transport. Blocking means that the receive system reads the UDP socket itself; otherwise a thread does.
/// </summary>
public sealed partial class VeskNetClient : IVeskNetClient
{
    private interface IInternalChannel : IVeskNetChannel
    {
        void Connect();
        void ExecuteRead();
        void ExecuteSend();
    }

    private readonly IVeskNetSocketFactory _socketFactory;
    private readonly TcpChannel _tcpChannel;
    private readonly UdpChannel _udpChannel;

    private IInternalChannel _channel;
    private VeskNetLogin _login;
    private VeskSpan _auth = VeskSpan.empty;
    private EndPoint _endPoint = new IPEndPoint(IPAddress.None, 0);
    private long _nowMs;

    public VeskNetClient(ITimer timer, IQzLogger logger, IVeskNetSocketFactory socketFactory, bool isBlocking)
    {
        _socketFactory = socketFactory;
        // Connect may come before the first pass of recvSystem, and its stamp and timeouts need a
        // real time by then.
        _nowMs = timer.realtimeMs;
        _tcpChannel = new TcpChannel(this);
        _udpChannel = new UdpChannel(this, timer, logger, isBlocking);
        // Fills the field until the first Connect, so the systems and Connect need no null check.
        _channel = _tcpChannel;
        recvSystem = new RecvSystem(this, timer);
        sendSystem = new SendSystem(this);
    }

    public ISystem recvSystem { get; }
    public ISystem sendSystem { get; }

    /// <summary>The time of the current frame. Socket threads read it too.</summary>
    private long nowMs => Interlocked.Read(ref _nowMs);

    public void Start(int port) => _udpChannel.Start(port);

    public IVeskNetChannel Connect(Guid user, VeskSpan secret, EndPoint endPoint, VeskNetPolicy policy)
    {
        _channel.Close();

        // The stamp tells a reply to this login from one to an earlier login. At 1600000001234 ms
        // it is 16000000012 - 16000000000 = 12, and it stays 12 until the next 100 ms step.
        _login = new VeskNetLogin(stamp: GetStamp(nowMs), user);
        _auth = secret.Clone();
        _endPoint = endPoint;
        _channel = policy == VeskNetPolicy.Udp ? _udpChannel : _tcpChannel;
        _channel.Connect();
        return _channel;
    }

    /// <summary>The game's ticks of 100 ms, counted from a day in 2020.</summary>
    private static uint GetStamp(long ms) => unchecked((uint)(ms / 100 - 16000000000));

    private sealed class RecvSystem(VeskNetClient client, ITimer timer) : IExecuteSystem
    {
        public void Execute()
        {
            Interlocked.Exchange(ref client._nowMs, timer.realtimeMs);

            var channel = client._channel;
            channel.ExecuteRead();
            if (timer.realtimeMs < channel.holdTs || channel.IsClosed())
                return;

            // Checked after reading, so UDP datagrams that waited through a long frame renew
            // lastRecvMs before the silence is judged.
            if (VeskNetTimes.IsOver(VeskNetTimes.AliveIntervalMs, channel.lastRecvMs, client.nowMs))
                channel.Close();
        }
    }

    private sealed class SendSystem(VeskNetClient client) : IExecuteSystem
    {
        public void Execute() => client._channel.ExecuteSend();
    }
}
