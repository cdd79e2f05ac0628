using System.Numerics;
using Game.Art;
using Game.Art.Motion;
using TarvexLib;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>
/// A picture in the interface of figures that live. They stand far below everything else, where only a camera of their own sees them.
/// </summary>
public sealed class FigureStage : Component
{
    private const int Pixels = 512;
    private const float CameraDistance = 10;

    private static readonly Vector3 Depth = new(0, -5000, 0);
    private static readonly Quaternion Sight = Projection.Euler(8, 180);

    private SceneObject? _figure;

    public required Image image { get; init; }
    public required Picture picture { get; init; }

    /// <summary>Where the figures belong. They look at the viewer unless they turn.</summary>
    public required Transform stand { get; init; }

    /// <param name="name">Of the sprite, which stays reserved.</param>
    /// <param name="height">Of what the picture shows, in metres. It is as wide.</param>
    public static FigureStage Build(string name, float height = 2.2f)
    {
        var sprites = UiWorld.sprites;
        if (!sprites.TryFind(name, out _))
            sprites.Reserve(name, Pixels, Pixels);

        var sprite = sprites[name];
        var area = new Rect(sprite.uv.x * SpriteSheet.Width, sprite.uv.y * SpriteSheet.Height, Pixels, Pixels);
        var picture = new Picture(area) { outlineWidth = 0.014f, lighting = PictureStudio.LightFrom(Sight) };
        var camera = new Camera
        {
            target = picture, flatSize = height / 2, far = 2 * CameraDistance, layers = RaycastExtension.GetLayerMask(Const.Layers.UI3D),
        };
        var eye = new SceneObject("Eye") { parts = { camera } };
        eye.transform.localPosition = new Vector3(0, height * 0.46f, 0) - CameraDistance * Vector3.Transform(Vector3.UnitZ, Sight);
        eye.transform.localRotation = Sight;

        var stand = new SceneObject("Stand");
        var place = new SceneObject("Place") { children = { eye, stand } };
        place.transform.localPosition = Depth;
        var stage = new FigureStage { image = new Image { sprite = sprite }, picture = picture, stand = stand.transform };
        _ = new SceneObject(name) { parts = { stage, stage.image }, children = { place } };
        return stage;
    }

    /// <summary>In the place of the one before.</summary>
    /// <param name="turn">In degrees; 0 looks straight at the viewer.</param>
    public Animator Show(BodyModel model, float turn = 0)
    {
        Clear();
        _figure = new SceneObject("Figure") { transform = { localRotation = Projection.Euler(0, turn) } };
        var animator = _figure.AddFigure(model);
        Add(_figure);

        // Otherwise it is drawn once as it was built.
        animator.Step(0);

        // Three friends in one body are more than the picture is made for.
        stand.localScale = new Vector3(1 / MathF.Max(1, model.size));
        return animator;
    }

    public void Clear()
    {
        // At once, or the picture would show it once more together with the next one.
        _figure?.DestroyNow();
        _figure = null;
    }

    public void Add(SceneObject figure)
    {
        stand.children.Add(figure);
        SetLayer(figure);
    }

    // Without a graphics card, smooth edges take longer than everything else on the screen.
    protected override void OnEnabled() => picture.oversampling = RenderWorld.globals.IsOn(ShaderGlobals.Low) ? 1 : 2;

    private static void SetLayer(SceneObject thing)
    {
        thing.layer = RaycastExtension.GetLayer(Const.Layers.UI3D);
        foreach (var child in thing.children)
            SetLayer(child);
    }
}
