using System.Diagnostics;
using Ostrel;
using Tarvex.Core;
using Vessel.Scene;

namespace Game;

/// <summary>Stands in where no platform offers its services: nobody can log in there, and nothing reminds the player.</summary>
public class FakePlatformController(IQzLogger logger) : PlatformController(logger)
{
    private const long LeastMemory = 2100L << 20;

    public static readonly TarvexVersion Version = new(1, 2, 15, 939);

    public override bool isLowEndDevice => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes < LeastMemory;
    public override string icon => "ui_platform_login";
    public override Code code => Code.Fake;
    public override string? userId => null;
    public override VeskSpan userToken => VeskSpan.empty;
    public override uint build => ServerMode.Current == ServerMode.Local ? 0 : Version.code;
    public override string consentString => "";

    public override void RequestReview() { }
    public override void SetClipboard(string text) { }
    public override void ScheduleLocalNotification(int id, string title, string message, int delaySeconds) { }
    public override void CancelLocalNotification(int id) { }
    public override void ClearAllNotifications() { }
    public override int GetLaunchNotificationID() => -1;
    public override void QuitGame() => Loop.End();
    public override void Vibrate(long milliseconds) { }

    public override void OpenUrl(string url)
    {
        // Texts can hold links, so nothing else may start a program.
        if (Uri.TryCreate(url, UriKind.Absolute, out var address)
            && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeMailto))
            Process.Start(new ProcessStartInfo(url) { UseShellExecute = true })?.Dispose();
    }

    protected override Task<bool> SignIn() => Task.FromResult(false);
    protected override void SignOut() { }
}
