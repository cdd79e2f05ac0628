using System.Net;

namespace Tarvex.Server;

/// <summary>Anyone can have accounts made, and they stay for a while. So each address gets only so many; this machine, any number.</summary>
internal sealed class AccountLimit(ITimer timer)
{
    private const int MostInAnHour = 20;
    private const long HourMs = 3_600_000;

    private readonly Dictionary<ulong, int> _counts = [];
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

        var network = VeskStrangers.GetNetwork(client.GetAddressBytes());
        return (_counts[network] = _counts.GetValueOrDefault(network) + 1) <= MostInAnHour;
    }
}
