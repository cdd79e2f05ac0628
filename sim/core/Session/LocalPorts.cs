namespace Tarvex.Core;

/// <summary>Where the services of a server are that was started alone, unless its start says otherwise.</summary>
public static class LocalPorts
{
    public const ushort Accounts = 10000;
    public const ushort Leaderboards = 10700;
    public const ushort Trades = 12100;
}
