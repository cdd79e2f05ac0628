/*
 * Checks the loaders that bring assets from the AssetCatalogue into a provider or straight into
 * the scene. Each test puts its assets into the catalogue, starts a load, lets Finish drive the
 * task to its end and then looks at the result.
 */
using TarvexLib;
using Vessel.Assets;
using Vessel.Scene;

namespace Game.Tests.ui.Pool;

public sealed class AssetTests : ToolkitTests
{
    private readonly AssetProvider<SceneObject> _provider = new();

    [Test]
    public void GroupComesAndGoesByName()
    {
        foreach (var name in new[] { "Door", "Wall" })
            AssetCatalogue.Add(new Template(name, () => new SceneObject()), "house");
        // This Door is in the provider before the group loads, so the load must add Wall and leave
        // Door as it is.
        var doubled = new SceneObject("Door");
        _provider.Add("Door", doubled);

        var house = new TarvexFetchableGroup<SceneObject>("house", _provider);
        Finish(house.Load());
        Assert.That((house.isLoaded, _provider.Get("Wall")?.name), Is.EqualTo((true, "Wall")));
        Assert.That(_provider.Get("Door"), Is.SameAs(doubled), "the first of a name stays");

        house.Unload();
        // Unload clears by name, so the Door that was added by hand goes too and the count is 0,
        // not 1.
        Assert.That((house.isLoaded, _provider.loadedObjects.Count, _provider.Get("Wall")), Is.EqualTo((false, 0, (SceneObject?)null)));
    }

    [Test]
    public void PartsOfAnAssetAreRegisteredOneByOne()
    {
        var faces = new AssetProvider<string>();
        // One catalogue entry holds the whole dictionary; the load registers each of its values
        // separately.
        AssetCatalogue.Add<IReadOnlyDictionary<string, string>>("faces",
            () => new Dictionary<string, string> { ["glad"] = ":)", ["sad"] = ":(" });
        var sheet = new TarvexFetchableMultipleAsset<string>("faces", faces);
        Finish(sheet.Load());
        Assert.That(faces.loadedObjects, Is.EqualTo(new[] { ":)", ":(" }));
    }

    [Test]
    public void TemplateIsPutIntoTheScene()
    {
        AssetCatalogue.Add(new Template("Room", () => new SceneObject()));
        var house = new SceneObject("House");
        var load = FetchablesHelpers.SafeInstantiateAsync("Room", house.transform);
        Finish(load);
        var room = load.Result;
        Assert.That(house.children[0], Is.SameAs(room.go));

        room.Destroy();
        // The destroyed object is looked for only after a frame has passed; by then the handle has
        // dropped it and the parent has no child.
        Loop.Step(0.1f);
        Assert.That((room.go, house.children.count), Is.EqualTo(((SceneObject?)null, 0)));
    }
}
