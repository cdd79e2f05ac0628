using System.Runtime.InteropServices;
using Ostrel;

namespace Tarvex.Desktop;

/// <summary>The game cannot start on this machine. The player reads the message.</summary>
internal sealed partial class StartException(string message) : Exception(message)
{
    private const uint ErrorIcon = 0x10;

    /// <summary>On Windows nobody sees a console, so the player reads it in a box.</summary>
    public void Tell(IQzLogger? logger)
    {
        logger?.LogError(Message);
        if (OperatingSystem.IsWindows())
            MessageBox(0, Message, "Tarvex", ErrorIcon);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
