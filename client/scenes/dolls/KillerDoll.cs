/*
 * Works out who killed the player and shows that figure in a picture. The presenter's Validate
 * looks for a killing player first and only then for a mob, and stores body, weapon and bag. The
 * view's OnChanged puts the result on a FigureStage, with DollExtensions turning items into model
 * names.
 */
using System.Numerics;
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
    /// <summary>
    /// Set only when a player was the killer. Otherwise it keeps its earlier value, so look at
    /// mobInfo and isVisible before using it.
    /// </summary>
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
            // Wool comes before skin, as in EditControlsPresenter.appearance.
            meshInfo = new MeshInfo(
                killer.gender, killer.face, killer.jacketId, killer.pantsId, killer.bootsId, killer.hatId, killer.woolColor, killer.skinColor,
                killer.hairColor);
            (mobInfo, weaponInfo, bagInfo) = (null, refs.itemInfo[killer.weaponId], refs.itemInfo[killer.bagId]);
        }
        else
        {
            // Players who did it to themselves are not shown.
            mobInfo = refs.mobInfo[user.dead?.mobId ?? 0] is { kind.val: not MobKind.Player } mob ? mob : null;
            (weaponInfo, bagInfo) = (refs.itemInfo[mobInfo?.weapon?.id ?? 0], null);
        }
    }
}

public sealed class KillerDollView : TarvexView<KillerDollPresenter>
{
    public required FigureStage stage { get; init; }

    public static KillerDollView Build()
    {
        // The sprite is reserved under this name once and found again by later builds, so views of
        // this kind share one area of the sprite sheet.
        var view = new KillerDollView { stage = FigureStage.Build("killer_figure") };
        view.stage.sceneObject.Add(view);
        // Turns the stand and not the figure, so it goes on working when Show replaces the figure.
        view.stage.sceneObject.Add(new HeroRotation { root = view.stage.stand });
        return view;
    }

    public override void OnChanged()
    {
        // Only hides the picture. The last figure stays on the stage until the next Show or until
        // the view is detached.
        stage.image.isEnabled = _presenter.isVisible;
        var weapon = _presenter.weaponInfo.GetModel();
        if (_presenter.mobInfo?.prefab is { } prefab)
        {
            // A mob's body is built without its weapon, which Hold adds afterwards. BuildBody
            // below takes weapon and bag at once.
            var animator = stage.Show(Characters.Build(prefab.name));
            if (weapon is not null)
                Hold(animator, weapon);
        }
        else if (_presenter.isVisible)
        {
            stage.Show(_presenter.meshInfo.BuildBody(weapon, _presenter.bagInfo.GetModel()));
        }
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        stage.Clear();
    }

    /// <summary>
    /// Needs a figure that has a rig with a right hand.
    /// </summary>
    private static void Hold(Animator animator, string weapon)
    {
        var held = new SceneObject(weapon)
        {
            layer = animator.rig![Bone.RightHand].sceneObject.layer,
            parts = { new MeshRenderer { mesh = ItemModels.Build(weapon), parts = DrawParts.Outline } },
        };
        animator.rig![Bone.RightHand].children.Add(held);
        // Concatenate applies the first rotation first: the weapon is turned ahead, then fitted to
        // the grip, both relative to the hand.
        held.transform.localRotation = Quaternion.Concatenate(WeaponFit.Ahead, WeaponFit.Of(weapon).grip);
        VavMotion.Carry(animator, Weapons.StyleOf(weapon));
    }
}

/// <summary>
/// The prefab's name goes before that of the ident. If the prefab has a name without a model, the
/// answer is null and the ident is not tried.
/// </summary>
public static class DollExtensions
{
    /// <summary>The name of the model that a figure holds or carries; none for bare hands.</summary>
    public static string? GetModel(this ITarvexItemInfoEntity? item) =>
        (item?.prefab?.name ?? item?.ident?.name) is { } name && ItemModels.Has(name) ? name : null;
}
