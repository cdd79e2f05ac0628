/*
 * Fills gallery stages with places to look at: each entry's last three arguments become the name,
 * x and y of ShowPlace. It enters the named field, puts the first player at x, y, adds the
 * inhabitants from the spawn data, and only then shows the arena scene.
 */
using Game.Gallery;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

/// <summary>Places with all that happens there while nobody does anything.</summary>
internal static class VisitSheet
{
    [GalleryEntry("town_gate", "city", 45, 11), GalleryEntry("town_square", "city", 45, 32), GalleryEntry("town_screen", "city", 49, 40)]
    [GalleryEntry("town_shops", "city", 29, 45), GalleryEntry("town_trade", "city", 36, 29), GalleryEntry("town_barber", "city", 54, 26)]
    [GalleryEntry("barn_outside", "farm_1", 66, 6), GalleryEntry("barn_inside", "farm_1", 67, 12)]
    private static void ShowPlace(GalleryStage stage, string name, int x, int y) => GalleryGame.Open(stage, game =>
    {
        stage.shotSeconds = 12;
        var field = HudSheet.Enter(game, name);
        field.players.First().SetPlacement(x, y, 45);
        foreach (var spawn in field.info.spawnInfoSubspaceComp!.space.entities)
        {
            // Enemies and entrances are left out, as is any spawn that lacks a placement or an
            // ident.
            if (spawn is { enemyComp: null, entranceComp: null, placementComp: { } place, identComp: { } ident })
                field.CreateEntity().SetIdent(ident.name).SetPlacement(place.x, place.y, place.r);
        }

        game.ShowScene(Const.FetchablesAssets.Scenes.ArenaScene, new ArenaScenePresenter(game.core, game.flow));
    });
}
