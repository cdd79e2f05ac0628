using System.Security.Cryptography;

namespace Tarvex.Server;

/// <summary>
/// Answers the requests about accounts, byte for byte as clients write them. A request without an answer is refused: it is cut short, of
/// another format, or not signed with the account's secret.
/// </summary>
public sealed class AccountService(AccountStore accounts, string host, ushort gamePort)
{
    private const byte Format = 1;
    private const byte ConflictFormat = 3;
    private const byte LoginFlag = 0x10;
    private const int ChecksumSize = 4;

    /// <summary>A login to the device's platform, with what proves it.</summary>
    private readonly record struct PlatformLogin(string name, VeskSpan token)
    {
        public static PlatformLogin Read(VeskReadStream stream) => new(name: stream.ReadString(), token: stream.ReadVarBytes());
    }

    public VeskSpan? Login(VeskSpan request) => Answer(request, stream =>
    {
        var isKnown = stream.ReadBool();
        var account = isKnown ? accounts.Find(stream.ReadGuid()) : null;

        // A new session loads the player anew anyway, and every build may play here.
        stream.ReadBytes(isKnown ? 1u : 0);
        stream.ReadU32();

        var login = (stream.ReadU8() & LoginFlag) != 0 ? PlatformLogin.Read(stream) : default(PlatformLogin?);
        if (isKnown && account is null || !IsSigned(stream, account) || login is { } given && !IsProven(given))
            return null;

        var bound = login is { } named ? accounts.FindByLogin(named.name) : null;
        if (isKnown && bound is not null && bound.id != account!.id)
            return Conflict(account, bound);

        account ??= bound ?? accounts.Create();
        account = TryBind(account, login);

        var reply = new VeskWriteStream(128);
        reply.WriteU8(isKnown ? Format : (byte)2);
        if (!isKnown)
        {
            reply.WriteGuid(account.id);
            reply.WriteBytes(account.secret);
        }

        reply.WriteString(host);
        reply.WriteU16(gamePort);
        reply.WriteBool(account.login is not null);
        reply.WriteBool(true);
        reply.WriteChecksum(account.secret);
        return reply.span;
    });

    public VeskSpan? Bind(VeskSpan request) => Answer(request, stream =>
    {
        var account = accounts.Find(stream.ReadGuid());
        stream.ReadU8();
        var login = PlatformLogin.Read(stream);
        if (account is null || !IsSigned(stream, account) || !IsProven(login))
            return null;

        return accounts.FindByLogin(login.name) is { } bound && bound.id != account.id
            ? Conflict(account, bound)
            : Bound(TryBind(account, login));
    });

    public VeskSpan? Tear(VeskSpan request) => Answer(request, stream =>
    {
        var account = accounts.Find(stream.ReadGuid());
        stream.ReadU8();
        if (account is null || !IsSigned(stream, account))
            return null;

        accounts.Save(account = account with { login = null });
        return Bound(account);
    });

    /// <summary>The name of a player, for the list of regions.</summary>
    public VeskSpan? Info(VeskSpan request) => Answer(request, stream =>
    {
        var isKnown = stream.ReadU8() == 1;
        var account = isKnown ? accounts.Find(stream.ReadGuid()) : accounts.FindByLogin(stream.ReadString());
        if (!IsSigned(stream, isKnown ? account : null))
            return null;

        var reply = new VeskWriteStream(64);
        reply.WriteBool(account is { nick: not "" });
        if (account is { nick: not "" })
            reply.WriteString(account.nick);
        return reply.span;
    });

    private static VeskSpan? Answer(VeskSpan request, Func<VeskReadStream, VeskSpan?> answer)
    {
        try
        {
            var stream = new VeskReadStream(request);
            return stream.ReadU8() == Format ? answer(stream) : null;
        }
        catch (Exception e) when (e is IndexOutOfRangeException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>Whether only the checksum is left, and the account's secret made it.</summary>
    private static bool IsSigned(VeskReadStream stream, Account? account) =>
        stream.bytesLeft == ChecksumSize && stream.VerifyChecksum(account?.secret ?? VeskSpan.empty);

    /// <summary>There is no platform to ask here. So whoever binds a login first says which token proves it.</summary>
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
        reply.WriteU8(Format);
        reply.WriteBool(account.login is not null);
        reply.WriteChecksum(account.secret);
        return reply.span;
    }

    /// <summary>The login leads to another account. The player has to choose one.</summary>
    private static VeskSpan Conflict(Account current, Account bound)
    {
        var reply = new VeskWriteStream(128);
        reply.WriteU8(ConflictFormat);
        foreach (var account in (ReadOnlySpan<Account>)[current, bound])
        {
            reply.WriteGuid(account.id);
            reply.WriteLEB(account.level);
            reply.WriteString(account.nick);
        }

        reply.WriteChecksum(current.secret);
        return reply.span;
    }
}
