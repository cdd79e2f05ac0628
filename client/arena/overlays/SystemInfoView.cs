/*
 * Shows a small panel with a connection sign, an rtt text and an fps text. Build makes the parts
 * and hangs them, together with the view itself, into one scene object. OnChanged then copies the
 * texts and colours of the presenter into them, so nothing is worked out here.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class SystemInfoView : TarvexView<SystemInfoPresenter>
{
    private const float SignSize = 22;

    public required Image connectionImage { get; init; }
    public required TextLabel rttLabel { get; init; }
    public required TextLabel fpsLabel { get; init; }

    public static SystemInfoView Build()
    {
        var view = new SystemInfoView
        {
            connectionImage = PanelParts.Sign(Sign.Signal, KitColors.White),
            rttLabel = PanelParts.Text(Ink.Small, fit: TextFit.Free), fpsLabel = PanelParts.Text(Ink.Small with { color = KitColors.White }, fit: TextFit.Free),
        };
        // One number fills both axes, so the sign is 22 wide and 22 high.
        view.connectionImage.rect.sizeDelta = new Vector2(SignSize);
        _ = new SceneObject("System info")
        {
            parts =
            {
                view, new StackLayout { align = Vector2.UnitX, padding = new Margins(Spacing.S, Spacing.Xs, Spacing.S, Spacing.Xs) },
                new SizeFitter { fitsWidth = true },
            },
            children =
            {
                HudParts.GlassPanel(Round.Small).Everywhere().Unarranged(),
                new SceneObject("Connection")
                {
                    parts = { new StackLayout { isHorizontal = true, spacing = Spacing.Xs, align = new Vector2(1, 0.5f) } },
                    children = { view.connectionImage, view.rttLabel },
                },
                view.fpsLabel,
            },
        };
        return view;
    }

    public override void OnChanged()
    {
        // An empty fps text hides the whole panel, the connection row included. The lines below
        // run all the same, so the parts already hold the current values when it is shown again.
        sceneObject.SetActive(_presenter.fpsText != "");
        connectionImage.color = _presenter.connectionColor;
        (rttLabel.text, rttLabel.color) = (_presenter.rttText, _presenter.connectionTextColor);
        fpsLabel.text = _presenter.fpsText;
    }
}
