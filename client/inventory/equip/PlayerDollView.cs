using System.Numerics;
using Game.Art;
using Game.Art.Items;
using Game.Art.Vavs;
using Tarvex.Core;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Films a figure that stands far below everything else.</summary>
public sealed class PlayerDollView : TarvexView<PlayerDollPresenter>
{
    private const string SpriteName = "player_doll";
    private const int Width = 384;
    private const int Height = 512;
    private const float Yaw = 165;

    private static readonly Vector3 Stage = new(0, -500, 0);
    private static readonly Quaternion Sight = Projection.Euler(10, 0);

    private QzInject.Lazy<TarvexAppView> _lazyView;
    private SceneObject? _stage;
    private SceneObject? _figure;
    private (MeshInfo look, string? weapon, string? bag)? _shown;

    public required Image image { get; init; }

    public static PlayerDollView Build()
    {
        var image = new Image { isTouchable = false };
        var view = new PlayerDollView { image = image };
        _ = new SceneObject("Doll") { parts = { view, image } };
        return view;
    }

    public override void OnChanged()
    {
        var next = (_presenter.meshInfo, ModelOf(_presenter.weaponInfo), ModelOf(_presenter.bagInfo));
        if (_shown == next)
            return;

        _shown = next;
        Dress(next.meshInfo, next.Item2, next.Item3);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        image.sprite = GetSprite(out var area);
        var camera = new Camera
        {
            target = new Picture(area) { oversampling = 2, outlineWidth = 0.014f, lighting = PictureStudio.LightFrom(Sight) },
            flatSize = 1.06f, near = 1, far = 20, layers = RaycastExtension.GetLayerMask(Const.Layers.UI3D),
        };
        var eye = new SceneObject("Eye") { parts = { camera } };
        _stage = new SceneObject("Doll") { children = { eye } };
        _stage.transform.SetParent(_lazyView.instance!.sharedSceneView.transform, keepsWorldPlace: false);
        _stage.transform.position = Stage;
        (eye.transform.localPosition, eye.transform.localRotation) = (new Vector3(0, 0.97f, 0) - 10 * Vector3.Transform(Vector3.UnitZ, Sight), Sight);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        _stage?.Destroy();
        (_stage, _figure, _shown) = (null, null, null);
    }

    private static string? ModelOf(ITarvexItemInfoEntity? item) => item?.ident?.name is { } name && ItemModels.Has(name) ? name : null;

    private static Sprite GetSprite(out Rect area)
    {
        var sprites = UiWorld.sprites;
        if (!sprites.TryFind(SpriteName, out _))
            sprites.Reserve(SpriteName, Width, Height);

        var sprite = sprites[SpriteName];
        area = new Rect(sprite.uv.x * SpriteSheet.Width, sprite.uv.y * SpriteSheet.Height, Width, Height);
        return sprite;
    }

    private void Dress(MeshInfo look, string? weapon, string? bag)
    {
        _figure?.Destroy();
        _figure = new SceneObject("Figure");
        _figure.transform.SetParent(_stage!.transform, keepsWorldPlace: false);
        _figure.transform.localRotation = Projection.Euler(0, Yaw);
        _figure.AddFigure(look.BuildBody(weapon, bag));
        foreach (var part in _figure.children)
            part.layer = RaycastExtension.GetLayer(Const.Layers.UI3D);
    }
}
