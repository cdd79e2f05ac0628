/*
 * Tells the player by banner whether saving works: a plain one without messages if it does,
 * otherwise a warning with a line of advice. Both share title and sound.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

public sealed class SavingEventListener(TarvexAppFlow flow) : EventListener<ITarvexUserEventSaving>(TarvexMeta.UserEventSpaceComponentIds.Saving)
{
    protected override void Process(ITarvexUserEventSaving happened)
    {
        if (happened.works)
            Show(Terms.UiBannerSavingWorks, [], BannerViewType.Common);
        else
            Show(Terms.UiBannerSavingFailed, [Lang.Tr(Terms.UiBannerSavingFailedDesc)], BannerViewType.Warning);
    }

    private void Show(string text, string[] messages, BannerViewType type) =>
        flow.sharedScenePresenter.banners.Enqueue(Lang.Tr(Terms.UiBannerSavingTitle), Lang.Tr(text), SoundName.QuestUpdate, messages, [], type);
}
