using Ostrel;

namespace Game;

/// <summary>An account in one region.</summary>
/// <param name="auth">The secret that it shares with the servers.</param>
public readonly record struct CredsEntry(string region, Guid guid, VeskSpan auth)
{
    public string userId { get; } = guid.ToZBase32();

    /// <summary>For logs, so the secret stays out.</summary>
    public override string ToString() => $"{region} {userId}";
}
