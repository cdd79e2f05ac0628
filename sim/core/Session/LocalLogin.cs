using System.Security.Principal;

namespace Tarvex.Core;

/// <summary>
/// For whom this program runs. A server says it at "/ping" to games on its machine, after the version: each takes only the server of its own
/// login. Earlier servers say the version alone.
/// </summary>
public static class LocalLogin
{
    public static string current { get; } = Find();

    private static string Find()
    {
        if (!OperatingSystem.IsWindows())
            return Environment.UserName;

        // Two domains may know the same name.
        using var identity = WindowsIdentity.GetCurrent();
        return identity.User?.Value ?? identity.Name;
    }
}
