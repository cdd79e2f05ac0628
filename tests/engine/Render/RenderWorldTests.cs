/*
 * Checks what RenderWorld.Collect puts into a Frame: the chosen camera, mesh items, pictures and
 * sprite quads, and also how Lighting reads shader globals. Most tests build components with Add,
 * which hangs each on its own object under _root, then call Collect and look at _frame. Collect is
 * handed no scene, so TearDown destroys _root to keep the objects of one test out of the next. A
 * test calls Collect on the same _frame again after a change, which also shows that old content
 * goes away.
 */
using System.Numerics;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Vessel.Tests.Render;

public sealed class RenderWorldTests
{
    /// <summary>
    /// Static because the initializer of _frame uses Sprites and Fonts, and C# does not let a field
    /// initializer read instance fields.
    /// </summary>
    private static readonly SpriteSheet Sprites = new();
    private static readonly FontSet Fonts = new(FontPackage.Load("Inter-Medium"), FontPackage.Load("Inter-Bold"));

    private readonly Frame _frame = new(new QuadList(Sprites, Fonts), Sprites);
    private SceneObject _root = null!;

    [SetUp]
    public void SetUp() => _root = new SceneObject("World");

    [TearDown]
    public void TearDown() => _root.DestroyNow();

    [Test]
    public void HighestEnabledCameraShowsAndWithoutOneNothingDoes()
    {
        var map = Add<Camera>();
        var arena = Add<Camera>();
        (arena.order, arena.fieldOfView) = (1, 50);
        Collect();
        Assert.That((_frame.hasWorld, _frame.camera.fovY), Is.EqualTo((true, 50f)));

        // The map camera takes over, with the 38 it has when nobody sets a field of view.
        arena.isEnabled = false;
        Collect();
        Assert.That(_frame.camera.fovY, Is.EqualTo(38f));

        map.sceneObject.SetActive(false);
        Collect();
        Assert.That(_frame.hasWorld, Is.False);
    }

    [Test]
    public void RendererShowsItsMeshWithOwnColorsWhileItIsEnabled()
    {
        var renderer = Add<MeshRenderer>();
        renderer.mesh = CreateBox();
        renderer.sceneObject.layer = 5;
        renderer.transform.localPosition = new Vector3(1, 2, 3);
        var properties = new PropertyBlock();
        properties.Set(ShaderProperty.IdOf("_ColorRA2"), new Vector4(1, 0.5f, 0, 1));
        renderer.SetProperties(properties);

        Collect();
        var item = _frame.items.Single();
        Assert.That((item.world.Translation, item.layers), Is.EqualTo((new Vector3(1, 2, 3), 1u << 5)));
        Assert.That(item.colors!.dyes[2], Is.EqualTo(new Vector3(1, 0.5f, 0)));

        renderer.isEnabled = false;
        Collect();
        Assert.That(_frame.items, Is.Empty);
    }

    [Test]
    public void SkinFollowsABoneThatWasTurnedAfterTheAnimation()
    {
        Add<Camera>().transform.localPosition = new Vector3(0, 1, -10);
        var rig = Add<Rig>().Build(Skeleton.Humanoid);
        var mesh = new MeshBuilder { bind = _ => new BoneBlend((byte)Bone.Head) };
        mesh.Box(new Vector3(0, 1.35f, 1), new Vector3(0.1f));
        var renderer = Add<SkinnedMeshRenderer>();
        (renderer.rig, renderer.mesh) = (rig, mesh.Build());

        // Turned after Build and without a loop step, so Collect itself has to read the present
        // rotation of the bone. The box starts at z = 1, and a quarter turn about the upright axis
        // brings it to x = 1 at the same height.
        rig[Bone.Head].localRotation = Projection.Euler(0, 90);
        Collect();
        // The box has six faces with four vertices each, so the sum divided by 24 is its centre.
        var middle = _frame.items.Single().mesh.vertices.Aggregate(Vector3.Zero, (sum, vertex) => sum + vertex.position) / 24;
        Assert.That(Vector3.Distance(middle, new Vector3(1, 1.35f, 0)), Is.LessThan(0.01f), "yaw turns z toward x");
    }

    [TestCase(1, "1111")]
    [TestCase(2, "1010")]
    public void CameraWithATargetTakesPicturesInsteadOfFillingTheScreen(int interval, string taken)
    {
        var camera = Add<Camera>();
        (camera.target, camera.layers, camera.interval) = (new Picture(new Rect(0, 0, 64, 32)), 1u << 6, interval);
        var pictures = "";
        for (var i = 0; i < taken.Length; i++)
        {
            Loop.Step(0.1f);
            Collect();
            // Each frame appends one digit, the number of pictures with this camera's layers.
            // Interval 2 gives 1010: a picture on the first frame, none on the second, and so on.
            pictures += _frame.pictures.Count(picture => picture.layers == camera.layers);
        }

        Assert.That((pictures, _frame.hasWorld), Is.EqualTo((taken, false)));
    }

    [TestCase(1u, 1)]
    [TestCase(1u << 6, 1)]
    [TestCase(1u | 1u << 6, 2)]
    public void CameraSeesMarksOfItsOwnLayersOnly(uint layers, int marks)
    {
        // Sprites is shared by the cases, so each reserves a name of its own, such as mark65 for
        // layers 0 and 6 together (1 + 64).
        Sprites.Reserve($"mark{layers}", 4, 4);
        Add<SpriteRenderer>().sprite = $"mark{layers}";
        var onMap = Add<SpriteRenderer>();
        (onMap.sprite, onMap.sceneObject.layer) = ($"mark{layers}", 6);
        Collect();

        // NextSeenBy moves run forward on each call and returns an empty part at the end. A mark
        // has four vertices, hence the division.
        var (run, seen) = (0, 0);
        for (var part = _frame.effects.NextSeenBy(layers, ref run); !part.IsEmpty; part = _frame.effects.NextSeenBy(layers, ref run))
            seen += part.Length / 4;
        Assert.That(seen, Is.EqualTo(marks));
    }

    [Test]
    public void GroundLiesUnderMarksThatWereThereBeforeIt()
    {
        Sprites.Reserve("seen", 4, 4);
        SpriteRenderer[] marks = [Add<SpriteRenderer>(), Add<SpriteRenderer>(), Add<SpriteRenderer>(), Add(new SpriteRenderer { order = -1 })];
        // Each mark stands at the x of its own index, which is how FindOrder recognises it.
        for (var i = 0; i < marks.Length; i++)
            (marks[i].sprite, marks[i].transform.localPosition) = ("seen", new Vector3(i, 0, 0));
        // Order -1 comes first; the three of equal order stay in the order in which they were
        // added.
        Assert.That(FindOrder(), Is.EqualTo(new[] { 3, 0, 1, 2 }));

        marks[0].isEnabled = false;
        Assert.That(FindOrder(), Is.EqualTo(new[] { 3, 1, 2 }), "nobody changes places when one leaves");

        marks[1].order = 1;
        Assert.That(FindOrder(), Is.EqualTo(new[] { 3, 2, 1 }));

        // Collects anew and turns every four corners back into an index through their mean x.
        IEnumerable<int> FindOrder()
        {
            Collect();
            return [.. _frame.effects.vertices.ToArray().Chunk(4).Select(mark => (int)mark.Average(corner => corner.position.X))];
        }
    }

    [Test]
    public void WeatherReachesTheLightByTheNamesOfShaderValues()
    {
        var globals = new ShaderGlobals();
        var lighting = new Lighting();
        lighting.Read(globals);
        Assert.That(lighting.fogStart, Is.EqualTo(18), "no weather yet");

        globals.Set(ShaderProperty.IdOf("_FogNearDistance"), 10);
        globals.Set(ShaderProperty.IdOf("_FogFarDistance"), 25);
        globals.Set(ShaderProperty.IdOf("_FogColor"), new Vector4(0.5f, 0.5f, 0.5f, 1));
        // The length is far minus near, 25 - 10 = 15, and a colour channel of 0.5 is expected back
        // as 0.25.
        lighting.Read(globals);
        Assert.That((lighting.fogStart, lighting.fogLength, lighting.fogColor.X), Is.EqualTo((10f, 15f, 0.25f)));
    }

    private static MeshData CreateBox() => new MeshBuilder().Box(default, Vector3.One).Build();

    private T Add<T>() where T : Component, new() => Add(new T());

    private T Add<T>(T component) where T : Component
    {
        var owner = new SceneObject(typeof(T).Name);
        // The owner joins the root before it gets the component, so the component comes to life in
        // its final place.
        _root.children.Add(owner);
        return owner.Add(component);
    }

    private void Collect() => RenderWorld.Collect(_frame, 16 / 9f);
}
