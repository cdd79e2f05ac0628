/*
 * Floods a guarded connection handler from one address and checks that its neighbours share the
 * limit, others don't, and ended connections free their places.
 */
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Tarvex.Server.Tests;

public sealed class ConnectionLimitTests
{
    /// <summary>
    /// An IPv4 address counts together with its IPv6-mapped form. The IPv6 neighbours share their
    /// first four groups, fd00:0:0:0, while the other address has fd00:0:0:1.
    /// </summary>
    [TestCase("10.0.0.2", "::ffff:10.0.0.2", "10.0.0.3")]
    [TestCase("fd00::1:0:0:1", "fd00::1:0:0:2", "fd00:0:0:1::1")]
    public async Task AddressGetsOnlySoManyConnectionsAtATime(string address, string neighbour, string other)
    {
        var (open, ending) = (0, new TaskCompletionSource());
        var connect = new ConnectionLimit().Guard(_ =>
        {
            open++;
            return ending.Task;
        });
        var connections = Enumerable.Range(0, 20_000).Select(_ => Connect(address)).ToList();
        Assert.That(open, Is.InRange(500, 2000), "so many are no flood: a whole dormitory may log in at once");

        connections.Add(Connect(other));
        // Completed at once means turned away, since admitted connections hang until ending is
        // set.
        Assert.That((Connect(neighbour).IsCompleted, connections[^1].IsCompleted), Is.EqualTo((true, false)));

        ending.SetResult();
        await Task.WhenAll(connections);
        open = 0;
        await Connect(neighbour);
        Assert.That(open, Is.EqualTo(1));

        Task Connect(string from) => connect(new DefaultConnectionContext { RemoteEndPoint = new IPEndPoint(IPAddress.Parse(from), 1) });
    }
}
