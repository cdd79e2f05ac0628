using System.Diagnostics;
using Ostrel;
using Tarvex.Core;
using Vessel.Scene;

namespace Game;

/// <summary>Stands in where no platform offers its services: nobody can log in there, and nothing reminds the player.</summary>
public class FakePlatformController(IQzLogger logger) : PlatformController(logger)
{
    private const long LeastMemory = 2100L << 20;

    /// <summary>The one that this program was built with.</summary>
    public static readonly TarvexVersion Version =
        typeof(FakePlatformController).Assembly.GetName().Version is { } it
            ? new TarvexVersion((uint)it.Major, (uint)it.Minor, (uint)it.Build, (uint)it.Revision)
            : default;

    public override bool isLowEndDevice => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes < LeastMemory;
    public override string icon => "ui_platform_login";

    // Servers know no code for a desktop.
    public override Code code => Code.Android;
    public override string? userId => null;
    public override VeskSpan userToken => VeskSpan.empty;
    public override uint build => Version.code;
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
        // Links can come from texts, so only these two kinds are opened: others could start a program.
        if (Uri.TryCreate(url, UriKind.Absolute, out var address)
            && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeMailto))
            Process.Start(new ProcessStartInfo(url) { UseShellExecute = true })?.Dispose();
    }

    protected override Task<bool> SignIn() => Task.FromResult(false);
    protected override void SignOut() { }
}
