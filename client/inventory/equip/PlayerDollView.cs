/*
 * Shows the figure on a stage of its own and rebuilds it only when the look, the weapon model or
 * the bag model differs from what was shown last.
 */
using TarvexLib;

namespace Game;

/// <summary>The player's figure. It can be turned by a finger.</summary>
public sealed class PlayerDollView : TarvexView<PlayerDollPresenter>
{
    private const float Turn = -15;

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
        var next = (_presenter.meshInfo, _presenter.weaponInfo.GetModel(), _presenter.bagInfo.GetModel());
        // Nothing has been shown at first, so null differs from any look and the first call does
        // build.
        if (_shown == next)
            return;

        _shown = next;
        stage.Show(next.meshInfo.BuildBody(next.Item2, next.Item3), Turn);
    }
}
