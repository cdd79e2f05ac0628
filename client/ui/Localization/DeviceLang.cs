using System.Runtime.InteropServices;

namespace TarvexLib;

/// <summary>Asks the system for its language. The runtime cannot tell, since we run without its culture data.</summary>
public static class DeviceLang
{
    private const int LongestList = 1024;
    private const uint ByName = 8;

    /// <summary>Two letters, or nothing.</summary>
    public static string Find()
    {
        var name = OperatingSystem.IsWindows() ? AskWindows() : AskEnvironment();
        return name.Split('-', '_', '.')[0].ToLowerInvariant();
    }

    private static string AskEnvironment() => new[] { "LC_ALL", "LC_MESSAGES", "LANG" }
        .Select(Environment.GetEnvironmentVariable)
        .FirstOrDefault(value => value is { Length: > 0 }) ?? "";

    /// <summary>In which language Windows itself speaks. How it writes dates is another thing: many keep that of their country.</summary>
    private static string AskWindows()
    {
        var names = new char[LongestList];
        var length = names.Length;
        return GetUserPreferredUILanguages(ByName, out _, names, ref length) ? new string(names).Split('\0')[0] : "";
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern bool GetUserPreferredUILanguages(uint flags, out int count, [Out] char[] names, ref int length);
}
