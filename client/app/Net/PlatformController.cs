using Ostrel;
using Tarvex.Core;
using Vessel.Storage;
using TarvexLib;

namespace Game;

/// <summary>
/// The game's one door to the device: the player's login at its platform, reminders, clipboard, vibration, the end of the program.
/// </summary>
public abstract class PlatformController(IQzLogger logger)
{
    public enum Code : byte
    {
        Fake = 0,
        Android = 1,
        Ios = 2,
    }

    protected readonly IQzLogger _logger = logger;

    protected TarvexAppFlow _flow { get; private set; } = null!;

    public virtual bool isLowEndDevice => false;

    /// <summary>What it cannot do, the settings do not offer.</summary>
    public virtual bool canSignIn => true;
    public virtual bool canRemind => true;
    public virtual bool canVibrate => true;
    public abstract string icon { get; }
    public abstract Code code { get; }
    public abstract string? userId { get; }

    /// <summary>What proves to a server that this is the user.</summary>
    public abstract VeskSpan userToken { get; }

    public abstract uint build { get; }
    public abstract string consentString { get; }

    public string appVersion => new TarvexVersion(build).ToString();
    public string appVersionFull => new TarvexVersion(build).Full();

    /// <summary>Whether the player has logged in at the platform, now or in an earlier session.</summary>
    public bool isLoggedIn
    {
        get => Preferences.GetInt(PreferenceKey.PlatformLoggedIn) == 1;
        private set => Preferences.Set(PreferenceKey.PlatformLoggedIn, value ? 1 : 0);
    }

    /// <summary>Whether the player said no. Then the game does not ask at its start.</summary>
    public bool isLoginRejected
    {
        get => Preferences.GetInt(PreferenceKey.PlatformLoginRejected) == 1;
        private set => Preferences.Set(PreferenceKey.PlatformLoginRejected, value ? 1 : 0);
    }

    public void SetFlow(TarvexAppFlow flow) => _flow = flow;

    public virtual Task Load()
    {
        _logger.Log($"PlatformController.Load started, isLoggedIn={isLoggedIn}, isLoginRejected={isLoginRejected}");
        return isLoggedIn || !isLoginRejected ? LogIn() : Task.CompletedTask;
    }

    public async Task<bool> LogIn()
    {
        var result = false;
        try
        {
            result = await SignIn();
            SetLogin(isIn: result, isRejected: !result);
        }
        catch (Exception problem)
        {
            SetLogin(isIn: false, isRejected: false);
            _logger.LogException(problem, "LogIn");
        }

        return result;
    }

    public void LogOut()
    {
        SignOut();
        SetLogin(isIn: false, isRejected: false);
    }

    /// <summary>Logs out, and keeps the game from asking for a login at its next start.</summary>
    public void LogOutAndIgnore()
    {
        SignOut();
        SetLogin(isIn: false, isRejected: true);
    }

    public abstract void RequestReview();
    public abstract void SetClipboard(string text);

    /// <summary>One with the same id takes the place of the earlier one.</summary>
    public abstract void ScheduleLocalNotification(int id, string title, string message, int delaySeconds);
    public abstract void CancelLocalNotification(int id);
    public abstract void ClearAllNotifications();

    /// <summary>Zero or less if the game was not opened by one.</summary>
    public abstract int GetLaunchNotificationID();

    public abstract void QuitGame();
    public abstract void OpenUrl(string url);
    public abstract void Vibrate(long milliseconds);

    protected abstract Task<bool> SignIn();
    protected abstract void SignOut();

    private void SetLogin(bool isIn, bool isRejected)
    {
        (isLoggedIn, isLoginRejected) = (isIn, isRejected);
        Preferences.Save();
    }
}
