using Tarvex.Core;
using TarvexLib;

namespace Game;

public sealed class SavingEventListener(TarvexAppFlow flow) : EventListener<ITarvexUserEventSaving>(TarvexMeta.UserEventSpaceComponentIds.Saving)
{
    protected override void Process(ITarvexUserEventSaving happened) => flow.sharedScenePresenter.banners.Enqueue(
        Lang.Tr(Terms.UiBannerSavingTitle), Lang.Tr(happened.works ? Terms.UiBannerSavingWorks : Terms.UiBannerSavingFailed), SoundName.QuestUpdate,
        happened.works ? [] : [Lang.Tr(Terms.UiBannerSavingFailedDesc)], [], BannerViewType.Common);
}
