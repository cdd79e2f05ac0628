namespace Tarvex.Core;

/// <summary>The usual ports of a server that no game has started.</summary>
public static class LocalPorts
{
    public const ushort Accounts = 10000;
    public const ushort Leaderboards = 10700;
    public const ushort Trades = 12100;
}
