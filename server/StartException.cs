using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Tarvex.Server;

/// <summary>The server cannot start as things are. Whoever starts it can mend that: the message says what to look at, in one line.</summary>
public sealed class StartException(string message) : Exception(message)
{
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
            throw new StartException($"{failure}: {problem.Message}");
        }
    }
}
