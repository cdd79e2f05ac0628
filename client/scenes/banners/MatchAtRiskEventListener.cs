using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Nobody is taken out of a fight for a match. So this tells players elsewhere that theirs is about to begin, or that they have missed it.</summary>
public sealed class MatchAtRiskEventListener(ITarvexCore core, TarvexAppFlow flow)
    : EventListener<ITarvexUserEventMatchAtRisk>(TarvexMeta.UserEventSpaceComponentIds.MatchAtRisk)
{
    protected override void Process(ITarvexUserEventMatchAtRisk happened)
    {
        var (text, advice) = happened.missed
            ? (Terms.UiBannerMatchMissed, Terms.UiBannerMatchMissedDesc)
            : (Terms.UiBannerMatchSoon, Terms.UiBannerMatchSoonDesc);
        flow.sharedScenePresenter.banners.Enqueue(
            LangExtensions.GetArenaName(core.refs.matchInfo[happened.infoId]?.limits?.tier ?? 0), Lang.Tr(text), SoundName.QuestUpdate,
            [Lang.Tr(advice)], [], BannerViewType.Warning);
    }
}
