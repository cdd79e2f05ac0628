using Game.Gallery;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

/// <summary>What leads a player: somebody who talks, and the way to go.</summary>
internal static class GuideSheet
{
    [GalleryEntry("dialog_guru", "stairs", "farm_1"), GalleryEntry("dialog_player", "home", "farm_1")]
    [GalleryEntry("dialog_police", "city", "city"), GalleryEntry("dialog_astronaut", "caravan", "farm_1")]
    private static void ShowDialog(GalleryStage stage, string dialog, string place) => GalleryGame.Open(stage, game =>
    {
        stage.shotSeconds = 2;
        var field = HudSheet.Enter(game, place);
        if (place == "city")
            field.players.First().SetPlacement(45, 8, 0);
        game.me.SetDialog(((TarvexRefsWorld)game.core.refs).dialogInfoSpace.FindByIdent(dialog)!.id);
        Show(game);
    });

    [GalleryEntry("route")]
    private static void ShowRoute(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        var target = HudSheet.EnterFarm(game).CreateEntity().SetChest(1).SetPlacement(30, 50, 0).SetInteractable(Interaction.Chest).SetLocked(30);
        game.me.SetTaskTarget(target.id, TaskTargetSource.FieldSpace);
        Show(game);
    });

    [GalleryEntry("tutor_button")]
    private static void ShowButton(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        HudSheet.EnterFarm(game);
        Show(game);
        game.flow.tutor.Add(new TutorHint(TutorElementName.ArenaInvButton, Lang.Tr(Terms.UiTutorHintInventoryButton), isOnly: true));
    });

    [GalleryEntry("tutor_drag")]
    private static void ShowDrag(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        HudSheet.EnterFarm(game);
        game.flow.playerPopup.ShowEquip();
        game.flow.tutor.Add(new TutorHint(
            TutorElementName.EquipCellPut(1), Lang.Tr(Terms.UiTutorHintEquipSlot), isOnly: true, from: TutorElementName.InventoryCellPut(1)));
    });

    private static void Show(GalleryGame game)
    {
        var scene = new ArenaScenePresenter(game.core, game.flow);
        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, scene);
        scene.serverSystem.Execute();
    }
}
