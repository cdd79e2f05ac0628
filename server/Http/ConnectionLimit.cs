using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Tarvex.Server;

/// <summary>
/// Strangers may open connections without end, and each takes memory even if it says nothing. So each address gets only so many at a time: more than
/// all who play behind one router ever need.
/// </summary>
internal sealed class ConnectionLimit
{
    private const int MostAtATime = 1000;

    private readonly ConcurrentDictionary<ulong, int> _counts = [];

    /// <summary>Hands on what is within the limit. What is beyond it ends at once.</summary>
    public ConnectionDelegate Guard(ConnectionDelegate next) => async connection =>
    {
        var network = VeskStrangers.GetNetwork(((IPEndPoint)connection.RemoteEndPoint!).Address.GetAddressBytes());
        try
        {
            if (_counts.AddOrUpdate(network, 1, (_, count) => count + 1) <= MostAtATime)
                await next(connection);
        }
        finally
        {
            // Only if nobody has come meanwhile.
            if (_counts.AddOrUpdate(network, 0, (_, count) => count - 1) == 0)
                _counts.TryRemove(KeyValuePair.Create(network, 0));
        }
    };
}
