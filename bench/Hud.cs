/*
 * Builds a canvas of panels and times whole UI frames, first with nothing changing and then with
 * ten labels and one panel altered before each frame. Both measurements go through the local Step,
 * which advances the loop, begins the quad list and draws into it. UiWorld is opened with the
 * sprites and fonts before the first object is created.
 */
using System.Numerics;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Bench;

/// <summary>A HUD of 600 images and 100 labels in panels. Wanted: under 0.5 ms a frame, and nothing allocated when nothing changes.</summary>
internal static class Hud
{
    public static void Run()
    {
        // 50 panels with 12 images and 2 labels each make the 600 images and 100 labels.
        const int panels = 50;
        var sprites = new SpriteSheet();
        var fonts = new FontSet(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"));
        UiWorld.Open(sprites, fonts);
        var canvas = new SceneObject("Hud") { parts = { new Canvas() } };
        var labels = new List<TextLabel>();
        for (var i = 0; i < panels; i++)
            canvas.children.Add(CreatePanel(i, labels));

        var quads = new QuadList(sprites, fonts);
        var still = Measure.Of(10, Step);
        Console.WriteLine($"nothing changes, {quads.vertices.Length / 4} quads: {still}");

        // The strings are made beforehand, so that building them doesn't count as allocation by
        // the UI.
        var texts = Enumerable.Range(0, 100).Select(i => $"{i} / 100").ToArray();
        var frame = 0;
        var moving = Measure.Of(10, () =>
        {
            frame++;
            for (var i = 0; i < 10; i++)
                labels[i].text = texts[(frame + i) % texts.Length];
            // The shift is +0.5 on odd frames and -0.5 on even ones, never zero, so there is a
            // changed rect in every frame.
            canvas.children[frame % panels].rect.anchoredPosition += new Vector2(frame % 2 - 0.5f, 0);
            Step();
        });
        Console.WriteLine($"ten texts and a panel change: {moving}");

        void Step()
        {
            Loop.Step(1 / 60f);
            quads.Begin(1920, 1080);
            UiWorld.Draw(quads);
        }
    }

    private static SceneObject CreatePanel(int number, List<TextLabel> labels)
    {
        // Ten panels to a row, 190 apart across and 210 down, which leaves gaps of 10 around a
        // size of 180 by 200. Panel 13 lands at (570, -210).
        const int images = 12;
        var panel = new SceneObject("Panel")
        {
            rect =
            {
                anchor = new Vector2(0, 1), anchoredPosition = new Vector2(number % 10 * 190, -number / 10 * 210), sizeDelta = new Vector2(180, 200),
            },
            parts = { new CanvasGroup(), new StackLayout { spacing = 2 } },
        };
        for (var i = 0; i < images; i++)
            panel.children.Add(new SceneObject("Icon") { rect = { sizeDelta = new Vector2(12, 9) }, parts = { new Image() } });
        for (var i = 0; i < 2; i++)
        {
            var label = new TextLabel { text = $"Lime jelly {number}", fontSize = 22, fit = TextFit.OneLine };
            // The list shares the label objects with the tree, so setting a text through it
            // changes the panel on screen.
            labels.Add(label);
            panel.children.Add(new SceneObject("Name") { rect = { sizeDelta = new Vector2(160, 30) }, parts = { label } });
        }

        return panel;
    }
}
