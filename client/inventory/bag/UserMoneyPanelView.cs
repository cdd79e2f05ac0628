using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class UserMoneyPanelView : TarvexView<UserMoneyPanelPresenter>
{
    private const float IconSize = 32;

    public required TextLabel bollarsLabel { get; init; }
    public required TextLabel chachingsLabel { get; init; }

    /// <summary>One sum beside the other, right-aligned.</summary>
    public static UserMoneyPanelView Build()
    {
        var view = new UserMoneyPanelView
        {
            bollarsLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free), chachingsLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free),
        };
        _ = new SceneObject("Money")
        {
            parts = { view, new StackLayout { isHorizontal = true, spacing = Space.S, align = new(1, 0.5f) } },
            children = { Icon(Sign.Bollar), view.bollarsLabel, Icon(Sign.Chaching), view.chachingsLabel },
        };
        return view;

        static Image Icon(Sign sign)
        {
            var icon = PanelParts.Sign(sign, KitColors.White);
            icon.rect.sizeDelta = new(IconSize);
            return icon;
        }
    }

    public override void OnChanged() => (bollarsLabel.text, chachingsLabel.text) = (_presenter.bollarsLabel, _presenter.chachingsLabel);
}
