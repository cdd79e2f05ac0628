using Tarvex.Core;
using TarvexLib;

namespace Game;

public sealed class TaskStartedEventListener(ITarvexCore core, TarvexAppFlow flow)
    : EventListener<ITarvexUserEventTaskStarted>(TarvexMeta.UserEventSpaceComponentIds.TaskStarted)
{
    protected override void Process(ITarvexUserEventTaskStarted happened)
    {
        if (core.refs.taskInfo[happened.taskId] is not { } info)
            return;

        var isEvent = core.world.tasks[happened.taskId]?.solo is not null;
        flow.sharedScenePresenter.banners.Enqueue(
            Lang.Tr(isEvent ? Terms.UiBannerTaskNewEvent : Terms.UiBannerTaskStartTitle), info.GetName(), SoundName.QuestGive, [], [],
            BannerViewType.Common);
    }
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
