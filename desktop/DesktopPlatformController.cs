using Game;
using Ostrel;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>A desktop has a clipboard, but offers no logins and reminds of nothing.</summary>
internal sealed class DesktopPlatformController(IQzLogger logger) : FakePlatformController(logger)
{
    public override bool canSignIn => false;
    public override bool canRemind => false;
    public override bool canVibrate => false;

    public override void SetClipboard(string text) => Raylib.SetClipboardText(text);
}
