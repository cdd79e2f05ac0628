using System.Numerics;
using Game.Art;
using Game.Art.Items;
using Game.Art.Motion;
using Game.Art.Vavs;
using Tarvex.Core;
using TarvexLib;
using Vessel.Animation;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Who has flattened the player: somebody else, or one of the Felted.</summary>
public sealed class KillerDollPresenter(ITarvexUserEntity user, IReactiveNodeSystem queue) : TarvexSingleReactivePresenter(queue)
{
    public MeshInfo meshInfo { get; private set; }

    /// <summary>None if it was a player.</summary>
    public ITarvexMobInfoEntity? mobInfo { get; private set; }

    public ITarvexItemInfoEntity? weaponInfo { get; private set; }
    public ITarvexItemInfoEntity? bagInfo { get; private set; }

    /// <summary>Also hunger and cold can do it.</summary>
    public bool isVisible => user.killer is not null || mobInfo?.prefab is not null;

    protected override void Validate()
    {
        base.Validate();
        var refs = user.space.refs;
        if (user.killer is { } killer)
        {
            meshInfo = new MeshInfo(
                killer.gender, killer.face, killer.jacketId, killer.pantsId, killer.bootsId, killer.hatId, killer.woolColor, killer.skinColor,
                killer.hairColor);
            (mobInfo, weaponInfo, bagInfo) = (null, refs.itemInfo[killer.weaponId], refs.itemInfo[killer.bagId]);
        }
        else
        {
            mobInfo = refs.mobInfo[user.dead?.mobId ?? 0];
            (weaponInfo, bagInfo) = (refs.itemInfo[mobInfo?.weapon?.id ?? 0], null);
        }
    }
}

public sealed class KillerDollView : TarvexView<KillerDollPresenter>
{
    private SceneObject? _figure;

    public required FigureStage stage { get; init; }
    public required HeroRotation rotation { get; init; }

    public static KillerDollView Build()
    {
        var stage = FigureStage.Build("killer_figure");
        var view = new KillerDollView { stage = stage, rotation = new HeroRotation() };
        stage.sceneObject.Add(view.rotation);
        stage.sceneObject.Add(view);
        return view;
    }

    public override void OnChanged()
    {
        Clear();
        stage.image.isEnabled = _presenter.isVisible;
        if (!_presenter.isVisible)
            return;

        var (weapon, bag) = (ModelOf(_presenter.weaponInfo), ModelOf(_presenter.bagInfo));
        var model = _presenter.mobInfo?.prefab is { } prefab ? Characters.Build(prefab.name) : BuildPlayer(_presenter.meshInfo, weapon, bag);
        _figure = new SceneObject("Figure");
        var animator = _figure.AddFigure(model);
        if (_presenter.mobInfo is not null && weapon is not null)
            Hold(animator, weapon);
        stage.Add(_figure);

        // Three friends in one body are more than the picture is made for.
        stage.stand.localScale = new Vector3(1 / MathF.Max(1, model.size));
        rotation.root = _figure.transform;
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        Clear();
    }

    private static BodyModel BuildPlayer(MeshInfo look, string? weapon, string? bag) => VavModel.Build(
        VavLook.Of((Sex)look.gender, (int)look.head, (int)look.bodyColor1, (int)look.bodyColor2, (int)look.hairColor),
        new VavDress((int)look.jacket, (int)look.pants, (int)look.boots, (int)look.hat), weapon, bag);

    private static string? ModelOf(ITarvexItemInfoEntity? item) =>
        (item?.prefab?.name ?? item?.ident?.name) is { } name && ItemModels.Has(name) ? name : null;

    private static void Hold(Animator animator, string weapon)
    {
        var held = new SceneObject(weapon) { parts = { new MeshRenderer { mesh = ItemModels.Build(weapon), parts = DrawParts.Outline } } };
        animator.rig![Bone.RightHand].children.Add(held);
        held.transform.localRotation = Quaternion.Concatenate(WeaponFit.Ahead, WeaponFit.Of(weapon).grip);
        VavMotion.Carry(animator, Weapons.StyleOf(weapon));
    }

    private void Clear()
    {
        _figure?.Destroy();
        (_figure, rotation.root) = (null, null);
    }
}
