using Game;
using Ostrel;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>A desktop has a clipboard and a window to close; it offers no logins and reminds of nothing.</summary>
internal sealed class DesktopPlatformController(IQzLogger logger) : FakePlatformController(logger)
{
    public bool isQuitting { get; private set; }

    public override void SetClipboard(string text) => Raylib.SetClipboardText(text);
    public override void QuitGame() => isQuitting = true;
}
