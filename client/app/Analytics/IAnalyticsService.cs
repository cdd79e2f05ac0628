namespace Game;

/// <summary>An external service that collects what happens in the game. It needs a key; without one there is no service.</summary>
public interface IAnalyticsService
{
    void Start(string userId, string appVersion);
    void SetProperty(string name, string value);

    /// <summary>What the player has reached at the moment.</summary>
    void SetLevel(int level);

    void LevelUp(int level);

    /// <param name="isGain">Otherwise it was spent.</param>
    void AddMoney(string currency, int amount, bool isGain);

    /// <param name="parameters">In order; a name can come twice.</param>
    void Send(string name, IReadOnlyList<(string name, object value)> parameters);
}

public interface ITrackerClient
{
    void AppStarted(string userId, string appVer);
    void Track(in Tarvex.Core.TrackEvent evt, in Tarvex.Core.TrackEnvironment env, Tarvex.Core.TrackSecond? second);
}
