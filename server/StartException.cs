using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Tarvex.Server;

/// <summary>The server cannot start as things are. Whoever starts it can mend that: the message says what to look at, in one line.</summary>
public sealed class StartException(string message, ServerExit exit = ServerExit.Failed) : Exception(message)
{
    // Error codes of SQLite for a full disk: the usual one, and that for the file by which its connections share memory.
    private const int Full = 13;
    private const int NoSharedMemory = 4874;

    // Error codes of SQLite for a file that it may not write or open.
    private const int ReadOnly = 8;
    private const int CannotOpen = 14;

    // Error codes of a full disk: Linux and macOS, then Windows.
    private static readonly int[] FullErrors = [28, unchecked((int)0x80070070)];

    public ServerExit exit { get; } = exit;

    /// <param name="failure">What to say when the machine refuses a step of the start.</param>
    public static T Try<T>(string failure, Func<T> step)
    {
        try
        {
            return step();
        }
        catch (Exception problem)
            when (problem is IOException or UnauthorizedAccessException or SocketException or SqliteException or CryptographicException
                or ArgumentException)
        {
            var exit = FindExit(problem);
            throw new StartException($"{failure}: {(exit == ServerExit.NoRoom ? "the disk is full" : problem.Message)}", exit);
        }
    }

    private static ServerExit FindExit(Exception problem) => problem switch
    {
        SqliteException { SqliteErrorCode: Full } or SqliteException { SqliteExtendedErrorCode: NoSharedMemory } => ServerExit.NoRoom,
        IOException when FullErrors.Contains(problem.HResult) => ServerExit.NoRoom,
        SqliteException { SqliteErrorCode: ReadOnly or CannotOpen } or UnauthorizedAccessException => ServerExit.NoFolder,
        _ => ServerExit.Failed,
    };
}
