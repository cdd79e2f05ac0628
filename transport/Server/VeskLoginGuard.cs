namespace Ostrel.Net;

/// <summary>
/// A login is proven by a short checksum, which can be found in hours by trying all. So after too many wrong ones, no login to that account from that
/// address is read for the rest of the minute. Others behind the same router can still log in.
/// </summary>
public sealed class VeskLoginGuard(ITimer timer)
{
    private const int MostWrong = 100;
    private const long MinuteMs = 60000;

    // Anyone can forge millions of sender addresses, so the counts share a table that never grows. Each count stands in several places at once:
    // strangers may fill up one of them, but hardly all.
    private const int Places = 4;
    private const int TableSize = 1 << 20;

    private byte[,]? _counts;
    private long _sinceMs;

    /// <summary>Whether the account's secret has made the checksum of what the stream reads.</summary>
    /// <param name="address">Four or sixteen bytes.</param>
    public bool Verify(VeskReadStream stream, VeskSpan secret, Guid user, ReadOnlySpan<byte> address)
    {
        if (VeskNetTimes.IsOver(MinuteMs, _sinceMs, timer.realtimeMs))
        {
            _sinceMs = timer.realtimeMs;
            if (_counts is not null)
                Array.Clear(_counts);
        }

        var network = VeskStrangers.GetNetwork(address);
        if (IsGuessing(user, network))
            return false;
        if (stream.VerifyChecksum(secret))
            return true;

        _counts ??= new byte[Places, TableSize];
        for (var place = 0; place < Places; place++)
        {
            ref var count = ref _counts[place, Find(place, user, network)];
            count = (byte)Math.Min(count + 1, MostWrong);
        }

        return false;
    }

    private bool IsGuessing(Guid user, ulong network)
    {
        if (_counts is null)
            return false;

        for (var place = 0; place < Places; place++)
        {
            if (_counts[place, Find(place, user, network)] < MostWrong)
                return false;
        }

        return true;
    }

    /// <summary>The hash differs in each run of the program, so nobody can work out whose counts share a place.</summary>
    private static int Find(int place, Guid user, ulong network)
    {
        var hash = new HashCode();
        hash.Add(place);
        hash.Add(user);
        hash.Add(network);
        return hash.ToHashCode() & (TableSize - 1);
    }
}
