using System.Numerics;
using Game.Art;
using Game.Art.Items;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;
using Vessel.Scene;

namespace Game;

/// <summary>The player's figure. It can be turned by a finger.</summary>
public sealed class PlayerDollView : TarvexView<PlayerDollPresenter>
{
    private static readonly Quaternion Posture = Projection.Euler(0, -15);

    private SceneObject? _figure;
    private (MeshInfo look, string? weapon, string? bag)? _shown;

    public required FigureStage stage { get; init; }

    public static PlayerDollView Build()
    {
        var view = new PlayerDollView { stage = FigureStage.Build("player_doll") };
        view.stage.sceneObject.Add(view);
        view.stage.sceneObject.Add(new HeroRotation { root = view.stage.stand });
        return view;
    }

    public override void OnChanged()
    {
        var next = (_presenter.meshInfo, ModelOf(_presenter.weaponInfo), ModelOf(_presenter.bagInfo));
        if (_shown == next)
            return;

        _shown = next;
        _figure?.Destroy();
        _figure = new SceneObject("Player") { transform = { localRotation = Posture } };
        _figure.AddFigure(next.meshInfo.BuildBody(next.Item2, next.Item3));
        stage.Add(_figure);
    }

    private static string? ModelOf(ITarvexItemInfoEntity? item) => item?.ident?.name is { } name && ItemModels.Has(name) ? name : null;
}
