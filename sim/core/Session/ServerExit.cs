namespace Tarvex.Core;

/// <summary>How a server's process ends. The game that has started it tells its player, in the player's language.</summary>
public enum ServerExit
{
    Fine = 0,

    /// <summary>Only the last lines that the server has written say why.</summary>
    Failed = 1,
    NoRoom = 2,
    NoFolder = 3,
    FolderInUse = 4,
    WrongClock = 5,
}
