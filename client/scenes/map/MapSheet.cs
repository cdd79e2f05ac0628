/*
 * Sets up one made-up game state and shows the map scene with it, once with the HUD menu closed
 * and once with it open. The state is filled first, then the presenter is created and shown, and
 * the menu opens last because it belongs to that presenter.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class MapSheet
{
    /// <summary>
    /// The second argument arrives as isMenuOpened.
    /// </summary>
    [GalleryEntry("scene_map", false), GalleryEntry("hud_menu", true)]
    private static void ShowMap(GalleryStage stage, bool isMenuOpened) => GalleryGame.Open(stage, game =>
    {
        var core = game.core;
        game.SkipStory();
        ((TaskSpace)core.world.tasks).EnsureEntity(1).SetReward();
        ((TaskSpace)core.world.tasks).EnsureEntity(32).RemoveCompletedComp().SetActive().SetStep(1).SetTracked(true);
        game.me.SetName("Mira");
        game.me.SetDailyBonusUpdate((Tick)50000, 3);
        game.me.SetGrowth(400, 2);
        game.me.SetDiary(default, exp: 0, awardedLevel: 0, isPaid: false, isWelcomePopupShown: true, isActive: true);
        game.me.SetPin(1, PinOwner.Local);
        // MapWorld.IsVisible wants a visible component on the user's pin, so without this loop
        // PinVisibilitySystem would hide the places.
        foreach (var pin in core.refs.pinInfo)
            ((PinSpace)core.world.userPins).EnsureEntity(pin.id).SetVisible();

        var offer = core.refs.bankInfo.FindByIdent("oxv.special_1")!;
        ((BankSpace)core.world.bank).EnsureEntity(offer.id).SetSpecial().SetExpirable((Tick)TimeExtensions.InTicks(hours: 28));
        var friends = core.world.clan.memberSpace;
        // A new id differs from the player's own, so FindClanNicks does not drop the member as
        // being the player.
        friends.EnsureEntity(1).SetUser(Guid.NewGuid(), default, "Bruno", 7).SetOnline(11);
        friends.EnsureEntity(2).SetUser(Guid.NewGuid(), default, "Lena", 9).SetOnline(11);
        friends.EnsureEntity(3).SetUser(Guid.NewGuid(), default, "Wool", 3).SetOnline(2);
        var map = new MapScenePresenter(core, game.flow);
        game.ShowScene(Const.FetchablesAssets.Scenes.MapScene, map);
        if (isMenuOpened)
            map.buttonsMenuPresenter.OnOpenClicked();
    });
}
