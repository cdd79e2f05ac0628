using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>
/// Where the player's files lie if the settings only name a folder: in the user's data folder. In the game's own folder, an account would be passed on with the
/// game, and its two users would log each other out.
/// </summary>
internal static class OwnFolder
{
    /// <summary>All that the game keeps for a login lies side by side.</summary>
    public static readonly string All = Path.GetDirectoryName(ServerFolder.usual)!;

    // Older versions kept them beside the settings. The account comes last: where it is, all the others are.
    private const string Account = "creds.bin";
    private static readonly string[] Files =
        ["server/server.db", "server/server.db-wal", "server/server.db.copy", "preferences.json", "creds.aside.bin", "creds.copy.bin", Account];

    /// <param name="name">Only its letters and digits count, so that it leads nowhere else.</param>
    /// <param name="settingsFolder">The player's older files there are moved along, unless the new folder has an account already.</param>
    public static string Find(string name, string settingsFolder)
    {
        var folder = Path.Combine(All, "tarvex-others", string.Concat(name.Where(char.IsLetterOrDigit)));
        var old = Path.GetFullPath(name, settingsFolder);
        if (!CanRead(Path.Combine(old, Account)) || File.Exists(Path.Combine(folder, Account)))
            return folder;

        // A server that still runs there would lose what it keeps.
        return !ServerFolder.IsTaken(Path.Combine(old, "server")) && TryMove(old, folder) ? folder : old;
    }

    /// <summary>Whether it is there, and not another login's.</summary>
    private static bool CanRead(string file)
    {
        try
        {
            File.OpenRead(file).Dispose();
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return HeldFile.IsHeld(problem);
        }
    }

    /// <summary>False if the disk is full, the home cannot be written, or another program holds one of them.</summary>
    private static bool TryMove(string old, string folder)
    {
        var files = Files.Where(name => File.Exists(Path.Combine(old, name))).ToList();
        try
        {
            foreach (var name in files)
            {
                var file = Path.Combine(folder, name);
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);

                // Copied under another name first: half a copy would be taken for the account.
                File.Copy(Path.Combine(old, name), file + ".new", overwrite: true);
                File.Move(file + ".new", file, overwrite: true);
            }
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return false;
        }

        try
        {
            foreach (var name in files)
                HeldFile.WaitFor(() => File.Delete(Path.Combine(old, name)));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // The old files cannot be deleted, and stay.
        }

        return true;
    }
}
