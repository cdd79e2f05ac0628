namespace Tarvex.Desktop;

/// <summary>The game cannot start on this machine. The player reads the message.</summary>
internal sealed class StartException(string message) : Exception(message);
