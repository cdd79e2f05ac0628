using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ShopPanelView : TarvexView<ShopPanelPresenter>, INotifyAreaView
{
    private const int Columns = 5;

    public static readonly Template template = new("Shop panel", Build);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required Image categoryIcon { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel categoryLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required ListViewPool<SlotView> slots { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required TarvexPriceButton buyX1Btn { get; init; }
    public required TarvexPriceButton buyAllBtn { get; init; }

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var grid = new SceneObject("Stock") { parts = { new GridLayout { columns = Columns, spacing = Space.S } } };
        var view = new ShopPanelView
        {
            categoryIcon = PanelParts.Picture(Const.Sprites.UiBank, ColorProvider.Get(Colors.Default.GreyLight)), nameLabel = PanelParts.Text(Ink.Heading),
            categoryLabel = PanelParts.Text(Ink.Small), descLabel = PanelParts.Paragraph(Ink.Body),
            slots = new ListViewPool<SlotView> { template = SlotView.template, parent = grid.transform },
            timerLabel = PanelParts.Text(Ink.Small, TextAlign.Center), buyX1Btn = ButtonParts.PriceButton(), buyAllBtn = ButtonParts.PriceButton(),
        };
        view.timerLabel.hasTags = true;
        var panel = new SceneObject { parts = { view } }.Everywhere();
        var head = rest.CutTop(72, Space.S);
        panel.children.Add(view.categoryIcon.sceneObject.At(Rect.Around(head.CutLeft(64, Space.M).center, 56, 56)));
        panel.children.Add(view.nameLabel.sceneObject.At(head.CutTop(40)));
        panel.children.Add(view.categoryLabel.sceneObject.At(head));
        panel.children.Add(view.descLabel.sceneObject.At(rest.CutTop(96, Space.M)));
        panel.children.Add(grid.At(rest.CutTop(3 * (Space.Slot + Space.S), Space.M)));
        panel.children.Add(view.timerLabel.sceneObject.At(rest.CutTop(36)));

        var bottom = new Vector2(0.5f, 0);
        panel.children.Add(view.buyX1Btn.sceneObject.Around(bottom, new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        panel.children.Add(view.buyAllBtn.sceneObject.Around(bottom, new Vector2(0, 42 + 84 + Space.S), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;
    }

    public Vector3 GetNotifyPos(Enum? notifyType = null) => (notifyType is ShopPanelNotifyType.All ? buyAllBtn : buyX1Btn).transform.position;

    public override void OnChanged() => timerLabel.text = _presenter.timerLabel;

    protected override void OnAttached()
    {
        base.OnAttached();
        (nameLabel.text, categoryLabel.text, descLabel.text) = (_presenter.nameLabel, _presenter.categoryLabel, _presenter.descLabel);
        categoryIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.categoryIcon);
        BindList<SlotView, SlotPresenter>(slots, _presenter.slotPresenters, needDetach: true);
        Bind(buyX1Btn, _presenter.buyX1Btn);
        Bind(buyAllBtn, _presenter.buyAllBtn);
    }
}
