/*
 * Announces level-ups of the player and of the diary through the shared scene's banner queue. Both
 * listeners read the new level from the world and not from the event, so the world must already
 * hold it when the event is processed.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public sealed class LevelUpEventListener(ITarvexCore core, TarvexAppFlow flow)
    : EventListener<ITarvexUserEventLevelUpped>(TarvexMeta.UserEventSpaceComponentIds.LevelUpped)
{
    protected override void Process(ITarvexUserEventLevelUpped happened)
    {
        var level = core.world.me.growth?.level ?? 0;
        // Looks for an exact match: a recipe for level 5 counts at 5 but not at 6, and one without
        // a level condition does not count.
        var hasRecipe = core.refs.craftInfo.Any(recipe => recipe.lvlCondition?.val == level && !recipe.IsForClan());
        flow.sharedScenePresenter.banners.Enqueue(
            Lang.Tr(Terms.UiBannerLvlTitle), level.ToPooledString(), SoundName.PlayerLevelUp,
            hasRecipe ? [Lang.Tr(Terms.UiBannerLvlNewRecipe)] : [],
            [new BannerParameter(Lang.Tr(Terms.UiBannerParameterHealth), happened.lastHp.ToPooledString(), happened.nextHp.ToPooledString())],
            BannerViewType.LevelUp);
    }
}

public sealed class DiaryLevelUpEventListener(ITarvexCore core, TarvexAppFlow flow)
    : EventListener<ITarvexUserEventDiaryLevelUpped>(TarvexMeta.UserEventSpaceComponentIds.DiaryLevelUpped)
{
    protected override void Process(ITarvexUserEventDiaryLevelUpped happened)
    {
        if (core.world.me.IsDiaryActive())
        {
            // The level has at least two digits: 7 reads 07.
            flow.sharedScenePresenter.banners.Enqueue(
                Lang.Tr(Terms.UiBannerDiaryTitle), core.world.me.GetCurrentDiaryLevel().ToString("00"), SoundName.PlayerLevelUp,
                [Lang.Tr(Terms.UiBannerDiaryNewRewards)], [], BannerViewType.Diary);
        }
    }
}
