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
    private const string LongWords = "de";

    private static readonly SpriteSheet Sprites = GameAssets.Paint();
    private static readonly FontSet Fonts = new(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"));
    private static readonly Dictionary<string, GalleryEntry> Entries =
        GalleryBook.Find(typeof(GameAssets).Assembly, typeof(Palette).Assembly, typeof(KitSprites).Assembly).ToDictionary(entry => entry.name);

    public static IEnumerable<string> Names => Entries.Keys;
    public static IEnumerable<string> OtherLanguages => LangExtensions.langInfos.Select(info => info.langCode).Where(code => code != LongWords);

    [OneTimeSetUp]
    public void Paint()
    {
        UiWorld.Open(Sprites, Fonts, GameAssets.TryAddSprite);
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
        var frame = new Frame(new QuadList(Sprites, Fonts), Sprites);
        Assert.That(Show(name, LongWords, frame), Is.Empty);

        RenderWorld.Collect(frame, 16 / 9f);
        Assert.That((frame.hasWorld, frame.items.Count), Is.EqualTo((false, 0)));
    }

    /// <summary>Nearly all texts stand in windows and on the HUD.</summary>
    [TestCaseSource(nameof(OtherLanguages))]
    public void NoTextIsCut(string lang)
    {
        var frame = new Frame(new QuadList(Sprites, Fonts), Sprites);
        Assert.That(Names.Where(name => name.StartsWith("popup") || name.StartsWith("hud")).SelectMany(name => Show(name, lang, frame)), Is.Empty);
    }

    /// <summary>Shows an entry for a second.</summary>
    /// <returns>The texts that were cut.</returns>
    private static List<string> Show(string name, string lang, Frame frame)
    {
        // Otherwise what loads goes on beside the frames.
        MainThread.Enter();
        GalleryGame.lang = lang;
        var stage = new GalleryStage(Sprites, Fonts);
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
            return UiWorld.canvases.Where(canvas => canvas.isOutermost).SelectMany(canvas => FindCutTexts(canvas.sceneObject)).ToList();
        }
        finally
        {
            stage.root.DestroyNow();
        }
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
