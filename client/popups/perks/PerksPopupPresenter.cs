/*
 * Keeps the state behind the perks popup: the cards by category, the tabs, the slots, the texts
 * for the selected perk and its three action buttons. A click on a card or a filled slot ends in
 * Select, which stores the selection, signals the change and marks the presenter dirty. Validate
 * then derives texts, bar and button states from the selected id; observed changes to the player's
 * perks lead there too. The button handlers ask the rules again before they send anything, because
 * a button is only as fresh as the last Validate.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>What the player has learned, and which of it is in use.</summary>
public sealed class PerksPopupPresenter : SmartScrollPopupPresenter
{
    /// <summary>
    /// Sets how many slot presenters exist, however many slots the player owns, and also the number
    /// of columns in the view's slot row.
    /// </summary>
    public const int MostSlots = 10;

    /// <summary>
    /// The order here is the order of both the tabs and the category lists. A tab knows its
    /// category by index, and the view pairs its category blocks with these by position.
    /// </summary>
    private static readonly (PerkCategory category, Sign sign, string title)[] Categories =
    [
        (PerkCategory.Weapon, Sign.Weapon, Terms.UiPerksWeapon), (PerkCategory.Consumables, Sign.Food, Terms.UiPerksConsumables),
        (PerkCategory.Stats, Sign.Heart, Terms.UiPerksStats),
    ];

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    /// <summary>
    /// Binding alone does not fire it, so listeners hear of real selections only.
    /// </summary>
    private readonly QzSignalEmitter _cardChangedSignal = new(emitOnBind: false);
    /// <summary>
    /// May still hold a slot whose id has since become 0. Read it through selectedCard, which turns
    /// that case into null.
    /// </summary>
    private ISelectable? _selectedCard;

    public PerksPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow)
    {
        (_core, _flow) = (core, flow);
        // A perk without a category, or with one that is not in the table, matches no entry and so
        // appears in no list.
        categories = [.. Categories.Select(kind => new CardCategoryPresenter<PerkCardPresenter>(Lang.Tr(kind.title), [.. core.refs.perkInfo
            .Where(perk => perk.category?.val == kind.category).Select(perk => new PerkCardPresenter(this, perk, core, flow))]))];
        tabs = [.. Categories.Select((kind, i) => new BaseIconTabButtonPresenter(flow.rps, this, i, kind.sign, Lang.Tr(kind.title))
        {
            counter = new PerksCategoryCounterPresenter(core.world.perks, kind.category, flow.clientObserver, flow.rps),
        })];
        perkSlots = [.. Enumerable.Range(0, MostSlots).Select(i => new PerkSlotPresenter(this, (uint)i, core, flow))];
        (hpPanel, moneyPanel) = (new UserHealthPanelPresenter(core.world.me, flow), new UserMoneyPanelPresenter(core, flow));
        (levelUpButton, equipButton, unequipButton) =
            (new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps));
    }

    public UserHealthPanelPresenter hpPanel { get; }
    public UserMoneyPanelPresenter moneyPanel { get; }
    public IReadOnlyList<CardCategoryPresenter<PerkCardPresenter>> categories { get; }
    public IReadOnlyList<BaseIconTabButtonPresenter> tabs { get; }
    public IReadOnlyList<PerkSlotPresenter> perkSlots { get; }
    public TarvexTextButtonPresenter levelUpButton { get; }
    public TarvexTextButtonPresenter equipButton { get; }
    public TarvexTextButtonPresenter unequipButton { get; }

    public IQzSignal cardChangedSignal => _cardChangedSignal;

    /// <summary>The selected card or slot. Null also after the selected slot has been emptied.</summary>
    public ISelectable? selectedCard => _selectedCard is { id: not 0 } card ? card : null;

    public string iconName { get; private set; } = "";
    public string perkLevelLabel { get; private set; } = "";
    public string perkNameLabel { get; private set; } = "";
    public string perkDescLabel { get; private set; } = "";
    public string perkPointsLabel { get; private set; } = "";

    /// <summary>The way to the next level, from 0 to 1.</summary>
    public float perkBarValue { get; private set; }

    private ITarvexUserEntity me => _core.world.me;
    private ITarvexPerkSpace perks => _core.world.perks;

    public void OnPerkCardClicked(PerkCardPresenter card) => Select(card);

    public void OnPerkSlotClicked(PerkSlotPresenter slot)
    {
        // Clicking an empty slot keeps the current selection. The hint shows only while the player
        // owns fewer than MostSlots: with 4 of 10 it appears, with all 10 it does not, nor when
        // the player has no perks component.
        if (slot.id != 0)
            Select(slot);
        else if (me.perks?.slots.Count < MostSlots)
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.UiPerksFindNotify), NotificationType.NotifyWarningStatic);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(_flow.clientObserver).Bind(perks, SetDirty);
        With(_flow.clientObserver).Bind(me.perks, SetDirty);
        levelUpButton.SetText(Lang.Tr(Terms.UiPerksLevelup));
        equipButton.SetText(Lang.Tr(Terms.UiPerksEquip));
        unequipButton.SetText(Lang.Tr(Terms.UiPerksUnequip));
        Bind(levelUpButton, OnLevelUpClicked);
        Bind(equipButton, OnEquipClicked);
        Bind(unequipButton, OnUnequipClicked);
    }

    protected override void Validate()
    {
        base.Validate();
        // Leaving early keeps the texts of the previous perk. With no selection they go unseen,
        // since the view hides the details.
        if (selectedCard is not { id: var id } || _core.refs.perkInfo[id] is not { } info)
            return;

        var level = _core.world.GetEffectivePerkLevel(id);
        (perkNameLabel, perkDescLabel) = info.GetPerkNameAndDescLabels(level);
        perkLevelLabel = Lang.Tr(Terms.UiLevelWithParam, level);
        iconName = info.icon?.name ?? "";
        DescribePoints(id);

        // -1 stands for not equipped and also covers a player without a perks component. The sign
        // decides which one of the equip and unequip buttons is visible, which lets them share one
        // place in the view.
        var slot = me.perks?.FindEquippedIndex(id) ?? -1;
        unequipButton.SetVisible(slot >= 0);
        // Only NotOk disables the button. Other refusals leave it clickable, so that the click can
        // tell the player the reason; the equip button below follows the same rule but also needs
        // an empty slot.
        unequipButton.SetEnabled(slot >= 0 && me.CanUnequipPerk((uint)slot) != CanUnequipResult.NotOk);
        equipButton.SetVisible(slot < 0);
        equipButton.SetEnabled(me.perks?.FindEmptySlot() is { } empty && me.CanEquipPerk(perks, id, empty.index) != CanEquipResult.NotOk);
        levelUpButton.SetEnabled(perks.CanLevelUp(id));
    }

    private void DescribePoints(uint id)
    {
        // At the top level there is no next threshold to measure against, so the bar is shown full
        // and the division below is skipped.
        if (perks.IsAtMaxLevel(id))
        {
            (perkPointsLabel, perkBarValue) = (Lang.Tr(Terms.UiPerksMax), 1);
            return;
        }

        // Points are counted over all levels, so the start of the current level is taken off both
        // numbers. With a start of 100, a next level at 200 and 130 points, the label reads 30/100
        // and the bar stands at 0.3.
        var start = perks.GetPointsForCurrLevel(id);
        var (gathered, needed) = (perks.GetPoints(id) - start, perks.GetPointsForNextLevel(id) - start);
        (perkPointsLabel, perkBarValue) = ($"{gathered}/{needed}", (float)gathered / needed);
    }

    private void Select(ISelectable card)
    {
        PlayClickSound();
        // Must be set before the signal goes out, so that listeners who read selectedCard find the
        // new one.
        _selectedCard = card;
        _cardChangedSignal.Emit();
        SetDirty();
    }

    private async Task OnLevelUpClicked()
    {
        // The conditions run from left to right: no request is sent without a selection and a
        // level that can be gained, and the sound waits for the server's consent.
        if (selectedCard is { } card && perks.CanLevelUp(card.id) && await _core.ops.PerkLevelUp(card.id))
            _sound.Play(SoundName.PerkIncrease);
    }

    private async Task OnEquipClicked()
    {
        PlayClickSound();
        // Only a card can be equipped. A selected slot holds a perk that is already in use, and
        // without an empty slot there is nowhere to put one.
        if (selectedCard is not PerkCardPresenter card || me.perks?.FindEmptySlot() is not { } slot)
            return;

        // Results not listed here end without a notice; NotOk is one of them, and it has already
        // disabled the button in Validate.
        switch (me.CanEquipPerk(perks, card.id, slot.index))
        {
            case CanEquipResult.Ok:
                await _core.ops.PerkEquip(slot.index, card.id);
                break;
            case CanEquipResult.NeedGoToHome:
                ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyPerksNotHome), NotificationType.NotifyErrorStatic);
                break;
            case CanEquipResult.LowPerkLevel:
                ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyPerksLowLevel), NotificationType.NotifyErrorStatic);
                break;
        }
    }

    private async Task OnUnequipClicked()
    {
        // The pattern rejects both null, for a player without a perks component, and -1, for a
        // perk that is not equipped, so the casts to uint below only see real indexes.
        if (selectedCard is not { } card || me.perks?.FindEquippedIndex(card.id) is not (>= 0 and var slot))
            return;

        PlayClickSound();
        if (me.CanUnequipPerk((uint)slot) == CanUnequipResult.Ok)
            await _core.ops.PerkUnequip((uint)slot);
        else
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyPerksNotHome), NotificationType.NotifyErrorStatic);
    }
}
