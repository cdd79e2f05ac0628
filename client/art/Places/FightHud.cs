/*
 * Builds the screen over the fight: the player's panel, the goals, a live map and three round
 * buttons. Add hangs them on one canvas, and each Create method returns a loose SceneObject that
 * its caller places. Pictures are found by name in the shared SpriteSheet, so a name missing there
 * is first reserved or added, and only then shown. The names, figures, goals and bar lengths are
 * fixed here and don't follow the Fighters; only the map looks at the world, through a camera of
 * its own.
 */
using System.Numerics;
using Game.Art.Sprites;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game.Art.Places;

/// <summary>What lies over the fight: me, the goals, and what I hold.</summary>
internal static class FightHud
{
    private static readonly Rgba Surface = KitColors.Black.Fade(0.72f);

    /// <param name="world">Where the camera of the map hangs.</param>
    public static void Add(SceneObject world, SpriteSheet sprites, MeshData hero)
    {
        var screen = new SceneObject("Hud");
        world.children.Add(screen);
        screen.Add<Canvas>().order = 75;
        screen.children.Add(CreatePlayer(sprites, hero).At(new Rect(Space.Screen, Space.Screen, 440, 112)));
        screen.children.Add(CreateGoals().Hanging(Vector2.One, new Vector2(400, 186), new Vector2(-Space.Screen)));
        // The goals above are 186 high and start one Space.Screen down, the map starts 234 down,
        // so the gap is 48 less that margin. A taller goals panel needs a larger number here.
        screen.children.Add(CreateMap(world, sprites).Hanging(Vector2.One, new Vector2(220), new Vector2(-Space.Screen, -234)));
        foreach (var (item, size, place) in (ReadOnlySpan<(string, float, Vector2)>)
            [
                ("item_pistol_1", 206, new Vector2(-58, 58)), ("item_bandages_clean", 128, new Vector2(-292, 54)),
                ("item_bag_1", 128, new Vector2(-108, 286)),
            ])
            screen.children.Add(CreateAction(sprites, item, size).Hanging(new Vector2(1, 0), new Vector2(size), place));
    }

    private static SceneObject CreatePlayer(SpriteSheet sprites, MeshData hero)
    {
        var panel = PanelParts.Fill(Surface, Round.Card).sceneObject;
        var frame = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot);
        panel.children.Add(frame.sceneObject.At(new Rect(8, 8, 96, 96)));
        // The face is 88 wide inside a frame of 96, offset by 4, which leaves an even rim.
        panel.children.Add(PanelParts.Picture(TakeFace(sprites, hero), KitColors.White).sceneObject.At(new Rect(12, 12, 88, 88)));
        panel.children.Add(PanelParts.Text(Ink.Strong, text: "Nell").sceneObject.At(new Rect(120, 8, 200, 36)));
        panel.children.Add(PanelParts.Text(Ink.SmallStrong, TextAlign.Right, "120 / 120").sceneObject.At(new Rect(284, 8, 140, 36)));
        panel.children.Add(CreateBar(KitColors.Condition(1), 1).At(new Rect(120, 52, 304, 22)));
        panel.children.Add(CreateBar(ColorProvider.Get(Colors.Default.Orange), 0.62f).At(new Rect(120, 84, 304, 10)));
        return panel;
    }

    private static string TakeFace(SpriteSheet sprites, MeshData hero)
    {
        const string name = "Nell's face";
        const int size = 128;

        // The name is the key. Once the sheet has it, the picture is reused and the hero handed in
        // isn't looked at.
        if (!sprites.TryFind(name, out _))
        {
            var (x, y) = sprites.Reserve(name, size, size);
            RenderWorld.pictures.Add(PictureStudio.OfHead(hero, new Rect(x, y, size, size)));
        }

        return name;
    }

    private static SceneObject CreateGoals()
    {
        var panel = PanelParts.Fill(Surface, Round.Card).sceneObject;
        var title = Ink.Heading with { color = ColorProvider.Get(Colors.Default.Orange) };
        panel.children.Add(PanelParts.Text(title, text: "Clothesline Farm").sceneObject.At(new Rect(16, 10, 368, 44)));
        (string, string)[] goals = [("Felted sent home", "3/12"), ("Tufts off the fences", "23/40"), ("The big one's chest", "")];
        foreach (var (i, (goal, count)) in goals.Index())
        {
            // Rows are 38 apart, at 60, 98 and 136. The third ends at 172, inside the panel's 186,
            // so a fourth would need a higher panel in Add.
            panel.children.Add(PanelParts.Text(Ink.Body, text: goal).sceneObject.At(new Rect(16, 60 + i * 38, 280, 36)));
            panel.children.Add(PanelParts.Text(Ink.Strong, TextAlign.Right, count).sceneObject.At(new Rect(284, 60 + i * 38, 100, 36)));
        }

        return panel;
    }

    /// <summary>What a second camera sees from above, with a mark on everybody.</summary>
    private static SceneObject CreateMap(SceneObject world, SpriteSheet sprites)
    {
        const string name = "Farm map";
        const int size = 160;

        if (!sprites.TryFind(name, out _))
            sprites.Reserve(name, size, size);
        var uv = sprites[name].uv;
        // uv is a share of the sheet, while the camera's target wants pixels: on a sheet 1000
        // wide, 0.25 would be pixel 250. The camera draws straight into the reserved patch, which
        // the Picture below shows by name.
        var area = new Rect(uv.x * SpriteSheet.Width, uv.y * SpriteSheet.Height, size, size);
        var camera = new Camera { target = new Picture(area) { oversampling = 2 }, interval = 4, flatSize = 10, near = 1, far = 60 };
        var eye = new SceneObject("Map camera") { parts = { camera } };
        (eye.transform.localPosition, eye.transform.localRotation) = (new Vector3(0, 40, 0), Projection.Euler(90, GameView.Yaw));

        var map = PanelParts.Fill(Surface, Round.Slot).sceneObject;
        map.children.Add(PanelParts.Picture(name, KitColors.White).sceneObject.Everywhere(4));
        // The camera belongs to the world it films and not to the canvas, so only the panel is
        // returned.
        world.children.Add(eye);
        return map;
    }

    private static SceneObject CreateAction(SpriteSheet sprites, string item, float size)
    {
        if (!sprites.TryFind(item, out _))
            SpriteBook.Find(item)!.AddTo(sprites, item, RenderWorld.pictures);
        var button = PanelParts.Picture("circle", KitColors.Black.Fade(0.8f)).sceneObject;
        // The margin grows with the button: at 128 it is 25.6 on each side, which leaves 76.8 for
        // the picture.
        button.children.Add(PanelParts.Picture(item, KitColors.White).sceneObject.Everywhere(size * 0.2f));
        return button;
    }

    private static SceneObject CreateBar(Rgba color, float share)
    {
        var bar = PanelParts.Fill(KitColors.Black, Round.Small);
        var full = PanelParts.Fill(color, Round.Small);
        (full.fill, full.fillAmount) = (ImageFill.Right, share);
        // The margin of 2 comes off before the share is applied. The orange bar is 304 wide, so
        // 300 remain, and 0.62 of them shows 186.
        bar.sceneObject.children.Add(full.sceneObject.Everywhere(2));
        return bar.sceneObject;
    }
}
