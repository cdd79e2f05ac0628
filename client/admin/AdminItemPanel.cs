using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Gives developers any thing of the game. They look for it by name, number or kind.</summary>
public sealed class AdminItemPanelPresenter : TarvexSingleReactivePresenter
{
    private const int MostInCart = 25;
    private const int PauseMs = 200;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly List<(ITarvexItemInfoEntity info, AdminSlotPresenter slot)> _all;
    private readonly Dictionary<uint, uint> _cart = [];
    private bool _isGiving;
    private string _filter = "";

    public AdminItemPanelPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (_core, _flow) = (core, flow);
        _all = [.. core.refs.itemInfo.Select(info => (info, new AdminSlotPresenter(core.refs, flow, new InventoryStack(info.id, 1), Add)))];
        giveButton = new TarvexTextButtonPresenter(flow.rps);
        giveButton.SetText("все в инвентарь");
    }

    /// <summary>Those that the filter finds.</summary>
    public IReadOnlyList<AdminSlotPresenter> items { get; private set; } = [];

    public IReadOnlyList<AdminSlotPresenter> cart { get; private set; } = [];
    public TarvexTextButtonPresenter giveButton { get; }

    public void OnFilterChanged(string text)
    {
        _filter = text.Trim().ToLowerInvariant();
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        _cart.Clear();
        Bind(giveButton.onClick, () => Give().Forget());
    }

    protected override void Validate()
    {
        base.Validate();
        items = [.. _all.Where(it => IsItemVisible(it.info)).Select(it => it.slot)];
        cart = [.. _cart.Select(it => new AdminSlotPresenter(_core.refs, _flow, new InventoryStack(it.Key, it.Value), Remove))];
        giveButton.SetEnabled(!_isGiving && _cart.Count > 0);
    }

    private bool IsItemVisible(ITarvexItemInfoEntity info) =>
        new[] { info.id.ToString(), info.ident?.name, info.GetName(_core.refs), info.GetStackCategoryLabel() }
            .Any(text => text?.ToLowerInvariant().Contains(_filter) == true);

    private void Add(uint itemId)
    {
        var isNew = !_cart.TryGetValue(itemId, out var count);
        if (_isGiving || isNew && _cart.Count >= Math.Min(MostInCart, _core.world.me.inventory?.GetEmptySlotCount() ?? 0)
            || !isNew && _core.refs.itemInfo[itemId]?.stackable is null)
            return;

        _cart[itemId] = count + 1;
        SetDirty();
    }

    private void Remove(uint itemId)
    {
        if (_isGiving)
            return;

        if (--_cart[itemId] == 0)
            _cart.Remove(itemId);
        SetDirty();
    }

    private async Task Give()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        _isGiving = true;
        SetDirty();
        foreach (var (id, count) in _cart)
        {
            var info = _core.refs.itemInfo[id]!;
            _core.ops.admin.GiveItem(
                (int)id, count, info.weapon?.damage ?? 0, info.charge?.capacity ?? 0, info.durable?.durability ?? 0, info.armor?.val ?? 0);

            // A tick carries one of each kind of command.
            await _flow.delayer.DelayMs(PauseMs);
        }

        _isGiving = false;
        _cart.Clear();
        SetDirty();
    }
}

public sealed class AdminSlotPresenter(ITarvexRefsWorld refs, TarvexAppFlow flow, InventoryStack stack, Action<uint> click)
    : GoodsSlotPresenter(refs, flow, stack)
{
    public void OnClicked() => click(item!.id);
}

public sealed class AdminSlotView : ReadOnlySlotView<AdminSlotPresenter>, Vessel.Input.IPointerClick
{
    public static readonly Template template = new("Admin slot", () =>
    {
        var picture = ItemPicture.template.Create();
        return new SceneObject
        {
            parts = { new AdminSlotView { picture = picture.Get<ItemPicture>()! }, new Image { color = default } }, children = { picture.Everywhere() },
        };
    });

    public void OnPointerClick(Vessel.Input.Pointer pointer) => _presenter?.OnClicked();
}

public sealed class AdminItemPanelView : TarvexView<AdminItemPanelPresenter>
{
    private const int Columns = 13;

    public required InputField filter { get; init; }
    public required ListViewPool<AdminSlotView> items { get; init; }
    public required ListViewPool<AdminSlotView> cart { get; init; }
    public required TarvexTextButton giveButton { get; init; }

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
            filter = InputParts.Input(field), giveButton = ButtonParts.TextButton(),
            items = new ListViewPool<AdminSlotView> { template = AdminSlotView.template, parent = items.transform },
            cart = new ListViewPool<AdminSlotView> { template = AdminSlotView.template, parent = cart.transform },
        };
        var top = area.CutTop(72, Spacing.M);
        var bottom = area.CutBottom(2 * Spacing.Slot + Spacing.S, Spacing.M);
        _ = new SceneObject("Things")
        {
            parts = { view },
            children =
            {
                view.giveButton.sceneObject.At(top.CutRight(360, Spacing.M)), field.At(top),
                new SceneObject("List")
                {
                    parts = { new ClipMask(), new Image { color = default }, scroll, new ScrollStateApplier { scroll = scroll } }, children = { items },
                }.At(area),
                cart.At(bottom),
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
        Bind(giveButton, _presenter.giveButton);
    }
}
