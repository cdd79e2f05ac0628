/*
 * Registers gallery entries that open map popups directly on a stage; where a popup reads game
 * state, the entry sets that state first and then shows the popup through popupFactory.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using Vessel.Gallery;
using Vessel.Scene;

namespace Game;

internal static class MapPopupsSheet
{
    [GalleryEntry("popup_monolith")]
    private static void ShowMonolith(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        game.me.SetAds(game.me.currentTick + 90_000, game.me.currentTick);
        game.flow.popupFactory.ShowMonolith().Forget();
    });

    [GalleryEntry("popup_rate_1")]
    private static void ShowFirstQuestion(GalleryStage stage) => GalleryGame.Open(stage, game => game.flow.popupFactory.ShowRateFirst().Forget());

    [GalleryEntry("popup_rate_2")]
    private static void ShowSecondQuestion(GalleryStage stage) => GalleryGame.Open(stage, game => game.flow.popupFactory.ShowRateSecond().Forget());

    [GalleryEntry("popup_event")]
    private static void ShowEvent(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        // The cast gives access to EnsureEntity, which puts task 32 into the world so that the
        // popup has a task to present; the pin "farm_1" must exist in refs.
        var task = ((TaskSpace)game.core.world.tasks).EnsureEntity(32).SetSolo((Tick)54_000);
        game.flow.popupFactory.ShowTaskPresent(task, game.core.refs.pinInfo.FindByIdent("farm_1")!).Forget();
    });
}
