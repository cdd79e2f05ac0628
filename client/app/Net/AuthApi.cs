/*
 * Talks to the account server of a region: logs in, binds an account to a platform login or undoes
 * that, and finds the player's name and ping. The three POST requests start in Begin, get a body,
 * then a checksum from the account's secret, and leave through Post. Auth lets failures reach its
 * caller, while Bind, Tear and GetRegionInfo log theirs and return a value that stands for
 * failure. The stored accounts can change during an await, so Auth and Attempt note beforehand
 * what they must compare or verify with afterwards.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Logs the player in, and asks the account service about accounts. Each message is signed with the account's secret.</summary>
public sealed class AuthApi(PlatformController platform, ITarvexNetwork net, LocalCredentialsStorage creds, IQzLogger logger) : IAuthApi
{
    /// <summary>
    /// One more than the times that can count, since the first try is not timed: at most three go
    /// into the average.
    /// </summary>
    private const int PingAttempts = 4;

    /// <summary>
    /// False until a server says otherwise: Auth sets it from the login reply, Attempt from a plain
    /// answer. A failure or a conflict leaves it as it was.
    /// </summary>
    public bool isBound { get; private set; }

    /// <summary>Whether the game server may be reached over TCP in this session.</summary>
    public bool isTcpAllowed { get; private set; }

    /// <summary>
    /// Set by Attempt only, and a later success does not clear it. A conflict during Auth arrives
    /// as a ConflictException instead.
    /// </summary>
    public ServerConflict? conflict { get; private set; }
    /// <summary>
    /// Filled once, when the object is made, so it does not follow later changes as regionToServer
    /// does.
    /// </summary>
    public IReadOnlyList<string> allRegions { get; } = [.. Regions.Servers[ServerMode.Current].Keys];

    /// <summary>Read anew each time: the server on this machine may have moved to another port.</summary>
    private static IReadOnlyDictionary<string, string> regionToServer => Regions.Servers[ServerMode.Current];

    /// <summary>Returns what is needed to enter the game. A region without an account gets one, which is stored.</summary>
    public async Task<TarvexCredentials> Auth(string region, bool needReload)
    {
        var known = creds.Find(region);
        var request = Begin();
        new LoginRequest(known?.guid, needReload, platform.build, (byte)platform.code, GetLogin()).Write(request);
        request.WriteChecksum(known?.auth ?? VeskSpan.empty);

        logger.Log($"Loading creds from {regionToServer[region]}");
        var before = creds.region;
        var reply = await Post(regionToServer[region], request, $"Failed to get data from {region}");

        // The player may have chosen another region during the request.
        var chosen = creds.region == before ? region : creds.region;
        // The guards tie the answer to what was sent: Plain needs a known account, NewAccount
        // needs none. A defined kind that breaks this falls through to the last case and ends the
        // login.
        switch ((AccountMessage)reply.ReadU8())
        {
            case AccountMessage.Plain when known is { } entry:
                Check(reply, entry.auth);
                break;
            case AccountMessage.NewAccount when known is null:
                // The size is tested first, so a reply cut short ends as a ChecksumException
                // before anything is read from it. The secret for the checksum lies in the account
                // itself, which is why reading comes before Check.
                var account = reply.bytesLeft >= NewAccount.Size + VeskChecksum.Size ? NewAccount.Read(reply) : throw new ChecksumException();
                Check(reply, account.secret);
                // Must follow Check, or a damaged account would be written to disk. Set also makes
                // this region the current one.
                creds.Set(region, account.id, account.secret);
                break;
            case AccountMessage.Conflict:
                throw new ConflictException(ServerConflict.Read(reply));
            case var format:
                throw new ConnectionException(Enum.IsDefined(format) ? $"Format {(byte)format} does not match expected" : $"Unknown format {(byte)format}");
        }

        // Undoes what Set did if the player moved on. Asked for A, then switched to B while
        // waiting: chosen is B, Set made A current, and this returns to B.
        if (creds.region != chosen)
            creds.SetCurrentRegion(chosen);

        var way = LoginReply.Read(reply);
        (isBound, isTcpAllowed) = (way.isBound, way.isTcpAllowed);

        var addresses = await Dns.GetHostAddressesAsync(way.host);
        // Takes the second address if it is IPv4, otherwise the first: [IPv6, IPv4] gives the IPv4
        // one, [IPv4, IPv6] and a single address give the first.
        var address = addresses is [_, { AddressFamily: AddressFamily.InterNetwork } second, ..] ? second : addresses[0];
        // Looked up by the region that was asked for, as the current one may be another by now. It
        // throws if that region has no account.
        var current = creds.UncheckedGetFor(region);
        return new TarvexCredentials(current.guid, current.auth, new IPEndPoint(address, way.port));
    }

    public Task<ServerBindResult> Bind() => Attempt("/bind", writesLogin: true);

    public Task<ServerBindResult> Tear() => Attempt("/tear", writesLogin: false);

    public async Task<RegionInfo> GetRegionInfo(string region)
    {
        // The ping is measured on another thread: on this one, each answer would wait for the next frame.
        var (nick, ping) = (GetNickSafe(region), Task.Run(() => GetPingSafe(region)));
        // Both are already running here, so the wait is that of the slower one. Neither throws: a
        // region without a server gives "-" and -1.
        return new RegionInfo(region, await nick, await ping);
    }

    private static VeskWriteStream Begin()
    {
        var request = new VeskWriteStream(1024);
        request.WriteU8((byte)AccountMessage.Plain);
        return request;
    }

    /// <summary>None if the player is not logged in at the platform.</summary>
    private PlatformLogin? GetLogin()
    {
        var isLoggedIn = platform.isLoggedIn;
        logger.Log($"WritePlatform started with {isLoggedIn}");
        var login = default(PlatformLogin?);
        if (isLoggedIn)
        {
            logger.Log("WritePlatform started write userId");
            var name = platform.userId ?? "";
            logger.Log("WritePlatform started write userToken");
            login = new PlatformLogin(name, platform.userToken);
        }

        logger.Log("WritePlatform finished");
        return login;
    }

    /// <summary>
    /// Any exception, from the network or from a bad checksum, is logged and becomes Failure, so
    /// callers need no catch.
    /// </summary>
    private async Task<ServerBindResult> Attempt(string path, bool writesLogin)
    {
        try
        {
            // Reads as (writesLogin and not logged in) or no account: Tear works without a
            // platform login, but both need an account in the current region.
            if (writesLogin && !platform.isLoggedIn || !creds.isSet)
                return ServerBindResult.Failure;

            var request = Begin();
            var login = writesLogin ? new PlatformLogin(platform.userId ?? "", platform.userToken) : default(PlatformLogin?);
            new BindRequest(creds.guid, (byte)platform.code, login).Write(request);

            // Kept in a local because creds.auth follows the current region, which may change
            // before the reply is checked.
            var secret = creds.auth;
            request.WriteChecksum(secret);
            var address = regionToServer[creds.region] + path;
            var reply = await Post(address, request, $"No data in response to {address}");
            // The secret is known beforehand here, so the whole reply is checked before its first
            // byte is read.
            Check(reply, secret);
            switch ((AccountMessage)reply.ReadU8())
            {
                case AccountMessage.Plain:
                    isBound = reply.ReadU8() != 0;
                    return ServerBindResult.Ok;
                case AccountMessage.Conflict:
                    conflict = ServerConflict.Read(reply);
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
        var known = creds.Find(region);
        // With neither an account nor a login, there is nobody to ask about, and no request is
        // sent.
        if (known is null && !platform.isLoggedIn)
            return "-";

        var request = Begin();
        new InfoRequest(known?.guid, platform.userId ?? "").Write(request);
        request.WriteChecksum(known?.auth ?? VeskSpan.empty);

        var address = regionToServer[region] + "/info";
        logger.Log($"Loading user nick from {address}");
        var reply = await Post(address, request, $"Failed to get data from {region}");
        // Null means that the server knows no character, unlike "-", which means that the name
        // could not be found out.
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
                // After a timeout, don't try again: the list of servers waits for this, and each try would take as long.
                if (problem is OperationCanceledException)
                    break;
            }
        }

        // Failed tries add nothing, and the fraction is cut off: 40.2, 41.0 and 42.5 give 41. If
        // only the untimed first try succeeded, the result is still -1.
        return times.Count > 0 ? (long)times.Average() : -1;
    }

    private async Task<VeskReadStream> Post(string address, VeskWriteStream request, string missing)
    {
        var reply = await net.Post(address, request.span.ToArray());
        // An empty reply fails here with the caller's message, so callers can count on a first
        // byte.
        return reply.Length > 0 ? new VeskReadStream(reply) : throw new ConnectionException(missing);
    }

    private static void Check(VeskReadStream reply, VeskSpan secret)
    {
        if (!reply.VerifyChecksum(secret))
            throw new ChecksumException();
    }
}
