/*
 * Keeps the action of each economy event in the order of the calls and drops plain events, so that
 * a test can read what was counted.
 */
namespace Tarvex.Server.Tests;

/// <summary>When a player's things were counted.</summary>
internal sealed class EconomyLog : ITarvexTracker, ITarvexEconomyTracker
{
    public List<TrackAction> actions { get; } = [];

    public void Track(in TrackEvent trackEvent, in TrackEnvironment trackEnvironment, TrackSecond? trackSecond)
    {
    }

    public void TrackEconomy(in TrackEvent trackEvent, in TrackEnvironment trackEnvironment, in TrackEconomy trackEconomy) =>
        actions.Add(trackEvent.action);
}
