using System.Runtime.InteropServices;

namespace TarvexLib;

/// <summary>Asks the system for its language. The runtime cannot tell, since we run without its culture data.</summary>
public static class DeviceLang
{
    private const int LongestName = 85;

    /// <summary>Two letters, or nothing.</summary>
    public static string Find()
    {
        var name = OperatingSystem.IsWindows() ? AskWindows() : AskEnvironment();
        return name.Split('-', '_', '.')[0].ToLowerInvariant();
    }

    private static string AskEnvironment() => new[] { "LC_ALL", "LC_MESSAGES", "LANG" }
        .Select(Environment.GetEnvironmentVariable)
        .FirstOrDefault(value => value is { Length: > 0 }) ?? "";

    private static string AskWindows()
    {
        var name = new char[LongestName];
        return new string(name, 0, Math.Max(0, GetUserDefaultLocaleName(name, name.Length) - 1));
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);
}
