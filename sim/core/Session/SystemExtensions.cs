/*
 * Moves the session between its states. ConnectSystem calls Connect on an offline session and Sync
 * once the channel is online, and SyncSystem calls Online when the first full state is read.
 * Disconnect leads back to Offline for another attempt, or to Down, at which TarvexCore stops
 * updating until Run calls Up.
 */
namespace Tarvex.Core;

/// <summary>The session's state machine: nothing else changes its status.</summary>
public static class SystemExtensions
{
    public const string ReadError = "read error";

    private const int MaxAttempts = 3;

    public static Tick GetLocalTick(this TimerComponent timer) => TimeExtensions.TimeToTick(timer.realTimeMs);

    public static void Up(this SessionComponent session)
    {
        (session.status, session.needReload) = (SessionStatus.Offline, false);
        (session.attemptCounter, session.readErrorCounter) = (0, 0);
        session.Log("Session is up");
    }

    public static void Connect(this SessionComponent session)
    {
        session.attemptCounter++;
        session.connectCounter++;
        // Here entity must not be null: the clock and the logger are both reached through it.
        session.time = session.entity!.space.timer.GetLocalTick();
        session.status = SessionStatus.Connecting;
        session.Log($"Session connecting [{session.time}] attempt={session.attemptCounter}");
    }

    public static void Sync(this SessionComponent session)
    {
        session.status = SessionStatus.Syncing;
        session.Log("Session syncing");
    }

    public static void Online(this SessionComponent session)
    {
        (session.status, session.attemptCounter) = (SessionStatus.Online, 0);
        session.Log("Session online");
    }

    public static void Disconnect(this SessionComponent session, string reason)
    {
        session.CloseChannel();
        // Online zeroes attemptCounter, so states that fail to read after a good sync need a count
        // of their own. A reason other than ReadError sets it back to 0.
        session.readErrorCounter = reason == ReadError ? session.readErrorCounter + 1 : 0;

        // The next session brings the same state, and perhaps the same error.
        var isHopeless = Math.Max(session.attemptCounter, session.readErrorCounter) >= MaxAttempts;
        // Attempts 1 and 2 that fail give Offline, from which ConnectSystem tries again; the third
        // gives Down.
        session.status = isHopeless ? SessionStatus.Down : SessionStatus.Offline;
        session.Log(session.status == SessionStatus.Down ? "Session is down" : $"Session offline ({reason})");
    }

    /// <summary>Ends the session so that the next login reloads the player.</summary>
    public static void Reconnect(this SessionComponent session)
    {
        // Skips Offline, where ConnectSystem would open a new channel. The needReload flag lasts
        // until Up clears it.
        session.CloseChannel();
        (session.status, session.needReload) = (SessionStatus.Down, true);
        session.Log("Session is down (reconnect)");
    }

    private static void CloseChannel(this SessionComponent session)
    {
        session.channel?.Close();
        session.channel = null;
    }

    private static void Log(this SessionComponent session, string text) => session.entity!.space.logger.Log(text);
}
