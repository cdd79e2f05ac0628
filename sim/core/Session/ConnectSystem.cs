using System.Net.Sockets;

namespace Tarvex.Core;

/// <summary>Opens a channel whenever the session has none, and moves the session on as the channel comes up or goes away.</summary>
public sealed class ConnectSystem(SystemSpace systemSpace, IVeskNetClient net) : IExecuteSystem
{
    private readonly SessionComponent _session = systemSpace.session;

    public void Execute()
    {
        if (_session.status == SessionStatus.Offline)
            Connect();

        if (_session.status < SessionStatus.Connecting)
            return;

        if (_session.channel is null or { status: VeskNetChannelStatus.Closed })
            _session.Disconnect("channel closed");
        else if (_session.status == SessionStatus.Connecting && _session.channel.status == VeskNetChannelStatus.Online)
            _session.Sync();
    }

    private void Connect()
    {
        net.Start(0);
        _session.Connect();

        // Some networks let only TCP through, so later attempts of a series try that.
        var policy = _session is { isTcpAllowed: true, attemptCounter: > 1 } ? VeskNetPolicy.Tcp : VeskNetPolicy.Udp;
        var credentials = systemSpace.account.credentials;
        try
        {
            _session.channel = net.Connect(credentials.guid, credentials.auth, credentials.endPoint, policy);
        }
        catch (SocketException)
        {
            // No channel: the attempt counts as failed right away.
        }
    }
}
