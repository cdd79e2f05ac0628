/*
 * Shows the diary popups in the gallery, each over a game with the same prepared progress. The
 * entries differ only in the paid flag and in the callback they hand to Open, which skips the
 * story, fills the diary and its rewards, and runs the callback last so that the popup finds the
 * state ready.
 */
using Game.Gallery;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class DiarySheet
{
    [GalleryEntry("popup_diary", false), GalleryEntry("popup_diary_paid", true)]
    private static void ShowDiary(GalleryStage stage, bool isPaid) => Open(stage, isPaid, game => game.flow.popupFactory.ShowDiary().Forget());

    [GalleryEntry("popup_diary_points")]
    private static void ShowPoints(GalleryStage stage) => Open(stage, isPaid: false, game => game.flow.popupFactory.ShowBuyDiaryExpBankItem().Forget());

    [GalleryEntry("popup_diary_premium")]
    private static void ShowPremium(GalleryStage stage) => Open(stage, isPaid: false, game => game.flow.popupFactory.ShowBuyDiaryPremiumBankItem().Forget());

    /// <summary>
    /// The status is given directly and not read from the diary, where Open has already marked the
    /// paid reward of level 1 as taken.
    /// </summary>
    [GalleryEntry("popup_diary_gatcha")]
    private static void ShowGatcha(GalleryStage stage) => Open(stage, isPaid: true, game => game.flow.popupFactory.ShowDiaryGatcha(
        game.core.refs.itemInfo.FindByIdent("box_books")!, DiaryExtensions.DiaryLevelRewardStatus.ReadyToTake, game.flow.popupFactory.Diary(), 1,
        isFree: false).Forget());

    [GalleryEntry("popup_diary_pile")]
    private static void ShowPile(GalleryStage stage) => Open(stage, isPaid: true, game =>
    {
        uint[] things = [204, 350, 360, 314, 351];
        foreach (var item in things)
            ((InboxSpace)game.core.world.inbox).CreateEntity().SetItem(item, 5);
        game.flow.popupFactory.ShowDiaryMultiAwardResult([.. game.core.world.inbox.Select(entry => entry.id)]).Forget();
    });

    private static void Open(GalleryStage stage, bool isPaid, Action<GalleryGame> show) => GalleryGame.Open(stage, game =>
    {
        game.SkipStory();
        game.me.SetDiary(default, exp: 65_000, awardedLevel: 12, isPaid, isWelcomePopupShown: true, isActive: true);
        // Leaves something to take: free rewards are taken for levels 1 to 10, so 11 and 12
        // remain; with a paid diary, paid ones are taken for 1 to 9, so 10 to 12 remain.
        for (uint level = 1; level <= 12; level++)
        {
            var reward = ((DiaryRewardSpace)game.core.world.diaryRewardSpace).EnsureEntity(level);
            if (level < 11)
                reward.SetFreeRewardTaken();
            if (isPaid && level < 10)
                reward.SetPaidRewardTaken();
        }

        show(game);
    });
}
