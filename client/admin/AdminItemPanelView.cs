using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class AdminItemPanelView : TarvexView<AdminItemPanelPresenter>
{
    private const int Columns = 13;
    private const float ButtonHeight = 72;
    private const float CountWidth = 120;
    private const float TextWidth = 360;

    public required InputField filter { get; init; }
    public required ListViewPool<AdminSlotView> items { get; init; }
    public required ListViewPool<AdminSlotView> cart { get; init; }
    public TarvexTextButton itemPlusOneBtn { get; } = ButtonParts.TextButton(ButtonKind.Second);
    public TarvexTextButton itemPlusFiveBtn { get; } = ButtonParts.TextButton(ButtonKind.Second);
    public TarvexTextButton cartMinusOneBtn { get; } = ButtonParts.TextButton(ButtonKind.Second);
    public TarvexTextButton cartPlusOneBtn { get; } = ButtonParts.TextButton(ButtonKind.Second);
    public TarvexTextButton cartDeleteItemBtn { get; } = ButtonParts.TextButton(ButtonKind.Second);
    public TarvexTextButton cartAddToInvBtn { get; } = ButtonParts.TextButton();

    public static AdminItemPanelView Build(Rect area)
    {
        area = new Rect(0, 0, area.width, area.height);
        var (items, cart, field) = (Grid(), Grid(), new SceneObject("Filter"));
        (items.rect.anchorMin, items.rect.anchorMax, items.rect.pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        items.rect.sizeDelta = Vector2.Zero;
        items.Add(new SizeFitter());
        var scroll = new ScrollView { content = items.rect };
        var view = new AdminItemPanelView
        {
            filter = InputParts.Input(field),
            items = new ListViewPool<AdminSlotView> { template = AdminSlotView.template, parent = items.transform },
            cart = new ListViewPool<AdminSlotView> { template = AdminSlotView.template, parent = cart.transform },
        };
        var top = area.CutTop(ButtonHeight, Spacing.M);
        var cartPlace = area.CutBottom(2 * Spacing.Slot + Spacing.S, Spacing.M);
        var bottom = area.CutBottom(ButtonHeight, Spacing.M);
        _ = new SceneObject("Things")
        {
            parts = { view },
            children =
            {
                view.itemPlusFiveBtn.sceneObject.At(top.CutRight(CountWidth, Spacing.M)),
                view.itemPlusOneBtn.sceneObject.At(top.CutRight(CountWidth, Spacing.M)),
                field.At(top),
                new SceneObject("List")
                {
                    parts = { new ClipMask(), new Image { color = default }, scroll, new ScrollStateApplier { scroll = scroll } }, children = { items },
                }.At(area),
                view.cartMinusOneBtn.sceneObject.At(bottom.CutLeft(CountWidth, Spacing.M)),
                view.cartPlusOneBtn.sceneObject.At(bottom.CutLeft(CountWidth, Spacing.M)),
                view.cartDeleteItemBtn.sceneObject.At(bottom.CutLeft(TextWidth, Spacing.M)),
                view.cartAddToInvBtn.sceneObject.At(bottom.CutRight(TextWidth)),
                cart.At(cartPlace),
            },
        };
        return view;

        static SceneObject Grid() =>
            new("Things") { parts = { new GridLayout { columns = Columns, spacing = Spacing.S, cellSize = new Vector2(Spacing.Slot) } } };
    }

    public override void OnChanged()
    {
        BindList(items, _presenter.items, needDetach: true);
        BindList(cart, _presenter.cart, needDetach: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(filter.onChanged, _presenter.OnFilterChanged);
        Bind(itemPlusOneBtn, _presenter.itemPlusOneBtn);
        Bind(itemPlusFiveBtn, _presenter.itemPlusFiveBtn);
        Bind(cartMinusOneBtn, _presenter.cartMinusOneBtn);
        Bind(cartPlusOneBtn, _presenter.cartPlusOneBtn);
        Bind(cartDeleteItemBtn, _presenter.cartDeleteItemBtn);
        Bind(cartAddToInvBtn, _presenter.cartAddToInvBtn);
    }
}
