using Game.Art.Effects;
using Game.Art.Pictures;
using Game.Art.Sounds;
using Game.Art.Sprites;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Assets;
using Vessel.Audio;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Tells the engine what can be asked for by name. Each part of the game adds its own templates.</summary>
public static class GameAssets
{
    public static void Add()
    {
        // Recordings are asked for by path, music by its name.
        AssetCatalogue.AddSource<SoundClip>(path =>
            path.LastIndexOf('/') is >= 0 and var end ? SoundBook.Find(path[(end + 1)..]) : SoundBook.FindMusic(path));

        AssetCatalogue.Add(new Template(StartScreenView.TemplateName, StartScreenView.Build));
        AssetCatalogue.Add(new Template(LocationScreenView.TemplateName, LocationScreenView.Build));
        AssetCatalogue.Add(Const.FetchablesAssets.Scenes.CreationScene, AiringCupboard.Build, CreationSceneView.Build);
        AssetCatalogue.Add(Const.FetchablesAssets.Scenes.MapScene, Country.Build, MapSceneView.Build);
        NotificationTemplates.Add();
        SharedSceneView.AddTemplates();
        ArenaTemplates.Add();
    }

    /// <summary>What is needed from the first frame on. Can run on any thread.</summary>
    public static SpriteSheet Paint()
    {
        var sprites = new SpriteSheet();
        KitSprites.Paint(sprites);
        EffectSprites.Paint(sprites);
        return sprites;
    }

    /// <summary>Paints a sprite when it is first asked for, or takes a picture of its model.</summary>
    /// <returns>False if the name is unknown.</returns>
    public static bool TryAddSprite(string name)
    {
        if (SpriteBook.Find(name) is not { } recipe)
            return false;

        recipe.AddTo(UiWorld.sprites, name, RenderWorld.pictures);
        return true;
    }
}
