/*
 * Works out, for one recipe, its fixed texts and picture and the changing answer to whether it can
 * be made. The constructor settles what stays the same; UpdateCard recomputes the rest from the
 * player, the owner's buildings and the bank, and ends with FindNote, which reads the flags just
 * set. Validate runs it when the card is refreshed, and the popup runs it directly for the chosen
 * card. The choice itself is kept by the owner, so the card only compares itself with it.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A recipe, and whether the player has what it takes.</summary>
public sealed class CraftCardPresenter : TarvexSingleReactivePresenter
{
    private readonly CraftPopupPresenter _owner;
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    public CraftCardPresenter(CraftPopupPresenter owner, ITarvexCraftInfoEntity craftInfo, ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (_owner, _core, _flow, this.craftInfo) = (owner, core, flow, craftInfo);
        // A recipe without an item or a bank position looks up id 0 and counts on getting null.
        // The texts then come from the item, else from the bank position, else from the recipe
        // itself.
        itemInfo = core.refs.itemInfo[craftInfo.resultItem?.id ?? 0];
        bankInfo = core.refs.bankInfo[craftInfo.bankPos?.id ?? 0];
        (nameLabel, descLabel) = itemInfo?.GetNameAndDesc(core.refs) ?? bankInfo?.GetNameAndDesc() ?? craftInfo.GetNameAndDesc();
        iconName = craftInfo.icon?.name ?? itemInfo?.GetIconName() ?? "";
        tooltipArea = new TooltipAreaPresenter(flow.tip, flow.rps);
    }

    public ITarvexCraftInfoEntity craftInfo { get; }

    /// <summary>None for rooms and buildings.</summary>
    public ITarvexItemInfoEntity? itemInfo { get; }

    /// <summary>Where it is sold. Nobody makes such a thing.</summary>
    public ITarvexBankInfoEntity? bankInfo { get; }

    public string nameLabel { get; }
    public string descLabel { get; }
    public string iconName { get; }
    public string rareColorIdx => Const.GetRareColorIdx(itemInfo?.rare?.val ?? 0);
    public TooltipAreaPresenter tooltipArea { get; }
    /// <summary>
    /// Read from the owner at each call, so a new choice shows only once the cards are marked
    /// dirty, which the popup's Validate does.
    /// </summary>
    public bool isSelected => _owner.selected == this;

    /// <summary>
    /// False, like the flags below, until UpdateCard has run.
    /// </summary>
    public bool isLvlConditionOk { get; private set; }
    public bool isStylePtsConditionOk { get; private set; }
    public bool isRoomConditionOk { get; private set; }
    public bool isRequiredBuildingConditionOk { get; private set; }
    public bool isMaterialsConditionOk { get; private set; }
    public bool isPriceConditionOk { get; private set; }
    public bool isLimitConditionOk { get; private set; }
    public uint acquiredLimitCount { get; private set; }
    public uint maxLimitCount { get; private set; }

    /// <summary>The player has as many as they may.</summary>
    public bool isCompleted { get; private set; }

    /// <summary>Materials and money can be found; something else is missing.</summary>
    public bool isBlocked { get; private set; }

    /// <summary>What is missing, or how many there are of how many.</summary>
    public string noteLabel { get; private set; } = "";

    public void OnClicked() => _owner.OnCardClicked(this);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(tooltipArea.showTooltipSignal, () => tooltipArea.ShowForStack(itemInfo?.id ?? 0));
        // UpdateCard reads both the buildings and the home, so a change in either must refresh the
        // card.
        With(_flow.clientObserver).Bind(_owner.buildings, SetDirty);
        With(_flow.clientObserver).Bind(_core.world.me.home, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        UpdateCard();
    }

    /// <summary>Also for the details, which may be drawn before the card.</summary>
    public void UpdateCard()
    {
        var (me, buildings) = (_core.world.me, _owner.buildings);
        // Without a condition the call yields null, and null != false is true, so an absent
        // condition counts as met. The next three lines work alike.
        isLvlConditionOk = craftInfo.lvlCondition?.IsLvlEnough(craftInfo, me) != false;
        isStylePtsConditionOk = craftInfo.stylePtsCondition?.IsStylePointEnough(buildings) != false;
        isRoomConditionOk = craftInfo.homeTierCondition?.IsRequiredRoomBuilt(craftInfo, me) != false;
        isRequiredBuildingConditionOk = craftInfo.buildingCondition?.IsRequiredBuildingBuilt(buildings) != false;
        isMaterialsConditionOk = craftInfo.recipe is not { } recipe || me.HasItemsForRecipe(_core.world.GetCurrentFieldSpace(), recipe, 1);
        isPriceConditionOk = craftInfo.priceInfo is not { } price || me.CanPay(price);

        (acquiredLimitCount, maxLimitCount) = bankInfo is null
            ? craftInfo.GetLimitCounts(buildings, me)
            : (_core.world.bank.GetBuyCounter(bankInfo.id), bankInfo.limited?.max ?? 0u);
        // A maximum of 0 means no limit. With a maximum of 3, two acquired leave room for one
        // more, and three make the recipe completed.
        isLimitConditionOk = maxLimitCount == 0 || acquiredLimitCount < maxLimitCount;
        isCompleted = !isLimitConditionOk;
        // Clan recipes skip the check of the player's own home.
        var isHomeOk = craftInfo.IsForClan() || craftInfo.CanCraftByHome(me);
        // Completed wins, so a card is never both. Missing materials or money do not block it.
        isBlocked = !isCompleted && !(isHomeOk && isLvlConditionOk && isStylePtsConditionOk && isRoomConditionOk && isRequiredBuildingConditionOk);
        noteLabel = FindNote();
    }

    private string FindNote()
    {
        // A single permitted copy needs no count: 2 of 5 reads "2/5", but 1 of 1 reads nothing.
        if (isCompleted || !isBlocked)
            return maxLimitCount > 1 ? $"{acquiredLimitCount}/{maxLimitCount}" : "";

        // Only the first missing condition is named. A flag is false only where its condition
        // exists, hence the "!"; if all four hold, the home check is what blocked the card.
        return !isLvlConditionOk ? $"{Lang.Tr(_owner.levelCaption)} {craftInfo.lvlCondition!.val}"
            : !isStylePtsConditionOk ? $"{Lang.Tr(Terms.UiCraftStylePts)} {craftInfo.stylePtsCondition!.val}"
            : !isRoomConditionOk ? $"{Lang.Tr(Terms.UiCraftRequiredRoom)}: {_owner.GetRequiredRoom(craftInfo)}"
            : !isRequiredBuildingConditionOk ? $"{Lang.Tr(Terms.UiCraftRequiredBuilding)}: {_owner.GetRequiredBuilding(craftInfo)}"
            : CanCraftResult.CantCraftByHome.GetLang();
    }
}
