using System.Net;
using System.Net.Sockets;

namespace TarvexLib;

/// <summary>
/// A name may lead to several addresses, and many routers drop what comes to one of them without a word. So each has its turn soon, and the first
/// that answers counts.
/// </summary>
public static class FirstAnswer
{
    private const int HeadStartMs = 250;

    /// <exception cref="SocketException">None of them lets anybody in.</exception>
    public static async Task<Socket> Connect(ReadOnlyMemory<IPAddress> addresses, int port, CancellationToken ending)
    {
        var first = Connect(addresses.Span[0], port, ending);
        if (addresses.Length > 1)
            await Task.WhenAny(first, Task.Delay(HeadStartMs, ending));
        if (addresses.Length == 1 || first.IsCompletedSuccessfully)
            return await first;

        var others = Connect(addresses[1..], port, ending);
        var (winner, loser) = await Task.WhenAny(first, others) == first ? (first, others) : (others, first);
        if (!winner.IsCompletedSuccessfully)
            return await loser;

        _ = loser.ContinueWith(static late => late.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        return await winner;
    }

    private static async Task<Socket> Connect(IPAddress address, int port, CancellationToken ending)
    {
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(address, port, ending);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
