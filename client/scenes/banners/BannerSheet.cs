/*
 * Gallery entries that show one sample banner for each listed view type. The samples are only
 * queued here, so they take the same way through BannerSystem and TryPlay as banners in the game.
 */
using Game.Gallery;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class BannerSheet
{
    /// <summary>
    /// The type given in an entry arrives as the method's second argument. LevelUp is handled by
    /// the last branch, the only one with a parameter row.
    /// </summary>
    [GalleryEntry("banner_level", BannerViewType.LevelUp), GalleryEntry("banner_diary", BannerViewType.Diary),
        GalleryEntry("banner_task", BannerViewType.Common), GalleryEntry("banner_warning", BannerViewType.Warning)]
    private static void ShowBanner(GalleryStage stage, BannerViewType type) => GalleryGame.Open(stage, game =>
    {
        var banners = game.flow.sharedScenePresenter.banners;
        if (type == BannerViewType.Common)
            banners.Enqueue("New task", "Calm the Felted", SoundName.QuestGive, [], [], type);
        else if (type == BannerViewType.Warning)
            banners.Enqueue("Delicates", "Your match starts soon", SoundName.QuestUpdate, ["Go to town or onto the map, or you miss it"], [], type);
        else if (type == BannerViewType.Diary)
            banners.Enqueue("A page is full", "07", SoundName.PlayerLevelUp, ["New rewards in your diary"], [], type);
        else
            banners.Enqueue("Level reached", "12", SoundName.PlayerLevelUp, ["You can make something new"], [new("Health", "120", "145")], type);
    });
}
