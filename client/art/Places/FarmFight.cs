/*
 * Sets up a gallery entry in which two armed folk and four felted ones fight by themselves on the
 * farm. Show prepares the stage and the camera, then its local Add makes each fighter with a
 * figure, a name tag and a mark for the map. The fighters share one list, through which Fighter
 * finds its enemies, and a pace above 0 is what makes somebody an enemy. The marks live on a layer
 * that the main camera leaves out, while the map camera made by FightHud sets no such limit.
 */
using System.Numerics;
using Game.Art.Vavs;
using Vessel.Gallery;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>A fight on Clothesline Farm, to see everything at once as the game shows it.</summary>
internal static class FarmFight
{
    private const int MapLayer = 6;

    [GalleryEntry("fight")]
    private static void Show(GalleryStage stage)
    {
        stage.AddPlace(ClotheslineFarm.Build());
        stage.Look(new Vector3(0, 0.6f, 0), Pitch, Yaw, Distance);
        // All bits but the sixth: the marks float above the fighters' heads and would otherwise
        // hang in the middle of the view.
        stage.camera.layers = ~(1u << MapLayer);
        // A Fighter rests 0.5 seconds before its first attack, so 0.68 lies just after the first
        // blows can begin.
        stage.shotSeconds = 0.68f;
        foreach (var (item, place) in (ReadOnlySpan<(string, Vector3)>)
            [("tuft", Seen(-4.8f, 1)), ("bandages_clean", Seen(-0.6f, 2.8f)), ("soap", Seen(0.9f, -3.4f)), ("hat_01", Seen(-0.4f, -4.4f))])
            stage.root.children.Add(Loot.Create(item, place));

        var names = stage.Add("Names");
        names.Add<Canvas>();
        List<Fighter> all = [];
        var nell = VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), new VavDress(1, 1, 1, 0), "pistol_1", "bag_1");
        Add("Nell 5", nell, Seen(-1.9f, -0.3f), 120);
        FightHud.Add(stage.root, stage.sprites, nell.surface);
        var otto = VavModel.Build(VavLook.Of(Sex.Male, 0, 0, 3, 1), new VavDress(2, 1, 2, 1), "rifle_1");
        Add("Otto 6", otto, Seen(-3.1f, -2.9f), 130);
        Add("Tuft", FeltedModel.Build(FeltedKind.Small, Palette.D1.accent, null), Seen(2.4f, -2.6f), 35, pace: 3.4f);
        Add("Burr", FeltedModel.Build(FeltedKind.Small, Palette.D1.accent, "bat_0"), Seen(1.9f, 3.4f), 35, pace: 3.4f);
        Add("Mat", FeltedModel.Build(FeltedKind.Middle, Palette.D1.accent, "golf_1"), Seen(5, 0), 70, pace: 3);
        Add("We Three", FeltedModel.Build(FeltedKind.Big, Palette.D1.accent, null), Seen(6.6f, 0.9f), 170, pace: 2.4f);

        void Add(string name, Motion.BodyModel model, Vector3 place, float health, float pace = 0)
        {
            // The list is handed over while it is still filling. Each Fighter keeps the list
            // itself, so the early ones also see those added later.
            var fighter = stage.Add(name, place, Towards).Add(new Fighter(all, health, pace));
            // Fighter starts without an animator and writes to it on its first update, so it must
            // be set here.
            fighter.animator = fighter.sceneObject.AddFigure(model);
            all.Add(fighter);
            names.children.Add(CreateTag(fighter, stage));
            fighter.sceneObject.children.Add(CreateMark(pace > 0));
        }
    }

    private static SceneObject CreateMark(bool isEnemy)
    {
        var spot = new SpriteRenderer { sprite = "circle", color = Rgba.Hex(isEnemy ? 0xFC3A3Au : 0xD9FD38u), size = new Vector2(1.6f) };
        // As a child of the fighter the mark walks along. It sits 8 up and is turned by 90 degrees
        // to lie flat, facing the map camera 40 up.
        var mark = new SceneObject("Map mark") { layer = MapLayer, parts = { spot } };
        (mark.transform.localPosition, mark.transform.localRotation) = (new Vector3(0, 8, 0), Projection.Euler(90, 0));
        return mark;
    }

    private static SceneObject CreateTag(Fighter fighter, GalleryStage stage)
    {
        var isEnemy = fighter.pace > 0;
        var bar = new SceneObject("Bar") { parts = { new Image { color = Rgba.Hex(0x1E2028, 0.85f) } } };
        // The same image goes to NameTag below together with the fighter, so the bar and its owner
        // stay paired.
        var health = new Image { color = Rgba.Hex(isEnemy ? 0xF0604Au : 0x7FD45Eu), fill = ImageFill.Right };
        bar.children.Add(new SceneObject("Health") { parts = { health } });
        health.rect.Fill(2, 2, 2, 2);
        bar.rect.size = new Vector2(82, 10);

        var label = new TextLabel { text = fighter.sceneObject.name, fontSize = 22, hasShadow = true, fit = TextFit.Free };
        label.align = TextAlign.Center;
        var name = new SceneObject("Name") { parts = { label } };
        name.rect.anchoredPosition = new Vector2(0, 22);

        var tag = new SceneObject(fighter.sceneObject.name);
        tag.rect.size = Vector2.Zero;
        tag.children.Add(bar);
        tag.children.Add(name);
        tag.Add(new NameTag(fighter, stage.camera, health));
        return tag;
    }
}
