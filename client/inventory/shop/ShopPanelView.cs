/*
 * Lays out a shop from top to bottom: seller, stock, refresh timer and the two buy buttons. Build
 * creates the whole tree once, and OnAttached fills it from the presenter by binding the stock
 * list and both buttons. After that, OnChanged only has to copy the timer's text, as slots and
 * buttons are bound to presenters of their own.
 */
using System.Numerics;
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

    public required SellerHead head { get; init; }
    public required ListViewPool<SlotView> slots { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required TarvexPriceButton buyX1Btn { get; init; }
    public required TarvexPriceButton buyAllBtn { get; init; }

    public static SceneObject Build()
    {
        // Each CutTop takes its strip from what is left of this area, so the order of the calls is
        // the order on the screen.
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var grid = new SceneObject("Stock") { parts = { new GridLayout { columns = Columns, spacing = Spacing.S } } };
        var view = new ShopPanelView
        {
            head = SellerHead.Build(rest.CutTop(SellerHead.Height, Spacing.M)),
            slots = new ListViewPool<SlotView> { template = SlotView.template, parent = grid.transform },
            timerLabel = PanelParts.Text(Ink.Small, TextAlign.Center), buyX1Btn = ButtonParts.PriceButton(), buyAllBtn = ButtonParts.PriceButton(),
        };
        // The presenter paints the remaining time in a colour within the text.
        view.timerLabel.hasTags = true;
        var panel = new SceneObject { parts = { view }, children = { view.head } }.Everywhere();
        // Room for three rows, which is 15 cells at 5 columns.
        panel.children.Add(grid.At(rest.CutTop(3 * (Spacing.Slot + Spacing.S), Spacing.M)));
        panel.children.Add(view.timerLabel.sceneObject.At(rest.CutTop(36)));

        var bottom = new Vector2(0.5f, 0);
        panel.children.Add(view.buyX1Btn.sceneObject.Around(bottom, new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        // Both buttons are 84 high and placed by their centres. X1 covers 0 to 84 from the bottom,
        // and this one starts one spacing above it.
        panel.children.Add(view.buyAllBtn.sceneObject.Around(bottom, new Vector2(0, 42 + 84 + Spacing.S), new Vector2(PlayerPopupView.StationWidth, 84)));
        return panel;
    }

    /// <summary>
    /// Anything but All, including null, leads to the X1 button.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => (notifyType is ShopPanelNotifyType.All ? buyAllBtn : buyX1Btn).transform.position;

    public override void OnChanged() => timerLabel.text = _presenter.timerLabel;

    protected override void OnAttached()
    {
        base.OnAttached();
        // The presenter's seller is set once in its constructor, so showing it on attaching is
        // enough.
        head.Show(_presenter.seller);
        BindList<SlotView, SlotPresenter>(slots, _presenter.slotPresenters, needDetach: true);
        Bind(buyX1Btn, _presenter.buyX1Btn);
        Bind(buyAllBtn, _presenter.buyAllBtn);
    }
}
