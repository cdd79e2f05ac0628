using System.Net;
using System.Net.Sockets;

namespace Tarvex.Server;

/// <summary>Anyone can have accounts made, and they stay for a while. So each address gets only so many; this machine, any number.</summary>
internal sealed class AccountLimit(ITimer timer)
{
    private const int MostInAnHour = 20;
    private const long HourMs = 3_600_000;

    // Whoever has one IPv6 address has all that begin alike.
    private const int NetworkSize = 8;

    private readonly Dictionary<string, int> _counts = [];
    private long _sinceMs;

    public bool TryTake(IPAddress client)
    {
        if (IPAddress.IsLoopback(client))
            return true;

        if (Math.Abs(timer.realtimeMs - _sinceMs) > HourMs)
        {
            _counts.Clear();
            _sinceMs = timer.realtimeMs;
        }

        var bytes = client.GetAddressBytes();
        var network = Convert.ToHexString(client.AddressFamily == AddressFamily.InterNetworkV6 ? bytes[..NetworkSize] : bytes);
        return (_counts[network] = _counts.GetValueOrDefault(network) + 1) <= MostInAnHour;
    }
}
