using System.Net;
using System.Security.Cryptography;

namespace Tarvex.Server;

/// <summary>
/// Answers the requests about accounts, byte for byte as clients write them. A request without an answer is refused: it is cut short, of
/// another format, or not signed with the account's secret.
/// </summary>
public sealed class AccountService(AccountStore accounts, TarvexEnviroment env, string host, ushort gamePort, ITimer timer)
{
    private readonly AccountLimit _limit = new(timer);
    private readonly VeskLoginGuard _guard = new(timer);
    private readonly bool _isLocal = IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);

    /// <summary>
    /// No platform can be asked whose login it is, and a checksum proves little: whoever has seen a player's datagrams could bind the account to
    /// a login of their own, and have it for good.
    /// </summary>
    private bool canBind => env != TarvexEnviroment.Production;

    /// <param name="client">Where the request comes from.</param>
    public Reply Login(VeskSpan body, IPAddress client) => Answer(body, stream =>
    {
        // Another build reads and writes other states.
        var request = LoginRequest.Read(stream);
        if (request.build != TarvexVersion.current.code)
            return HttpStatusCode.UpgradeRequired;

        var (isKnown, login) = (request.account is not null, canBind ? request.login : null);
        var account = accounts.Find(request.account ?? Guid.Empty);
        if (isKnown && account is null)
            return HttpStatusCode.Gone;
        if (!IsSigned(stream, account, client) || login is { } given && !IsProven(given))
            return HttpStatusCode.BadRequest;

        var bound = login is { } named ? accounts.FindByLogin(named.name) : null;
        if (isKnown && bound is not null && bound.id != account!.id)
            return Conflict(account, bound);

        account ??= bound;
        if (account is null && !_limit.TryTake(client))
            return HttpStatusCode.TooManyRequests;

        account ??= accounts.Create();
        account = TryBind(account, login);

        var reply = new VeskWriteStream(128);
        reply.WriteU8((byte)(isKnown ? AccountMessage.Plain : AccountMessage.NewAccount));
        if (!isKnown)
            new NewAccount(account.id, account.secret).Write(reply);

        // A game on this machine may not reach the server by the name that others use: many routers do not lead back.
        var way = IPAddress.IsLoopback(client) && !_isLocal ? $"{client}" : host;
        new LoginReply(way, gamePort, isBound: account.login is not null, isTcpAllowed: true).Write(reply);
        reply.WriteChecksum(account.secret);
        return reply.span;
    });

    public Reply Bind(VeskSpan body, IPAddress client) => Answer(body, stream =>
    {
        var request = BindRequest.Read(stream, hasLogin: true);
        var account = accounts.Find(request.account);
        if (!canBind || account is null || !IsSigned(stream, account, client) || request.login is not { } login || !IsProven(login))
            return HttpStatusCode.BadRequest;

        return accounts.FindByLogin(login.name) is { } bound && bound.id != account.id
            ? Conflict(account, bound)
            : Bound(TryBind(account, login));
    });

    public Reply Tear(VeskSpan body, IPAddress client) => Answer(body, stream =>
    {
        var account = accounts.Find(BindRequest.Read(stream, hasLogin: false).account);
        if (account is null || !IsSigned(stream, account, client))
            return HttpStatusCode.BadRequest;

        accounts.Save(account = account with { login = null });
        return Bound(account);
    });

    /// <summary>The name of a player, for the list of regions.</summary>
    public Reply Info(VeskSpan body, IPAddress client) => Answer(body, stream =>
    {
        var request = InfoRequest.Read(stream);
        var account = request.account is { } id ? accounts.Find(id) : accounts.FindByLogin(request.login);
        if (!IsSigned(stream, request.account is null ? null : account, client))
            return HttpStatusCode.BadRequest;

        var reply = new VeskWriteStream(64);
        reply.WriteBool(account is { nick: not "" });
        if (account is { nick: not "" })
            reply.WriteString(account.nick);
        return reply.span;
    });

    private static Reply Answer(VeskSpan body, Func<VeskReadStream, Reply> answer)
    {
        try
        {
            var stream = new VeskReadStream(body);
            return stream.ReadU8() == (byte)AccountMessage.Plain ? answer(stream) : HttpStatusCode.BadRequest;
        }
        catch (Exception e) when (e is IndexOutOfRangeException or ArgumentException)
        {
            return HttpStatusCode.BadRequest;
        }
    }

    /// <summary>Whether only the checksum is left, and the account's secret made it.</summary>
    private bool IsSigned(VeskReadStream stream, Account? account, IPAddress client) => stream.bytesLeft == VeskChecksum.Size
        && (account is null ? stream.VerifyChecksum(VeskSpan.empty) : _guard.Verify(stream, account.secret, account.id, client.GetAddressBytes()));

    /// <summary>Whoever binds a login first says which token proves it.</summary>
    private bool IsProven(PlatformLogin login)
    {
        if (login.name == "" || login.token.length == 0)
            return false;

        return accounts.FindByLogin(login.name)?.login is not { } known
            || CryptographicOperations.FixedTimeEquals(known.tokenHash, SHA256.HashData(login.token.AsSpan()));
    }

    private Account TryBind(Account account, PlatformLogin? login)
    {
        if (login is { } free && account.login is null)
            accounts.Save(account = account with { login = (free.name, SHA256.HashData(free.token.AsSpan())) });
        return account;
    }

    private static VeskSpan Bound(Account account)
    {
        var reply = new VeskWriteStream(8);
        reply.WriteU8((byte)AccountMessage.Plain);
        reply.WriteBool(account.login is not null);
        reply.WriteChecksum(account.secret);
        return reply.span;
    }

    /// <summary>The login leads to another account. The player has to choose one.</summary>
    private static VeskSpan Conflict(Account current, Account bound)
    {
        var reply = new VeskWriteStream(128);
        reply.WriteU8((byte)AccountMessage.Conflict);
        new ServerConflict(Describe(current), Describe(bound)).Write(reply);
        reply.WriteChecksum(current.secret);
        return reply.span;

        static ServerConflict.UserInfo Describe(Account account) => new(account.id, account.level, account.nick);
    }
}
