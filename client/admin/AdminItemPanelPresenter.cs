using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Gives developers any thing of the game. They look for it by name, number or kind, and collect what they want in a cart.</summary>
public sealed class AdminItemPanelPresenter : TarvexSingleReactivePresenter
{
    private const int MostInCart = 25;
    private const int PauseMs = 200;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly List<(ITarvexItemInfoEntity info, AdminItemSlotPresenter slot)> _all;
    private readonly Dictionary<uint, uint> _stacksInCart = [];
    private string _filter = "";

    public AdminItemPanelPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (_core, _flow) = (core, flow);
        _all = [.. core.refs.itemInfo.Select(info => (info, new AdminItemSlotPresenter(this, info.id, core.refs, flow)))];
        (itemPlusOneBtn, itemPlusFiveBtn) = (CreateButton("+1"), CreateButton("+5"));
        (cartMinusOneBtn, cartPlusOneBtn) = (CreateButton("-1"), CreateButton("+1"));
        (cartDeleteItemBtn, cartAddToInvBtn) = (CreateButton("убрать из корзины"), CreateButton("все в инвентарь"));
    }

    /// <summary>Those that the filter finds.</summary>
    public IReadOnlyList<AdminSlotPresenter> items { get; private set; } = [];

    public IReadOnlyList<AdminSlotPresenter> cart { get; private set; } = [];

    /// <summary>The number of the thing that is chosen among all; 0 is none.</summary>
    public uint itemSelected { get; private set; }

    /// <summary>The same for the cart.</summary>
    public uint cartItemSelected { get; private set; }

    public TarvexTextButtonPresenter itemPlusOneBtn { get; }
    public TarvexTextButtonPresenter itemPlusFiveBtn { get; }
    public TarvexTextButtonPresenter cartMinusOneBtn { get; }
    public TarvexTextButtonPresenter cartPlusOneBtn { get; }
    public TarvexTextButtonPresenter cartDeleteItemBtn { get; }
    public TarvexTextButtonPresenter cartAddToInvBtn { get; }

    private bool isGiving => cartAddToInvBtn.isBusy;

    public void OnFilterChanged(string text)
    {
        _filter = text.Trim().ToLowerInvariant();
        SetDirty();
    }

    /// <summary>A second click on an item deselects it.</summary>
    public void OnAdminItemSlotClicked(uint itemId)
    {
        itemSelected = itemSelected == itemId ? 0 : itemId;
        Confirm();
    }

    public void OnAdminCartSlotClicked(uint itemId)
    {
        cartItemSelected = cartItemSelected == itemId ? 0 : itemId;
        Confirm();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        _stacksInCart.Clear();
        cartItemSelected = 0;
        Bind(itemPlusOneBtn.onClick, () => AddToCart(itemSelected, 1));
        Bind(itemPlusFiveBtn.onClick, () => AddToCart(itemSelected, 5));
        Bind(cartMinusOneBtn.onClick, () => RemoveFromCart(cartItemSelected, 1));
        Bind(cartPlusOneBtn.onClick, () => AddToCart(cartItemSelected, 1));
        Bind(cartDeleteItemBtn.onClick, () => RemoveFromCart(cartItemSelected, uint.MaxValue));
        Bind(cartAddToInvBtn, Give);
    }

    protected override void Validate()
    {
        base.Validate();
        items = [.. _all.Where(it => IsItemVisible(it.info)).Select(it => it.slot)];
        if (itemSelected > 0 && !items.Any(slot => slot.isSelected))
            OnAdminItemSlotClicked(itemSelected);
        foreach (var slot in items)
            slot.SetDirty();

        cart = [.. _stacksInCart.Select(it => new AdminCartSlotPresenter(this, new InventoryStack(it.Key, it.Value), _core.refs, _flow))];
        itemPlusOneBtn.SetEnabled(CanAdd(itemSelected, 1));
        itemPlusFiveBtn.SetEnabled(CanAdd(itemSelected, 5));
        cartMinusOneBtn.SetEnabled(!isGiving && cartItemSelected > 0);
        cartPlusOneBtn.SetEnabled(CanAdd(cartItemSelected, 1));
        cartDeleteItemBtn.SetEnabled(!isGiving && cartItemSelected > 0);
        cartAddToInvBtn.SetEnabled(!isGiving && _stacksInCart.Count > 0);
    }

    private TarvexTextButtonPresenter CreateButton(string text)
    {
        var button = new TarvexTextButtonPresenter(_flow.rps);
        button.SetText(text);
        return button;
    }

    private bool IsItemVisible(ITarvexItemInfoEntity info) =>
        new[] { info.id.ToString(), info.ident?.name, info.GetName(_core.refs), info.GetStackCategoryLabel() }
            .Any(text => text?.ToLowerInvariant().Contains(_filter) == true);

    private bool CanAdd(uint itemId, uint count)
    {
        if (isGiving || _core.refs.itemInfo[itemId] is not { } info)
            return false;

        var isNew = !_stacksInCart.ContainsKey(itemId);
        if (info.stackable is null && (count > 1 || !isNew) || isNew && _stacksInCart.Count == MostInCart)
            return false;

        // Each stack needs an empty slot of its own.
        return _stacksInCart.Count + (isNew ? 1 : 0) <= _core.world.me.inventory?.GetEmptySlotCount();
    }

    private void AddToCart(uint itemId, uint count)
    {
        if (!CanAdd(itemId, count))
            return;

        _stacksInCart[itemId] = _stacksInCart.GetValueOrDefault(itemId) + count;
        Confirm();
    }

    private void RemoveFromCart(uint itemId, uint count)
    {
        if (isGiving || !_stacksInCart.TryGetValue(itemId, out var before))
            return;

        if (count < before)
        {
            _stacksInCart[itemId] = before - count;
        }
        else
        {
            _stacksInCart.Remove(itemId);
            cartItemSelected = 0;
        }

        Confirm();
    }

    private void Confirm()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        SetDirty();
    }

    private async Task Give()
    {
        Confirm();
        foreach (var (id, count) in _stacksInCart)
        {
            var info = _core.refs.itemInfo[id]!;
            _core.ops.admin.GiveItem(
                (int)id, count, info.weapon?.damage ?? 0, info.charge?.capacity ?? 0, info.durable?.durability ?? 0, info.armor?.val ?? 0);

            // Only one command of each kind is sent in a tick.
            await _flow.delayer.DelayMs(PauseMs);
        }

        _stacksInCart.Clear();
        cartItemSelected = 0;
        SetDirty();
    }
}
