/*
 * Exercises AssetCatalogue: sharing and releasing, a second try after a failure, labels, and names
 * that do not exist. Assets are added as a name with a function that makes them; Load returns a
 * task for a handle, and Await steps the loop until that task is done. The thread has to be
 * entered as the main thread before a test, and its synchronization context is taken off
 * afterwards.
 */
using Ostrel;
using Vessel.Assets;
using Vessel.Audio;
using Vessel.Scene;
using Vessel.Tests.Ui;
using Vessel.Ui;

namespace Vessel.Tests.Assets;

public sealed class AssetCatalogueTests : UiTests
{
    [SetUp]
    public void EnterMainThread() => MainThread.Enter();

    [TearDown]
    public void LeaveMainThread() => SynchronizationContext.SetSynchronizationContext(null);

    [Test]
    public void AssetIsMadeOnceForAllWhoHoldIt()
    {
        var made = 0;
        AssetCatalogue.Add("theme", () => new SoundClip([Interlocked.Increment(ref made)]));
        // Both loads are asked for before either is awaited, so the second may meet the first
        // still under way.
        var (first, second) = (AssetCatalogue.Load<SoundClip>("theme"), AssetCatalogue.Load<SoundClip>("theme"));
        var (clip, same) = (Await(first), Await(second));
        Assert.That(same.asset, Is.SameAs(clip.asset));

        clip.Release();
        // A handle counts once however often it is released; otherwise this second call would use
        // up the share of the other handle.
        clip.Release();
        Assert.That(Await(AssetCatalogue.Load<SoundClip>("theme")).asset, Is.SameAs(clip.asset), "somebody still holds it");
        same.Release();
    }

    [Test]
    public void FailedLoadCanBeTriedAgain()
    {
        var attempts = 0;
        // Throws on the first call only, so the test passes only if the failed task is not kept
        // for the next Load.
        AssetCatalogue.Add("late", () => ++attempts == 1 ? throw new IOException() : new SoundClip([]));
        Assert.That(() => Await(AssetCatalogue.Load<SoundClip>("late")), Throws.InstanceOf<IOException>());
        Assert.That(Await(AssetCatalogue.Load<SoundClip>("late")).asset, Is.Not.Null);
    }

    [Test]
    public void LabelGivesEachAssetWithItsName()
    {
        AssetCatalogue.Add(new Template("Badge", () => new SceneObject()), "arena");
        AssetCatalogue.Add(new Template("Bar", () => new SceneObject()), "arena", "clan");
        AssetCatalogue.Add(new Template("Menu", () => new SceneObject()), "permanent");
        var names = new List<string>();
        var handle = Await(AssetCatalogue.LoadLabel<SceneObject>("arena", (name, template) => names.Add($"{name}={template.name}")));
        Assert.That(names, Is.EqualTo(new[] { "Badge=Badge", "Bar=Bar" }));
        Assert.That(handle.asset, Has.Count.EqualTo(2));
    }

    [Test]
    public void MissingNamesStrikeTheEyeAndAreLoggedOnce()
    {
        var log = new ErrorLog();
        QzInject.StaticContainer.Bind<IQzLogger>(log);
        try
        {
            // The second round misses the same three names again and must add nothing to the log.
            for (var i = 0; i < 2; i++)
            {
                canvas.children.Add(Await(AssetCatalogue.Load<SceneObject>("NoSuchPopup")).asset.Copy(null));
                canvas.children.Add(At(0, 0, 50, 50, new Image { sprite = UiWorld.FindSprite("no_such_icon") }));
                Await(AssetCatalogue.Load<SoundClip>("no_such_sound"));
            }

            Assert.That(Draw(), Has.Length.GreaterThan(4));
            Assert.That(AssetCatalogue.BuiltIn<SoundClip>("no_such_sound"), Is.Null);
            Assert.That(log.errors, Is.EqualTo(new[]
            {
                "There is no SceneObject NoSuchPopup.", "There is no sprite no_such_icon.", "There is no SoundClip no_such_sound.",
            }));
        }
        finally
        {
            // The container is static and outlives the test, so the log must not stay bound.
            QzInject.StaticContainer.Bind<IQzLogger>(static () => null);
        }
    }

    private static T Await<T>(Task<T> task)
    {
        // Stepping by 0 lets waiting work run without moving time on. GetResult then throws the
        // task's own exception, not an AggregateException, which the test of the failed load
        // relies on.
        for (var i = 0; i < 1000 && !task.IsCompleted; i++, Thread.Sleep(1))
            Loop.Step(0);
        return task.GetAwaiter().GetResult();
    }

    private sealed class ErrorLog : IQzLogger
    {
        public List<string> errors { get; } = [];

        public void Log(string message)
        {
        }

        public void LogError(string message) => errors.Add(message);
    }
}
