/*
 * Stages a furnished home for the gallery in four variants: building with or without a chosen
 * card, building rooms, and benches in battle mode. The attributes supply the mode and the planned
 * building. The field and the stock of buildings are filled first, then the scene is opened, and
 * only at the end are the card and the mode set on it.
 */
using Game.Gallery;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

/// <summary>The player's home on the drawing board, and with its benches side by side.</summary>
internal static class BuilderSheet
{
    [GalleryEntry("builder", ArenaGameMode.BuildingBuild, ""), GalleryEntry("builder_place", ArenaGameMode.BuildingBuild, "home_metal_1"),
     GalleryEntry("builder_room", ArenaGameMode.RoomBuild, ""), GalleryEntry("home_benches", ArenaGameMode.Battle, "")]
    private static void ShowBuilder(GalleryStage stage, ArenaGameMode mode, string planned) => GalleryGame.Open(stage, game =>
    {
        var field = HudSheet.Enter(game, "home");
        var (refs, buildings) = (game.core.refs, (BuildingSpace)game.core.world.buildings);
        field.CreateEntity().SetHome(2).SetPlacement(0, 0, 0);
        game.me.SetHome(2).SetMoney(700, 3);
        field.players.First().SetPlacement(27, 20, 90);
        // The index moves each piece by one, so they stand at x 8, 9 and 10.
        foreach (var (i, name) in new[] { "home_wooden_1", "home_fabric_1", "home_decor_sofa" }.Index())
        {
            var bench = field.CreateBuilding((BuildingInfoEntity)refs.buildingInfo.FindByIdent(name)!, 8 + (uint)i, 6, 180);
            // Only in battle mode, and only where there is an inventory. No job is set here, so a
            // workbench with this wood shows as done. The player is moved along to each such bench
            // and ends up before the last.
            if (mode == ArenaGameMode.Battle && bench.inventoryComp is { } output)
            {
                output.container.slots[0].Set(new InventoryStack(refs.itemInfo.FindByIdent("wood")!.id, 5));
                field.players.First().SetPlacement(bench.placementComp!.x, bench.placementComp.y - 2, 0);
            }

            buildings.EnsureEntity(refs.buildingInfo.FindByIdent(name)!.id).AddBuilt(1);
        }

        // These are bought but not built, unlike the three above, so the builder has something
        // left to place.
        foreach (var name in new[] { "home_metal_1", "home_lab_1", "home_chest_1", "home_decor_table" })
            buildings.EnsureEntity(refs.buildingInfo.FindByIdent(name)!.id).AddBought(1);

        // Goes on by a tick, or the benches would count as new in each frame, and lose their badges each time.
        ((TarvexWorld)game.core.world).ticker.currentTick += 1;
        var scene = new ArenaScenePresenter(game.core, game.flow);
        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, scene);
        // The builder is reached through the scene, so a card can be chosen only after ShowScene.
        if (planned.Length > 0)
            scene.buildingBuilder!.SelectCard(refs.buildingInfo.FindByIdent(planned)!);
        scene.arenaWorld.SetGameMode(mode);
    });
}
