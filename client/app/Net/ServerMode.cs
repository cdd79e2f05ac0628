namespace Game;

/// <summary>Which family of servers the game talks to.</summary>
public static class ServerMode
{
    public const string Production = "production";
    public const string Staging = "staging";

    /// <summary>On this machine; the game starts it by itself.</summary>
    public const string Local = "local";

    /// <summary>No login: some services answer from files.</summary>
    public const string Direct = "direct";

    public static readonly IReadOnlyList<string> All = [Production, Staging, Local, Direct];

    public static string Current => Deployment.current.serverMode;
}
