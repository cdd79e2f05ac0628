/*
 * Opens the tasks popup in the gallery with a prepared player and four tasks in different states,
 * with the tracked one selected.
 */
using Game.Gallery;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class TaskSheet
{
    [GalleryEntry("popup_tasks")]
    private static void ShowTasks(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        var tasks = (TaskSpace)game.core.world.tasks;
        game.me.SetDiary(default, exp: 0, awardedLevel: 0, isPaid: false, isWelcomePopupShown: true, isActive: true).SetHealth(84, 120).SetMoney(640, 12);
        tasks.EnsureEntity(1).SetCompleted();
        tasks.EnsureEntity(2).SetCompleted().SetReward();
        tasks.EnsureEntity(3).SetActive().SetStep(3).SetTracked(true);
        tasks.EnsureEntity(32).SetActive().SetStep(1).EnsureProgressComp().counts.Add(7);
        // EnsureEntity(3) above makes sure that the task exists, hence the "!".
        game.flow.popupFactory.ShowTaskAt(tasks.GetEntity(3)!).Forget();
    });
}
