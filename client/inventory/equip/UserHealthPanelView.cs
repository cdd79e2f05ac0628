using TarvexLib;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class UserHealthPanelView : TarvexView<UserHealthPanelPresenter>, IPointerDown, IPointerUp
{
    public required TextLabel hpLabel { get; init; }
    public required Image barMask { get; init; }

    /// <summary>A number over a bar.</summary>
    public static UserHealthPanelView Build()
    {
        var bar = HudParts.Bar(ColorProvider.Get(Colors.Rare.Second), out var barMask);
        var view = new UserHealthPanelView { hpLabel = PanelParts.Text(Ink.SmallStrong.onPicture, TextAlign.Center), barMask = barMask };
        _ = new SceneObject("Health") { parts = { view, new Image { color = default } }, children = { view.hpLabel.sceneObject.Everywhere(), bar } };
        bar.rect.Fill();
        (bar.rect.anchorMax, bar.rect.offsetMax) = (new(1, 0), new(0, 18));
        view.hpLabel.rect.Fill(bottom: 22);
        return view;
    }

    public void OnPointerDown(Pointer pointer) => _presenter?.OnPointerDown(transform.position);

    public void OnPointerUp(Pointer pointer) => _presenter?.OnPointerUp();

    public override void OnChanged()
    {
        hpLabel.text = _presenter.hpLabel;
        barMask.SetFillAmount(_presenter.barValue);
    }
}
