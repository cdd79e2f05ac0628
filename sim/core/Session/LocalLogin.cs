using System.Security.Principal;

namespace Tarvex.Core;

/// <summary>
/// For whom this program runs. A server says it at "/ping" to games on its machine, after the version: each takes only the server of its own
/// login. Earlier servers say the version alone.
/// </summary>
public static class LocalLogin
{
    public static string current { get; } = Find();

    /// <summary>A server that a game has started is only for that one's player; one that was started alone is for all of the login.</summary>
    /// <param name="player">The folder of his files.</param>
    public static string Describe(string? player) => player is null ? current : $"{current} {player}";

    private static string Find()
    {
        if (!OperatingSystem.IsWindows())
            return Environment.UserName;

        // Two domains may know the same name.
        using var identity = WindowsIdentity.GetCurrent();
        return identity.User?.Value ?? identity.Name;
    }
}
