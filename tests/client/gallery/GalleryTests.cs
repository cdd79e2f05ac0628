using Game.Art;
using Game.Gallery;
using TarvexLib.Kit;
using Vessel.Gallery;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game.Tests.gallery;

/// <summary>
/// Opens every entry without a window, on a narrow screen and in a language with long words. Whoever adds one gets this test for nothing.
/// </summary>
public sealed class GalleryTests
{
    private static readonly SpriteSheet Sprites = GameAssets.Paint();
    private static readonly FontSet Fonts = new(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"));
    private static readonly Dictionary<string, GalleryEntry> Entries =
        GalleryBook.Find(typeof(GameAssets).Assembly, typeof(Palette).Assembly, typeof(KitSprites).Assembly).ToDictionary(entry => entry.name);

    public static IEnumerable<string> Names => Entries.Keys;

    [OneTimeSetUp]
    public void Paint()
    {
        UiWorld.Open(Sprites, Fonts, GameAssets.TryAddSprite);
        GalleryGame.lang = "de";
        Screen.Resize(1024, 768);
    }

    [OneTimeTearDown]
    public void Restore()
    {
        GalleryGame.lang = "en";
        Screen.Resize(1920, 1080);
    }

    [TestCaseSource(nameof(Names))]
    public void EntryRunsAndLeavesNothingBehind(string name)
    {
        // Otherwise what loads goes on beside the frames.
        MainThread.Enter();
        var stage = new GalleryStage(Sprites, Fonts);
        var frame = new Frame(new QuadList(Sprites, Fonts), Sprites);
        try
        {
            Entries[name].build(stage);
            for (var i = 0; i < 30; i++)
                Loop.Step(1 / 30f);
            RenderWorld.Collect(frame, 16 / 9f);
            frame.ui.Begin(1920, 1080);
            stage.Draw(frame.ui);
            UiWorld.Draw(frame.ui);
            Assert.That(frame.items.Count + frame.ui.vertices.Length, Is.GreaterThan(0), "an empty stage");
            Assert.That(UiWorld.canvases.Where(canvas => canvas.isOutermost).SelectMany(canvas => FindCutTexts(canvas.sceneObject)), Is.Empty);
        }
        finally
        {
            stage.root.DestroyNow();
        }

        RenderWorld.Collect(frame, 16 / 9f);
        Assert.That((frame.hasWorld, frame.items.Count), Is.EqualTo((false, 0)));
    }

    private static IEnumerable<string> FindCutTexts(SceneObject thing)
    {
        // A line that is a little higher than its place harms nobody.
        const float tolerance = 5;

        if (!thing.isActive)
            return [];

        var own = thing.Get<TextLabel>() is { text.Length: > 0 } label && label.IsCut(tolerance) ? (string[])[label.text] : [];
        return own.Concat(thing.children.SelectMany(FindCutTexts));
    }
}
