namespace Tarvex.Server;

/// <summary>What the account service knows of a player. The secret proves who one is; it never goes into a log.</summary>
public sealed record Account(Guid id, VeskSpan secret, long createdMs)
{
    /// <summary>The platform login that leads to this account from another device, and the hash of the token that proves it.</summary>
    public (string name, byte[] tokenHash)? login { get; init; }

    public string nick { get; init; } = "";
    public uint level { get; init; } = 1;
    public bool hasPlayed { get; init; }
}
