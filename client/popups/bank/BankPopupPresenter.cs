/*
 * Keeps the state behind the bank popup, where the selected tab index is either a place in
 * categories or InboxTab. The constructor builds the category cards and tabs once from the
 * reference data, and later bank changes only mark the presenter dirty. Clicks, scrolling and
 * SelectTab lead to the base class's tab handling, while the inbox goes through SelectInbox and
 * ShowTab. Leaving the inbox, by moving to a category or by detaching, acknowledges what it holds.
 */
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>All that chachings buy, by categories, with today's offers beside it, and the box in which it arrives.</summary>
public sealed class BankPopupPresenter : SmartScrollPopupPresenter
{
    /// <summary>
    /// Lies outside the category indexes, which start at 0. It equals what FindIndex returns for no
    /// match, so such a result must be dropped before it is used as a tab.
    /// </summary>
    public const int InboxTab = -1;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    public BankPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow)
    {
        (_core, _flow) = (core, flow);
        // The selection has to change first, because the scroll then goes to whatever is selected.
        moneyPanelPresenter = new UserMoneyPanelPresenter(core, flow, category =>
        {
            SelectTab(category);
            scroll.ScrollToSelected(immediate: false);
        });
        // Categories and tabs are both made from this one sorted array, so an index means the same
        // folder in both. A folder without an order counts as 0, and ties keep their order in the
        // reference data.
        var folders = core.refs.bankInfo.Where(info => info.IsCategory()).OrderBy(info => info.order?.val ?? 0).ToArray();
        categories = [.. folders.Select(info => new BankCategoryPresenter(info.category!.val, info.GetName(), [.. CreateCards(info.category.val)]))];
        tabs =
        [
            .. folders.Select(CreateTab),
            new BaseIconTabButtonPresenter(flow.rps, this, InboxTab, Sign.Bell, Lang.Tr(Terms.UiBankInbox))
            {
                counter = new InboxCounterPresenter(core.world.inbox, flow.rareTick, flow.rps),
            },
        ];
        inboxPanel = new InboxPanelPresenter(core, flow);
        specialPosPanelPresenter = new SpecialPosPanelPresenter(core, flow);
    }

    public bool isInboxPanelVisible => selectedTabIdx == InboxTab;
    public UserMoneyPanelPresenter moneyPanelPresenter { get; }
    public IReadOnlyList<BankCategoryPresenter> categories { get; }

    /// <summary>One for each category, and the inbox.</summary>
    public IReadOnlyList<BaseIconTabButtonPresenter> tabs { get; }

    public InboxPanelPresenter inboxPanel { get; }
    public SpecialPosPanelPresenter specialPosPanelPresenter { get; }

    /// <summary>
    /// Goes in through the scroll handler and not through OnTabClicked, so an open inbox is
    /// acknowledged on the way. A category without a folder changes nothing.
    /// </summary>
    public void SelectTab(BankCategory category)
    {
        var index = categories.ToList().FindIndex(other => other.category == category);
        if (index >= 0)
            OnScrollValueChanged(index);
    }

    /// <summary>Brings its card into view.</summary>
    public void FocusOnPosition(ITarvexBankInfoEntity position)
    {
        var category = categories.FirstOrDefault(category => category.category == position.category?.val);
        var cards = category?.products.Where(card => card.isVisible).ToList();
        // The index counts visible cards only: with A, a hidden B and C, focusing on C gives 1. An
        // unknown category makes the list null and a hidden or missing card gives -1, and in both
        // cases the popup stays as it is.
        if (cards?.FindIndex(card => card.info.id == position.id) is not { } index || index < 0)
            return;

        SelectTab(category!.category);
        scroll.FocusOnPosition(index);
    }

    public void SelectInbox()
    {
        if (isInboxPanelVisible)
            return;

        // The panel is filled before its tab is shown. The check above keeps a second call from
        // filling it again while it is open.
        inboxPanel.SetUpPresenters();
        ShowTab(InboxTab);
    }

    public override void OnTabClicked(int index)
    {
        _flow.tip.Hide();
        if (index != InboxTab)
        {
            base.OnTabClicked(index);
            return;
        }

        PlayClickSound();
        SelectInbox();
    }

    public override void OnScrollValueChanged(int index)
    {
        // Has to run before the base call: AckInbox looks at the selected tab, and once that has
        // moved on the inbox would no longer count as visible.
        if (index != selectedTabIdx)
            AckInbox();
        base.OnScrollValueChanged(index);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(_flow.clientObserver).Bind(_core.world.bank, SetDirty);
        _flow.popupFactory.ShowBankDisabledPopup(PreferenceKey.BankDisabledBankShown).Forget();
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // Covers closing the popup straight from the inbox, when no tab change has acknowledged
        // it.
        AckInbox();
    }

    protected override void Validate()
    {
        base.Validate();
        // Passes a bank change on: the binding in OnAttached marks this presenter dirty, and
        // validating it marks the special offers dirty in turn.
        specialPosPanelPresenter.SetDirty();
    }

    private BaseIconTabButtonPresenter CreateTab(ITarvexBankInfoEntity folder, int index)
    {
        var badge = folder.GetBadgeType(_core.world.bank);
        return new BaseIconTabButtonPresenter(_flow.rps, this, index, Sign.Box, folder.GetName())
        {
            iconName = folder.icon?.name ?? Sign.Box.ToString(), counter = CreateCounter(folder.category!.val),
            badgeLabel = badge is BankBadge.None ? "" : folder.GetBadgeName(_core.world.bank), badgeColorIdx = Const.GetBankBadgeColorIdx(badge),
        };
    }

    private IEnumerable<BankProductCardPresenter> CreateCards(BankCategory category)
    {
        var positions = _core.refs.bankInfo.Where(info => !info.IsCategory() && info.IsPosition());
        // Best cuts across the other categories: it takes positions that have a best entry,
        // whatever their own category, and sorts by that entry's order. A position can so have a
        // card in Best and another in its own category.
        var sorted = category == BankCategory.Best
            ? positions.Where(info => info.best is not null).OrderBy(info => info.best!.order)
            : positions.Where(info => info.category?.val == category).OrderBy(info => info.order?.val ?? 0);
        return sorted.Select(info => info.subscription is null
            ? new BankProductCardPresenter(info, _core, _flow)
            : new BankSubscriptionCardPresenter(info, _core, _flow));
    }

    /// <summary>
    /// Null leaves the tab without a counter.
    /// </summary>
    private BaseCounterPresenter? CreateCounter(BankCategory category) => category switch
    {
        BankCategory.Chachings => new BankSubscritionsCounterPresenter(_core.world.bank, _flow.rareTick, _flow.rps),
        BankCategory.Bollars => new BankAccountsCounterPresenter(_core.world.bank, _flow.rareTick, _flow.rps),
        _ => null,
    };

    /// <summary>What the player has seen there is not new any more.</summary>
    private void AckInbox()
    {
        if (isInboxPanelVisible)
            _core.ops.InboxAck();
    }
}
