namespace Tarvex.Core;

/// <summary>
/// Where a server keeps its things. As long as it runs, it holds a lock there, and a note beside it says its port: so a game finds its player's
/// server, whatever port that has. A note that was left behind does no harm: nobody holds the lock, and the next server to take it deletes the note.
/// </summary>
public static class ServerFolder
{
    /// <summary>The folder of a server that is given no other.</summary>
    public static string usual { get; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "tarvex-server");

    /// <summary>Null if another server still holds the folder when the patience is over.</summary>
    public static ProcessLock? TryTake(string folder, TimeSpan patience)
    {
        var taken = ProcessLock.TryTake(GetLock(folder), patience);
        if (taken is not null)
            HeldFile.WaitFor(() => File.Delete(GetNote(folder)));
        return taken;
    }

    public static bool IsTaken(string folder) => ProcessLock.IsHeld(GetLock(folder));

    /// <param name="process">
    /// The process id of a server that only serves the game that has started it; 0 for one that was started alone and is for all who look.
    /// </param>
    public static void WritePort(string folder, int port, int process) =>
        HeldFile.WaitFor(() => File.WriteAllText(GetNote(folder), $"{port} {process}"));

    /// <summary>Null as long as no server is ready.</summary>
    public static (ushort port, int process)? ReadPort(string folder)
    {
        try
        {
            // Shared, or the server could not write or delete it meanwhile on Windows.
            using var note = new StreamReader(new FileStream(
                GetNote(folder), FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
            return note.ReadToEnd().Split(' ') is [var first, var second] && ushort.TryParse(first, out var port) && int.TryParse(second, out var process)
                ? (port, process)
                : null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static string GetLock(string folder) => Path.Combine(folder, "server.lock");
    private static string GetNote(string folder) => Path.Combine(folder, "server.port");
}
