/*
 * Turns started and finished tasks into banners, and finished goals into a mere sound. The
 * listener for started tasks keeps state between events: the first shared task of a tick opens a
 * banner, and later ones of that tick add their names to its messages. If A, B and C start in tick
 * 50, A is the large text, and B and C go into the list.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Tasks that begin together share a banner: of many, most would be dropped before anybody has read them.</summary>
public sealed class TaskStartedEventListener(ITarvexCore core, TarvexAppFlow flow)
    : EventListener<ITarvexUserEventTaskStarted>(TarvexMeta.UserEventSpaceComponentIds.TaskStarted)
{
    private Tick _tick;
    /// <summary>
    /// Handed over with the banner and added to afterwards. A new tick needs a new list: clearing
    /// this one would also empty it for a banner that still holds it.
    /// </summary>
    private List<string> _others = [];

    protected override void Process(ITarvexUserEventTaskStarted happened)
    {
        if (core.refs.taskInfo[happened.taskId] is not { } info)
            return;

        if (core.world.tasks[happened.taskId]?.solo is not null)
        {
            // Leaves tick and list alone, so shared tasks before and after it still come together.
            Announce(Terms.UiBannerTaskNewEvent, info, []);
        }
        else if (_tick == core.world.me.currentTick)
        {
            _others.Add(info.GetName());
        }
        else
        {
            (_tick, _others) = (core.world.me.currentTick, []);
            Announce(Terms.UiBannerTaskStartTitle, info, _others);
        }
    }

    private void Announce(string title, ITarvexTaskInfoEntity info, IReadOnlyList<string> messages) =>
        flow.sharedScenePresenter.banners.Enqueue(Lang.Tr(title), info.GetName(), SoundName.QuestGive, messages, [], BannerViewType.Common);
}

public sealed class TaskFinishedEventListener(ITarvexCore core, TarvexAppFlow flow)
    : EventListener<ITarvexUserEventTaskFinished>(TarvexMeta.UserEventSpaceComponentIds.TaskFinished)
{
    protected override void Process(ITarvexUserEventTaskFinished happened)
    {
        if (core.world.tasks[happened.taskId] is not { } task || task.GetInfo() is not { } info)
            return;

        flow.sharedScenePresenter.banners.Enqueue(
            Lang.Tr(Terms.UiBannerTaskFinishTitle), info.GetName(), SoundName.QuestReward,
            task.reward is null ? [] : [Lang.Tr(Terms.UiBannerTaskFinishReward)], [], BannerViewType.Common);
    }
}

public sealed class GoalFinishedEventListener(ISoundManager sound)
    : EventListener<ITarvexUserEventGoalFinished>(TarvexMeta.UserEventSpaceComponentIds.GoalFinished)
{
    protected override void Process(ITarvexUserEventGoalFinished happened) => sound.Play(SoundName.QuestUpdate);
}
