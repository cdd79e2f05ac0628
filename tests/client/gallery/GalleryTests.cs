using Game.Art;
using Game.Art.Effects;
using TarvexLib.Kit;
using Vessel.Gallery;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game.Tests.gallery;

/// <summary>Opens every entry without a window. Whoever adds one gets this test for nothing.</summary>
public sealed class GalleryTests
{
    private static readonly SpriteSheet Sprites = new();
    private static readonly FontSet Fonts = new(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"));
    private static readonly Dictionary<string, GalleryEntry> Entries =
        GalleryBook.Find(typeof(Palette).Assembly, typeof(KitSprites).Assembly).ToDictionary(entry => entry.name);

    public static IEnumerable<string> Names => Entries.Keys;

    [OneTimeSetUp]
    public void Paint()
    {
        KitSprites.Paint(Sprites);
        EffectSprites.Paint(Sprites);
        UiWorld.Open(Sprites, Fonts);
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
        }
        finally
        {
            stage.root.DestroyNow();
        }

        RenderWorld.Collect(frame, 16 / 9f);
        Assert.That((frame.hasWorld, frame.items.Count), Is.EqualTo((false, 0)));
    }
}
