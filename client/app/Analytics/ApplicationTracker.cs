using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Hands each event to all services. One that fails does not stop the others, nor the game.</summary>
public sealed class ApplicationTracker : ITarvexTracker, ITrackerClient, ITarvexEconomyTracker
{
    private readonly IReadOnlyList<ITrackerClient> _trackers;
    private readonly IQzLogger _logger;

    /// <param name="product">Collects everything.</param>
    /// <param name="milestones">Hear only of levels and of the tutorial's begin and end.</param>
    public ApplicationTracker(
        ITarvexCore core, IQzLogger logger, IAnalyticsService? product = null, params IReadOnlyList<IAnalyticsService> milestones)
    {
        _logger = logger;
        tally = new TallyTracker(core, product);
        _trackers = [tally, .. milestones.Select(service => new MilestoneTracker(service))];
    }

    /// <summary>For what the client itself has to tell.</summary>
    public TallyTracker tally { get; }

    public void AppStarted(string userId, string appVer) => Tell(tracker => tracker.AppStarted(userId, appVer));

    public void Track(in TrackEvent evt, in TrackEnvironment env, TrackSecond? second)
    {
        var (copy, environment) = (evt, env);
        Tell(tracker => tracker.Track(copy, environment, second));
    }

    public void TrackEconomy(in TrackEvent trackEvent, in TrackEnvironment trackEnvironment, in TrackEconomy trackEconomy)
    {
        var (copy, environment, economy) = (trackEvent, trackEnvironment, trackEconomy);
        Tell(tracker => (tracker as ITarvexEconomyTracker)?.TrackEconomy(copy, environment, economy));
    }

    private void Tell(Action<ITrackerClient> call)
    {
        foreach (var tracker in _trackers)
        {
            try
            {
                call(tracker);
            }
            catch (Exception problem)
            {
                _logger.LogException(problem);
            }
        }
    }
}
