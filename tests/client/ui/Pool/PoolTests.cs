/*
 * Checks the pool of scene objects: what is taken next, what a release does, how handles expire,
 * and how templates get in. A template is registered under a name, Take or TakePacked gives an
 * object of it, and Release on the object puts it back among the spares. Spark counts its
 * releases, so the tests can see whether the hook ran. The last test fills the pool through
 * LoadManager, from the catalogue by way of the provider.
 */
using TarvexLib;
using Vessel.Assets;
using Vessel.Scene;

namespace Game.Tests.ui.Pool;

public sealed class PoolTests : ToolkitTests
{
    private readonly TarvexPool _pool = new();
    private readonly AssetProvider<SceneObject> _templates = new();
    private readonly LoadManager _loads = new();

    [Test]
    public void LastReleasedIsTheNextTaken()
    {
        var spares = new SceneObject("Spares");
        _templates.Add("Spark", CreateTemplate("Spark").sample);
        _templates.Add("Sign", new Template("Sign", () => new SceneObject()).sample);
        // Only templates with a poolable part are taken over, so Sign is passed by. One Spark is
        // made in advance, which is the single child of spares.
        _pool.AddAllPoolablesFrom(_templates, spares.transform);
        Assert.That((_pool.Contains("Spark"), _pool.Contains("Sign"), spares.children.count), Is.EqualTo((true, false, 1)));

        var sparks = Enumerable.Range(0, 3).Select(_ => _pool.Take<Spark>("Spark")).ToArray();
        // Moved out of spares while in use; its release has to bring it back there, or only two
        // children would be found.
        sparks[0].transform.SetParent(null);
        foreach (var spark in sparks)
            spark.Release();

        Assert.That(spares.children.Select(spark => spark.isActive), Is.EqualTo(new[] { false, false, false }));
        // Released in the order 0, 1, 2 and taken again as 2, 1, 0.
        Assert.That(Enumerable.Range(0, 3).Select(_ => _pool.Take<Spark>("Spark")), Is.EqualTo(sparks.Reverse()));
        Assert.That(sparks.Select(spark => spark.releases), Is.EqualTo(new[] { 1, 1, 1 }));
    }

    [Test]
    public void HandleEndsWithTheRelease()
    {
        _pool.Add("Spark", new TarvexPoolEntry(CreateTemplate("Spark").sample, null, 0));
        var first = _pool.TakePacked<Spark>("Spark");
        var spark = first.poolable!;
        spark.Release();
        var second = _pool.TakePacked<Spark>("Spark");

        // A handle is good for one taking. The first stays empty although the same spark is out
        // again under the second.
        Assert.That((first.poolable, second.poolable), Is.EqualTo(((Spark?)null, spark)));
    }

    [Test]
    public void WhoIsReleasedTwiceComesBackOnce()
    {
        _pool.Add("Spark", new TarvexPoolEntry(CreateTemplate("Spark").sample, null, 0));
        var spark = _pool.Take<Spark>("Spark");
        spark.Release();
        // The second release must not enter the spark again, or the next two takers would share
        // one object.
        spark.Release();

        Assert.That(_pool.Take<Spark>("Spark"), Is.SameAs(spark));
        Assert.That(_pool.Take<Spark>("Spark"), Is.Not.SameAs(spark));
    }

    [Test]
    public void DestroyedOnesAreNotTakenAgain()
    {
        var spares = new SceneObject("Spares");
        // Two spares are made. One is destroyed while it is out and released afterwards, the other
        // is destroyed where it lies, so the pool must pass over both and build a new one.
        _pool.Add("Spark", new TarvexPoolEntry(CreateTemplate("Spark").sample, spares.transform, 2));
        var taken = _pool.Take<Spark>("Spark");
        taken.transform.SetParent(null);
        taken.sceneObject.DestroyNow();
        taken.Release();
        spares.children[0].DestroyNow();

        Assert.That(_pool.Take<Spark>("Spark").isAlive);
    }

    [Test]
    public void NothingReturnsWhenTheGameEnds()
    {
        _pool.Add("Spark", new TarvexPoolEntry(CreateTemplate("Spark").sample, null, 0));
        var spark = _pool.Take<Spark>("Spark");
        // The carrier releases its spark when it is itself destroyed. At the end of the game that
        // call must do nothing, so the release hook never runs.
        var carrier = new SceneObject { parts = { new Carrier { spark = spark } } };
        spark.transform.SetParent(carrier.transform);
        Loop.Step(0.1f);

        Loop.Quit();
        Assert.That(spark.releases, Is.Zero);
    }

    [Test]
    public void WrongNamesAndTypesAreRefused()
    {
        _pool.Add("Spark", new TarvexPoolEntry(CreateTemplate("Spark").sample, null, 0));
        Assert.That(() => _pool.Take<Spark>("Smoke"), Throws.ArgumentException.With.Message.EqualTo("Pool[Smoke] for not found"));
        // Flame exists to be the wrong type here: the name is known, but its entry holds a Spark.
        Assert.That(() => _pool.Take<Flame>("Spark"),
            Throws.ArgumentException.With.Message.EqualTo($"[Spark] has type {typeof(Spark)}, requested type {typeof(Flame)}"));
    }

    [Test]
    public void TemplateIsLoadedOnceAndAgainAfterAFailure()
    {
        // The first load fails, and then a working template takes the same name. The failure must
        // not be remembered, or the later loads would fail with it.
        AssetCatalogue.Add<SceneObject>("UI_lamp", () => throw new IOException("disk"));
        Assert.That(() => Finish(_loads.LoadAndAddToPool("UI_lamp", _templates, _pool)), Throws.InstanceOf<IOException>());

        AssetCatalogue.Add(CreateTemplate("UI_lamp"));
        // Both loads are started before either is awaited, and both must end well.
        Finish(Task.WhenAll(Enumerable.Range(0, 2).Select(_ => _loads.LoadAndAddToPool("UI_lamp", _templates, _pool))));
        Assert.That(_pool.Take<Spark>("UI_lamp").sceneObject.name, Is.EqualTo("UI_lamp"));
    }

    private static Template CreateTemplate(string name) => new(name, () => new SceneObject { parts = { new Spark() } });

    private sealed class Spark : TarvexPoolable
    {
        /// <summary>
        /// Counts runs of the release hook, not calls of Release.
        /// </summary>
        public int releases { get; private set; }

        protected override void OnReleased() => releases++;
    }

    private sealed class Flame : TarvexPoolable;

    private sealed class Carrier : Component
    {
        public required Spark spark;

        protected override void OnDestroyed() => spark.Release();
    }
}
