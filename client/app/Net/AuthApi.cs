using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Logs the player in, and asks the account service about accounts. Each message is signed with the account's secret.</summary>
public sealed class AuthApi(
    PlatformController platform, ITarvexNetwork net, LocalCredentialsStorage creds, IReadOnlyDictionary<string, string> regionToServer,
    IQzLogger logger)
    : IAuthApi
{
    private const byte Format = 1;
    private const byte NewAccountFormat = 2;
    private const byte ConflictFormat = 3;
    private const byte LoginFlag = 0x10;
    private const int ChecksumSize = 4;
    private const int GuidSize = 16;
    private const uint SecretSize = 16;
    private const int PingAttempts = 4;

    public bool isBound { get; private set; }

    /// <summary>Whether the game server may be reached over TCP in this session.</summary>
    public bool isTcpAllowed { get; private set; }

    public ServerConflict? conflict { get; private set; }
    public IReadOnlyList<string> allRegions { get; } = [.. regionToServer.Keys];

    /// <summary>Ends with the way into the game. A region without an account gets one, which is stored.</summary>
    public async Task<TarvexCredentials> Auth(string region, bool needReload)
    {
        var known = creds.Find(region);
        var request = new VeskWriteStream(1024);
        request.WriteU8(Format);
        request.WriteBool(known is not null);
        if (known is { } stored)
        {
            request.WriteGuid(stored.guid);
            request.WriteBool(needReload);
        }

        WritePlatform(request);
        request.WriteChecksum(known?.auth ?? VeskSpan.empty);

        logger.Log($"Loading creds from {regionToServer[region]}");
        var before = creds.region;
        var reply = await Post(regionToServer[region], request, $"Failed to get data from {region}");

        // Meanwhile, the player may have chosen another one.
        var chosen = creds.region == before ? region : creds.region;
        switch (reply.ReadU8())
        {
            case Format when known is { } entry:
                Check(reply, entry.auth);
                break;
            case NewAccountFormat when known is null:
                if (reply.bytesLeft < GuidSize + SecretSize + ChecksumSize)
                    throw new ChecksumException();

                var guid = reply.ReadGuid();
                var secret = reply.ReadBytes(SecretSize);
                Check(reply, secret);
                creds.Set(region, guid, secret);
                break;
            case ConflictFormat:
                throw new ConflictException(ReadConflict(reply));
            case var format:
                throw new ConnectionException(
                    format is Format or NewAccountFormat ? $"Format {format} does not match expected" : $"Unknown format {format}");
        }

        if (creds.region != chosen)
            creds.SetCurrentRegion(chosen);

        var host = reply.ReadString();
        var port = reply.ReadU16();
        isBound = reply.ReadU8() != 0;
        isTcpAllowed = reply.bytesLeft > ChecksumSize && reply.ReadU8() != 0;

        var addresses = await Dns.GetHostAddressesAsync(host);
        var address = addresses is [_, { AddressFamily: AddressFamily.InterNetwork } second, ..] ? second : addresses[0];
        var current = creds.UncheckedGetFor(region);
        return new TarvexCredentials(current.guid, current.auth, new IPEndPoint(address, port));
    }

    public Task<ServerBindResult> Bind() => Attempt("/bind", writesLogin: true);

    public Task<ServerBindResult> Tear() => Attempt("/tear", writesLogin: false);

    public async Task<RegionInfo> GetRegionInfo(string region)
    {
        var (nick, ping) = (GetNickSafe(region), GetPingSafe(region));
        return new RegionInfo(region, await nick, await ping);
    }

    private void WritePlatform(VeskWriteStream request)
    {
        var isLoggedIn = platform.isLoggedIn;
        logger.Log($"WritePlatform started with {isLoggedIn}");
        request.WriteU32(platform.build);
        request.WriteU8((byte)((byte)platform.code | (isLoggedIn ? LoginFlag : 0)));
        if (isLoggedIn)
        {
            logger.Log("WritePlatform started write userId");
            request.WriteString(platform.userId ?? "");
            logger.Log("WritePlatform started write userToken");
            request.WriteVarBytes(platform.userToken);
        }

        logger.Log("WritePlatform finished");
    }

    private async Task<ServerBindResult> Attempt(string path, bool writesLogin)
    {
        try
        {
            if (writesLogin && !platform.isLoggedIn || !creds.isSet)
                return ServerBindResult.Failure;

            var request = new VeskWriteStream(1024);
            request.WriteU8(Format);
            request.WriteGuid(creds.guid);
            request.WriteU8((byte)platform.code);
            if (writesLogin)
            {
                request.WriteString(platform.userId ?? "");
                request.WriteVarBytes(platform.userToken);
            }

            var secret = creds.auth;
            request.WriteChecksum(secret);
            var address = regionToServer[creds.region] + path;
            var reply = await Post(address, request, $"No data in response to {address}");
            Check(reply, secret);
            switch (reply.ReadU8())
            {
                case Format:
                    isBound = reply.ReadU8() != 0;
                    return ServerBindResult.Ok;
                case ConflictFormat:
                    conflict = ReadConflict(reply);
                    return ServerBindResult.Conflict;
                default:
                    throw new ConnectionException("Format does not match");
            }
        }
        catch (Exception problem)
        {
            logger.LogException(problem);
            return ServerBindResult.Failure;
        }
    }

    private async Task<string?> GetNickSafe(string region)
    {
        try
        {
            return await GetNick(region);
        }
        catch (Exception problem)
        {
            logger.LogException(problem);
            return "-";
        }
    }

    private async Task<string?> GetNick(string region)
    {
        var request = new VeskWriteStream(1024);
        request.WriteU8(Format);
        if (creds.Find(region) is { } known)
        {
            request.WriteU8(1);
            request.WriteGuid(known.guid);
            request.WriteChecksum(known.auth);
        }
        else if (platform.isLoggedIn)
        {
            request.WriteU8(2);
            request.WriteString(platform.userId ?? "");
            request.WriteChecksum();
        }
        else
        {
            return "-";
        }

        var address = regionToServer[region] + "/info";
        logger.Log($"Loading user nick from {address}");
        var reply = await Post(address, request, $"Failed to get data from {region}");
        return reply.ReadU8() switch
        {
            0 => null,
            1 => reply.ReadString(),
            var format => throw new ConnectionException($"Unknown format {format}"),
        };
    }

    private async Task<long> GetPingSafe(string region)
    {
        var times = new List<double>();
        for (var i = 0; i < PingAttempts; i++)
        {
            try
            {
                var start = Stopwatch.GetTimestamp();
                await net.Get(regionToServer[region] + "/ping");

                // The first one also opens the connection.
                if (i > 0)
                    times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            catch (Exception problem)
            {
                logger.LogException(problem);
            }
        }

        return times.Count > 0 ? (long)times.Average() : -1;
    }

    private async Task<VeskReadStream> Post(string address, VeskWriteStream request, string missing)
    {
        var reply = await net.Post(address, request.span.ToArray());
        return reply.Length > 0 ? new VeskReadStream(reply) : throw new ConnectionException(missing);
    }

    private static void Check(VeskReadStream reply, VeskSpan secret)
    {
        if (!reply.VerifyChecksum(secret))
            throw new ChecksumException();
    }

    private static ServerConflict ReadConflict(VeskReadStream reply)
    {
        return new ServerConflict(Read(), Read());

        ServerConflict.UserInfo Read() => new(id: reply.ReadGuid(), level: reply.ReadLEB(), nick: reply.ReadString());
    }
}
