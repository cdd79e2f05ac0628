/*
 * Opens the city field in the gallery with the player at the entry's x and y, adds entities for
 * the spawns that belong to the place itself, and only then shows the arena scene.
 */
using Game.Gallery;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

/// <summary>The people of Pegtown where they live, while they talk.</summary>
internal static class TownSheet
{
    [GalleryEntry("town_gate", 45, 11), GalleryEntry("town_square", 45, 36), GalleryEntry("town_screen", 49, 40)]
    [GalleryEntry("town_shops", 29, 45), GalleryEntry("town_trade", 36, 29), GalleryEntry("town_barber", 54, 26)]
    private static void ShowTown(GalleryStage stage, int x, int y) => GalleryGame.Open(stage, game =>
    {
        // Talks begin after 5 to 10 seconds by default, so a shorter shot could miss them.
        stage.shotSeconds = 12;
        var field = HudSheet.Enter(game, "city");
        field.players.First().SetPlacement(x, y, 45);
        foreach (var spawn in field.info.spawnInfoSubspaceComp!.space.entities)
        {
            // Enemies and entrances are left out, as are spawns without a place or an ident.
            if (spawn is { enemyComp: null, entranceComp: null, placementComp: { } place, identComp: { } ident })
                field.CreateEntity().SetIdent(ident.name).SetPlacement(place.x, place.y, place.r);
        }

        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, new ArenaScenePresenter(game.core, game.flow));
    });
}
