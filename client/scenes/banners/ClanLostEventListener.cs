/*
 * Puts a warning banner into the shared scene's queue when the clan-lost event arrives, with fixed
 * texts and no further messages.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

public sealed class ClanLostEventListener(TarvexAppFlow flow) : EventListener<ITarvexUserEventClanLost>(TarvexMeta.UserEventSpaceComponentIds.ClanLost)
{
    protected override void Process(ITarvexUserEventClanLost happened) => flow.sharedScenePresenter.banners.Enqueue(
        Lang.Tr(Terms.UiClan), Lang.Tr(Terms.UiBannerClanLost), SoundName.QuestUpdate, [], [], BannerViewType.Warning);
}
