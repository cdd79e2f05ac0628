/*
 * Picks three milestones out of the stream of events and sends them under fixed names: a new
 * level, the first move and the last tutorial task. Other events match no case and are dropped.
 */
using Tarvex.Core;

namespace Game;

/// <summary>For services that only want to know how far players get.</summary>
public sealed class MilestoneTracker(IAnalyticsService service) : ITrackerClient
{
    /// <summary>
    /// Compared with the item of a finished task, so it must change if the tutorial ends with
    /// another task.
    /// </summary>
    private const int LastTutorialTask = 3;

    public void AppStarted(string userId, string appVer)
    {
        service.Start(userId, appVer);
        service.SetProperty("user_key", userId);
    }

    public void Track(in TrackEvent evt, in TrackEnvironment env, TrackSecond? second)
    {
        switch (evt)
        {
            case { group: TrackGroup.Level, action: TrackAction.Level }:
                // The level is read from the environment, not from the event's value.
                service.Send("level_up", [("level", env.level)]);
                break;
            case { group: TrackGroup.Funnel, action: TrackAction.Done, item: (int)TrackTutorialAction.T_1_1_FirstMove }:
                service.Send("tutorial_begin", []);
                break;
            case { group: TrackGroup.Task, action: TrackAction.Task_Done, item: LastTutorialTask }:
                service.Send("tutorial_complete", []);
                break;
        }
    }
}
