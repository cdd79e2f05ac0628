namespace Tarvex.Core;

/// <summary>
/// The first byte of what client and account service write to each other. The last four are a checksum, which the account's secret makes.
/// Between them stands one of the records below.
/// </summary>
public enum AccountMessage : byte
{
    Plain = 1,
    NewAccount = 2,
    Conflict = 3,
}

/// <summary>A login to the device's platform, with what proves it.</summary>
public readonly record struct PlatformLogin(string name, VeskSpan token)
{
    public void Write(VeskWriteStream stream)
    {
        stream.WriteString(name);
        stream.WriteVarBytes(token);
    }

    public static PlatformLogin Read(VeskReadStream stream) => new(name: stream.ReadString(), token: stream.ReadVarBytes());
}

/// <param name="account">None on a new device.</param>
/// <param name="needReload">The server must load the player anew instead of going on with what it has.</param>
public readonly record struct LoginRequest(Guid? account, bool needReload, uint build, byte platform, PlatformLogin? login)
{
    private const byte LoginFlag = 0x10;

    public void Write(VeskWriteStream stream)
    {
        stream.WriteBool(account is not null);
        if (account is { } known)
        {
            stream.WriteGuid(known);
            stream.WriteBool(needReload);
        }

        stream.WriteU32(build);
        stream.WriteU8((byte)(platform | (login is null ? 0 : LoginFlag)));
        login?.Write(stream);
    }

    public static LoginRequest Read(VeskReadStream stream)
    {
        var isKnown = stream.ReadBool();
        var (account, needReload) = isKnown ? (stream.ReadGuid(), stream.ReadBool()) : (default(Guid?), false);
        var (build, platform) = (stream.ReadU32(), stream.ReadU8());
        var hasLogin = (platform & LoginFlag) != 0;
        return new LoginRequest(account, needReload, build, (byte)(platform & ~LoginFlag), hasLogin ? PlatformLogin.Read(stream) : null);
    }
}

/// <summary>Comes before the <see cref="LoginReply"/> of a device that had none.</summary>
public readonly record struct NewAccount(Guid id, VeskSpan secret)
{
    public const int SecretSize = 16;
    public const int Size = 16 + SecretSize;

    public void Write(VeskWriteStream stream)
    {
        stream.WriteGuid(id);
        stream.WriteBytes(secret);
    }

    public static NewAccount Read(VeskReadStream stream) => new(id: stream.ReadGuid(), secret: stream.ReadBytes(SecretSize));
}

/// <summary>The way into the game.</summary>
/// <param name="isBound">The account belongs to a login.</param>
public readonly record struct LoginReply(string host, ushort port, bool isBound, bool isTcpAllowed)
{
    public void Write(VeskWriteStream stream)
    {
        stream.WriteString(host);
        stream.WriteU16(port);
        stream.WriteBool(isBound);
        stream.WriteBool(isTcpAllowed);
    }

    /// <summary>Older services say nothing about TCP.</summary>
    public static LoginReply Read(VeskReadStream stream) => new(
        host: stream.ReadString(), port: stream.ReadU16(), isBound: stream.ReadU8() != 0,
        isTcpAllowed: stream.bytesLeft > VeskChecksum.Size && stream.ReadU8() != 0);
}

/// <summary>Ties an account to a login, or unties it from the one that it has.</summary>
public readonly record struct BindRequest(Guid account, byte platform, PlatformLogin? login)
{
    public void Write(VeskWriteStream stream)
    {
        stream.WriteGuid(account);
        stream.WriteU8(platform);
        login?.Write(stream);
    }

    public static BindRequest Read(VeskReadStream stream, bool hasLogin) =>
        new(stream.ReadGuid(), stream.ReadU8(), hasLogin ? PlatformLogin.Read(stream) : null);
}

/// <summary>Asks for the name of a player, who is given by account or by login.</summary>
public readonly record struct InfoRequest(Guid? account, string login)
{
    private const byte ByAccount = 1;
    private const byte ByLogin = 2;

    public void Write(VeskWriteStream stream)
    {
        stream.WriteU8(account is null ? ByLogin : ByAccount);
        if (account is { } known)
            stream.WriteGuid(known);
        else
            stream.WriteString(login);
    }

    public static InfoRequest Read(VeskReadStream stream) =>
        stream.ReadU8() == ByAccount ? new InfoRequest(stream.ReadGuid(), "") : new InfoRequest(null, stream.ReadString());
}

/// <summary>Two accounts that the player could mean.</summary>
/// <param name="a">The one on this device.</param>
/// <param name="b">The one that belongs to the login.</param>
public sealed record ServerConflict(ServerConflict.UserInfo a, ServerConflict.UserInfo b)
{
    public readonly record struct UserInfo(Guid id, uint level, string nick);

    public void Write(VeskWriteStream stream)
    {
        foreach (var user in (ReadOnlySpan<UserInfo>)[a, b])
        {
            stream.WriteGuid(user.id);
            stream.WriteLEB(user.level);
            stream.WriteString(user.nick);
        }
    }

    public static ServerConflict Read(VeskReadStream stream)
    {
        return new ServerConflict(ReadUser(), ReadUser());

        UserInfo ReadUser() => new(id: stream.ReadGuid(), level: stream.ReadLEB(), nick: stream.ReadString());
    }
}
