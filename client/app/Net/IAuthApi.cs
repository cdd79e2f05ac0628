using Tarvex.Core;
using TarvexLib;

namespace Game;

public enum ServerBindResult
{
    Failure = 0,
    Ok = 1,
    Conflict = 2,
}

/// <summary>The account service as screens see it.</summary>
public interface IAuthApi
{
    /// <summary>Whether the account belongs to the player's login at the platform.</summary>
    bool isBound { get; }

    /// <summary>The last one that <see cref="Bind"/> or <see cref="Tear"/> met.</summary>
    ServerConflict? conflict { get; }

    Task<ServerBindResult> Bind();
    Task<ServerBindResult> Tear();

    /// <summary>Never fails for a reason of the network.</summary>
    Task<RegionInfo> GetRegionInfo(string region);

    IReadOnlyList<string> allRegions { get; }
}

public sealed class ConflictException(ServerConflict conflict) : TarvexException("Server conflict")
{
    public ServerConflict conflict { get; } = conflict;
}

/// <param name="nick">The player's name there: none if there is no character, "-" if we could not find out.</param>
/// <param name="ping">In milliseconds; -1 if nobody answered.</param>
public readonly record struct RegionInfo(string region, string? nick, long ping)
{
    public override string ToString() => $"{region}.{nick}.{ping}";
}
