/*
 * Runs the crafting popup: it sorts the recipes into categories, remembers the chosen card and
 * turns it into texts, material slots and buttons. A click on a card stores it in selected and
 * marks the popup dirty; Validate then refreshes that card and reads its flags. The create button
 * goes through OnCreateClicked, Make and Create, each of which can stop with a notification, while
 * things sold by the bank go to the bank's own popup. A derived class supplies other buildings and
 * categories, and may replace Make.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>
/// Lets the presenter start the animation without knowing the view's class.
/// </summary>
public interface ICraftPopupView : ITarvexView
{
    void StartCraftAnimation();
}

/// <summary>Everything that the player can make or have made, by categories, and what the chosen thing takes.</summary>
public class CraftPopupPresenter : SmartScrollPopupPresenter
{
    /// <summary>
    /// The number of slots made by both presenter and view. Stacks of a recipe beyond the sixth
    /// would have no slot.
    /// </summary>
    public const int MostMaterials = 6;

    /// <summary>
    /// The order here is the order of the tabs and of the sections, and selectedTabIdx counts in
    /// it.
    /// </summary>
    public static readonly (CraftCategory category, Sign sign, string title)[] Categories =
    [
        (CraftCategory.Weapon, Sign.Weapon, Terms.UiCraftCategoryWeapon), (CraftCategory.Armor, Sign.Shirt, Terms.UiCraftCategoryArmor),
        (CraftCategory.Other, Sign.Bag, Terms.UiCraftCategoryOther), (CraftCategory.Room, Sign.Home, Terms.UiCraftCategoryRoom),
        (CraftCategory.Bench, Sign.Bench, Terms.UiCraftCategoryBench), (CraftCategory.Decor, Sign.Sofa, Terms.UiCraftCategoryDecor),
    ];

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly IReadOnlyList<(CraftCategory category, Sign sign, string title)> _categories;
    /// <summary>
    /// True from the view's StartCraftAnimation until its progress bar has run out; Validate keeps
    /// the create button disabled meanwhile.
    /// </summary>
    private bool _isAnimating;

    public CraftPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : this(core, flow, core.world.buildings, Categories) { }

    /// <param name="buildings">Those of the player or clan that has things made.</param>
    protected CraftPopupPresenter(
        ITarvexCore core, TarvexAppFlow flow, ITarvexBuildingSpace buildings,
        IReadOnlyList<(CraftCategory category, Sign sign, string title)> categories) : base(flow)
    {
        (_core, _flow, this.buildings, _categories) = (core, flow, buildings, categories);
        moneyPanelPresenter = new UserMoneyPanelPresenter(core, flow);
        slots = [.. Enumerable.Range(0, MostMaterials).Select(_ => new RecipeReadOnlySlotPresenter(core.world, core.refs, flow))];
        // A recipe without a category matches none and gets no card. One without an order sorts as
        // 0, and OrderBy is stable, so equal orders keep the sequence of the reference data.
        categoryPresenters = [.. categories.Select(kind => new CardCategoryPresenter<CraftCardPresenter>(Lang.Tr(kind.title), [.. core.refs.craftInfo
            .Where(craft => craft.category?.val == kind.category).OrderBy(craft => craft.order?.val ?? 0)
            .Select(craft => new CraftCardPresenter(this, craft, core, flow))]))];
        // The tab's index is the category's index, which is what selectedCategory relies on.
        craftTabButtons = [.. categories.Select((kind, i) =>
            new BaseIconTabButtonPresenter(flow.rps, this, i, kind.sign, Lang.Tr(kind.title)) { tutorId = TutorElementName.CraftTab((int)kind.category) })];
        createButton = new TarvexTextButtonPresenter(flow.rps);
        buyButton = new TarvexBankButtonPresenter(core.world.bank, flow.rps);
        healthPanelPresenter = new UserHealthPanelPresenter(core.world.me, flow);
        tooltipArea = new TooltipAreaPresenter(flow.tip, flow.rps);
    }

    public ITarvexBuildingSpace buildings { get; }
    public UserMoneyPanelPresenter moneyPanelPresenter { get; }
    public IReadOnlyList<BaseIconTabButtonPresenter> craftTabButtons { get; }
    public IReadOnlyList<CardCategoryPresenter<CraftCardPresenter>> categoryPresenters { get; }
    public IReadOnlyList<RecipeReadOnlySlotPresenter> slots { get; }
    public TarvexTextButtonPresenter createButton { get; }

    /// <summary>Takes its place where the bank sells the thing.</summary>
    public TarvexBankButtonPresenter buyButton { get; }

    public UserHealthPanelPresenter healthPanelPresenter { get; }
    public string stylePtsLabel { get; private set; } = "";

    /// <summary>The picture of the chosen thing.</summary>
    public TooltipAreaPresenter tooltipArea { get; }

    /// <summary>
    /// Needs selectedTabIdx to lie within the categories given to the constructor.
    /// </summary>
    public CraftCategory selectedCategory => _categories[selectedTabIdx].category;

    /// <summary>None until the player has chosen a recipe.</summary>
    public CraftCardPresenter? selected { get; private set; }

    public string craftLimitLabel { get; private set; } = "";
    public string buildingStylePtsLabel { get; private set; } = "";

    /// <summary>What it takes apart from materials: names and values, these coloured by whether the player has them.</summary>
    public IReadOnlyList<(string label, string value)> requirements { get; private set; } = [];
    /// <summary>
    /// Decides whether the heading above the requirements shows; a recipe with materials alone is
    /// enough for it.
    /// </summary>
    public bool isAnythingRequired => requirements.Count > 0 || selected?.craftInfo.recipe is not null;

    /// <summary>A term.</summary>
    public virtual string levelCaption => Terms.UiCraftLevel;

    public virtual string GetRequiredRoom(ITarvexCraftInfoEntity craft) =>
        LangExtensions.GetHomeRoomName(craft.homeTierCondition?.val ?? 0, isCraft: true);

    public string GetRequiredBuilding(ITarvexCraftInfoEntity craft) => _core.refs.buildingInfo[craft.buildingCondition?.id ?? 0]?.GetName() ?? "";

    /// <summary>Before the popup shows.</summary>
    public void SelectCard(ITarvexCraftInfoEntity craft)
    {
        foreach (var (i, category) in categoryPresenters.Index())
        {
            // The position counts within the category: the fourth recipe of the second category
            // gives tab 1 and position 3. A category without the recipe gives -1 and is passed
            // over.
            var index = category.cards.ToList().FindIndex(card => card.craftInfo.id == craft.id);
            if (index < 0)
                continue;

            selected = category.cards[index];
            selectedTabIdx = i;
            scroll.FocusOnPosition(index);
        }
    }

    public void OnCardClicked(CraftCardPresenter card)
    {
        PlayClickSound();
        selected = card;
        // The cards are refreshed through Validate, so that both the old and the new choice redraw
        // their selection.
        SetDirty();
    }

    /// <summary>While a thing is being made, no other can be.</summary>
    public void SetAnimating(bool isAnimating)
    {
        _isAnimating = isAnimating;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        var observer = _flow.clientObserver;
        With(observer).Bind(buildings, SetDirty);
        // The bank counts purchases towards limits, the home bears on the conditions and the
        // inventory on the materials, so each of them can change what Validate works out.
        With(observer).Bind(_core.world.bank, SetDirty);
        With(observer).Bind(_core.world.me.home, SetDirty);
        With(observer).Bind(_core.world.me.inventory, SetDirty);
        Bind(createButton, OnCreateClicked);
        Bind(buyButton.onClick, OnBuyClicked);
        Bind(tooltipArea.showTooltipSignal, () => tooltipArea.ShowForStack(selected?.itemInfo?.id ?? 0));
    }

    protected override void Validate()
    {
        base.Validate();
        stylePtsLabel = StylePointsView.Read(_core.world);
        // Without a choice there are no details to fill in, only the style points above. Once set,
        // selected is never cleared.
        if (selected is not { } card)
            return;

        // The cards compare themselves with selected, so a new choice must redraw them.
        foreach (var other in categoryPresenters.SelectMany(category => category.cards))
            other.SetDirty();
        // Must come before the lines below, which read its flags and counts; the card's own
        // Validate may not have run yet.
        card.UpdateCard();

        var craft = card.craftInfo;
        // Painted only when there is a limit: white while more can be had, green once the limit is
        // reached.
        craftLimitLabel = card.maxLimitCount == 0 ? "" : Lang.Tr(Terms.UiCraftLimit, card.acquiredLimitCount, card.maxLimitCount)
            .Paint(card.isLimitConditionOk ? Colors.Default.White : Colors.Default.GreenLight);
        var stylePoints = _core.refs.buildingInfo[craft.resultBuilding?.id ?? 0]?.stylePoints?.val ?? 0;
        buildingStylePtsLabel = stylePoints == 0 ? "" : $"+{stylePoints.ToStringWithSeparatedThousandths()}";
        // Spread into a list at once, so the values match the flags of this refresh.
        requirements = [.. FindRequirements(card)];
        // The slots are reused from choice to choice, so each is set again: a recipe of two stacks
        // fills the first two, and the other four are emptied of the previous recipe.
        foreach (var (i, slot) in slots.Index())
            slot.SetStack(craft.recipe?.stacks.ElementAtOrDefault(i) is { } stack ? new InventoryStack(stack.itemId, stack.count) : InventoryStack.empty);
        createButton.SetText(Lang.Tr(craft.resultRoom is null ? Terms.UiCreateButton : Terms.UiBuyButton));
        // A blocked recipe leaves the button enabled, so that a click can tell the player what is
        // missing.
        createButton.SetEnabled(!_isAnimating && !card.isCompleted);
        // Exactly one of the two buttons shows, as they share one place in the window.
        createButton.SetVisible(card.bankInfo is null);
        buyButton.SetVisible(card.bankInfo is not null);
        if (card.bankInfo is { } position)
            buyButton.SetBankInfo(position);
    }

    /// <summary>
    /// Yields at most five rows, the number the window builds; another kind of requirement needs
    /// another row there.
    /// </summary>
    private IEnumerable<(string label, string value)> FindRequirements(CraftCardPresenter card)
    {
        var craft = card.craftInfo;
        if (craft.lvlCondition is { } level)
            yield return Describe(levelCaption, level.val.ToPooledString(), card.isLvlConditionOk);
        if (craft.stylePtsCondition is { } style)
            yield return Describe(Terms.UiCraftStylePts, style.val.ToPooledString(), card.isStylePtsConditionOk);
        if (craft.homeTierCondition is not null)
            yield return Describe(Terms.UiCraftRequiredRoom, GetRequiredRoom(craft), card.isRoomConditionOk);
        if (craft.buildingCondition is not null)
            yield return Describe(Terms.UiCraftRequiredBuilding, GetRequiredBuilding(craft), card.isRequiredBuildingConditionOk);
        // Shown in white whatever the player owns; whether the money suffices is asked in Make.
        // Bank goods show their price elsewhere, so they get no row.
        if (craft.priceInfo is { bollars: > 0 } price && card.bankInfo is null)
            yield return Describe(Terms.UiCraftPrice, price.bollars.ToStringWithSeparatedThousandths(), isOk: true);

        static (string, string) Describe(string term, string value, bool isOk) =>
            (Lang.Tr(term), value.Paint(isOk ? Colors.Default.White : Colors.Text.Red));
    }

    private async Task OnCreateClicked()
    {
        if (selected is not { craftInfo: var craft } card)
            return;

        PlayClickSound();
        // The conditions are checked afresh at the click, whereas the materials flag below dates
        // from the last UpdateCard.
        var result = craft.CanCraft(_core.world.me, buildings);
        if (result != CanCraftResult.Ok)
            ShowNotify(_flow.notificationManager, result.GetLang(), NotificationType.NotifyErrorStatic);
        else if (!card.isMaterialsConditionOk)
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyHasNoMaterials), NotificationType.NotifyErrorStatic);
        else
            await Make(craft);
    }

    /// <summary>Nothing is missing but perhaps money.</summary>
    protected virtual async Task Make(ITarvexCraftInfoEntity craft)
    {
        // Money is asked for first, then room in the inventory for one item. Recipes for rooms and
        // buildings have no resulting item and skip the second check.
        if (craft.priceInfo is { bollars: > 0 } price && !await _flow.bankController.CanPayAsync(price.bollars, UserExtensions.MoneyKind.Bollars))
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyCantPay), NotificationType.NotifyErrorStatic);
        else if (craft.resultItem is { } item && !_core.world.me.CanAcceptStack(item.id, 1))
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyFullInventory), NotificationType.NotifyErrorStatic);
        else
            await Create(craft);
    }

    private void OnBuyClicked()
    {
        PlayClickSound();
        // Only opens the bank's popup, without waiting for it; nothing is bought here.
        if (selected is { isLimitConditionOk: true, bankInfo: { } position })
            _flow.popupFactory.ShowBankItem(position).Forget();
        else
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyCantCraftByLimit), NotificationType.NotifyErrorStatic);
    }

    private async Task Create(ITarvexCraftInfoEntity craft)
    {
        // At home, the player places rooms and buildings at once.
        var home = _flow.sceneManager.currentScene as ArenaScenePresenter is { buildingBuilder: not null } scene ? scene : null;
        // Nothing is ordered from the server here: the popup closes and the scene goes into room
        // building. Away from home, the same recipe is ordered below.
        if (home is not null && craft.resultRoom is not null)
        {
            home.arenaWorld.SetGameMode(ArenaGameMode.RoomBuild);
            Hide();
            return;
        }

        // The pair of operation name and recipe id identifies the order. A false result ends here,
        // with a notification and the popup still open.
        if (!await _flow.bankController.Order((nameof(ITarvexOps.Craft), craft.id), () => _core.ops.Craft(craft.id)))
        {
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.UiServerUnknownError), NotificationType.NotifyErrorStatic);
            return;
        }

        // After a lost connection, the answer comes when the home has been built anew. The building then waits among the furniture.
        _sound.Play(SoundName.CraftSuccess);
        // The scene was taken before the wait, so it is checked again. Weapons and other things
        // without a building also come this way and get the progress animation.
        if (home is not { isAttached: true } || _core.refs.buildingInfo[craft.resultBuilding?.id ?? 0] is not { } building)
        {
            (_view as ICraftPopupView)?.StartCraftAnimation();
            return;
        }

        // Only a new building made at home gets here: the popup closes, and the builder holds the
        // building before the mode changes.
        Hide();
        home.buildingBuilder!.SelectCard(building);
        home.arenaWorld.SetGameMode(ArenaGameMode.BuildingBuild);
    }
}
